namespace Quillmoor.ContentBuilder;

/// <summary>A band of noise that glides from one pitch to another. Whoosh, breath, sand and smoke differ only in their numbers.</summary>
public static class MovingAir
{
    public static void Blow(LayerNote note, StereoSound into, Dice dice)
        => Blow(into, dice, note,
            note.Option("rise", 0.005), note.Option("fall", 0.1), note.Option("narrow", 0.9), note.Option("rough", 0));

    public static void Blow(StereoSound into, Dice dice, LayerNote note, double rise, double fall, double narrow = 0.9, double rough = 0)
    {
        int length = Acoustics.Samples(rise + fall * 1.3), begin = Acoustics.Samples(note.At);
        var band = Biquad.BandPass(note.FromHertz, narrow);
        double flutter = 1, flutterGoal = 1, even = 1;
        var (left, right) = (0f, 0f);
        for (var i = 0; i < length && begin + i < into.Length; i++)
        {
            double t = i / (double)Acoustics.SampleRate, way = i / (double)length;
            if (i % 32 == 0)
            {
                var hertz = note.FromHertz * Math.Pow(note.ToHertz / note.FromHertz, way);
                band.Become(Biquad.BandPass(hertz, narrow));

                // A narrow band contains less of the noise, so it needs more gain for the same loudness.
                even = Math.Min(2.4, 82 * Math.Sqrt(narrow / hertz));
                if (rough > 0 && dice.Next() < 0.12)
                {
                    flutterGoal = 1 - rough * dice.Next();
                }

                flutter += (flutterGoal - flutter) * 0.3;
                (left, right) = StereoSound.Panned(note.Gain, note.Pan + (note.PanTo - note.Pan) * way);
            }

            var shape = t < rise ? Math.Pow(Math.Sin(Math.PI / 2 * t / rise), 2) : Math.Pow(10, -2.6 * (t - rise) / fall);
            var x = (float)(band.Step(dice.Either()) * shape * flutter * Math.Min(1, (length - i) / 200.0) * even);
            into.Left[begin + i] += x * left;
            into.Right[begin + i] += x * right;
        }
    }
}
