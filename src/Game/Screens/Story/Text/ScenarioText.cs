using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A character or a small picture with its position and its animation.</summary>
public sealed class TextSlot
{
    public char ch { get; init; }

    /// <summary>Name of a picture in place of a character; null for characters.</summary>
    public string? imageID { get; init; }

    public int fontSize { get; init; }

    public eFontStyle fontStyle { get; init; }

    public Rgba color { get; init; }

    public Rgba scolor { get; init; }

    public AnimType atype { get; init; }

    /// <summary>When it starts to appear, in seconds on the page's clock.</summary>
    public float delay { get; init; }

    /// <summary>Seconds that it takes to appear.</summary>
    public float duration { get; init; }

    /// <summary>Distance covered by jumping or falling characters.</summary>
    public float prevLineH { get; init; }

    /// <summary>The pen's position on the baseline.</summary>
    public Vector2 ofs { get; set; }
}

/// <summary>A character on a page.</summary>
/// <param name="Unit">The unit whose figure is shown.</param>
/// <param name="IsOpposing">Whether to use the opposing side's colours.</param>
/// <param name="Name">Key of a message after "mesSpeaker_"; null for the unit's own name.</param>
/// <param name="Speaks">Whether the page's text is what this character says.</param>
public sealed record StoryRole(int Unit, bool IsOpposing, float Scale, string? Name, bool Speaks)
{
    public (int Unit, bool IsOpposing) Who => (Unit, IsOpposing);
}

/// <summary>A story page after parsing and layout.</summary>
public sealed record ScenarioText
{
    public List<TextSlot> Slots { get; } = [];

    /// <summary>Sorted by time.</summary>
    public List<Command> Commands { get; set; } = [];

    /// <summary>Times to which taps skip, in ascending order; the last one is the page's end.</summary>
    public List<float> SkipPoints { get; } = [];

    /// <summary>Pictures that the page fades to.</summary>
    public List<string> BgList { get; } = [];

    /// <summary>The characters on the page, from left to right.</summary>
    public List<StoryRole> Cast { get; } = [];

    /// <summary>Speed of the page's clock; null when the page doesn't set it.</summary>
    public float? Speed { get; set; }
}
