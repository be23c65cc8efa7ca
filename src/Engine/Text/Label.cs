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
/// Text in the node's rectangle. Supports line breaks, &lt;color=#eba102&gt;…&lt;/color&gt; and &lt;size=20&gt;…&lt;/size&gt;; anything
/// else in angle brackets is shown unchanged. All measurements are available as soon as the text is set.
/// </summary>
public sealed partial class Label : GlyphVisual, IMeasured
{
    private readonly TextLayout _layout = new();
    private (string? Text, bool Bold, bool UsesMarkup) _read;
    private Setting? _arranged;
    private Setting? _preferredFor;
    private Vector2 _preferred;

    public string Text
    {
        get;
        set => field = value ?? "";
    } = "";

    /// <summary>False shows the text unchanged, such as text typed by players.</summary>
    public bool UsesMarkup { get; set; } = true;

    /// <summary>Letter size in local units.</summary>
    public float FontSize { get; set; } = 28;

    public bool Bold { get; set; } = true;

    public TextAlign Align { get; set; } = TextAlign.Centre;

    public TextPlace Place { get; set; } = TextPlace.Middle;

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wraps { get; set; } = true;

    /// <summary>Shrinks the letters, down to this size, until the text fits without broken words; 0 lets it overflow.</summary>
    public float SmallestSize { get; set; }

    /// <summary>Distance between lines in letter sizes.</summary>
    public float LineHeight { get; set; } = 1.25f;

    /// <summary>Width of an outline around the letters; 0 for none.</summary>
    public float Outline { get; set; }

    public Rgba OutlineTint { get; set; } = Style.TextOutline;

    /// <summary>Multiplied with the tint, for example to dim the text of a disabled control without changing its own colour.</summary>
    public Rgba Shade { get; set; } = Rgba.White;

    /// <summary>Width of the text without wrapping.</summary>
    public float PreferredWidth => PreferredSize.X;

    /// <summary>Height of all lines, wrapped at the rectangle's current width if the label wraps.</summary>
    public float PreferredHeight => PreferredSize.Y;

    public Vector2 PreferredSize
    {
        get
        {
            Read();
            var setting = new Setting(FontSize, 0, LineHeight, WrapWidth, default);
            if (_preferredFor != setting)
            {
                _preferredFor = setting;
                _arranged = null;
                _layout.Arrange(FontSize, 1, LineHeight, WrapWidth);
                _preferred = new Vector2(_layout.UnbrokenWidth(FontSize), _layout.Extent.Y);
            }

            return _preferred;
        }
    }

    /// <summary>The letter size in use after shrinking.</summary>
    public float ShownSize
    {
        get
        {
            Arrange();
            return _shownSize;
        }
    }

    /// <summary>How much wider and higher the text is than the rectangle, not counting the space between lines.</summary>
    public Vector2 Overrun
    {
        get
        {
            Arrange();
            var air = (LineHeight - 1) * _shownSize;
            return Vector2.Max(_layout.Extent - new Vector2(0, air) - Node.Size, Vector2.Zero);
        }
    }

    /// <summary>Whether a word is wider than the rectangle and had to be broken.</summary>
    public bool BreaksWords
    {
        get
        {
            Arrange();
            return _layout.BreaksWords;
        }
    }

    private float WrapWidth => Wraps ? Node.Size.X : 0;

    private Face Face => Bold ? Face.Bold : Face.Normal;

    /// <summary>Sets the node's size to the text's preferred size.</summary>
    public void TakeTextSize()
    {
        Node.Size = Node.Size with { X = PreferredWidth };
        Node.Size = Node.Size with { Y = PreferredHeight };
    }

    /// <summary>Left edge of a character of <see cref="Text"/>, from the node's position; past the end, the end of the text.</summary>
    public float LeftEdge(int index)
    {
        Arrange();
        var letters = _layout.Letters;
        var letter = 0;
        while (letter < letters.Length && letters[letter].Index < index)
        {
            letter++;
        }

        return LineStart(_layout.LineOf(letter)) + _layout.LeftEdge(letter);
    }

    private void Read()
    {
        if (_read != (Text, Bold, UsesMarkup))
        {
            _read = (Text, Bold, UsesMarkup);
            _arranged = _preferredFor = null;
            _layout.Read(Text, Face, UsesMarkup);
        }
    }

    private void Arrange()
    {
        Read();
        var setting = new Setting(FontSize, SmallestSize, LineHeight, WrapWidth, SmallestSize > 0 ? Node.Size : default);
        if (_arranged == setting)
        {
            return;
        }

        _arranged = setting;
        _quadsFor = null;
        _shownSize = FontSize;
        _layout.Arrange(FontSize, 1, LineHeight, WrapWidth);
        if (SmallestSize > 0 && SmallestSize < FontSize && !Fits())
        {
            Shrink();
        }
    }

    /// <summary>Finds the size by bisection, until the difference is invisible.</summary>
    private void Shrink()
    {
        _shownSize = SmallestSize;
        ArrangeShown();
        var breaksWords = _layout.BreaksWords;
        var (fits, tooLarge) = (SmallestSize, FontSize);
        while (tooLarge - fits > FontSize / 100)
        {
            _shownSize = (fits + tooLarge) / 2;
            ArrangeShown();
            (fits, tooLarge) = Fits(breaksWords) ? (_shownSize, tooLarge) : (fits, _shownSize);
        }

        _shownSize = fits;
        ArrangeShown();
    }

    private void ArrangeShown() => _layout.Arrange(_shownSize, _shownSize / FontSize, LineHeight, WrapWidth);

    /// <param name="breaksWords">Whether words are broken even at the smallest size.</param>
    private bool Fits(bool breaksWords = false) =>
        (breaksWords || !_layout.BreaksWords)
        && _layout.Extent.X <= Node.Size.X * 1.0001f
        && _layout.Extent.Y <= Node.Size.Y * 1.0001f;

    private float LineStart(TextLine line) => Node.RectMin.X + Align switch
    {
        TextAlign.Left => 0,
        TextAlign.Right => Node.Size.X - line.Width,
        _ => (Node.Size.X - line.Width) / 2,
    };

    private float BlockTop => Node.RectMin.Y + Place switch
    {
        TextPlace.Top => Node.Size.Y,
        TextPlace.Bottom => _layout.Extent.Y,
        _ => (Node.Size.Y + _layout.Extent.Y) / 2,
    };

    private readonly record struct Setting(float Size, float SmallestSize, float LineHeight, float WrapWidth, Vector2 Room);
}
