using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A guard provokes opponents to attack it, and takes less damage while any of them is provoked.</summary>
public sealed partial class Battle_StageUnit
{
    private const float HateLineSpeed = 50;

    public float m_GuardDefenceTime;
    public float m_GuardDefenceValue;

    /// <summary>Seconds in which the circle of a provocation is shown.</summary>
    public float m_ProvocationAuraTime;

    /// <summary>Whether the circle of a guard's defence or provocation is shown; it is removed when either ends.</summary>
    public bool m_GuardAura;

    public float m_ProvocationTime;

    /// <summary>The line from a provoked unit to the unit it has to attack.</summary>
    public Battle_StageSkill? m_HateLine;

    public bool IsProvocation => m_ProvocationTime > 0;

    /// <param name="effectFlag">Whether to show the circle.</param>
    public void SetGuardDefenceUpTime(float time, float value, bool effectFlag)
    {
        if (Refuses(m_GuardDefenceTime))
        {
            return;
        }

        m_GuardDefenceTime = time;
        m_GuardDefenceValue = value;
        if (effectFlag)
        {
            ShowGuardCircle();
        }
    }

    public void SetProvocationAuraTime(float time)
    {
        if (!Refuses(m_ProvocationAuraTime))
        {
            m_ProvocationAuraTime = time;
            ShowGuardCircle();
        }
    }

    /// <summary>The provoking unit must already be the target.</summary>
    public void SetProvocationTime(float time)
    {
        if (Refuses(m_ProvocationTime))
        {
            return;
        }

        m_ProvocationTime = time;
        Context.Show.AddMark(this, UnitMark.Provocation, "heta_target01a", GetPosHead(), 1);
        if (!m_HateLine.IsAlive() && m_TargetUnit.IsAlive())
        {
            var range = m_CurrentUnitParam.m_TapSkillAttackDamageRange;
            m_HateLine = CreateSkill(SkillType.EF_HATE_LINE, this, m_TargetUnit, m_TargetUnit.m_Pos, range, HateLineSpeed);
        }
    }

    public void ProvocationClear()
    {
        SetMoveState();
        m_TargetUnit = null;
        m_ProvocationTime = 0;
        Context.Show.EndMark(this, UnitMark.Provocation);
        EndAura(ref m_HateLine);
    }

    private void GuardDefenceClear()
    {
        m_GuardDefenceTime = 0;
        HideGuardCircle();
    }

    private void ProvocationAuraClear()
    {
        m_ProvocationAuraTime = 0;
        HideGuardCircle();
    }

    private void GuardDefenceUpdate()
    {
        if (m_GuardDefenceTime <= 0)
        {
            return;
        }

        if (RunsOut(ref m_GuardDefenceTime) || (m_GuardAura && !HasProvokedAnybody()))
        {
            GuardDefenceClear();
        }
    }

    private void ProvocationAuraUpdate()
    {
        if (RunsOut(ref m_ProvocationAuraTime))
        {
            ProvocationAuraClear();
            if (m_State == eState.STOP)
            {
                SetMoveState();
            }
        }
    }

    private void UpdateProvocation()
    {
        if (RunsOut(ref m_ProvocationTime))
        {
            ProvocationClear();
        }
    }

    private bool HasProvokedAnybody()
    {
        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
        {
            if (unit.IsProvocation)
            {
                return true;
            }
        }

        return false;
    }

    private void ShowGuardCircle()
    {
        if (!m_GuardAura)
        {
            m_GuardAura = true;
            Context.Show.AddMark(this, UnitMark.GuardCircle, "heta_hate_circle01a", m_Pos, 1);
            Context.Show.StartLoop(this, LoopSound.Guard, nameof(eBTSEID.SE_BT_skill_2));
        }
    }

    private void HideGuardCircle()
    {
        if (m_GuardAura)
        {
            m_GuardAura = false;
            Context.Show.EndMark(this, UnitMark.GuardCircle);
            Context.Show.StopLoop(this, LoopSound.Guard);
        }
    }
}
