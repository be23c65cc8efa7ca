using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Scrolls content larger than its viewport by dragging or with the wheel. Children: "Viewport", which clips, and in it "Content", whose
/// size is that of the whole list; its scale is taken into account. If both have their pivots at the top, the content's y is the distance
/// scrolled.
/// </summary>
[StepOrder(AfterLayouts)]
public sealed class ScrollView : Component
{
    internal const int AfterLayouts = 2000;

    /// <summary>Reference pixels per notch of the wheel.</summary>
    private const float WheelStep = 120;

    private Node? _content;
    private ScrollAxis _x;
    private ScrollAxis _y;
    private Vector2 _grabbedAt;
    private Vector2 _offsetAtGrab;
    private bool _isDragged;
    private Vector2 _told;

    /// <summary>Raised when the content has moved.</summary>
    public event Action<ScrollView>? Changed;

    /// <summary>By default "Viewport/Content".</summary>
    public Node Content
    {
        get => _content.IsAlive() ? _content : _content = Node.Part("Viewport/Content");
        set => _content = value;
    }

    /// <summary>An optional scrollbar for the vertical position.</summary>
    public Scrollbar? Bar
    {
        get;
        set
        {
            if (field is not null)
            {
                field.Changed -= FollowBar;
            }

            field = value;
            if (value is not null)
            {
                value.Changed += FollowBar;
            }
        }
    }

    public bool Vertical { get; set; } = true;

    public bool Horizontal { get; set; }

    /// <summary>Whether the content keeps moving after release.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>Seconds for the content to return after it was pulled past an end; 0 prevents that.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>1 is the top, 0 the bottom; beyond that while the content is pulled past an end.</summary>
    public float VerticalPosition
    {
        get
        {
            Measure();
            return _y.Hidden > 0 ? 1 - (_y.Offset / _y.Hidden) : 1;
        }

        set
        {
            Measure();
            _y.Offset = (1 - value) * _y.Hidden;
            _y.Stop();
            Place();
        }
    }

    /// <summary>Whether it moves on by itself, by more than a quarter of its view in a second.</summary>
    internal bool IsGliding => (Vertical && IsFast(_y)) || (Horizontal && IsFast(_x));

    private Node Viewport => Content.Parent!;

    private static bool IsFast(in ScrollAxis axis) => MathF.Abs(axis.Velocity) > axis.View / 4;

    /// <summary>Stops any movement immediately.</summary>
    public void Stop()
    {
        _isDragged = false;
        _x.Stop();
        _y.Stop();
    }

    /// <summary>Applies a new size of the content immediately, and stops any movement. A hidden view does so when it appears.</summary>
    public void Settle()
    {
        if (WasEnabled)
        {
            Stop();
            Layout.Settle(Content);
            Measure();
            _x.Clamp();
            _y.Clamp();
            Place();
        }
    }

    protected internal override void OnCreate()
    {
        TapArea.Ensure(Node);

        if (Viewport.Find<Clip>() is null)
        {
            Viewport.Add<Clip>();
        }

        var taps = Node.GetOrAdd<Taps>();
        taps.On(PointerEventKind.BeginDrag, Grab);
        taps.On(PointerEventKind.Drag, Drag);
        taps.On(PointerEventKind.EndDrag, _ => _isDragged = false);
        taps.On(PointerEventKind.Wheel, Turn);
    }

    protected internal override void OnEnable() => Settle();

    protected internal override void OnDisable() => Stop();

    protected internal override void OnLateStep()
    {
        Measure();
        var seconds = World.Clock.Delta;
        if (_isDragged)
        {
            _x.Follow(seconds);
            _y.Follow(seconds);
        }
        else
        {
            _x.Coast(seconds, Elasticity, HasInertia);
            _y.Coast(seconds, Elasticity, HasInertia);
            Place();
        }

        if (Bar.IsAlive())
        {
            Bar.Portion = _y.View / (_y.View + _y.Hidden);
            Bar.Value = Math.Clamp(VerticalPosition, 0, 1);
        }

        TellChange();
    }

    private void TellChange()
    {
        var offset = new Vector2(_x.Offset, _y.Offset);
        if (offset != _told)
        {
            _told = offset;
            Changed?.Invoke(this);
        }
    }

    /// <summary>Reads the bar's current value, because another listener may have changed it since the event.</summary>
    private void FollowBar(float told)
    {
        if (IsCreated && MathF.Abs(Math.Clamp(VerticalPosition, 0, 1) - Bar!.Value) > 1e-4f)
        {
            VerticalPosition = Bar.Value;
        }
    }

    /// <summary>Measures the content in the viewport's coordinates; other code may have changed either.</summary>
    private void Measure()
    {
        var content = Content;
        var scale = new Vector2(content.LocalScale.X, content.LocalScale.Y);
        var place = new Vector2(content.LocalPosition.X, content.LocalPosition.Y);
        var min = place + (content.RectMin * scale);
        var size = content.Size * scale;
        var viewMin = Viewport.RectMin;
        var view = Viewport.Size;
        (_x.View, _x.Hidden, _x.Offset) = (view.X, Math.Max(0, size.X - view.X), viewMin.X - min.X);
        (_y.View, _y.Hidden, _y.Offset) = (view.Y, Math.Max(0, size.Y - view.Y), min.Y + size.Y - viewMin.Y - view.Y);
    }

    private void Place()
    {
        var content = Content;
        var scale = new Vector2(content.LocalScale.X, content.LocalScale.Y);
        var place = content.LocalPosition;
        if (Horizontal)
        {
            place.X = Viewport.RectMin.X - _x.Offset - (content.RectMin.X * scale.X);
        }

        if (Vertical)
        {
            place.Y = Viewport.RectMin.Y + _y.View + _y.Offset - ((content.RectMin.Y + content.Size.Y) * scale.Y);
        }

        if (place != content.LocalPosition)
        {
            content.LocalPosition = place;
        }
    }

    private Vector2 InView(PointerEvent what)
    {
        var point = Viewport.ToLocal(what.Position);
        return new Vector2(point.X, point.Y);
    }

    private void Grab(PointerEvent what)
    {
        Stop();
        Measure();
        _isDragged = IsRunning;
        _grabbedAt = InView(what);
        _offsetAtGrab = new Vector2(_x.Offset, _y.Offset);
    }

    private void Drag(PointerEvent what)
    {
        if (!_isDragged)
        {
            return;
        }

        Measure();
        var moved = InView(what) - _grabbedAt;
        _x.Pull(_offsetAtGrab.X - moved.X, Elasticity > 0);
        _y.Pull(_offsetAtGrab.Y + moved.Y, Elasticity > 0);
        Place();
    }

    private void Turn(PointerEvent what)
    {
        Measure();
        _y.Offset -= what.Wheel * WheelStep / ReferenceScreen.PixelsPerUnit / Math.Max(Viewport.WorldScale.Y, 1e-6f);
        _y.Clamp();
        _y.Stop();
        Place();
    }
}
