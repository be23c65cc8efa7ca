using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Walks to where the developer touches the ground, and strikes when the second button is released.</summary>
public sealed class Battle_TestUnit : UnitWalker
{
    private eState m_State;
    private Vector2 m_TargetPos;
    private float m_WaitTime;

    public enum eState
    {
        MOVE_WAIT = 1,
        MOVE = 2,
        ATTACK_AFTER = 4,
    }

    public eState State => m_State;

    /// <summary>It strikes to the end before it goes.</summary>
    public void GoTo(Vector2 target)
    {
        if (m_State != eState.ATTACK_AFTER)
        {
            (m_TargetPos, m_State) = (target, eState.MOVE);
        }
    }

    protected override void Begin() => m_State = eState.MOVE_WAIT;

    protected override void Walk()
    {
        switch (m_State)
        {
            case eState.MOVE_WAIT or eState.MOVE when Devices.Pointer.WasSecondReleased:
                m_WaitTime = Row.m_AttackSpeed / AppGlobalParam.m_AttackSpeedAdjust;
                m_SprChara.StartAttack();
                m_State = eState.ATTACK_AFTER;
                break;
            case eState.MOVE when StepTo(m_TargetPos, Row.m_MoveSpeed * AppManager.OneGridSize * AppGlobalParam.m_MoveSpeedAdjust):
                m_State = eState.MOVE_WAIT;
                break;
            case eState.ATTACK_AFTER:
                m_WaitTime -= AppManager.FixedDeltaTime;
                m_State = m_WaitTime > 0 ? eState.ATTACK_AFTER : eState.MOVE_WAIT;
                break;
        }
    }
}
