/*
 * Synthesizes drum, cymbal and hand percussion sounds from sines and noise and mixes them into a
 * stereo track. Play turns a note's pitch into a stroke name, Strike picks the recipe for that
 * name, and the resulting mono buffer is added at the note's start with a gain and a pan. Skins,
 * wood block and bell build on shared StruckBody models, while the other recipes shape filtered
 * noise and sines themselves. Each recipe returns a fresh buffer and the models are only read
 * here, so strokes share no state but the dice.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>Drums and small percussion. A note's pitch is the number of the stroke.</summary>
public sealed class Percussion : IInstrument
{
    /// <summary>
    /// The index in this array is the note's pitch, so reordering or inserting names changes what
    /// existing notes play. A new name also needs a case in Strike, which throws for unknown ones,
    /// while Pan puts them in the centre.
    /// </summary>
    public static readonly string[] Strokes = ["big", "low", "edge", "snap", "tamb", "shake", "wood", "clap", "swell", "crash", "bell"];

    /// <summary>
    /// Knock is 0 because Drum adds its own slap noise to every skin.
    /// </summary>
    private static readonly StruckBody Skin = new(
        [
            new(1, 1, 0.42), new(1.59, 0.5, 0.26), new(2.14, 0.34, 0.2), new(2.3, 0.2, 0.17), new(2.65, 0.18, 0.13), new(2.92, 0.15, 0.11),
            new(3.5, 0.1, 0.08),
        ],
        0.7, 0);

    private static readonly StruckBody WoodBlock = new([new(1, 1, 0.09), new(2.42, 0.5, 0.05), new(3.9, 0.2, 0.03)], 0.4, 0.5);
    private static readonly StruckBody HandBell = new([new(1, 0.6, 1.6), new(2.73, 0.5, 1.2), new(5.1, 0.3, 0.7)], 0.3, 0.05, 5);
    private static readonly double[] Jingles = [3150, 4080, 4760, 5630, 6420, 7350, 8480, 9700];

    public void Play(IReadOnlyList<Note> notes, StereoSound into, Dice dice)
    {
        foreach (var note in notes)
        {
            // The cast drops the fraction, so 3.9 still plays "snap". A pitch beyond the array
            // throws.
            var stroke = Strokes[(int)note.Pitch];
            var sound = Strike(stroke, note.Force, note.Length, dice);
            into.Add(sound, Acoustics.Samples(note.Start), Math.Pow(note.Force, 1.5), Pan(stroke) + dice.Either() * 0.04);
        }
    }

    private static double Pan(string stroke) => stroke switch
    {
        "tamb" => 0.25,
        "shake" => -0.2,
        "wood" => 0.45,
        "clap" => 0.15,
        "edge" => -0.12,
        "bell" => 0.3,
        _ => 0,
    };

    /// <summary>
    /// Only "swell" uses the length. "tamb", "shake", "clap" and "swell" ignore the force here, so
    /// for them it acts only through the gain in Play.
    /// </summary>
    private static float[] Strike(string stroke, double force, double length, Dice dice) => stroke switch
    {
        "big" => Drum(58, 0.85, force, 2.1, 0.30, 0.24, 480, dice),
        "low" => Drum(92, 0.7, force, 1.1, 0.22, 0.30, 900, dice),
        "edge" => Drum(212, 0.42, force, 0.5, 0.06, 0.75, 2300, dice),
        "snap" => Sum(Drum(176, 0.5, force, 0.45, 0.1, 0.5, 2000, dice), Noise(0.17, 1500, 6500, 0.0008, dice), 0.55),
        "tamb" => Tambourine(0.3, dice),
        "shake" => Noise(0.075, 3600, 9000, 0.018, dice, 0.5),
        "wood" => WoodBlock.Hit(880 * Acoustics.Cents(dice.Bell() * 15), force, dice),
        "clap" => Claps(dice),
        "swell" => Swell(length, dice),
        "crash" => Cymbal(1.5, force, dice),
        "bell" => HandBell.Hit(2349, force, dice),
        _ => throw new ArgumentException($"There is no drum stroke '{stroke}'."),
    };

    /// <summary>A struck skin is tighter for a moment: the harder the hit, the more its pitch falls.</summary>
    private static float[] Drum(
        double hertz, double body, double force, double longer, double sharp, double slap, double slapHertz, Dice dice)
    {
        var tuned = hertz * Acoustics.Cents(dice.Bell() * 12);
        // Hit stretches decays by the root of 523 / hertz. The root here cancels that, so longer
        // alone sets them: the lowest mode of "big" rings for about 0.42 * 2.1 = 0.88 s. At force
        // 0.6 it starts 0.3 * (0.4 + 0.6) = 30% sharp.
        var sound = Skin.Hit(tuned, force, dice, longer * Math.Pow(hertz / 523, 0.5), sharp * (0.4 + force));
        var hand = Biquad.BandPass(dice.Near(slapHertz, 0.08), 0.9);
        for (var i = 0; i < sound.Length; i++)
        {
            sound[i] *= (float)body;
            // By sample 2600 the slap has decayed to exp(-8.1), about 0.0003, so it can stop here
            // without an audible cut.
            if (i < 2600)
            {
                sound[i] += (float)(hand.Step(dice.Either()) * slap * force * 1.6 * Math.Exp(-i / 320.0) * Math.Min(1, i / 20.0));
            }
        }

        return sound;
    }

    private static float[] Sum(float[] a, float[] b, double gain)
    {
        // Sized for the longer input, so neither tail is lost. The gain applies to b alone.
        var sum = new float[Math.Max(a.Length, b.Length)];
        a.CopyTo(sum, 0);
        for (var i = 0; i < b.Length; i++)
        {
            sum[i] += (float)(b[i] * gain);
        }

        return sum;
    }

    private static float[] Noise(double fall, double lowHertz, double highHertz, double attack, Dice dice, double gain = 1)
    {
        var sound = new float[Acoustics.Samples(fall * 1.6 + attack)];
        double keep = Acoustics.FallPerSample(fall * 1.5), size = gain;
        for (var i = 0; i < sound.Length; i++)
        {
            // The + 1 keeps the divisor above zero when attack is 0. Decay waits until the rise is
            // complete, so a slow attack still reaches the full gain.
            var rise = Math.Min(1, i / (attack * Acoustics.SampleRate + 1));
            sound[i] = (float)(dice.Either() * size * rise * rise);
            if (rise >= 1)
            {
                size *= keep;
            }
        }

        Biquad.HighPass(lowHertz).Run(sound);
        Biquad.LowPass(highHertz).Run(sound);
        return sound;
    }

    private static float[] Tambourine(double fall, Dice dice)
    {
        var sound = new float[Acoustics.Samples(fall * 1.4)];
        for (var clash = 0; clash < 9; clash++)
        {
            // Squaring crowds the clashes towards the start: a draw of 0.5 gives 0.25 * 0.055 s,
            // about 14 ms. Later clashes are also weaker.
            var at = Acoustics.Samples(Math.Pow(dice.Next(), 2) * 0.055);
            double size = 0.16 * Math.Exp(-at / 1800.0) * dice.Range(0.5, 1), keep = Acoustics.FallPerSample(fall * dice.Range(0.5, 1.1));
            var hertz = Jingles[(int)(dice.Next() * Jingles.Length)] * dice.Range(0.97, 1.03);
            double turn = 2 * Math.PI * hertz / Acoustics.SampleRate, phase = dice.Next() * 6;
            for (var i = at; i < sound.Length; i++, size *= keep)
            {
                // The phase is random, so the sine may start far from zero. The ramp over 30
                // samples prevents a click.
                sound[i] += (float)(size * Math.Sin(phase + turn * i) * Math.Min(1, (i - at) / 30.0));
            }
        }

        return Sum(sound, Noise(fall * 0.35, 4200, 9500, 0.002, dice, 0.3), 0.7);
    }

    private static float[] Claps(Dice dice)
    {
        var sound = new float[Acoustics.Samples(0.2)];
        for (var hands = 0; hands < 5; hands++)
        {
            var at = Acoustics.Samples(dice.Next() * 0.018);
            var palms = Biquad.BandPass(dice.Range(900, 1700), 1.3);
            for (var i = at; i < sound.Length; i++)
            {
                // The exponent is zero at this clap's own start and negative after it, so each
                // clap falls to 37% in 500 samples.
                sound[i] += (float)(palms.Step(dice.Either()) * Math.Exp((at - i) / 500.0) * 0.6);
            }
        }

        return sound;
    }

    private static float[] Swell(double length, Dice dice)
    {
        var rise = Acoustics.Samples(length);
        // Passing rise as the hold keeps the cymbal from decaying before the swell has peaked.
        var sound = Cymbal(1.3, 0.8, dice, rise);
        for (var i = 0; i < rise; i++)
        {
            // Halfway the factor is 0.5 to the power of 2.4, about 0.19, so most of the growth
            // comes late. It approaches 1 at rise, where the unscaled tail takes over without a
            // jump.
            sound[i] *= (float)Math.Pow(i / (double)rise, 2.4);
        }

        return sound;
    }

    private static float[] Cymbal(double fall, double force, Dice dice, int hold = 0)
    {
        var sound = new float[hold + Acoustics.Samples(fall * 1.3)];
        double keep = Acoustics.FallPerSample(fall), keepHigh = Acoustics.FallPerSample(fall * 0.55), low = 1, high = 1;
        Biquad wash = Biquad.BandPass(3200, 0.5), hiss = Biquad.HighPass(5200);
        for (var i = 0; i < sound.Length; i++)
        {
            var noise = dice.Either();
            sound[i] = (float)((wash.Step(noise) * 0.45 * low + hiss.Step(noise) * 0.22 * high * force) * Math.Min(1, i / 60.0));
            if (i > hold)
            {
                low *= keep;
                // The hiss dies in 0.55 of the wash's time, so the cymbal darkens as it fades.
                high *= keepHigh;
            }
        }

        for (var mode = 0; mode < 14; mode++)
        {
            // The modes climb by a factor of 1.19 from 620 Hz to about 5950 Hz, each up to 3% off,
            // which keeps the spacing irregular.
            var turn = 2 * Math.PI * 620 * Math.Pow(1.19, mode) * dice.Range(0.97, 1.03) / Acoustics.SampleRate;
            double size = 0.035, phase = dice.Next() * 6;
            for (var i = 0; i < sound.Length; i++)
            {
                sound[i] += (float)(size * Math.Sin(phase + turn * i) * Math.Min(1, i / 200.0));
                if (i > hold)
                {
                    size *= keep;
                }
            }
        }

        Biquad.LowPass(9500).Run(sound);
        return sound;
    }
}
