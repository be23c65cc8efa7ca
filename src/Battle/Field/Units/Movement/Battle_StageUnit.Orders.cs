using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Kings, healers and guards stay in place and fight until their player sends them somewhere.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Whether the unit is on a walk ordered by its player.</summary>
    public bool m_MoveControlExecFlag { get; private set; }

    /// <summary>Whether the first ordered walk has ended.</summary>
    public bool m_FirstMoveEndFlag { get; private set; }

    /// <summary>In a tag match a boss behaves like a king.</summary>
    private bool WalksOnOrder => (IsSpecialUnit && !IsSkillUnit) || (IsBoss && Context.m_TagMatchBattle);

    /// <summary>The bosses of an event are kings, but move freely.</summary>
    private bool IsFreeBoss => IsBoss && IsKing && Context.BattleType == eBattleType.EVENT_DURN;

    /// <summary>Sends the unit on an ordered walk.</summary>
    public void StartMoveControl(Vec2 target)
    {
        m_TargetPos = target;
        m_MoveControlExecFlag = true;
        _moveControlOldPos = m_Pos;
        _moveControlExecTime = 0;
        Context.Show.AddMark(this, UnitMark.KingTargetPos, "king_target01a", target, 1);
        SetMoveState();
    }

    private void EndMoveControl()
    {
        m_MoveControlExecFlag = false;
        m_FirstMoveEndFlag = true;
        Context.Show.EndMark(this, UnitMark.KingTargetPos);
    }

    private Vec2 WalkAsOrdered()
    {
        var aim = m_Pos;
        if (m_MoveControlExecFlag)
        {
            aim = m_TargetPos;
            if (m_Pos.IsAt(m_TargetPos))
            {
                m_TargetPos = m_Pos;
                EndMoveControl();
            }
        }

        if (m_MoveControlExecFlag)
        {
            AttackOnTheWay();
        }
        else if (m_DebugAttack)
        {
            m_State = eState.ATTACK;
        }

        return aim;
    }

    private void AttackOnTheWay()
    {
        if (!Context.Tuning.m_UserMoveAttackFlag)
        {
            return;
        }

        m_TargetUnit = FindAttackTarget(m_CurrentUnitParam.m_AttackRange, byAttackType: false) ?? m_TargetUnit;
        if (!m_TargetUnit.IsAlive())
        {
            return;
        }

        if (m_AttackWaitTime <= 0)
        {
            StartAttacking();
        }
        else
        {
            Face(m_TargetUnit.m_Pos);
        }
    }
}
