using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Text entry. The window fills in what was typed, and enables the system's input method while a text field is active.</summary>
public sealed class Keyboard
{
    /// <summary>The keystrokes of this frame, in order.</summary>
    public List<KeyStroke> Strokes { get; } = [];

    /// <summary>The direction of the arrow keys that are held, each -1 to 1; up is positive.</summary>
    public Vector2 Arrows { get; set; }

    /// <summary>The input method's uncommitted text, which isn't part of any text yet.</summary>
    public string Composition { get; set; } = "";

    /// <summary>
    /// The area of the active text field, lower left and upper right on the reference screen, next to which the input method shows its
    /// candidates; null when no field is active.
    /// </summary>
    public (Vector2 Min, Vector2 Max)? TextArea { get; set; }

    /// <summary>The system's clipboard, or a variable when there is no window.</summary>
    public IClipboard Clipboard { get; set; } = new PlainClipboard();

    private sealed class PlainClipboard : IClipboard
    {
        public string Text { get; set; } = "";
    }
}

public interface IClipboard
{
    string Text { get; set; }
}
