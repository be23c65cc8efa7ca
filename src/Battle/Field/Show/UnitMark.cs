namespace Quillmoor.Battle;

/// <summary>Pictures that stay with a unit until it is told to drop them.</summary>
public enum UnitMark
{
    /// <summary>Speech balloon of a unit that has nowhere to go.</summary>
    DontMove,

    GuardCircle,
    Provocation,
    KingTargetPos,
    JumpAura,
    DeathCount
}
