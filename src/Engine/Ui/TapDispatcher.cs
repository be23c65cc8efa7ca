using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Sends pointer events to the nodes under the pointer, once per frame, before any other step. Destroyed or hidden nodes receive no further
/// events.
/// </summary>
public sealed class TapDispatcher
{
    /// <summary>In reference pixels; a press that moves less isn't a drag, because fingers tremble.</summary>
    public const float DragThreshold = 12;

    private readonly HitTest _hits;
    private readonly HitTest _asked;
    private readonly PointerEvent _event;
    private readonly StrayTaps _strays;
    private readonly List<Taps> _entered = [];
    private Vector2 _last;
    private Vector2 _pressPlace;
    private Camera? _pressCamera;
    private bool _isDown;
    private bool _isDragging;
    private bool _dragWasOffered;
    private Taps? _pressed;
    private Taps? _dragged;

    internal TapDispatcher(World world)
    {
        _hits = new HitTest(world);
        _asked = new HitTest(world);
        _event = new PointerEvent { Hits = _hits.Nodes };
        _strays = new StrayTaps(world.Clock);
    }

    /// <summary>False stops all pointer events; a press in progress ends without a click.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Plays a click's sound; set by the game.</summary>
    public Action<SoundClip>? PlaySound { get; set; }

    /// <summary>Everything under a point of the reference screen that takes taps, front to back; valid until the next call.</summary>
    public IReadOnlyList<Node> FindHits(Vector2 screen)
    {
        _asked.Run(screen);
        return _asked.Nodes;
    }

    /// <summary>Whether a tap now would be taken for one that was meant for something else, and be ignored.</summary>
    public bool IsStray(Vector2 screen) => PressListener(FindHits(screen).FirstOrDefault()) is { } taps && _strays.IsStray(taps, screen);

    /// <summary>Everything that would receive a click now, each with a point to click; empty while disabled.</summary>
    public Dictionary<Taps, Vector2> FindClickable()
    {
        var found = new Dictionary<Taps, Vector2>();
        foreach (var (node, place) in Enabled ? _asked.FindReachable() : [])
        {
            if (PressListener(node) is { IsRunning: true } taps && taps.Hears(PointerEventKind.Click) && !_strays.IsStray(taps, place))
            {
                found.TryAdd(taps, place);
            }
        }

        return found;
    }

    internal void Step()
    {
        _strays.Step();
        var pointer = Devices.Pointer;
        _event.Moved = pointer.Position - _last;
        _event.Screen = _last = pointer.Position;
        if (!Enabled || pointer.WasCancelled)
        {
            Cancel();
            return;
        }

        var isBusy = _isDown || pointer.WasPressed || pointer.WasReleased || pointer.Wheel != 0;
        if (!isBusy && _event.Moved == Vector2.Zero)
        {
            return;
        }

        _hits.Run(pointer.Position);
        Hover();
        if (_isDown && pointer.WasReleased)
        {
            Release();
        }

        if (pointer.WasPressed)
        {
            // Another finger has taken over.
            Cancel();
            Press();
        }

        if (_isDown && _event.Moved != Vector2.Zero)
        {
            Move();
        }

        // Pressed and released within one frame.
        if (_isDown && !pointer.IsDown)
        {
            Release();
        }

        if (pointer.Wheel != 0)
        {
            _event.Wheel = pointer.Wheel;
            Tell(Listener(Front, PointerEventKind.Wheel), PointerEventKind.Wheel, _hits.Camera);
        }
    }

    private Node? Front => _hits.Nodes.Count > 0 ? _hits.Nodes[0] : null;

    private static Taps? Listener(Node? node, params ReadOnlySpan<PointerEventKind> kinds)
    {
        for (; node is not null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (component is not Taps { Enabled: true } taps)
                {
                    continue;
                }

                foreach (var kind in kinds)
                {
                    if (taps.Hears(kind))
                    {
                        return taps;
                    }
                }
            }
        }

