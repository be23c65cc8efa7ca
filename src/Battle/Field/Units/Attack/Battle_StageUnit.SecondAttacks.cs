namespace Quillmoor.Battle;

/// <summary>What the unit does beside its attacks, whatever else it is busy with.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Seconds until the next rush.</summary>
    public float m_RushTimming;

    /// <summary>The next hit carries the force of a rush.</summary>
    public bool m_RushAttackFlag;

    /// <summary>Seconds until the next summons.</summary>
    public float m_SubUnitTimming;

    /// <summary>Seconds since the last bombs.</summary>
    public float m_BombExecCount;

    /// <summary>Seconds until a transformed unit turns back.</summary>
    public float m_ShinenFlyTime;

    partial void SecondAttackExec();
}
