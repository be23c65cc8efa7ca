namespace Quillmoor.ContentBuilder;

/// <summary>Loudness as measured in broadcasting, in LUFS, and peaks between samples.</summary>
public static class Loudness
{
    public const double Silence = -70;

    private const int Phases = 4, Taps = 12;
    private static readonly double[][] Between = Enumerable.Range(0, Phases).Select(PhaseTaps).ToArray();

    public static double Whole(StereoSound sound)
    {
        var heard = Energy(sound, 0.4, 0.1).Where(e => Lufs(e) > Silence).ToArray();
        if (heard.Length == 0)
        {
            return Silence;
        }

        var gate = Lufs(heard.Average()) - 10;
        return Lufs(heard.Where(e => Lufs(e) > gate).Average());
    }

    /// <summary>The loudness of the loudest tenth of a second, which is about how the ear judges a short sound.</summary>
    public static double Moment(StereoSound sound) => Lufs(Energy(sound, 0.1, 0.01).Max());

    /// <param name="floor">Where a sample and its neighbours are below this, the sample itself is used as the peak.</param>
    public static float[] Peaks(StereoSound sound, double floor = 0)
    {
        var peaks = new float[sound.Length];
        foreach (var channel in sound.Channels)
        {
            for (var i = 0; i < channel.Length; i++)
            {
                var from = i - Taps / 2 + 1;
                var near = Math.Max(Math.Abs(channel[i]), i + 1 < channel.Length ? Math.Abs(channel[i + 1]) : 0);
                var peak = near < floor || from < 0 || from + Taps > channel.Length ? near : PeakBetween(channel, from);
                peaks[i] = Math.Max(peaks[i], peak);
            }
        }

        return peaks;
    }

    public static double TruePeak(StereoSound sound) => Acoustics.Decibel(Peaks(sound).Max());

    private static float PeakBetween(float[] channel, int from)
    {
        var peak = 0.0;
        foreach (var taps in Between)
        {
            var sum = 0.0;
            for (var t = 0; t < Taps; t++)
            {
                sum += channel[from + t] * taps[t];
            }

            peak = Math.Max(peak, Math.Abs(sum));
        }

        return (float)peak;
    }

    private static double[] PhaseTaps(int phase) => Enumerable.Range(0, Taps).Select(t =>
    {
        double x = t - Taps / 2 + 1 - phase / (double)Phases, window = 0.5 + 0.5 * Math.Cos(Math.PI * x / (Taps / 2 + 0.5));
        return (Math.Abs(x) < 1e-9 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x)) * window;
    }).ToArray();

    /// <summary>Mean energy of windows that start one hop apart; a window must be a whole number of hops.</summary>
    private static double[] Energy(StereoSound sound, double windowSeconds, double hopSeconds)
    {
        int hop = Acoustics.Samples(hopSeconds), hopsInWindow = (int)Math.Round(windowSeconds / hopSeconds);
        var hops = new double[sound.Length / hop + 1];
        foreach (var channel in sound.Channels)
        {
            var (head, rumble) = Biquad.Ear();
            for (var i = 0; i < channel.Length; i++)
            {
                var x = rumble.Step(head.Step(channel[i]));
                hops[i / hop] += x * x;
            }
        }

        // The last hop is rarely complete, so it only counts when the sound is shorter than one window.
        var windows = Math.Max(1, hops.Length - hopsInWindow);
        return Enumerable.Range(0, windows).Select(w => hops.Skip(w).Take(hopsInWindow).Sum() / (hopsInWindow * hop)).ToArray();
    }

    private static double Lufs(double energy) => -0.691 + 10 * Math.Log10(Math.Max(energy, 1e-12));
}
