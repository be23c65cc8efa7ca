using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Dashes that end in an attack.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Factor on the duration of an attack during a rush.</summary>
    private const float RushBlowTime = 0.3f;

    private static readonly SkillType[] RushBlows =
        [SkillType.ATTACK_TAP_FIST_BIG, SkillType.ATTACK_TAP_FIST, SkillType.ATTACK_TAP_FIST_NOCKBACK];

    private Leap _dash;
    private Battle_StageSkill? _dashAura;
    private Battle_StageSkill? _tapSkillRushAura;

    private bool _hasReachedRushTarget;

    /// <summary>Number of the rush's attacks started so far.</summary>
    private int _rushBlowCount;

    /// <summary>Seconds until the next one.</summary>
    private float _rushBlowTime;

    /// <summary>Runs to the end of the dash, or to the first opponent on the way.</summary>
    private void UnitDashExec()
    {
        if (!Dash() && !TouchesAnybody())
        {
            return;
        }

        SetMoveState();
        PlayTapSE(eSkillSE.LANDING);
        CastSkill(SkillType.EF_TAP_SKILL_DASH_ATTACK, this, null, m_Pos, m_CurrentUnitParam.m_TapSkillAttackDamageRange, 0);
    }

    /// <summary>Dashes to the target and then attacks it three times.</summary>
    private void UnitDashAndRushExec()
    {
        if (!_hasReachedRushTarget)
        {
            _dash.End = m_TargetUnit.IsAlive() ? m_TargetUnit.m_Pos : _dash.End;
            _hasReachedRushTarget = Dash() || TouchesRushTarget();
            if (_hasReachedRushTarget)
            {
                FadeRushAura();
            }

            return;
        }

        if (_rushBlowTime > 0)
        {
            _rushBlowTime -= Measure.FixedDeltaTime;
        }
        else if (m_TargetUnit.IsAlive() && _rushBlowCount < RushBlows.Length)
        {
            StrikeInRush(m_TargetUnit, RushBlows[_rushBlowCount++]);
        }
        else
        {
            SetMoveState();
            m_TargetUnit = null;
        }
    }

    private void FadeRushAura()
    {
        _tapSkillRushAura?.DelLoopEffectDelay();
        EndAura(ref _tapSkillRushAura);
    }

    private void EndRush()
    {
        FadeRushAura();
        _hasReachedRushTarget = false;
        _rushBlowCount = 0;
        _rushBlowTime = 0;
    }

    /// <summary>Moves for one tick; true at the end.</summary>
    private bool Dash()
    {
        m_WalkSE = false;
        Advance(ref _dash);
        return _dash.Time <= 0 || Vec2.Distance(_dash.End, m_Pos) < ShortestWay;
    }

    private bool TouchesAnybody()
    {
        foreach (var unit in m_Player.GetOpponentTeam().GetStandingUnits())
        {
            if (!unit.IsSkillUnit && !unit.IsFlyUnit && unit.m_GhostTime <= 0 && IsInAttackRange(unit))
            {
                return true;
            }
        }

        return false;
    }

    private bool TouchesRushTarget() =>
        m_TargetUnit.IsAlive()
        && Vec2.Distance(m_TargetUnit.m_Pos, m_Pos) < m_TargetUnit.m_CurrentUnitParam.m_CollisionSize + m_CurrentUnitParam.m_CollisionSize;

    private void StrikeInRush(Battle_StageUnit target, SkillType blow)
    {
        _rushBlowTime = GetAttackAnimTime() * RushBlowTime;
        Face(target.m_Pos);
        m_StageUnitAnimI.SetAttack(true, _rushBlowTime);
        StrikeLater(target, m_StageUnitAnimI.GetAttackTimmingTime(), blow);
    }
}
