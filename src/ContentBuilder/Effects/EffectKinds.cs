using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Paints one frame of an effect.</summary>
/// <param name="time">From 0 at the start to 1 at the end.</param>
public delegate void EffectPainter(SKCanvas canvas, SKRect area, ColorSet colors, float time);

/// <summary>All effects that recipes can name. They consist of flat shapes, which are readable over any ground or crowd.</summary>
public static class EffectKinds
{
    private static readonly Dictionary<string, EffectPainter> Kinds = new()
    {
        ["blast"] = Blasts.Blast,
        ["puff"] = Blasts.Puff,
        ["flame"] = Blasts.Flame,
        ["splash"] = Blasts.Splash,
        ["bubbles"] = Blasts.Bubbles,
        ["slash"] = Strikes.Slash,
        ["spark"] = Strikes.Spark,
        ["claw"] = Strikes.Claw,
        ["lightning"] = Strikes.Lightning,
        ["icicles"] = Strikes.Icicles,
        ["orb"] = Shots.Orb,
        ["arrow"] = Shots.Arrow,
        ["beam"] = Shots.Beam,
        ["wave"] = Spells.Wave,
        ["rune-circle"] = Spells.RuneCircle,
        ["pillar"] = Spells.Pillar,
        ["vortex"] = Spells.Vortex,
        ["barrier"] = Spells.Barrier,
        ["target"] = Spells.Target,
        ["gust"] = Spells.Gust,
        ["soul"] = Spells.Soul,
        ["crack"] = Spells.Crack,
        ["bit"] = Bits.Dot,
        ["shard"] = Bits.Shard,
        ["feather"] = Bits.Feather,
        ["petal"] = Bits.Petal,
        ["ribbon-bit"] = Bits.Streamer,
    };

    public static bool TryFind(string kind, out EffectPainter painter) => Kinds.TryGetValue(kind, out painter!);
}
