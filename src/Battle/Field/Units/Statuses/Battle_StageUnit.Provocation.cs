using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A guard provokes opponents to attack it, and takes less damage while any of them is provoked.</summary>
public sealed partial class Battle_StageUnit
{
    private const float HateLineSpeed = 50;

    private float _guardDefenceTime;

    public float m_GuardDefenceTime => _guardDefenceTime;
    public float m_GuardDefenceValue { get; private set; }

    /// <summary>Seconds in which the circle of a provocation is shown.</summary>
    private float _provocationAuraTime;

    /// <summary>Whether the circle of a guard's defence or provocation is shown; it is removed when either ends.</summary>
    public bool m_GuardAura { get; private set; }

    private float _provocationTime;

    public float m_ProvocationTime => _provocationTime;

    /// <summary>The line from a provoked unit to the unit it has to attack.</summary>
    private Battle_StageSkill? _hateLine;

    public bool IsProvocation => _provocationTime > 0;

    /// <param name="effectFlag">Whether to show the circle.</param>
    public void SetGuardDefenceUpTime(float time, float value, bool effectFlag)
    {
        if (Refuses(_guardDefenceTime))
        {
            return;
        }

        _guardDefenceTime = time;
        m_GuardDefenceValue = value;
        if (effectFlag)
        {
            ShowGuardCircle();
        }
    }

    public void SetProvocationAuraTime(float time)
    {
        if (!Refuses(_provocationAuraTime))
        {
            _provocationAuraTime = time;
            ShowGuardCircle();
        }
    }

    /// <summary>The provoking unit must already be the target.</summary>
    public void SetProvocationTime(float time)
    {
        if (Refuses(_provocationTime))
        {
            return;
        }

        _provocationTime = time;
        Context.Show.AddMark(this, UnitMark.Provocation, "heta_target01a", GetPosHead(), 1);
        if (!_hateLine.IsAlive() && m_TargetUnit.IsAlive())
        {
            var range = m_CurrentUnitParam.m_TapSkillAttackDamageRange;
            _hateLine = CreateSkill(SkillType.EF_HATE_LINE, this, m_TargetUnit, m_TargetUnit.m_Pos, range, HateLineSpeed);
        }
    }

    public void ProvocationClear()
    {
        SetMoveState();
        m_TargetUnit = null;
        _provocationTime = 0;
        Context.Show.EndMark(this, UnitMark.Provocation);
        EndAura(ref _hateLine);
    }

    private void GuardDefenceClear()
    {
        _guardDefenceTime = 0;
        HideGuardCircle();
    }

    private void ProvocationAuraClear()
    {
        _provocationAuraTime = 0;
        HideGuardCircle();
    }

    private void GuardDefenceUpdate()
    {
        if (_guardDefenceTime <= 0)
        {
            return;
        }

        if (RunsOut(ref _guardDefenceTime) || (m_GuardAura && !IsAnyOpponentProvoked()))
        {
            GuardDefenceClear();
        }
    }

    private void ProvocationAuraUpdate()
    {
        if (RunsOut(ref _provocationAuraTime))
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
        if (RunsOut(ref _provocationTime))
        {
            ProvocationClear();
        }
    }

    /// <summary>Only one guard at a time can provoke opponents.</summary>
    private bool IsAnyOpponentProvoked()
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
