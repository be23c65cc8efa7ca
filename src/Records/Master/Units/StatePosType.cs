namespace Quillmoor.Records;

/// <summary>Where the icons of a unit's states hang.</summary>
public enum StatePosType
{
    NORMAL = 0,
    BOTTOM = 1,
    BOTTOM_BIG = 2
}
