namespace Quillmoor.ContentBuilder;

/// <summary>Renders one take of a short sound: mixes its layers, adds the room's reverb, sets its loudness and trims it.</summary>
public static class SoundRenderer
{
    /// <summary>"table" is for the interface, "field" for battles.</summary>
    public static readonly IReadOnlyDictionary<string, Room> Rooms = new Dictionary<string, Room>
    {
        ["table"] = new(0.55, 6500, 0.45),
        ["field"] = new(0.8, 4800, 0.7),
    };

    private const double LongestSeconds = 5;

    /// <summary>Time for the reverb after the last layer.</summary>
    private const double RoomSeconds = 0.9;

    private const double Ceiling = -3;

    /// <summary>D E F# A B, which fit every key that the music uses.</summary>
    private static readonly int[] CommonScale = [2, 4, 6, 9, 11];

    public static StereoSound Render(SoundRecipe recipe, int take)
    {
        var dice = new Dice(recipe.Name.Aggregate(7UL, (seed, letter) => seed * 31 + letter) * 100 + (ulong)take);
        var dry = new StereoSound(Acoustics.Samples(LongestSeconds + recipe.Loop));
        foreach (var layer in recipe.Layers)
        {
            foreach (var note in Notes(layer, dice))
            {
                SoundLayers.Kinds[layer.Kind](note, dry, dice);
            }
        }

        dry = recipe.Loop > 0 ? dry : Trimmed(dry, -90, RoomSeconds);

        // Each take is slightly darker or brighter, as no two hits sound alike.
        var lean = dice.Either() * 2;
        dry.Filter(Biquad.HighPass(45), Biquad.LowShelf(1100, -lean), Biquad.HighShelf(1100, lean), Biquad.HighShelf(7500, -2));
        var answer = Rooms[recipe.Place].Answer(dry, 0.5, 0.5, 0.008);
        dry.Add(answer, recipe.Echo);
        return recipe.Loop > 0 ? FinishLoop(dry, recipe) : FinishOnce(dry, recipe);
    }

    private static StereoSound FinishOnce(StereoSound sound, SoundRecipe recipe)
    {
        SetLoudness(sound, recipe.Loudness);
        var limited = Trimmed(Limiter.Limit(sound, Ceiling), -62, 0);
        limited.FadeOut(Math.Min(0.08, limited.Seconds / 4));
        return limited;
    }

    /// <summary>Cuts off the end where it is below the floor, except for some spare seconds.</summary>
    private static StereoSound Trimmed(StereoSound sound, double floor, double spare)
    {
        var quiet = Acoustics.Gain(floor);
        var end = sound.Length;
        while (end > 2000 && Math.Abs(sound.Left[end - 1]) < quiet && Math.Abs(sound.Right[end - 1]) < quiet)
        {
            end--;
        }

        return sound.Cut(0, Math.Min(sound.Length, end + Acoustics.Samples(spare)));
    }

    private static StereoSound FinishLoop(StereoSound sound, SoundRecipe recipe)
    {
        var loop = sound.Fold(0, Acoustics.Samples(recipe.Loop));
        SetLoudness(loop, recipe.Loudness);
        var settle = Acoustics.Samples(0.5);
        return Limiter.Limit(loop.Unroll(settle, settle), Ceiling).Cut(settle, loop.Length);
    }

    private static void SetLoudness(StereoSound sound, double moment)
    {
        sound.Scale(Acoustics.Gain(moment - Loudness.Moment(sound)));
        foreach (var channel in sound.Channels)
        {
            for (var i = 0; i < channel.Length; i++)
            {
                channel[i] = Soften(channel[i]);
            }
        }
    }

    /// <summary>Leaves quiet sounds unchanged and compresses peaks above about -6 dB, where a limiter alone would be too late.</summary>
    private static float Soften(float x)
    {
        const float Bend = 0.45f;
        return Math.Abs(x) < Bend ? x : Math.Sign(x) * (Bend + Bend * MathF.Tanh((Math.Abs(x) - Bend) / Bend));
    }

    private static IEnumerable<LayerNote> Notes(SoundLayer layer, Dice dice)
    {
        double at = layer.Option("at", 0), every = layer.Option("every", 0), over = layer.Option("over", 0);
        double loose = layer.Option("loose", 0), spread = layer.Option("spread", 0);
        double pan = layer.Option("pan", 0), panTo = layer.Option("panto", pan);
        var times = (int)layer.Option("times", 1);
        var count = times * Math.Max(1, layer.Pitches.Count);
        var next = at;
        for (var n = 0; n < count; n++)
        {
            var way = count == 1 ? 0 : n / (count - 1.0);
            var (from, to) = layer.Pitches.Count == 0 ? (440, 440) : Draw(layer.Pitches[n % layer.Pitches.Count], dice);
            var gain = Acoustics.Gain(layer.Option("level", 0) + layer.Option("swell", 0) * way) * dice.Near(1, loose);
            var side = count == 1 ? pan : pan + (panTo - pan) * way;
            var start = over > 0 ? at + Math.Pow(dice.Next(), 1.4) * over : next;
            yield return new LayerNote(start, from, to, gain, side + dice.Either() * spread, count == 1 ? panTo : side, layer);
            next += dice.Near(every, loose);
        }
    }

    private static (double From, double To) Draw(LayerPitch pitch, Dice dice)
    {
        if (pitch.Drawn && pitch.InTune)
        {
            int low = (int)Math.Round(Acoustics.Semitone(pitch.FromHertz)), high = (int)Math.Round(Acoustics.Semitone(pitch.ToHertz));
            var tones = Enumerable.Range(low, high - low + 1).Where(t => CommonScale.Contains(t % 12)).ToArray();
            var drawn = Acoustics.Hertz(tones[(int)(dice.Next() * tones.Length)]);
            return (drawn, drawn);
        }

        if (pitch.Drawn)
        {
            var drawn = dice.Range(pitch.FromHertz, pitch.ToHertz);
            return (drawn, drawn);
        }

        var off = pitch.InTune ? Acoustics.Cents(dice.Either() * 6) : dice.Near(1, 0.08);
        return (pitch.FromHertz * off, pitch.ToHertz * off);
    }
}
