namespace Quillmoor.Game;

/// <summary>A block-level element of a page.</summary>
/// <param name="Link">The target of a tap; empty for none.</param>
/// <param name="Message">What a tap sends to the game instead.</param>
public sealed record PageBlock(ePageBlock Kind, string Text, string Link = "", string Message = "");

public enum ePageBlock
{
    Heading,
    Text,
    Item,
    Link,
}
