using System.Numerics;

namespace Quillmoor.Engine;

public enum PointerEventKind
{
    /// <summary>The pointer moved onto this node or one below it in the tree.</summary>
    Enter,
    Exit,
    Down,

    /// <summary>
    /// Sent to the pressed node when the pointer is released, wherever it is by then, or when another node takes over the drag.
    /// </summary>
    Up,

    /// <summary>Pressed and released on the same node without a drag.</summary>
    Click,
    BeginDrag,
    Drag,
    EndDrag,

    /// <summary>A dragged node was released over this node.</summary>
    Drop,
    Wheel,
}

/// <summary>An event for <see cref="Taps"/> handlers, which may change <see cref="Dragged"/> to pass a drag to another node.</summary>
public sealed class PointerEvent
{
    /// <summary>World position, as seen by the camera that shows the node.</summary>
    public Vector3 Position { get; set; }

    /// <summary>On the reference screen, 0 to 765 and 0 to 1360 from the lower left; beyond that in the space at the sides.</summary>
    public Vector2 Screen { get; set; }

    /// <summary>Movement since the last frame, in reference pixels.</summary>
    public Vector2 Moved { get; set; }

    /// <summary>Wheel notches turned; up is positive.</summary>
    public float Wheel { get; set; }

    /// <summary>The node that received the press.</summary>
    public Node? Pressed { get; set; }

    /// <summary>
    /// The node that receives the drag. Setting it in <see cref="PointerEventKind.BeginDrag"/> passes the drag on, for example from a
    /// button to the list below it; the other node then receives that event in turn.
    /// </summary>
    public Node? Dragged { get; set; }

    /// <summary>Everything under the pointer, front to back.</summary>
    public IReadOnlyList<Node> Hits { get; set; } = [];
}
