/*
 * Holds the table that turns an instrument's name into a player and its settings for the hall. A
 * player only renders notes into a stereo buffer; position, reverb, head start and body filters
 * are stored beside it as data for whoever mixes the track. The filter sets that serve as bodies
 * are built first and the table then refers to them. The tuning check walks the same table but
 * uses just the players.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>An instrument and its place in the hall.</summary>
/// <param name="Pan">Its position, -1 left to 1 right.</param>
/// <param name="Far">The amount of the hall's reverb, 0 to 1.</param>
/// <param name="Early">Seconds by which instruments with a slow attack start ahead of the beat, so that they are heard on it.</param>
/// <param name="Body">Filters for the resonance of its wood or metal.</param>
public sealed record Chair(IInstrument Player, double Pan, double Far, double Early, params Biquad[] Body);

/// <summary>
/// The keys are also spelled out elsewhere: SoundReport picks test pitches and skips unpitched
/// instruments by name, and ScoreCritic leaves out "drums", so a renamed key has to change there as
/// well as in scores and recipes. A new entry is tuning-tested at the default pitches unless
/// SoundReport lists it. Early is 0 for everything plucked or struck and 0.008 to 0.05 for wind,
/// brass and bowed sections: strings with 0.05 start at 1.95 s for a beat at 2 s.
/// </summary>
public static class Orchestra
{
    /// <summary>
    /// The body arrays must stay above Chairs. Static fields are initialised in the order they are
    /// written, so an array moved below the table would still be null when its chair is made. This
    /// one serves the lute alone: a cut below 85 Hz, three resonances, a dip at 1300 Hz and a lift
    /// of the top.
    /// </summary>
    private static readonly Biquad[] LuteBody =
    [
        Biquad.HighPass(85), Biquad.Peak(112, 3, 2.5), Biquad.Peak(215, 4, 2.2), Biquad.Peak(430, 2, 1.6), Biquad.Peak(1300, -2),
        Biquad.HighShelf(2600, 4),
    ];

    /// <summary>
    /// Shared by pizz, violins and shivers, which hold this very array, while strings copies its
    /// filters into a new one and adds a dip at 2200 Hz. A change here is therefore heard in all
    /// four. The high pass at 170 Hz lies below a violin's lowest open string, G3 at 196 Hz, but
    /// thins deeper notes such as pitch 50, about 147 Hz.
    /// </summary>
    private static readonly Biquad[] FiddleBody =
    [
        Biquad.HighPass(170), Biquad.Peak(290, 3, 2), Biquad.Peak(480, 2.5, 2), Biquad.Peak(1150, -2.5, 1.2), Biquad.Peak(2700, 2.5, 0.9),
        Biquad.LowPass(8500),
    ];

    /// <summary>
    /// Used by the cellos only. Its high pass is far lower than the fiddles', at 55 Hz, so that the
    /// fundamental of a cello's lowest open string, C2 at about 65 Hz, stays above the cutoff.
    /// </summary>
    private static readonly Biquad[] CelloBody =
    [
        Biquad.HighPass(55), Biquad.Peak(105, 2, 2), Biquad.Peak(190, 3, 2), Biquad.Peak(400, 1.5, 1.5), Biquad.Peak(900, -2),
        Biquad.Peak(2200, 2), Biquad.LowPass(8000),
    ];

    /// <summary>All instruments by the name that scores and sound recipes use.</summary>
    public static readonly IReadOnlyDictionary<string, Chair> Chairs = new Dictionary<string, Chair>
    {
        ["lute"] = new(new PluckedString(3.4, 1.0, 0.17, 1.1, 2.2, 0.14), -0.28, 0.22, 0, LuteBody),
        ["dulcimer"] = new(new PluckedString(3.0, 1.2, 0.09, 1.5, 3.5, 0.25), 0.34, 0.3, 0,
            Biquad.HighPass(140), Biquad.Peak(320, 2.5, 1.5), Biquad.LowPass(9000)),
        ["harp"] = new(new PluckedString(5.0, 1.6, 0.31, 0.9, 1.2, 0.5, 0.5), 0.3, 0.42, 0,
            Biquad.HighPass(70), Biquad.Peak(180, 2), Biquad.Peak(700, -1.5), Biquad.HighShelf(3500, 2), Biquad.LowPass(10000)),
        ["pizz"] = new(new PluckedString(0.75, 0.25, 0.24, 1.0, 4, 0.1), -0.1, 0.42, 0, FiddleBody),
        ["bass"] = new(new PluckedString(1.6, 0.4, 0.22, 0.55, 1.2, 0.09, 0), 0.05, 0.12, 0,
            Biquad.HighPass(36), Biquad.Peak(95, 2.5, 1.2), Biquad.Peak(250, -2), Biquad.Peak(800, 2.5), Biquad.LowPass(6000)),

        ["ocarina"] = new(new WindInstrument([1, 0.10, 0.13, 0.03, 0.02], 0.08, 0.5, 15, 0.05, 0.4), -0.06, 0.34, 0.012,
            Biquad.HighPass(220)),
        ["flute"] = new(new WindInstrument([1, 0.55, 0.30, 0.12, 0.07, 0.04, 0.02], 0.11, 0.6, 17, 0.05), 0.1, 0.36, 0.012,
            Biquad.HighPass(220)),
        ["clarinet"] = new(
            new WindInstrument([1, 0.06, 0.55, 0.07, 0.30, 0.07, 0.14, 0.04, 0.07, 0.02, 0.03], 0.02, 0.12, 6, 0.035, 0.22, 12),
            0.24, 0.36, 0.01, Biquad.HighPass(120), Biquad.Peak(1500, 1.5), Biquad.HighShelf(3000, 3)),
        ["bassoon"] = new(
            new WindInstrument([0.55, 0.8, 1, 0.75, 0.45, 0.24, 0.2, 0.16, 0.1, 0.06, 0.04, 0.03], 0.015, 0.15, 8, 0.025, 0.16, 12),
            0.2, 0.34, 0.008, Biquad.HighPass(55), Biquad.Peak(470, 3, 1.5), Biquad.Peak(1150, 2, 2), Biquad.LowPass(7000)),

        ["violins"] = new(new PlayerSection(7, 0.15, 0.24, 0.75, 7, 13, 2200, 8500, 0.15, Bite: 0.16), -0.3, 0.48, 0.035, FiddleBody),
        ["strings"] = new(new PlayerSection(6, 0.24, 0.34, 0.8, 7, 10, 1500, 7500, Bite: 0.1), 0, 0.5, 0.05,
            [.. FiddleBody, Biquad.Peak(2200, -2, 0.8)]),
        ["shivers"] = new(new PlayerSection(6, 0.16, 0.3, 0.8, 8, 6, 1500, 7500, Bite: 0.04, Tremolo: 0.65), 0, 0.5, 0.03, FiddleBody),
        ["cellos"] = new(new PlayerSection(5, 0.13, 0.22, 0.35, 6, 9, 1300, 6500, 0.17, Bite: 0.12), 0.28, 0.42, 0.03, CelloBody),
        ["horns"] = new(new PlayerSection(3, 0.075, 0.16, 0.3, 4, 4, 480, 4200, 0.14, 28, 0.01), -0.22, 0.62, 0.02,
            Biquad.HighPass(90), Biquad.Peak(340, 2.5, 1.2), Biquad.Peak(750, 1.5, 1.5), Biquad.LowPass(7500)),
        ["trumpets"] = new(new PlayerSection(3, 0.035, 0.12, 0.3, 4, 5, 800, 7000, 0.13, 22, 0.02), 0.2, 0.56, 0.012,
            Biquad.HighPass(170), Biquad.Peak(1250, 3, 1.2), Biquad.Peak(2400, 1.5, 1.5), Biquad.LowPass(12000)),

        ["celesta"] = new(
            new StruckBody(
                [new(1, 1, 2.0), new(2.0, 0.05, 1.0), new(2.76, 0.07, 0.5), new(4.0, 0.10, 0.5), new(5.4, 0.05, 0.2)], 0.35, 0.06, 3),
            0.36, 0.48, 0, Biquad.HighPass(300)),
        ["glock"] = new(new StruckBody([new(1, 1, 2.4), new(2.756, 0.32, 1.2), new(5.404, 0.14, 0.5), new(8.93, 0.05, 0.2)], 0.35, 0.05, 2),
            0.4, 0.5, 0, Biquad.HighPass(500)),
        ["marimba"] = new(new StruckBody([new(1, 1, 0.75), new(3.93, 0.22, 0.16), new(9.2, 0.06, 0.06)], 0.4, 0.14), -0.35, 0.34, 0,
            Biquad.HighPass(110)),
        ["drums"] = new(new Percussion(), 0, 0.34, 0, Biquad.HighPass(38), Biquad.Peak(420, -2, 0.8)),
    };
}
