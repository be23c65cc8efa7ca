namespace Quillmoor.Engine;

/// <summary>What the engine shows by itself but in the game's style. The game sets it before it measures or draws anything.</summary>
public static class Style
{
    /// <summary>The typeface's files.</summary>
    public static (string Normal, string Bold) Typeface { get; set; }

    public static Rgba TextOutline { get; set; } = Rgba.Black;

    /// <summary>Behind selected text.</summary>
    public static Rgba Selection { get; set; } = new(0.5f, 0.5f, 0.5f);

    /// <summary>Gives the pixels of a figure (red, green, blue, opacity) the opposing side's colours.</summary>
    public static Action<Span<byte>> TurnOpposing { get; set; } = _ => { };
}
