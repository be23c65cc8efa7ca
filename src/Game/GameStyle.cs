using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The game's font and colours for the engine's own interface.</summary>
public static class GameStyle
{
    public const string MediumFont = "Medium.otf";
    public const string ExtraBoldFont = "ExtraBold.otf";
    public const string RareFont = "Rare.ttf";

    public static void Apply(string fontFolder)
    {
        Style.Typeface =
            (Path.Combine(fontFolder, MediumFont), Path.Combine(fontFolder, ExtraBoldFont), Path.Combine(fontFolder, RareFont));
        Style.TextOutline = Rgba.Parse("#3A2140");
        Style.Selection = Rgba.Parse("#22A9A3");
        Style.TurnOpposing = SideColour.TurnOpposing;
    }
}
