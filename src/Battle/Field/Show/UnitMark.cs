namespace Quillmoor.Battle;

/// <summary>Images attached to a unit until they are removed.</summary>
public enum UnitMark
{
    /// <summary>Speech balloon of a unit that can't move.</summary>
    DontMove,

    GuardCircle,
    Provocation,
    KingTargetPos,
    JumpAura,
    DeathCount
}
