namespace Quillmoor.Engine;

/// <summary>What the player did since the last frame. The window fills it in; tests do so by hand.</summary>
public static class Devices
{
    public static Pointer Pointer { get; } = new();

    /// <summary>Escape, or the back button of a mouse, was released in this frame.</summary>
    public static bool BackReleased { get; set; }
}
