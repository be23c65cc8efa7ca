/*
 * Builds second-order recursive filters and runs samples through them. Most factories get a cosine
 * and a bandwidth term from At and combine them into six raw coefficients; Ear works out its own
 * from fixed constants. The constructor divides them by a0, so Step needs only five. Step carries
 * two delay values from one sample to the next, so an instance must see the samples of a single
 * channel in order.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>A second-order filter with the usual responses.</summary>
public sealed class Biquad
{
    private double _b0, _b1, _b2, _a1, _a2, _z1, _z2;

    private Biquad(double b0, double b1, double b2, double a0, double a1, double a2)
        => (_b0, _b1, _b2, _a1, _a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    public static Biquad LowPass(double hertz, double q = 0.707)
    {
        var (c, a) = At(hertz, q);
        return new Biquad((1 - c) / 2, 1 - c, (1 - c) / 2, 1 + a, -2 * c, 1 - a);
    }

    public static Biquad HighPass(double hertz, double q = 0.707)
    {
        var (c, a) = At(hertz, q);
        return new Biquad((1 + c) / 2, -1 - c, (1 + c) / 2, 1 + a, -2 * c, 1 - a);
    }

    public static Biquad BandPass(double hertz, double q)
    {
        var (c, a) = At(hertz, q);
        return new Biquad(a, 0, -a, 1 + a, -2 * c, 1 - a);
    }

    /// <summary>
    /// The gain is split between numerator and denominator, hence 40 instead of 20: at the centre
    /// the filter gives g * g. For 6 dB, g is about 1.41 and the centre is raised about 2 times. At
    /// 0 dB both halves are equal and the signal passes unchanged.
    /// </summary>
    public static Biquad Peak(double hertz, double decibel, double q = 1)
    {
        var (c, a) = At(hertz, q);
        var g = Math.Pow(10, decibel / 40);
        return new Biquad(1 + a * g, -2 * c, 1 - a * g, 1 + a / g, -2 * c, 1 - a / g);
    }

    public static Biquad HighShelf(double hertz, double decibel) => Shelf(hertz, decibel, 1);

    public static Biquad LowShelf(double hertz, double decibel) => Shelf(hertz, decibel, -1);

    /// <summary>The two filters with which loudness meters model the head and the ear.</summary>
    public static (Biquad Head, Biquad Rumble) Ear()
    {
        double k = Math.Tan(Math.PI * 1681.974450955533 / Acoustics.SampleRate), q = 0.7071752369554196;
        double high = Math.Pow(10, 3.999843853973347 / 20), band = Math.Pow(high, 0.4996667741545416);
        var head = new Biquad(high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k,
            1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k);
        k = Math.Tan(Math.PI * 38.13547087602444 / Acoustics.SampleRate);
        q = 0.5003270373238773;
        var a0 = 1 + k / q + k * k;
        // After the constructor's division by a0 the numerator is exactly 1, -2, 1, which blocks a
        // constant offset.
        return (head, new Biquad(a0, -2 * a0, a0, a0, 2 * (k * k - 1), 1 - k / q + k * k));
    }

    /// <summary>Filters keep state, so each channel needs its own copy.</summary>
    public Biquad Copy() => (Biquad)MemberwiseClone();

    /// <summary>Takes over another filter's coefficients but keeps its own state, for filters that change over time.</summary>
    public void Become(Biquad other) => (_b0, _b1, _b2, _a1, _a2) = (other._b0, other._b1, other._b2, other._a1, other._a2);

    public double Step(double x)
    {
        // The order matters: y needs the old _z1, and _z1 needs the old _z2 before that is
        // overwritten.
        var y = _b0 * x + _z1;
        _z1 = _b1 * x - _a1 * y + _z2;
        _z2 = _b2 * x - _a2 * y;
        return y;
    }

    public void Run(float[] samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = (float)Step(samples[i]);
        }
    }

    private static Biquad Shelf(double hertz, double decibel, int side)
    {
        var (c, alpha) = At(hertz, 0.707);
        // With side at -1, the cosine and the middle coefficients change sign, which mirrors the
        // high shelf into a low one.
        double g = Math.Pow(10, decibel / 40), s = 2 * Math.Sqrt(g) * alpha, k = side * c;
        return new Biquad(
            g * (g + 1 + (g - 1) * k + s), -2 * side * g * (g - 1 + (g + 1) * k), g * (g + 1 + (g - 1) * k - s),
            g + 1 - (g - 1) * k + s, 2 * side * (g - 1 - (g + 1) * k), g + 1 - (g - 1) * k - s);
    }

    private static (double Cosine, double Alpha) At(double hertz, double q)
    {
        // The clamp, 10 to 21168 Hz, keeps the angle below half a turn, so the sine stays
        // positive. A q of zero would divide by zero.
        var w = 2 * Math.PI * Math.Clamp(hertz, 10, Acoustics.SampleRate * 0.48) / Acoustics.SampleRate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }
}
