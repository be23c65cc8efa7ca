namespace Quillmoor.Records;

/// <summary>A unit, or a card that casts a skill when placed.</summary>
public enum UnitType
{
    UNIT = 0,
    SKILL = 1
}
