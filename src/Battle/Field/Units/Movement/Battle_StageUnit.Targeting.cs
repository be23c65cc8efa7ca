namespace Quillmoor.Battle;

/// <summary>Whom the unit walks towards and whom it attacks.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Whom it attacks; also overrides where it walks.</summary>
    public Battle_StageUnit m_TargetUnit;

    /// <summary>The friend to whom it walks back to be healed.</summary>
    public Battle_StageUnit m_TargetHealUnit;

    /// <summary>The first that it ever attacked.</summary>
    public Battle_StageUnit m_FirstAttackUnit;

    /// <summary>An opponent's hit circle lies within the range, in grid units.</summary>
    public bool CheckAreaUnit(Vec2 pos, float range) => throw new NotImplementedException();

    /// <summary>The same for friends, without kings, guards and healers.</summary>
    public bool CheckAreaMyUnit(Vec2 pos, float range) => throw new NotImplementedException();

    /// <summary>Enough opponents fight in the unit's own half to provoke them.</summary>
    public bool CheckProvocation() => throw new NotImplementedException();
}
