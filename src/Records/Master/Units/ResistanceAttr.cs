namespace Quillmoor.Records;

/// <summary>Effects that a unit resists.</summary>
[Flags]
public enum ResistanceAttr
{
    PARALYSIS = 1,
    CONFUSION = 2,
    SPEEDDOWN = 4,
    POISON = 8,
    SLEEP = 16,
    NOCKBACK = 32,
    REFLECTION = 64
}
