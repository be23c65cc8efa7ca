using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The attacks of the three kinds of attackers, each true if the unit has attacked; and dives.</summary>
public sealed partial class Battle_StageUnit
{
    private const float DiveSpeed = 3;
    private const float DiveContact = 0.02f;

    private bool NormalUnitAttackExec()
    {
        if ((IsSpecialUnit && !HasTargetInReach()) || m_TargetUnit == null)
        {
            return false;
        }

        if (m_CurrentUnitParam.m_AttackNearEnemyResearch == 1)
        {
            m_TargetUnit = FindNearerFlyer(m_TargetUnit);
        }

        if (m_TargetUnit.m_DeadNotice || !IsInAttackRange(m_TargetUnit))
        {
            m_TargetUnit = m_TargetUnit.m_DeadNotice ? m_TargetUnit : null;
            SetMoveState();
            _fastAttack = 0;
            return false;
        }

        switch (m_CurrentUnitParam.m_SkillType)
        {
            case SkillType.SPECIAL_DIVE:
                DeletePhysics();
                m_State = eState.ATTACK_AFTER;
                return false;
            case SkillType.SPECIAL_HIDING:
                StrikeAtOnce(SkillType.ATTACK_SWORD, m_TargetUnit);
                break;
            default:
                Strike(m_TargetUnit);
                break;
        }

        ExecSubSkill();
        _fastAttack = Math.Max(_fastAttack - 1, 0);
        StartAttackWait();
        return true;
    }

    private void Strike(Battle_StageUnit target)
    {
        Face(target.m_Pos);
        m_OldAttackCount = target == _oldAttackTargetUnit ? m_OldAttackCount + 1 : 0;
        _oldAttackTargetUnit = target;
        if (_specialTapSkillAttackTime > 0)
        {
            ExecTapSkillChangeAttack(target);
            return;
        }

        PlaySE(m_StageUnitAnimI.GetAttackVoiceSE());
        if (_fastAttack != 0)
        {
            TapSubSkillExec(target);
        }
        else
        {
            StrikeWhenBlowLands(target, m_StageUnitAnimI.GetAttackTimmingTime() * _fastAttackSpeedAdj, cancel: true);
        }
    }

    /// <summary>The nearest flying unit in reach, if it is nearer than the target; else the target.</summary>
    private Battle_StageUnit FindNearerFlyer(Battle_StageUnit target)
    {
        var best = target.DistanceFrom(m_Pos);
        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitListPlusConfusion())
        {
            if (unit != this && unit.IsFlyUnit && !unit.IsFalling && IsInAttackRange(unit) && unit.DistanceFrom(m_Pos) < best)
            {
                best = unit.DistanceFrom(m_Pos);
                target = unit;
            }
        }

        return target;
    }

    private bool KingHealerGuardUnitAttackExec()
    {
        if (Context.Tuning.m_KingAttackStop || (IsSpecialUnit && !HasTargetInReach()))
        {
            return false;
        }

        if (!m_TargetUnit.IsAlive() || !IsInAttackRange(m_TargetUnit))
        {
            m_TargetUnit = null;
            SetMoveState();
            return false;
        }

        PlaySE(m_StageUnitAnimI.GetAttackVoiceSE());
        StrikeWhenBlowLands(m_TargetUnit, m_StageUnitAnimI.GetAttackTimmingTime(), cancel: true);
        ExecSubSkill();
        StartAttackWait();
        if (Context.Tuning.m_UserMoveAttackFlag && m_MoveControlExecFlag)
        {
            m_TargetUnit = null;
            SetMoveState();
            return false;
        }

        // A blow without a delay has already landed, and may have ended the attack.
        if (m_TargetUnit != null)
        {
            Face(m_TargetUnit.m_Pos);
        }

        return true;
    }

    /// <summary>Units that don't walk up to opponents attack the nearest one in reach.</summary>
    private bool HasTargetInReach()
    {
        if (!m_TargetUnit.IsAlive())
        {
            m_TargetUnit = FindNearest(
                m_Player.GetOpponentTeam().GetBattleUnitListPlusConfusion(),
                static (self, unit) => !unit.IsSkillUnit && unit.IsNormalStatus && unit.m_GhostTime <= 0 && self.IsInAttackRange(unit));
        }

        return m_TargetUnit != null;
    }

    /// <summary>A skill unit exists only to cast its skill.</summary>
    private bool SkillUnitAttackExec()
    {
        StrikeAtOnce(m_CurrentUnitParam.m_SkillType, null);
        StartRemoval(suicide: true);
        return false;
    }

    /// <summary>Dives at the target and doesn't come back.</summary>
    private void AttackAfterExec()
    {
        var target = m_TargetUnit.IsAlive() && m_TargetUnit.m_Player.GetMyTeam() == m_Player.GetOpponentTeam() ? m_TargetUnit : this;
        if (target != this)
        {
            UnitMoveCalc(m_Pos, target.m_Pos, m_CurrentUnitParam.m_MoveSpeed * Measure.OneGridSize * DiveSpeed);
            if (target.DistanceFrom(m_Pos) >= DiveContact)
            {
                return;
            }
        }

        StrikeAtOnce(SkillType.ATTACK_FIST, target);
        SelfDelete();
    }

    private void StrikeAtOnce(SkillType type, Battle_StageUnit? target)
    {
        var row = m_CurrentUnitParam;
        CastSkill(type, this, target, (target ?? this).m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
    }

    private void StrikeWhenBlowLands(Battle_StageUnit target, float delay, bool cancel)
    {
        var row = m_CurrentUnitParam;
        CreateSkillDelay(delay, row.m_SkillType, this, target, target.m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed, cancel);
    }

    /// <summary>A delayed hit that lands even if the attack is cancelled.</summary>
    private void StrikeLater(Battle_StageUnit target, float delay, SkillType blow)
    {
        var (row, at) = (m_CurrentUnitParam, target.GetPosBody());
        CreateSkillDelay(delay, blow, this, target, at, row.m_AttackDamageRange, row.m_AttackThrowSpeed, cancel: false);
    }
}
