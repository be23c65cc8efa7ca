using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What a tap on the unit needs, and what it leaves behind.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Tap skills used. An ordinary unit has one in its life.</summary>
    public int m_TapCount;

    /// <summary>Seconds until the next tap.</summary>
    public float m_TapTimingCount;

    /// <summary>Seconds until the first tap.</summary>
    public float m_TapStartTime;

    /// <summary>Seconds until a tap that was ordered takes effect; the unit stands still meanwhile.</summary>
    public float m_TapSkillDelayTime;

    /// <summary>Its player may see that it can be tapped.</summary>
    public bool m_TapExecFlg = true;

    /// <summary>It answers its player's finger.</summary>
    public bool m_TapReactionFlg = true;

    /// <summary>It was tapped. Lessons wait for that.</summary>
    public bool m_TapUsed;

    // A healer's or guard's taps recharge.
    public float m_HealerExecTime;
    public float m_GuardExecTime;
    public int m_HealerExecCount;
    public int m_GuardExecCount;

    /// <summary>Every normal attack is replaced by this tap skill's for so many seconds.</summary>
    public float m_SpecialTapSkillAttackTime;

    public TapSkillType m_SpecialTapSkillAttackType;

    /// <summary>The next hit throws its target back.</summary>
    public bool m_TapAttackAndNockBackFlg;

    public Battle_StageSkill m_TapAttackAndNockBackAura;
    public Battle_StageSkill m_MirrorAura;
    public Battle_StageSkill m_BossAura;
    public Battle_StageSkill m_MissileAura;
    public Battle_StageSkill m_StateInvincibleSkill;
}
