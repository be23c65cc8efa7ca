using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A character or a small picture in its place, with when and how it appears.</summary>
public sealed class TextSlot
{
    public char ch { get; init; }

    /// <summary>Name of a picture that stands in a character's place; none for characters.</summary>
    public string imageID { get; init; }

    public int fontSize { get; init; }

    public eFontStyle fontStyle { get; init; }

    public Rgba color { get; init; }

    public Rgba scolor { get; init; }

    public AnimType atype { get; init; }

    /// <summary>When it begins to appear, in seconds on the page's clock.</summary>
    public float delay { get; init; }

    /// <summary>How long that takes.</summary>
    public float duration { get; init; }

    /// <summary>How far those that jump or fall come.</summary>
    public float prevLineH { get; init; }

    /// <summary>The pen's place on the base line.</summary>
    public Vector2 ofs { get; set; }
}

/// <summary>Somebody on a page.</summary>
/// <param name="Unit">Whose figure it is.</param>
/// <param name="IsOpposing">In the other side's colours.</param>
/// <param name="Name">Of a message, behind mesSpeaker_; none for the unit's own name.</param>
/// <param name="Speaks">The page's words are theirs.</param>
public sealed record StoryRole(int Unit, bool IsOpposing, float Scale, string Name, bool Speaks)
{
    public (int Unit, bool IsOpposing) Who => (Unit, IsOpposing);
}

/// <summary>A page that has been read and laid out.</summary>
public sealed record ScenarioText
{
    public List<TextSlot> Slots { get; } = [];

    /// <summary>By their time.</summary>
    public List<Command> Commands { get; set; } = [];

    /// <summary>Where taps lead, in reading order; the last one is the page's end.</summary>
    public List<float> SkipPoints { get; } = [];

    /// <summary>Pictures that the page fades to.</summary>
    public List<string> BgList { get; } = [];

    /// <summary>Who is there, from left to right.</summary>
    public List<StoryRole> Cast { get; } = [];

    /// <summary>How fast the clock runs; none when the page doesn't say.</summary>
    public float? Speed { get; set; }
}
