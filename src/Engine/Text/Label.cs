using System.Numerics;

namespace Quillmoor.Engine;

public enum TextAlign
{
    Left,
    Centre,
    Right,
}

public enum TextPlace
{
    Top,
    Middle,
    Bottom,
}

/// <summary>
/// Text in the node's rectangle. Understands line breaks, &lt;color=#eba102&gt;…&lt;/color&gt; and &lt;size=20&gt;…&lt;/size&gt;; anything else
/// in angle brackets is shown as it stands.
/// </summary>
public sealed partial class Label : Visual
{
    public string Text { get; set; } = "";

    /// <summary>Height of a line's letters in the node's measure.</summary>
    public float FontSize { get; set; } = 28;

    public bool Bold { get; set; } = true;

    public TextAlign Align { get; set; } = TextAlign.Centre;

    public TextPlace Place { get; set; } = TextPlace.Middle;

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wraps { get; set; } = true;

    /// <summary>Shrinks the letters, down to this size, until the text fits its rectangle; 0 lets it run over.</summary>
    public float SmallestSize { get; set; }

    public float LineHeight { get; set; } = 1.25f;

    /// <summary>Width of an outline around the letters; 0 for none.</summary>
    public float Outline { get; set; }

    public Rgba OutlineTint { get; set; } = Rgba.Parse("#3A2140");
}
