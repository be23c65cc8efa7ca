namespace Quillmoor.Engine;

public enum EditKey
{
    /// <summary>Committed text, typed or from an input method.</summary>
    Text,
    Left,
    Right,
    Home,
    End,
    Backspace,
    Delete,
    Enter,

    /// <summary>To the next field, or to the previous one with Shift.</summary>
    Tab,
    SelectAll,
    Copy,
    Cut,
    Paste,
}

/// <summary>One editing action on the keyboard; a held key repeats.</summary>
public readonly record struct KeyStroke(EditKey Key, string Text = "", bool Shift = false);
