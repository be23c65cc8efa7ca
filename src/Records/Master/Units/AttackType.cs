namespace Quillmoor.Records;

/// <summary>What a unit attacks.</summary>
public enum AttackType
{
    GROUND = 0,
    ALL = 1,
    KING = 2,
    HEAL = 3
}
