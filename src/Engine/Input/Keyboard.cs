using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Text entry. The window fills in what was typed, and listens to the system's input method while somebody wants text.</summary>
public sealed class Keyboard
{
    /// <summary>What was typed in this frame, in order.</summary>
    public List<KeyStroke> Strokes { get; } = [];

    /// <summary>What the input method is still composing; it isn't part of any text yet.</summary>
    public string Composition { get; set; } = "";

    /// <summary>
    /// Where text is being entered, lower left and upper right on the reference screen, so that the input method can show its choices
    /// beside it; none while nobody wants text.
    /// </summary>
    public (Vector2 Min, Vector2 Max)? TextArea { get; set; }

    /// <summary>The system's clipboard; a plain variable where there is no window.</summary>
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
