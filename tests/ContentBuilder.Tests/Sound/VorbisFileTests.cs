namespace Quillmoor.ContentBuilder.Tests;

public sealed class VorbisFileTests : IDisposable
{
    private readonly string _path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".ogg");

    public void Dispose() => File.Delete(_path);

    [Theory]
    [InlineData(44100)]
    [InlineData(50003)]
    [InlineData(88211)]
    public void A_loop_comes_back_sample_for_sample(int length)
    {
        var loop = new StereoSound(length);
        for (var i = 0; i < length; i++)
        {
            loop.Left[i] = loop.Right[i] = (float)(0.5 * Math.Sin(2 * Math.PI * 300 * i / length));
        }

        VorbisFile.Save(loop, _path, 0.42f, loops: true);

        var read = VorbisFile.Load(_path);
        Assert.Equal(length, read.Length);
        for (var i = 0; i < length; i++)
        {
            Assert.True(Math.Abs(read.Left[i] - loop.Left[i]) < 0.03, $"sample {i} is {read.Left[i]}, not {loop.Left[i]}");
        }
    }
}
