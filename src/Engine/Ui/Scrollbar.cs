namespace Quillmoor.Engine;

/// <summary>
/// A vertical scrollbar with a draggable child "Handle", whose length shows the visible part of the list. Hidden when all of it is visible.
/// </summary>
public sealed class Scrollbar : Component
{
    /// <summary>Minimum length of the handle as a fraction of the bar, so that it can still be hit.</summary>
    private const float ShortestHandle = 0.08f;

    private Node? _handle;
    private float _grip;

    public event Action<float>? Changed;

    /// <summary>1 at the top, 0 at the bottom.</summary>
    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field != value)
            {
                field = value;
                PlaceHandle();
                Changed?.Invoke(value);
            }
        }
    } = 1;

    /// <summary>The visible fraction of the list.</summary>
    public float Portion
    {
        get;
        set
        {
            value = Math.Clamp(value, ShortestHandle, 1);
            if (field != value)
            {
                field = value;
                Node.Active = value < 1;
                PlaceHandle();
            }
        }
    } = 1;

    protected internal override void OnCreate()
    {
        _handle = Node.Find("Handle");
        TapArea.Ensure(Node);

        var taps = Node.GetOrAdd<Taps>();
        taps.On(PointerEventKind.Down, Grip);
        taps.On(PointerEventKind.Drag, what => Pull(what));
        PlaceHandle();
        Node.Active = Portion < 1;
    }

    private void PlaceHandle()
    {
        if (!_handle.IsAlive())
        {
            return;
        }

        var height = Node.Size.Y * Portion;
        _handle.Size = _handle.Size with { Y = height };
        _handle.LocalPosition = _handle.LocalPosition with
        {
            Y = Node.RectMin.Y + ((Node.Size.Y - height) * Value) + (height * _handle.Pivot.Y),
        };
    }

    /// <summary>Grabs the handle where it was touched; a touch outside the handle centres it there.</summary>
    private void Grip(PointerEvent what)
    {
        var height = Node.Size.Y * Portion;
        var bottom = (Node.Size.Y - height) * Value;
        _grip = Height(what) - bottom;
        if (_grip < 0 || _grip > height)
        {
            _grip = height / 2;
            Pull(what);
        }
    }

    private void Pull(PointerEvent what)
    {
        var way = Node.Size.Y * (1 - Portion);
        if (way > 0)
        {
            Value = (Height(what) - _grip) / way;
        }
    }

    private float Height(PointerEvent what) => Node.ToLocal(what.Position).Y - Node.RectMin.Y;
}
