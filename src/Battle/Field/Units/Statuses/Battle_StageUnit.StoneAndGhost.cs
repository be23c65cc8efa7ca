using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Two statuses in which nobody can harm the unit or choose it as a target.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_StoneTime;
    public float m_GhostTime;

    /// <summary>Stone ends nearly everything else that the unit is under.</summary>
    public void SetStoneTime(float time)
    {
        if (time <= 0 || IsFalling || m_GhostTime > 0)
        {
            return;
        }

        m_Player.ClearTargetUnit(this);
        _freeze.Clear();
        LightningClear();
        PoisonClear();
        _heal.Clear();
        _continuationDamage.Clear();
        _paralysis.Clear();
        _stun.Clear();
        _sleep.Clear();
        ConfusionClear();
        FlareClear();
        _reflection.Clear();
        _defenceUp.Clear();
        _speedUp.Clear();
        SpeedDownClear();
        _attackPowerUp.Clear();
        _attackPowerDown.Clear();
        _attackSpeedUp.Clear();
        _attackSpeedDown.Clear();
        GuardDefenceClear();
        m_MagicPowerUpTime = m_PowerUpAuraTime = m_SubstitutionTime = m_AvoidanceTime = 0;
        m_ItemAttackDownTime = m_ConfusionAttackTime = m_SpecialTapSkillAttackTime = 0;
        ProvocationClear();
        ProvocationAuraClear();
        m_StoneTime = time;
    }

    public void SetGhostTime(float time)
    {
        if (time <= 0)
        {
            return;
        }

        m_Player.ClearTargetUnit(this);
        m_GhostTime = time;
        SetColorAnim(ColorAnim.GHOST_ON);
        Context.Show.StartLoop(this, LoopSound.Ghost, m_StageUnitAnimI.GetSkillLoopSE(1, 1));
    }

    /// <summary>The ghost reappears, and slows those around it.</summary>
    public void GhostClear()
    {
        m_GhostTime = 0;
        Context.Show.StopLoop(this, LoopSound.Ghost);
        SetColorAnim(ColorAnim.GHOST_OFF);
        CreateEffectOneShot("tap_movespeed_down_skill", GetPosBody());
        CastSkill(SkillType.EF_STATE_RANGE_SPEEDDOWN, this, this, m_Pos, m_CurrentUnitParam.m_TapSkillAttackDamageRange, 0);
    }

    private void GhostUpdate()
    {
        if (RunsOut(ref m_GhostTime))
        {
            GhostClear();
        }
    }
}
