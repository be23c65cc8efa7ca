using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>The pointer: the leading finger or the left mouse button. Pressed, released and cancelled are true for one frame each.</summary>
public sealed class Pointer
{
    public bool IsDown { get; set; }

    public bool WasPressed { get; set; }

    public bool WasReleased { get; set; }

    /// <summary>Whether the system has taken the touch away, for a gesture of its own: nothing was tapped, and nothing dropped.</summary>
    public bool WasCancelled { get; set; }

    /// <summary>Set by whoever lets it carry something: until the release no other finger takes over, however short the way.</summary>
    public bool IsCarrying { get; set; }

    public bool WasSecondReleased { get; set; }

    /// <summary>Wheel notches turned in this frame; up is positive.</summary>
    public float Wheel { get; set; }

    /// <summary>On the reference screen, 0 to 765 and 0 to 1360 from the lower left; beyond that in the space at the sides.</summary>
    public Vector2 Position { get; set; }
}
