namespace Quillmoor.Records;

public static class NameLimit
{
    /// <summary>The most letters in the name of a player or a deck.</summary>
    public const int Letters = 10;
}
