namespace Quillmoor.Records;

/// <summary>The position of the icons for a unit's states.</summary>
public enum StatePosType
{
    NORMAL = 0,
    BOTTOM = 1,
    BOTTOM_BIG = 2
}
