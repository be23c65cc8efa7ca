/*
 * Adds up a sine and two overtones in a buffer of its own, then mixes that into the target at the
 * note's time, gain and pan.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>A tone that glides: thump, bubble, chirp or whistle.</summary>
public static class SlidingTone
{
    public static void Sound(LayerNote note, StereoSound into, Dice dice)
    {
        double rise = note.Option("rise", 0.002), fall = note.Option("fall", 0.2), slide = note.Option("slide", 0.05);
        double edge = note.Option("edge", 0.15), shake = note.Option("shake", 0), shakeHertz = note.Option("shakehz", 7);
        var tone = new float[Acoustics.Samples(rise + fall * 1.2)];
        var phase = dice.Next() * 0.02;
        for (var i = 0; i < tone.Length; i++)
        {
            var t = i / (double)Acoustics.SampleRate;
            // After slide seconds, e^-2.5 or 8% of the distance to ToHertz remains.
            var hertz = note.ToHertz + (note.FromHertz - note.ToHertz) * Math.Exp(-t / slide * 2.5);
            // Summing the phase step by step keeps the wave continuous while the pitch moves.
            phase += hertz * (1 + shake * Math.Sin(2 * Math.PI * shakeHertz * t)) / Acoustics.SampleRate;
            // Falls by 60 dB in fall seconds; the last 150 samples fade out, so the end doesn't
            // click.
            var size = Math.Min(1, t / rise) * Math.Pow(10, -3 * Math.Max(0, t - rise) / fall) * Math.Min(1, (tone.Length - i) / 150.0);
            var angle = 2 * Math.PI * phase;
            tone[i] = (float)(size * (Math.Sin(angle) + edge * Math.Sin(2 * angle) + edge * 0.5 * Math.Sin(3 * angle)));
        }

        into.Add(tone, Acoustics.Samples(note.At), note.Gain, note.Pan);
    }
}
