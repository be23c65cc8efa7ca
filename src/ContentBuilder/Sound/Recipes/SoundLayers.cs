/*
 * Maps the first word of a recipe's layer to the code that renders it. Some kinds have a method of
 * their own, while each struck material and each orchestra chair gets an entry that passes its
 * body or chair on to Strike or Play. Every renderer adds to the target sound, so layers can
 * overlap in it. SoundRecipeReader checks names against the same table, so a kind added here can
 * be used in recipes at once.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>One sound of a layer, after all random choices.</summary>
public sealed record LayerNote(double At, double FromHertz, double ToHertz, double Gain, double Pan, double PanTo, SoundLayer Layer)
{
    public double Option(string name, double otherwise) => Layer.Option(name, otherwise);
}

/// <summary>Renders each kind of layer.</summary>
public static class SoundLayers
{
    public static readonly IReadOnlyDictionary<string, Action<LayerNote, StereoSound, Dice>> Kinds = AllKinds();

    private static Dictionary<string, Action<LayerNote, StereoSound, Dice>> AllKinds()
    {
        var kinds = new Dictionary<string, Action<LayerNote, StereoSound, Dice>>
        {
            ["air"] = MovingAir.Blow,
            ["thump"] = SlidingTone.Sound,
            ["voice"] = Throat.Shout,
            ["knock"] = Knock,
            ["felt"] = Felt,
            ["paper"] = Paper,
        };
        // Assigning by index lets a later entry replace an earlier one of the same name: materials
        // win over the kinds above, and chairs over both.
        foreach (var (name, body) in StruckMaterials.All)
        {
            kinds[name] = (note, into, dice) => Strike(body, note, into, dice);
        }

        foreach (var (name, chair) in Orchestra.Chairs)
        {
            kinds[name] = (note, into, dice) => Play(chair, note, into, dice);
        }

        return kinds;
    }

    private static void Strike(StruckBody body, LayerNote note, StereoSound into, Dice dice)
        => Strike(body, note, note.Option("ring", 1), into, dice);

    private static void Strike(StruckBody body, LayerNote note, double ring, StereoSound into, Dice dice)
        => into.Add(body.Hit(note.FromHertz, note.Option("force", 0.6), dice, ring), Acoustics.Samples(note.At), note.Gain, note.Pan);

    /// <summary>A fingertip on a wooden button: the tuned block, the board below it, and some felt noise.</summary>
    private static void Knock(LayerNote note, StereoSound into, Dice dice)
    {
        Strike(StruckMaterials.All["wood"], note, into, dice);
        // A quarter of the frequency is two octaves down. The ring is fixed here, so the layer's
        // "ring" option affects only the wood.
        Strike(StruckMaterials.All["plank"], note with { FromHertz = note.FromHertz / 4, Gain = note.Gain * 0.25 }, 0.7, into, dice);
        Felt(note with { Gain = note.Gain * 0.7 }, into, dice);
    }

    /// <summary>
    /// Sets its own pitches, rise and fall, so those of the layer have no effect on felt.
    /// </summary>
    private static void Felt(LayerNote note, StereoSound into, Dice dice)
        => MovingAir.Blow(into, dice, note with { FromHertz = dice.Near(3200, 0.15), ToHertz = 1600 }, rise: 0.001, fall: 0.025);

    private static void Paper(LayerNote note, StereoSound into, Dice dice)
    {
        for (var rustle = 0; rustle < 4; rustle++)
        {
            // The first rustle starts exactly at the note, as its offset is multiplied by 0; the
            // others follow roughly 9 ms apart, with random variation.
            var moved = note with
            {
                At = note.At + rustle * dice.Near(0.009, 0.5),
                FromHertz = dice.Near(2600, 0.2),
                ToHertz = dice.Near(1900, 0.2),
                Gain = note.Gain * dice.Near(0.8, 0.4),
                Pan = note.Pan + dice.Either() * 0.2,
            };
            MovingAir.Blow(into, dice, moved, rise: 0.002, fall: dice.Near(0.03, 0.4), narrow: 0.8);
        }
    }

    private static void Play(Chair chair, LayerNote note, StereoSound into, Dice dice)
    {
        var length = note.Option("length", 0.5);
        // Rendered apart, because the filter for the chair's body would otherwise also change the
        // layers already in the target. The extra 2.5 seconds leave room for the note to ring out.
        var part = new StereoSound(Acoustics.Samples(length + 2.5));
        var played = new Note(0.01, length, Acoustics.Semitone(note.FromHertz), note.Option("force", 0.65), Short: length < 0.15);
        chair.Player.Play([played], part, dice);
        part.Filter(chair.Body);
        into.Add(part, note.Gain, Acoustics.Samples(note.At));
    }
}
