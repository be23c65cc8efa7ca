using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>The one pointer: first finger or left button. Pressed and released are true for one frame each.</summary>
public sealed class Pointer
{
    public bool IsDown { get; set; }

    public bool WasPressed { get; set; }

    public bool WasReleased { get; set; }

    public bool WasSecondReleased { get; set; }

    /// <summary>Notches that the wheel was turned in this frame, up being positive.</summary>
    public float Wheel { get; set; }

    /// <summary>Place on the reference screen, 0 to 765 and 0 to 1360 from the lower left; more in the room at the sides.</summary>
    public Vector2 Position { get; set; }
}
