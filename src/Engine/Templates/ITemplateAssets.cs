namespace Quillmoor.Engine;

/// <summary>Where templates get what they name but don't hold. May be asked from any thread.</summary>
public interface ITemplateAssets
{
    /// <summary>The text of a template or shared piece, or none.</summary>
    string? TemplateText(string name);

    /// <summary>An asset of a kind by name (a sprite, sheet, sound, animator …), or none.</summary>
    object? Load(Type kind, string name);

    /// <summary>The text of a message key in the player's language, or none.</summary>
    string? Message(string key);
}
