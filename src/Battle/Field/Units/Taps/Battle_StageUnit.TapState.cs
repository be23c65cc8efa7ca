using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Conditions and after-effects of taps.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Number of tap skills used. Ordinary units can use one.</summary>
    public int m_TapCount;

    /// <summary>Seconds until the next possible tap.</summary>
    private float _tapTimingCount;

    /// <summary>Seconds until the first possible tap.</summary>
    private float _tapStartTime;

    /// <summary>Seconds until an ordered tap takes effect; the unit stands still until then.</summary>
    private float _tapSkillDelayTime;

    /// <summary>Whether the player is shown that the unit can be tapped.</summary>
    public bool m_TapExecFlg = true;

    /// <summary>Whether it reacts to its player's taps.</summary>
    public bool m_TapReactionFlg = true;

    /// <summary>Whether it was tapped; the tutorial waits for that.</summary>
    public bool m_TapUsed { get; private set; }

    // Healers and guards can be tapped again after a recharge time.
    public float m_HealerExecTime { get; private set; }
    public float m_GuardExecTime { get; private set; }
    private int _healerExecCount;
    private int _guardExecCount;

    /// <summary>Seconds in which this tap skill's attack replaces every normal one.</summary>
    private float _specialTapSkillAttackTime;

    private TapSkillType _specialTapSkillAttackType;

    /// <summary>Whether the next hit knocks its target back.</summary>
    public bool m_TapAttackAndNockBackFlg { get; private set; }

    private Battle_StageSkill? _tapAttackAndNockBackAura;
    private Battle_StageSkill? _mirrorAura;
    private Battle_StageSkill? _bossAura;
    private Battle_StageSkill? _missileAura;
    private Battle_StageSkill? _stateInvincibleSkill;
}
