namespace Quillmoor.Engine;

public enum EditKey
{
    /// <summary>Finished text, typed or from an input method.</summary>
    Text,
    Left,
    Right,
    Home,
    End,
    Backspace,
    Delete,
    Enter,

    /// <summary>To the next field, or with the shift key to the one before.</summary>
    Tab,
    SelectAll,
    Copy,
    Cut,
    Paste,
}

/// <summary>One thing that the player did on the keyboard to edit text; a held key repeats.</summary>
public readonly record struct KeyStroke(EditKey Key, string Text = "", bool Shift = false);
