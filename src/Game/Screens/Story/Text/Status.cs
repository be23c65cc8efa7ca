using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>How a character is animated when it appears.</summary>
public enum AnimType
{
    None = 0,
    Fade = 1,
    SlideFade = 2,
    FlipFade = 3,
    SlideDownFade = 4,
    RotFade = 5,
    HStrechFade = 6,
    JumpFade = 7,
}

[Flags]
public enum eFontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
}

/// <summary>The values that tags set for the text after them. Every page starts with these defaults.</summary>
public sealed record Status
{
    public AnimType animType { get; set; } = AnimType.Fade;

    public TextAlign align { get; set; } = TextAlign.Centre;

    /// <summary>Space between characters, and between lines.</summary>
    public float cspace { get; set; } = 1;

    public float lspace { get; set; } = 8;

    /// <summary>Seconds between characters, and between lines.</summary>
    public float cwait { get; set; } = 0.1f;

    public float lwait { get; set; } = 0.1f;

    /// <summary>The time of the next character or command.</summary>
    public float wait { get; set; }

    public int fsize { get; set; } = 30;

    public Rgba fcolor { get; set; } = Rgba.White;

    public Rgba scolor { get; set; } = Rgba.Black;

    /// <summary>Seconds that a character takes to appear.</summary>
    public float animDuration { get; set; } = 0.5f;

    public float bgFadeDuration { get; set; } = 2;

    public eFontStyle fontStyle { get; set; }
}
