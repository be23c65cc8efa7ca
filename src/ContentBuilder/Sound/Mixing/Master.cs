namespace Quillmoor.ContentBuilder;

/// <summary>Masters every piece of music: equalisation, compression, saturation, loudness and a limiter.</summary>
public static class Master
{
    private const double Ceiling = -1.8;
    private const double SettleBefore = 3, SettleAfter = 0.5;

    /// <summary>Processes a loop with its end in front of it and its start after it, so that every stage has settled at the seam.</summary>
    public static StereoSound Loop(StereoSound loop, double lufs, double makeWay)
    {
        int before = Acoustics.Samples(SettleBefore), after = Acoustics.Samples(SettleAfter);
        var wide = loop.Unroll(before, after);
        Shape(wide, makeWay);
        var shaped = wide.Cut(before, loop.Length);
        SetLoudness(shaped, lufs);
        return Limiter.Limit(shaped.Unroll(before, after), Ceiling).Cut(before, loop.Length);
    }

    public static StereoSound Once(StereoSound sound, double lufs, double makeWay)
    {
        Shape(sound, makeWay);
        SetLoudness(sound, lufs);
        return Limiter.Limit(sound, Ceiling);
    }

    private static void SetLoudness(StereoSound sound, double lufs) => sound.Scale(Acoustics.Gain(lufs - Loudness.Whole(sound)));

    private static void Shape(StereoSound sound, double makeWay)
    {
        SetLoudness(sound, -20);
        sound.Filter(
            Biquad.HighPass(30), Biquad.LowShelf(220, 2), Biquad.Peak(600, -2, 0.7),
            Biquad.HighShelf(3400, 3.5), Biquad.HighShelf(7000, 2.5));
        EvenOut(sound);
        if (makeWay > 0)
        {
            sound.Filter(Biquad.Peak(1900, -makeWay, 0.6));
        }

        CentreBass(sound);
        Compress(sound, -21, 1.6);
        foreach (var channel in sound.Channels)
        {
            for (var i = 0; i < channel.Length; i++)
            {
                channel[i] = (float)Warm(channel[i] * 1.1);
            }
        }
    }

    /// <summary>
    /// Moves each octave halfway towards a slope of -5 dB per octave, by 4 dB at most: enough to make all pieces sound alike, too little to
    /// spoil an arrangement.
    /// </summary>
    private static void EvenOut(StereoSound sound)
    {
        const double Fall = 5;
        var octaves = Spectrum.Octaves(sound);
        var middle = Enumerable.Range(1, 7).Average(band => octaves[band] + Fall * band);
        sound.Filter(Enumerable.Range(1, 7).Select(band =>
            Biquad.Peak(Spectrum.OctaveHertz(band), Math.Clamp((middle - Fall * band - octaves[band]) * 0.5, -4, 4))).ToArray());
    }

    /// <summary>Centres the bass and widens the rest slightly.</summary>
    private static void CentreBass(StereoSound sound)
    {
        var keep = Biquad.HighPass(140);
        for (var i = 0; i < sound.Length; i++)
        {
            var middle = (sound.Left[i] + sound.Right[i]) / 2;
            var side = (float)keep.Step((sound.Left[i] - sound.Right[i]) / 2) * 1.3f;
            (sound.Left[i], sound.Right[i]) = (middle + side, middle - side);
        }
    }

    private static void Compress(StereoSound sound, double threshold, double ratio)
    {
        double power = 0, reduction = 0, gain = 1;
        double look = Acoustics.GlidePerSample(0.03), attack = 1 - Math.Pow(1 - Acoustics.GlidePerSample(0.025), 8);
        var release = 1 - Math.Pow(1 - Acoustics.GlidePerSample(0.28), 8);
        for (var i = 0; i < sound.Length; i++)
        {
            double l = sound.Left[i], r = sound.Right[i];
            power += ((l * l + r * r) / 2 - power) * look;
            if (i % 8 == 0)
            {
                var over = Math.Max(0, 10 * Math.Log10(power + 1e-9) - threshold) * (1 - 1 / ratio);
                reduction += (over - reduction) * (over > reduction ? attack : release);
                gain = Acoustics.Gain(-reduction);
            }

            sound.Left[i] = (float)(l * gain);
            sound.Right[i] = (float)(r * gain);
        }
    }

    /// <summary>Saturates peaks slightly more on one side, which adds the second harmonic typical of tape and valves.</summary>
    private static double Warm(double x) => Math.Tanh(x + 0.06 * x * x);
}
