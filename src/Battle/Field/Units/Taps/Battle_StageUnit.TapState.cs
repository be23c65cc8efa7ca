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

    /// <summary>The unit walks back to be healed and still gains from it.</summary>
    public bool m_TapFlag;

    public bool m_TapExecFlg = true;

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

    /// <summary>The player at this client taps the unit.</summary>
    public void TapExec() => throw new NotImplementedException();

    /// <summary>The command for a tap has arrived.</summary>
    public void TapSkillRegist() => throw new NotImplementedException();

    public bool IsExecTap() => throw new NotImplementedException();

    /// <summary>Starts the tap animation and says how many seconds it takes to its effect.</summary>
    public float GetTapDelayTime() => throw new NotImplementedException();

    public void TapAttackAndNockBackClear() => throw new NotImplementedException();

    /// <summary>Where a dash or a jump at the target ends.</summary>
    public Vec2 GetTapTargetPosition() => throw new NotImplementedException();

    /// <summary>The next point of a boss that walks a figure of eight.</summary>
    public Vec2 GetTableBossMove() => throw new NotImplementedException();

    /// <summary>The armed tap skill's attack in place of the normal one.</summary>
    private void ExecTapSkillChangeAttack() => throw new NotImplementedException();

    /// <summary>What a fast attack does in place of the normal one.</summary>
    private void TapSubSkillExec() => throw new NotImplementedException();

    partial void UpdateTapTouch();

    partial void UpdateTapRecharge();

    partial void AITapExec();

    partial void AIBossExec();

    partial void TapSkillDelayExec();
}
