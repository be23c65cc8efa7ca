namespace Quillmoor.Server;

/// <summary>What brings friends closer, and by how many points. Every 15 points are a heart in the list of friends.</summary>
public enum eKindness
{
    STAMP = 1,
    GIFT = 3,
    BATTLE = 5
}
