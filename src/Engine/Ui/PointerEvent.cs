using System.Numerics;

namespace Quillmoor.Engine;

public enum PointerEventKind
{
    /// <summary>The pointer came above this node or something below it in the tree.</summary>
    Enter,
    Exit,
    Down,

    /// <summary>
    /// Goes to the node that took the press: when the pointer is released, wherever it is by then, or when a drag goes to another node.
    /// </summary>
    Up,

    /// <summary>Pressed and released on the same node, with no drag begun from it.</summary>
    Click,
    BeginDrag,
    Drag,
    EndDrag,

    /// <summary>Something dragged was let go above this node.</summary>
    Drop,
    Wheel,
}

/// <summary>What a <see cref="Taps"/> component hears. Handlers may change <see cref="Dragged"/> to hand a drag to somebody else.</summary>
public sealed class PointerEvent
{
    /// <summary>Place in the world, as the camera that shows the node sees it.</summary>
    public Vector3 Position { get; set; }

    /// <summary>Place on the reference screen, 0 to 765 and 0 to 1360 from the lower left; more in the room at the sides.</summary>
    public Vector2 Screen { get; set; }

    /// <summary>Movement since the last frame, in reference pixels.</summary>
    public Vector2 Moved { get; set; }

    /// <summary>Notches that the wheel was turned, up being positive.</summary>
    public float Wheel { get; set; }

    /// <summary>The node that took the press.</summary>
    public Node? Pressed { get; set; }

    /// <summary>
    /// The node that gets the drag. Setting it while a drag begins hands the drag over, as a button does to the list below it: the other
    /// node then hears <see cref="PointerEventKind.BeginDrag"/> in its turn.
    /// </summary>
    public Node? Dragged { get; set; }

    /// <summary>Everything under the pointer, front to back.</summary>
    public IReadOnlyList<Node> Hits { get; set; } = [];
}
