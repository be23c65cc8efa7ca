using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Draws the caret, selection and uncommitted text, and finds the letter under the pointer.</summary>
public sealed partial class TextField
{
    private const float BlinkSeconds = 0.5f;

    private Node _caretMark = null!;
    private Node _selectionMark = null!;
    private (Vector2 Min, Vector2 Max) _textArea;
    private (int Caret, string Text) _shown;
    private double _steadySince;

    private void MakeMarks()
    {
        _selectionMark = MakeMark("Selection", Style.Selection.WithAlpha(0.35f));
        _caretMark = MakeMark("Caret", _label.Tint);
        _caretMark.Size = _caretMark.Size with { X = _label.FontSize * 0.08f };
        if (_label.Find<Clip>() is null)
        {
            _label.Node.Add<Clip>();
        }
    }

    private Node MakeMark(string name, Rgba tint)
    {
        // A copied field already has them.
        var mark = _label.Node.Find(name) ?? new Node(name, _label.Node);
        mark.Active = false;
        mark.Size = new Vector2(0, _label.FontSize * 1.15f);
        mark.GetOrAdd<Picture>().Tint = tint;
        return mark;
    }

    private void Show()
    {
        var composed = IsEditing ? Devices.Keyboard.Composition : "";
        var (caret, from, to) = (_caret, Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));
        _label.Text = composed.Length == 0 ? Text : $"{Text[..from]}{composed}{Text[to..]}";
        if (composed.Length > 0)
        {
            caret = to = from + composed.Length;
        }

        if (_placeholder.IsAlive())
        {
            _placeholder.Active = _label.Text.Length == 0;
        }

        AlignToCaret(caret);
        _selectionMark.Active = IsEditing && from != to;
        if (_selectionMark.Active)
        {
            var (left, right) = (_label.LeftEdge(from), _label.LeftEdge(to));
            _selectionMark.Size = _selectionMark.Size with { X = right - left };
            PlaceMark(_selectionMark, (left + right) / 2);
        }

        if (_shown != (caret, _label.Text))
        {
            _shown = (caret, _label.Text);
            _steadySince = World.Clock.Now;
        }

        _caretMark.Active = IsEditing && (World.Clock.Now - _steadySince) % (2 * BlinkSeconds) < BlinkSeconds;
        if (_caretMark.Active)
        {
            PlaceMark(_caretMark, _label.LeftEdge(caret));
        }
    }

    /// <summary>Shows the end of a text that is too long while the caret is there, otherwise its start.</summary>
    private void AlignToCaret(int caret)
    {
        if (_label.PreferredWidth <= _label.Node.Size.X)
        {
            _label.Align = TextAlign.Left;
            return;
        }

        _label.Align = TextAlign.Right;
        if (!IsEditing || _label.LeftEdge(caret) < _label.Node.RectMin.X)
        {
            _label.Align = TextAlign.Left;
        }
    }

    private void PlaceMark(Node mark, float x)
    {
        // At either end of the text, half of the caret would be clipped.
        var (corner, size) = (_label.Node.RectMin, _label.Node.Size);
        var half = Math.Min(mark.Size.X, size.X) / 2;
        x = Math.Clamp(x, corner.X + half, corner.X + size.X - half);
        mark.LocalPosition = new Vector3(x, corner.Y + (size.Y / 2), 0);
    }

    private int LetterAt(PointerEvent what)
    {
        var x = _label.Node.ToLocal(what.Position).X;
        var letter = 0;
        while (letter < Text.Length && (_label.LeftEdge(letter) + _label.LeftEdge(After(letter))) / 2 < x)
        {
            letter = After(letter);
        }

        return letter;
    }

    private void PlaceCaret(PointerEvent what)
    {
        if (IsEditing)
        {
            _caret = _anchor = LetterAt(what);
        }
    }

    private void Select(PointerEvent what)
    {
        if (IsEditing)
        {
            _caret = LetterAt(what);
        }
    }

    private bool IsUnderPointer()
    {
        var hits = World.Taps.FindHits(Devices.Pointer.Position);
        var node = hits.Count > 0 ? hits[0] : null;
        while (node is not null && node != Node)
        {
            node = node.Parent;
        }

        return node is not null;
    }

    private void FindTextArea()
    {
        if (CameraOrder.FindShowing(Node) is { } camera)
        {
            var area = Box.At(Node.RectMin, Node.Size).Around(DrawList.ToScreen(Node, camera.View));
            _textArea = (area.Min, area.Max);
        }
    }
}