        return null;
    }

    private static Taps? PressListener(Node? node) => Listener(node, PointerEventKind.Down, PointerEventKind.Up, PointerEventKind.Click);

    private void Tell(Taps? taps, PointerEventKind kind, Camera? camera)
    {
        if (taps.IsAlive() && taps.IsRunning)
        {
            _event.Position = camera.IsAlive() ? camera.ToWorld(_event.Screen) : default;
            taps.Tell(kind, _event);
        }
    }

    private void Hover()
    {
        var front = Front;
        for (var i = _entered.Count - 1; i >= 0; i--)
        {
            var taps = _entered[i];
            if (front?.IsWithin(taps.Node) != true)
            {
                _entered.RemoveAt(i);
                Tell(taps, PointerEventKind.Exit, _hits.Camera);
            }
        }

        for (var node = front; node is not null; node = node.Parent)
        {
            if (node.Find<Taps>() is { } taps && !_entered.Contains(taps))
            {
                _entered.Add(taps);
                Tell(taps, PointerEventKind.Enter, _hits.Camera);
            }
        }
    }

    private void Press()
    {
        (_isDown, _isDragging, _dragWasOffered) = (true, false, false);
        (_pressPlace, _pressCamera) = (_event.Screen, _hits.Camera);
        _pressed = PressListener(Front);
        if (StopsList() || (_pressed is not null && _strays.IsStray(_pressed, _event.Screen)))
        {
            _pressed = null;
        }

        _strays.Remember(_pressed, _pressCamera, _event.Screen);
        _dragged = Listener(Front, PointerEventKind.BeginDrag, PointerEventKind.Drag);
        (_event.Pressed, _event.Dragged) = (_pressed?.Node, null);
        Tell(_pressed, PointerEventKind.Down, _pressCamera);
    }

    /// <summary>Stops the list under the finger. Whoever stops a quick one doesn't mean the row that happens to be there.</summary>
    private bool StopsList()
    {
        var isGliding = false;
        for (var node = Front; node is not null; node = node.Parent)
        {
            if (node.Find<ScrollView>() is { } list)
            {
                isGliding |= list.IsGliding;
                list.Stop();
            }
        }

        return isGliding;
    }

    private void Move()
    {
        if (!_dragWasOffered && Vector2.Distance(_event.Screen, _pressPlace) > DragThreshold)
        {
            _dragWasOffered = true;

            // The drag starts where the threshold was crossed, so that the dragged node keeps up with a fast finger.
            var pointer = _event.Screen;
            _event.Screen = _pressPlace + (Vector2.Normalize(pointer - _pressPlace) * DragThreshold);
            BeginDrag();
            _event.Screen = pointer;
        }

        if (_isDragging)
        {
            Tell(_dragged, PointerEventKind.Drag, _pressCamera);
        }
    }

    private void BeginDrag()
    {
        _event.Dragged = _dragged.IsAlive() ? _dragged.Node : null;
        var offered = new List<Taps>();
        while (_dragged.IsAlive() && !offered.Contains(_dragged))
        {
            offered.Add(_dragged);
            Tell(_dragged, PointerEventKind.BeginDrag, _pressCamera);
            _dragged = _event.Dragged.IsAlive() ? _event.Dragged.Find<Taps>() : null;
        }

        // A node that only handles the start of a drag, and kept it, can still be clicked, because nothing moved.
        _isDragging = _dragged.IsAlive() && (_dragged != _pressed || _dragged.Hears(PointerEventKind.Drag));
        if (_isDragging)
        {
            _strays.Forget();
            if (_dragged != _pressed)
            {
                EndPress();
            }
        }
    }

    private void EndPress()
    {
        var pressed = _pressed;
        _pressed = null;
        Tell(pressed, PointerEventKind.Up, _pressCamera);
    }

    private void Release()
    {
        _isDown = false;
        if (_dragged.IsAlive() && Vector2.Distance(_event.Screen, _pressPlace) > StrayTaps.FingerWidth)
        {
            _strays.Forget();
        }

        var clicked = _pressed is not null && !_isDragging && PressListener(Front) == _pressed ? _pressed : null;
        EndPress();
        Tell(clicked, PointerEventKind.Click, _pressCamera);
        if (_isDragging)
        {
            Tell(Listener(Front, PointerEventKind.Drop), PointerEventKind.Drop, _hits.Camera);
        }

        EndDrag();
    }

    private void EndDrag()
    {
        if (_isDragging)
        {
            _isDragging = false;
            Tell(_dragged, PointerEventKind.EndDrag, _pressCamera);
        }

        _dragged = null;
    }

    internal void Cancel()
    {
        if (_isDown)
        {
            _isDown = false;
            EndPress();
            EndDrag();
        }
    }
}
