using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Two statuses in which the unit can be neither damaged nor targeted.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_StoneTime { get; internal set; }
    internal float m_GhostTime;

    public void SetStoneTime(float time)
    {
        if (time <= 0 || IsFalling || m_GhostTime > 0)
        {
            return;
        }

        m_Player.ClearTargetUnit(this);
        EndStatuses();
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

    /// <summary>Makes the ghost reappear, which slows the units around it.</summary>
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
