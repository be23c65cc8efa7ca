using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Walks to where the developer touches the ground, and attacks when the second button is released.</summary>
public sealed class Battle_TestUnit : UnitWalker
{
    private eState _state;
    private Vector2 _targetPos;
    private float _waitTime;

    public enum eState
    {
        MOVE_WAIT = 1,
        MOVE = 2,
        ATTACK_AFTER = 4,
    }

    public eState State => _state;

    /// <summary>Ignored until a running attack has ended.</summary>
    public void GoTo(Vector2 target)
    {
        if (_state != eState.ATTACK_AFTER)
        {
            (_targetPos, _state) = (target, eState.MOVE);
        }
    }

    protected override void Begin() => _state = eState.MOVE_WAIT;

    protected override void Walk()
    {
        switch (_state)
        {
            case eState.MOVE_WAIT or eState.MOVE when Devices.Pointer.WasSecondReleased:
                _waitTime = Row.m_AttackSpeed / AppGlobalParam.m_AttackSpeedAdjust;
                m_SprChara.StartAttack();
                _state = eState.ATTACK_AFTER;
                break;
            case eState.MOVE when StepTo(_targetPos, Row.m_MoveSpeed * AppManager.OneGridSize * AppGlobalParam.m_MoveSpeedAdjust):
                _state = eState.MOVE_WAIT;
                break;
            case eState.ATTACK_AFTER:
                _waitTime -= AppManager.FixedDeltaTime;
                _state = _waitTime > 0 ? eState.ATTACK_AFTER : eState.MOVE_WAIT;
                break;
        }
    }
}
