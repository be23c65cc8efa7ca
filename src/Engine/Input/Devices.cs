namespace Quillmoor.Engine;

/// <summary>The input since the last frame, filled in by the window or by tests. Each thread has its own.</summary>
public static class Devices
{
    [ThreadStatic]
    private static Pointer? _pointer;

    [ThreadStatic]
    private static Keyboard? _keyboard;

    /// <summary>Escape, or the back button of a mouse, was released in this frame.</summary>
    [field: ThreadStatic]
    public static bool BackReleased { get; set; }

    public static Pointer Pointer => _pointer ??= new Pointer();

    public static Keyboard Keyboard => _keyboard ??= new Keyboard();
}
