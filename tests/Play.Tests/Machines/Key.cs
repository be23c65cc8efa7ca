namespace Quillmoor.Play.Tests;

/// <summary>Keys without a letter, by their key codes.</summary>
public enum Key
{
    Backspace = 0xFF08,
    Enter = 0xFF0D,
    Escape = 0xFF1B,
}
