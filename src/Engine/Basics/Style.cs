namespace Quillmoor.Engine;

/// <summary>The game's style for what the engine draws itself. The game sets it before anything is measured or drawn.</summary>
public static class Style
{
    /// <summary>The font files. The one for rare characters, such as ☆ in players' names, may be missing.</summary>
    public static (string Normal, string Bold, string Rare) Typeface { get; set; }

    public static Rgba TextOutline { get; set; } = Rgba.Black;

    /// <summary>Background of selected text.</summary>
    public static Rgba Selection { get; set; } = new(0.5f, 0.5f, 0.5f);

    /// <summary>Recolours the pixels (RGBA) of a figure for the opposing side.</summary>
    public static Action<Span<byte>> TurnOpposing { get; set; } = _ => { };
}
