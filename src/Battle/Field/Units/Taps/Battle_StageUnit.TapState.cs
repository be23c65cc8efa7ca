using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Conditions and after-effects of taps.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Number of tap skills used. Ordinary units can use one.</summary>
    public int m_TapCount;

    /// <summary>Seconds until the next possible tap.</summary>
    public float m_TapTimingCount;

    /// <summary>Seconds until the first possible tap.</summary>
    public float m_TapStartTime;

    /// <summary>Seconds until an ordered tap takes effect; the unit stands still until then.</summary>
    public float m_TapSkillDelayTime;

    /// <summary>Whether the player is shown that the unit can be tapped.</summary>
    public bool m_TapExecFlg = true;

    /// <summary>Whether it reacts to its player's taps.</summary>
    public bool m_TapReactionFlg = true;

    /// <summary>Whether it was tapped; the tutorial waits for that.</summary>
    public bool m_TapUsed;

    // Healers and guards can be tapped again after a recharge time.
    public float m_HealerExecTime;
    public float m_GuardExecTime;
    public int m_HealerExecCount;
    public int m_GuardExecCount;

    /// <summary>Seconds in which this tap skill's attack replaces every normal one.</summary>
    public float m_SpecialTapSkillAttackTime;

    public TapSkillType m_SpecialTapSkillAttackType;

    /// <summary>Whether the next hit knocks its target back.</summary>
    public bool m_TapAttackAndNockBackFlg;

    public Battle_StageSkill? m_TapAttackAndNockBackAura;
    public Battle_StageSkill? m_MirrorAura;
    public Battle_StageSkill? m_BossAura;
    public Battle_StageSkill? m_MissileAura;
    public Battle_StageSkill? m_StateInvincibleSkill;
}
