namespace Quillmoor.ContentBuilder;

/// <summary>A tuned, damped delay line. Each note has two slightly detuned strings, so that it beats and decays in two stages.</summary>
/// <param name="Ring">Seconds in which a string at 220 Hz decays by 60 dB.</param>
/// <param name="HighRing">The same for its partials at 3 kHz.</param>
/// <param name="PluckAt">Where the string is plucked, as a fraction of its length.</param>
/// <param name="Nail">Low for a fingertip, high for a plectrum.</param>
/// <param name="Detune">Cents by which each of the two strings is off.</param>
/// <param name="DampTime">Seconds in which the hand damps it.</param>
/// <param name="Spread">How far low notes are panned to the left and high notes to the right.</param>
public sealed record PluckedString(
    double Ring, double HighRing, double PluckAt, double Nail, double Detune = 1.5, double DampTime = 0.12, double Spread = 0.25)
    : IInstrument
{
    public void Play(IReadOnlyList<Note> notes, StereoSound into, Dice dice)
    {
        foreach (var note in notes)
        {
            var hertz = Acoustics.Hertz(note.Pitch);
            var detune = Detune * dice.Range(0.7, 1.3);
            var held = note.Short ? Math.Min(note.Length, 0.14) : note.Length;
            var pluck = dice.Near(PluckAt, 0.15);
            var pan = Spread * (note.Pitch - 62) / 24;
            var at = Acoustics.Samples(note.Start);
            var gain = Math.Pow(note.Force, 1.5);
            into.Add(String(hertz * Acoustics.Cents(detune), note.Force, held, Ring, pluck, dice), at, gain * 0.6, pan);
            into.Add(String(hertz * Acoustics.Cents(-detune), note.Force, held, Ring * 0.55, pluck, dice), at, gain * 0.5, pan + 0.1);
        }
    }

    private float[] String(double hertz, double force, double held, double ring, double pluckAt, Dice dice)
    {
        double period = Acoustics.SampleRate / hertz, w = 2 * Math.PI / period;

        // Low strings ring longer than high ones, and high partials die first.
        var lowRing = ring * Math.Pow(220 / hertz, 0.45);
        var highRing = Math.Min(HighRing * Math.Pow(220 / hertz, 0.25), lowRing);
        var highLoss = Math.Pow(10, -3 * period / Acoustics.SampleRate * (1 / highRing - 1 / lowRing));
        var soften = SofteningFor(highLoss, w, 2 * Math.PI * Math.Max(3000, hertz * 2.2) / Acoustics.SampleRate);

        // The softening also delays and weakens the fundamental. Without compensation the string would sound flat and decay too early.
        double re = 1 - soften + soften * Math.Cos(w), im = soften * Math.Sin(w);
        var delay = period - Math.Atan2(im, re) / w;
        var loop = Math.Min(0.99995, Math.Pow(10, -3 * period / (Acoustics.SampleRate * lowRing)) / Math.Sqrt(re * re + im * im));
        var whole = (int)(delay - 0.4);
        var rest = delay - whole;
        var allpass = Math.Sin((1 - rest) * w / 2) / Math.Sin((1 + rest) * w / 2);

        var line = DrawnAside(whole, force, pluckAt, dice);
        var sound = new float[Acoustics.Samples(Math.Min(held, lowRing) + DampTime * 2.5)];
        var release = Acoustics.Samples(held);
        double damp = Acoustics.FallPerSample(DampTime), fade = 1, last = 0, allpassIn = 0, allpassOut = 0;
        for (int i = 0, p = 0; i < sound.Length; i++)
        {
            var x = line[p];
            var softened = loop * ((1 - soften) * x + soften * last);
            last = x;
            allpassOut = allpass * (softened - allpassOut) + allpassIn;
            allpassIn = softened;
            line[p] = allpassOut;
            if (++p == whole)
            {
                p = 0;
            }

            if (i > release)
            {
                fade *= damp;
            }

            sound[i] = (float)(x * fade);
        }

        // A fingertip releases a string within a millisecond, a plectrum at once.
        var letGo = (int)(30 / Nail);
        for (var i = 0; i < letGo; i++)
        {
            sound[i] *= i / (float)letGo;
        }

        return sound;
    }

    /// <summary>The velocity of a string plucked at one point, smoothed by the finger, with a little skin noise.</summary>
    private double[] DrawnAside(int size, double force, double at, Dice dice)
    {
        var line = new double[size];
        for (var i = 0; i < size; i++)
        {
            line[i] = (i < at * size ? 1 - at : -at) * 1.8 + dice.Either() * 0.22 * force;
        }

        // One round of smoothing alone would leave a click in every period. Each round runs through the loop twice, so that its ends meet.
        double smooth = 0, soft = Math.Exp(-Nail * (0.25 + 1.1 * force));
        for (var round = 0; round < 3; round++)
        {
            for (var i = 0; i < 2 * size; i++)
            {
                smooth = line[i % size] * (1 - soft) + smooth * soft;
                if (i >= size)
                {
                    line[i - size] = smooth;
                }
            }
        }

        var mean = line.Average();
        for (var i = 0; i < size; i++)
        {
            line[i] -= mean;
        }

        return line;
    }

    /// <summary>How much to mix neighbouring samples for high partials to lose that much more than the fundamental per period.</summary>
    private static double SofteningFor(double highLoss, double lowW, double highW)
    {
        double from = 0, to = 0.5;
        for (var i = 0; i < 24; i++)
        {
            var mix = (from + to) / 2;
            if (Kept(mix, highW) / Kept(mix, lowW) > highLoss)
            {
                from = mix;
            }
            else
            {
                to = mix;
            }
        }

        return from;

        static double Kept(double mix, double w) => Math.Sqrt(1 - 2 * mix * (1 - mix) * (1 - Math.Cos(w)));
    }
}
