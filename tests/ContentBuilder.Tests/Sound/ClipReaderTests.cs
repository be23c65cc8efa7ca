using Quillmoor.Engine;

namespace Quillmoor.ContentBuilder.Tests;

/// <summary>That the game plays the files as they were meant.</summary>
public sealed class ClipReaderTests
{
    private const int Length = 50003;
    private const int Bars = 4;

    [Fact]
    public void A_loop_goes_round_and_hands_over_on_the_next_bar_line()
    {
        using var reader = new ClipReader(Tone(300), loops: true);
        var heard = new List<float>();
        Hear(reader, heard, 2 * Length + 100);
        reader.TakeOver(Tone(500));
        var line = Enumerable.Range(0, 20).Select(bar => bar / Bars * Length + bar % Bars * Length / Bars).First(at => at >= heard.Count);
        Hear(reader, heard, 4 * Length);

        for (var i = 0; i < heard.Count; i++)
        {
            var expected = i < line ? Wave(300, i) : Wave(500, i - line);
            Assert.True(Math.Abs(heard[i] - expected) < 0.03, $"sample {i} is {heard[i]}, not {expected}; the bar line is at {line}");
        }
    }

    private static float Wave(int cycles, int at) => (float)(0.5 * Math.Sin(2 * Math.PI * cycles * at / Length));

    private static SoundClip Tone(int cycles)
    {
        var sound = new StereoSound(Length);
        for (var i = 0; i < Length; i++)
        {
            sound.Left[i] = sound.Right[i] = Wave(cycles, i);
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
