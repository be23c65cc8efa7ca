namespace Quillmoor.ContentBuilder;

/// <summary>Converts musical units (semitones, cents, decibels, seconds) into values for processing samples.</summary>
public static class Acoustics
{
    public const int SampleRate = 44100;

    /// <param name="semitone">69 is the A at 440 Hz.</param>
    public static double Hertz(double semitone) => 440 * Math.Pow(2, (semitone - 69) / 12);

    public static double Semitone(double hertz) => 69 + 12 * Math.Log2(hertz / 440);

    public static double Cents(double cents) => Math.Pow(2, cents / 1200);

    public static double Gain(double decibel) => Math.Pow(10, decibel / 20);

    public static double Decibel(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));

    public static int Samples(double seconds) => (int)(seconds * SampleRate);

    /// <summary>The factor per sample for a tail that decays by 60 dB in the given time.</summary>
    public static double FallPerSample(double seconds) => Math.Pow(10, -3 / (seconds * SampleRate));

    /// <summary>The fraction of the remaining distance by which a smoothed value approaches its goal with each sample.</summary>
    public static double GlidePerSample(double seconds) => 1 - Math.Exp(-1 / (seconds * SampleRate));
}
