namespace Quillmoor.Game;

/// <summary>A piece of a page that stands on lines of its own.</summary>
/// <param name="Link">Where a tap leads; empty for nowhere.</param>
/// <param name="Message">What a tap tells the game instead.</param>
public sealed record PageBlock(ePageBlock Kind, string Text, string Link = "", string Message = "");

public enum ePageBlock
{
    Heading,
    Text,
    Item,
    Link,
}
