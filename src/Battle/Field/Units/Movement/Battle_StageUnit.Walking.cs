namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    /// <summary>A walk that its player ordered is under way.</summary>
    public bool m_MoveControlExecFlag;

    /// <summary>The first ordered walk has ended.</summary>
    public bool m_FirstMoveEndFlag;

    /// <summary>Sends the unit on an ordered walk.</summary>
    public void StartMoveControl(Vec2 target)
    {
        m_TargetPos = target;
        m_MoveControlExecFlag = true;
        m_MoveControlOldPos = m_Pos;
        m_MoveControlExecTime = 0;
        Context.Show.AddMark(this, UnitMark.KingTargetPos, "king_target01a", target, 1);
        SetMoveState();
    }

    /// <summary>Moves the unit and its body by the wind.</summary>
    public void OutPosChange(Vec2 offset) => throw new NotImplementedException();

    /// <summary>Puts the unit and its body somewhere else at once.</summary>
    public void OutPosChangeDirect(Vec2 pos)
    {
        m_Pos = pos;
        m_PhysicsObject?.SetTransform(pos);
    }

    private void EndMoveControl()
    {
        m_MoveControlExecFlag = false;
        m_FirstMoveEndFlag = true;
        Context.Show.EndMark(this, UnitMark.KingTargetPos);
    }

    partial void UnitMoveExec();
}
