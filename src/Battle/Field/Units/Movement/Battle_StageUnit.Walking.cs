using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How the unit walks, and when it stops to attack.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>If its goal is farther away than this, a ground unit first walks straight up or down the field.</summary>
    private const float StraightWay = 1.5f;

    private const float StuckDistance = 0.001f;
    private const float StuckAngle = 5;

    private Battle_StageSkill? _rushAura;

    /// <summary>Position at the last step.</summary>
    private Vec2 _oldPos;
    private bool _hasNowhereToGo;

    /// <summary>Moves the unit and its body, as wind does.</summary>
    public void OutPosChange(Vec2 offset)
    {
        if (_physicsObject != null)
        {
            OutPosChangeDirect(_physicsObject.GetPosition() + offset);
        }
    }

    /// <summary>Moves the unit and its body to a position immediately.</summary>
    public void OutPosChangeDirect(Vec2 pos)
    {
        m_Pos = pos;
        _physicsObject?.SetTransform(pos);
    }

    private void UnitMoveExec()
    {
        SetDensity(1);
        if (m_Player.m_MoveStop)
        {
            return;
        }

        var aim = m_Pos;
        if (IsFreeBoss || !(IsSkillUnit || WalksOnOrder))
        {
            if (!WalkFreely(out aim))
            {
                return;
            }
        }
        else if (WalksOnOrder)
        {
            aim = WalkAsOrdered();
        }
        else
        {
            m_AttackWaitTime = 0;
            m_State = eState.ATTACK;
        }

        WalkTowards(aim, GetWalkingSpeed(canRush: true));
    }

    private void WalkTowards(Vec2 aim, float speed)
    {
        if (speed > 0 && !IsRooted)
        {
            UnitMoveCalc(m_Pos, Sway(aim), speed);
        }
        else
        {
            FaceForward();
        }
    }

    /// <summary>Walks towards the nearest tower, and attacks units on the way. False if there is no goal.</summary>
    private bool WalkFreely(out Vec2 aim)
    {
        UpdateRush();
        var goal = GetTargetUnit();
        UpdateNoGoalMark(goal != null);
        if (goal == null)
        {
            aim = m_Pos;
            return false;
        }

        if (m_TargetHealUnit.IsAlive())
        {
            m_TargetUnit = m_TargetHealUnit;
        }

        aim = AimAt(m_TargetUnit.IsAlive() ? m_TargetUnit : goal);
        if (Context.isUnitDebugMode)
        {
            aim = DebugAim(aim);
        }

        if (!m_TargetUnit.IsAlive())
        {
            m_TargetUnit = FindAttackTarget(m_CurrentUnitParam.m_AttackSearchRange, byAttackType: true);
        }
        else if (m_TargetUnit == m_TargetHealUnit)
        {
            ReturnToBeHealed(m_TargetUnit);
        }
        else if (IsInAttackRange(m_TargetUnit) && m_DebugAttack)
        {
            StartAttacking();
        }

        return true;
    }

    private void StartAttacking()
    {
        m_State = eState.ATTACK;
        m_FirstAttackUnit ??= m_TargetUnit;
        LeavePlace();
    }

    private void UpdateRush()
    {
        var row = m_CurrentUnitParam;
        if (row.m_SecondAttackType == SecondAttackType.SECOND_ATTACK_RUSH && RunsOut(ref m_RushTimming))
        {
            m_RushTimming = 0;
            m_RushAttackFlag = true;
            PlaySE("SE_BT_dash");
            EndAura(ref _rushAura);
            _rushAura = CreateSkill(SkillType.EF_RUSH_AURA, this, null, m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        }
    }

    /// <summary>The unit walks at its usual speed until it starts the next run-up.</summary>
    internal void AwaitNextRush()
    {
        m_RushTimming = m_CurrentUnitParam.m_SecondAttackTiming;
        EndAura(ref _rushAura);
    }

    private void UpdateNoGoalMark(bool hasGoal)
    {
        if (hasGoal != _hasNowhereToGo)
        {
            return;
        }

        _hasNowhereToGo = !hasGoal;
        if (hasGoal)
        {
            Context.Show.EndMark(this, UnitMark.DontMove);
        }
        else
        {
            Context.Show.AddMark(this, UnitMark.DontMove, "state_silence01a", GetPosHead(), 1);
        }
    }

    private Vec2 AimAt(Battle_StageUnit goal)
    {
        CheckWhetherStuck();
        var needsDetour = !IsFlyUnit && (_keepsToCorners || IsBlocked(goal.m_Pos));
        var aim = needsDetour ? AimAround(goal.m_Pos) : AimStraight(goal);
        return IsBoss && m_Boss.MoveType == 1 ? GetTableBossMove() : aim;
    }

    private Vec2 AimStraight(Battle_StageUnit goal)
    {
        var gap = MathF.Abs(m_Pos.Y - goal.m_Pos.Y) - goal.m_CurrentUnitParam.m_HitCollisionSize;
        var ahead = new Vec2(m_Pos.X, goal.m_Pos.Y);
        var aim = !IsFlyUnit && gap > StraightWay && !IsBlocked(ahead) ? ahead : goal.m_Pos;
        var isStuck = MathF.Abs(_oldPos.X - m_Pos.X) < StuckDistance && MathF.Abs(_oldPos.Y - m_Pos.Y) < StuckDistance;
        if (isStuck && m_CurrentUnitParam.m_MoveSpeed >= 0)
        {
            aim = aim.Turned(m_CurrentUnitParam.m_UnitID % 2 == 0 ? StuckAngle : -StuckAngle);
        }

        _oldPos = m_Pos;
        return aim;
    }
}
