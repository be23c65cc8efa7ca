namespace Quillmoor.Records;

/// <summary>How a unit enters play.</summary>
public enum DisposeType
{
    DECK = 0,
    PROGRAM = 1,
    KING = 2
}
