using Quillmoor.Engine;

namespace Quillmoor.ContentBuilder.Tests;

/// <summary>Checks that the game plays the files correctly.</summary>
public sealed class ClipReaderTests
{
    private const int Bars = 4;

    /// <param name="length">One second, whose samples are cached, and a longer one, which is streamed.</param>
    [Theory]
    [InlineData(50003)]
    [InlineData(250007)]
    public void A_loop_repeats_and_switches_clips_on_a_bar_line(int length)
    {
        using var reader = new ClipReader(Tone(300, length), loops: true);
        var heard = new List<float>();
        Hear(reader, heard, 2 * length + 100);
        reader.TakeOver(Tone(500, length));
        var line = Enumerable.Range(0, 20).Select(bar => bar / Bars * length + (int)((long)(bar % Bars) * length / Bars)).First(at => at >= heard.Count);
        Hear(reader, heard, 4 * length);

        for (var i = 0; i < heard.Count; i++)
        {
            var expected = i < line ? Wave(300, i, length) : Wave(500, i - line, length);
            Assert.True(Math.Abs(heard[i] - expected) < 0.03, $"sample {i} is {heard[i]}, not {expected}; the bar line is at {line}");
        }
    }

    private static float Wave(int cycles, int at, int length) => (float)(0.5 * Math.Sin(2 * Math.PI * cycles * at / length));

    private static SoundClip Tone(int cycles, int length)
    {
        var sound = new StereoSound(length);
        for (var i = 0; i < length; i++)
        {
            sound.Left[i] = sound.Right[i] = Wave(cycles, i, length);
        }

        var path = Path.GetTempFileName();
        VorbisFile.Save(sound, path, 0.42f, loops: true, ("BARS", $"{Bars}"));
        var file = File.ReadAllBytes(path);
        File.Delete(path);
        return new SoundClip("tone", file);
    }

    private static void Hear(ClipReader reader, List<float> heard, int samples)
    {
        var buffer = new float[2048];
        while (heard.Count < samples)
        {
            heard.AddRange(buffer.Take(reader.Read(buffer)).Where((_, i) => i % 2 == 0));
        }
    }
}
