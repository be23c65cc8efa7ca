namespace Quillmoor.ContentBuilder;

/// <summary>One voice in a crowd: a buzzing tone filtered by three resonances that glide from one vowel to another.</summary>
public static class Throat
{
    /// <summary>The names of the vowels in recipes; a vowel's number is its index.</summary>
    public static readonly string[] VowelNames = ["ah", "eh", "oh", "ay"];

    private static readonly double[][] Vowels = [[780, 1250, 2650], [520, 1850, 2550], [470, 850, 2500], [400, 2100, 2800]];
    private static readonly double[] ResonanceSizes = [1, 0.7, 0.35];

    public static void Shout(LayerNote note, StereoSound into, Dice dice)
    {
        var vowel = note.Option("vowel", 0);
        double[] from = Vowels[(int)vowel], to = Vowels[(int)note.Option("vowelto", vowel)];
        var length = dice.Near(note.Option("length", 0.8), 0.25);
        var voice = new float[Acoustics.Samples(length + 0.25)];
        var wave = SawWave.For(note.FromHertz * 1.5);
        var resonances = from.Select(f => Biquad.BandPass(f, 6)).ToArray();
        double phase = dice.Next(), rate = dice.Range(4.5, 6.5), lift = dice.Range(0.12, 0.3), wobble = dice.Next() * 6, unsteady = 0;
        for (var i = 0; i < voice.Length; i++)
        {
            double t = i / (double)Acoustics.SampleRate, way = Math.Clamp(t / length, 0, 1);
            if (i % 64 == 0)
            {
                // No throat holds a pitch exactly; without this the voice sounds like a machine.
                unsteady = 0.8 * unsteady + dice.Bell() * 0.004;
                for (var f = 0; f < resonances.Length; f++)
                {
                    resonances[f].Become(Biquad.BandPass(from[f] + (to[f] - from[f]) * Math.Min(1, way * 2.5), 5 + f));
                }
            }

            var melody = 1 + lift * Math.Sin(Math.PI * Math.Min(1, way * 1.15)) + 0.012 * Math.Sin(wobble + 2 * Math.PI * rate * t);
            var hertz = note.FromHertz * Math.Pow(note.ToHertz / note.FromHertz, way) * (1 + unsteady);
            phase = (phase + hertz * melody / Acoustics.SampleRate) % 1;
            double buzz = wave.At(phase) + dice.Either() * 0.25, sum = 0;
            for (var f = 0; f < resonances.Length; f++)
            {
                sum += resonances[f].Step(buzz) * ResonanceSizes[f];
            }

            voice[i] = (float)(sum * Math.Min(1, t / 0.06) * (t < length ? 1 - 0.4 * way : 0.6 * Math.Exp(-(t - length) / 0.06)));
        }

        into.Add(voice, Acoustics.Samples(note.At), note.Gain, note.Pan);
    }
}
