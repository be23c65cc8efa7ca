using System.Globalization;
using System.Text;

namespace Quillmoor.Engine;

public enum TextKind
{
    Any,
    AlphaNumeric,
    Digits,

    /// <summary>Letters, digits and signs, without spaces.</summary>
    Ascii,
}

/// <summary>
/// A single-line text field, edited after a tap. Children: "Text", a label whose rectangle is the visible part of a long text, and
/// "Placeholder", shown while the field is empty.
/// </summary>
[StepOrder(int.MinValue)]
public sealed partial class TextField : Component
{
    /// <summary>Average number of characters per letter.</summary>
    private const int SignsPerLetter = 4;

    private Label _label = null!;
    private Node? _placeholder;
    private int _caret;
    private int _anchor;

    /// <summary>Raised when the text has changed, by typing or by code.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when the player has finished, with Enter, Escape or a tap elsewhere.</summary>
    public event Action<string>? Ended;

    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (field == value)
            {
                return;
            }

            // Text after the caret stays after it, even when a listener removes what was just typed.
            _caret = _anchor = Math.Max(0, value.Length - (field.Length - _caret));
            field = value;
            if (IsCreated)
            {
                Show();
                Changed?.Invoke(value);
            }
        }
    } = "";

    /// <summary>Maximum number of letters as readers count them; 0 for no limit.</summary>
    public int Limit { get; set; }

    public TextKind Kind { get; set; }

    public bool IsEditing { get; private set; }

    public string SelectedText => Text[Math.Min(_caret, _anchor)..Math.Max(_caret, _anchor)];

    public void Begin()
    {
        if (!IsEditing && IsRunning)
        {
            IsEditing = true;
            (_anchor, _caret) = (0, Text.Length);
            _steadySince = World.Clock.Now;
            FindTextArea();
            Show();
        }
    }

    public void End()
    {
        if (IsEditing)
        {
            KeepComposition();
            IsEditing = false;
            _anchor = _caret;
            Devices.Keyboard.TextArea = null;
            Show();
            Ended?.Invoke(Text);
        }
    }

    protected internal override void OnCreate()
    {
        _label = Node.Find("Text")?.Find<Label>() ?? throw new InvalidOperationException($"{Node} has no label Text.");
        _placeholder = Node.Find("Placeholder");
        (_label.UsesMarkup, _label.Wraps) = (false, false);
        MakeMarks();
        TapArea.Ensure(Node);

        var taps = Node.GetOrAdd<Taps>();
        taps.On(PointerEventKind.Click, _ => Begin());
        taps.On(PointerEventKind.Down, PlaceCaret);
        taps.On(PointerEventKind.Drag, Select);
        Show();
    }

    protected internal override void OnDisable() => End();

    protected internal override void OnStep()
    {
        if (!IsEditing)
        {
            return;
        }

        Devices.Keyboard.TextArea = _textArea;

        // Keystrokes after a tab belong to the next field, which may be stepped in this same frame.
        var strokes = Devices.Keyboard.Strokes;
        while (IsEditing && strokes.Count > 0)
        {
            var stroke = strokes[0];
            strokes.RemoveAt(0);
            Take(stroke);
        }

        if (Devices.BackReleased)
        {
            // Escape leaves only the field, not its window.
            Devices.BackReleased = false;
            End();
        }
        else if (Devices.Pointer.WasPressed && !IsUnderPointer())
        {
            End();
        }

        Show();
    }

    private void Take(KeyStroke stroke)
    {
        var clipboard = Devices.Keyboard.Clipboard;
        switch (stroke.Key)
        {
            case EditKey.Text:
                Insert(stroke.Text);
                break;
            case EditKey.Paste:
                Insert(clipboard.Text);
                break;
            case EditKey.Copy or EditKey.Cut when _caret != _anchor:
                clipboard.Text = SelectedText;
                if (stroke.Key == EditKey.Cut)
                {
                    Insert("");
                }

                break;
            case EditKey.Backspace or EditKey.Delete:
                if (_caret == _anchor)
                {
                    _anchor = stroke.Key == EditKey.Backspace ? Before(_caret) : After(_caret);
                }

                Insert("");
                break;
            case EditKey.SelectAll:
                (_anchor, _caret) = (0, Text.Length);
                break;
            case EditKey.Left:
                Go(_caret == _anchor || stroke.Shift ? Before(_caret) : Math.Min(_caret, _anchor), stroke.Shift);
                break;
            case EditKey.Right:
                Go(_caret == _anchor || stroke.Shift ? After(_caret) : Math.Max(_caret, _anchor), stroke.Shift);
                break;
            case EditKey.Home:
                Go(0, stroke.Shift);
                break;
            case EditKey.End:
                Go(Text.Length, stroke.Shift);
                break;
            case EditKey.Enter:
                End();
                break;
            case EditKey.Tab:
                GoToNeighbour(stroke.Shift ? -1 : 1);
                break;
        }
    }

    /// <summary>Players see the uncommitted text in the field, so it mustn't vanish when they tap OK.</summary>
    private void KeepComposition()
    {
        if (Devices.Keyboard.Composition is { Length: > 0 } composed)
        {
            Devices.Keyboard.Composition = "";
            Insert(composed);
        }
    }

    /// <summary>Tab cycles through the fields with the same parent.</summary>
    private void GoToNeighbour(int step)
    {
        var form = Node.Parent?.Children.Select(n => n.Find<TextField>()).Where(f => f is { IsRunning: true }).ToList() ?? [];
        if (form.Count > 1)
        {
            End();
            form[(form.IndexOf(this) + step + form.Count) % form.Count]!.Begin();
        }
    }

    /// <summary>Replaces the selection with as much of the text as the field accepts.</summary>
    private void Insert(string typed)
    {
        var (start, end) = (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));
        var (before, after) = (Text[..start], Text[end..]);
        var taken = new StringBuilder();
        foreach (var letter in typed.EnumerateRunes())
        {
            var rune = Kind == TextKind.Any ? letter : Narrow(letter);
            if (Takes(rune))
            {
                if (Limit > 0 && !Fits($"{before}{taken}{rune}{after}"))
                {
                    break;
                }

                taken.Append(rune);
            }
        }

        _caret = _anchor = end;
        Text = $"{before}{taken}{after}";
    }

    /// <summary>A letter can consist of several characters, but their number is limited, too.</summary>
    private bool Fits(string text) => text.Length <= Limit * SignsPerLetter && new StringInfo(text).LengthInTextElements <= Limit;

    private bool Takes(Rune rune) => Kind switch
    {
        TextKind.Digits => Rune.IsDigit(rune) && rune.IsAscii,
        TextKind.AlphaNumeric => Rune.IsLetterOrDigit(rune) && rune.IsAscii,
        TextKind.Ascii => rune.Value is > ' ' and <= '~',
        _ => !Rune.IsControl(rune),
    };

    /// <summary>Japanese input methods write codes and numbers with letters as wide as their own.</summary>
    private static Rune Narrow(Rune letter) => letter.Value is >= '！' and <= '～' ? new Rune(letter.Value - '！' + '!') : letter;

    private void Go(int place, bool selects)
    {
        _caret = place;
        if (!selects)
        {
            _anchor = place;
        }
    }

    private int Before(int place) => place > 1 && char.IsLowSurrogate(Text[place - 1]) ? place - 2 : Math.Max(0, place - 1);

    private int After(int place) =>
        place < Text.Length - 1 && char.IsHighSurrogate(Text[place]) ? place + 2 : Math.Min(Text.Length, place + 1);
}
