namespace Quillmoor.ContentBuilder;

/// <summary>Measurements that judge a sound without listening to it.</summary>
public static class SoundMeasures
{
    private const int ThirdSize = 4096;
    private const int Thirds = 19;

    /// <summary>Decibels lost when both channels are mixed to mono.</summary>
    public static double MonoLoss(StereoSound sound)
    {
        double both = 0, middle = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            double l = sound.Left[i], r = sound.Right[i];
            both += (l * l + r * r) / 2;
            middle += (l + r) * (l + r) / 4;
        }

        return -10 * Math.Log10(middle / both);
    }

    /// <summary>
    /// The sharpest bend of the waveform at a loop's seam, relative to the sharpest one within 50 ms: a click is above 1.
    /// </summary>
    public static double SeamBend(StereoSound loop)
    {
        double seam = 0, near = 0;
        var reach = Acoustics.Samples(0.05);
        foreach (var channel in loop.Channels)
        {
            for (var i = -reach; i < reach; i++)
            {
                float At(int k) => channel[(i + k + channel.Length) % channel.Length];
                double bend = Math.Abs(At(1) - 2 * At(0) + At(-1));
                if (i is -1 or 0)
                {
                    seam = Math.Max(seam, bend);
                }
                else
                {
                    near = Math.Max(near, bend);
                }
            }
        }

        return seam / near;
    }

    /// <summary>The tuning error of a steady tone, from the best-matching period near the expected one.</summary>
    public static double CentsOff(StereoSound tone, int from, double hertz)
    {
        var samples = tone.Left.Zip(tone.Right, (l, r) => l + r).ToArray();
        var window = Math.Min(8192, samples.Length - from - 2400);
        return Enumerable.Range(-60, 121).MaxBy(cents => Likeness(Acoustics.SampleRate / (hertz * Acoustics.Cents(cents))));

        double Likeness(double period)
        {
            var lag = period * Math.Max(1, (int)(900 / period));
            var whole = (int)lag;
            double part = lag - whole, product = 0, one = 0, other = 0;
            for (var i = from; i < from + window; i++)
            {
                var later = samples[i + whole] * (1 - part) + samples[i + whole + 1] * part;
                product += samples[i] * later;
                one += samples[i] * samples[i];
                other += later * later;
            }

            return product / Math.Sqrt(one * other + 1e-12);
        }
    }

    /// <summary>The level that music stays below most of the time, in each third of an octave from 125 Hz to 8 kHz.</summary>
    public static double[] Bed(StereoSound music)
    {
        var frames = ThirdLevels(music).Where((_, i) => i % 8 == 0).ToArray();
        return Enumerable.Range(0, Thirds).Select(band => frames.Select(f => f[band]).Order().ElementAt(frames.Length * 7 / 10)).ToArray();
    }

    /// <summary>The most by which a sound exceeds the music in any band, in decibels.</summary>
    public static double Above(StereoSound sound, double[] bed) => ThirdLevels(sound).Max(frame => frame.Zip(bed, (s, b) => s - b).Max());

    private static IEnumerable<double[]> ThirdLevels(StereoSound sound)
    {
        for (var at = 0; at == 0 || at + ThirdSize <= sound.Length; at += ThirdSize / 2)
        {
            var power = Fourier.Power(sound, at, ThirdSize);
            yield return Enumerable.Range(0, Thirds).Select(band =>
            {
                var centre = 125 * Math.Pow(2, band / 3.0) * ThirdSize / Acoustics.SampleRate;
                return 10 * Math.Log10(power[((int)(centre * 0.891) + 1)..((int)(centre * 1.122) + 1)].Sum() + 1e-9);
            }).ToArray();
        }
    }
}
