namespace Quillmoor.ContentBuilder;

/// <summary>Lowers the volume just before a peak would exceed the ceiling.</summary>
public static class Limiter
{
    /// <summary>Look-ahead in samples: 4 ms.</summary>
    private const int Look = 176;

    public static StereoSound Limit(StereoSound sound, double ceiling)
    {
        var top = Acoustics.Gain(ceiling);
        var least = LeastGains(Loudness.Peaks(sound, top * 0.6), top);

        // Drop at once, recover slowly, then average, so that the gain never jumps.
        double rise = Acoustics.GlidePerSample(0.09), held = 1, sum = Look;
        var recent = new double[Look];
        Array.Fill(recent, 1);
        var limited = new StereoSound(sound.Length);
        for (var i = 0; i < sound.Length; i++)
        {
            held = Math.Min(least[i], held + (1 - held) * rise);
            sum += held - recent[i % Look];
            recent[i % Look] = held;
            var gain = (float)(sum / Look);
            limited.Left[i] = sound.Left[i] * gain;
            limited.Right[i] = sound.Right[i] * gain;
        }

        return limited;
    }

    /// <summary>The smallest gain that any peak in the look-ahead requires, for every sample.</summary>
    private static float[] LeastGains(float[] peaks, double top)
    {
        var least = new float[peaks.Length];
        Array.Fill(least, 1);
        for (var i = 0; i < peaks.Length; i++)
        {
            if (peaks[i] > top)
            {
                var gain = (float)(top / peaks[i]);
                for (var k = Math.Max(0, i - Look + 1); k <= i; k++)
                {
                    least[k] = Math.Min(least[k], gain);
                }
            }
        }

        return least;
    }
}
