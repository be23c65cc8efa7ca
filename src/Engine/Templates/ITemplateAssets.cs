namespace Quillmoor.Engine;

/// <summary>Provides the assets that templates refer to. Thread-safe.</summary>
public interface ITemplateAssets
{
    /// <summary>The text of a template or shared piece, or null.</summary>
    string? TemplateText(string name);

    /// <summary>An asset of a type by name (a sprite, sheet, sound, animator …), or null.</summary>
    object? Load(Type kind, string name);

    /// <summary>The text of a message key in the player's language, or null.</summary>
    string? Message(string key);
}
