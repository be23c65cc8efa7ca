namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    private eState _state;

    /// <summary>A falling or vanishing unit can only enter the states of dying; no order, status or jump brings it back.</summary>
    public eState m_State
    {
        get => _state;
        set
        {
            if (MayEnter(value))
            {
                _state = value;
            }
        }
    }

    /// <summary>Whether the unit can be chosen as the target of an attack.</summary>
    public bool IsNormalStatus =>
        !IsFalling && m_State is eState.MOVE_WAIT or eState.MOVE or eState.MOVE_TARGET or eState.ATTACK
            or eState.ROCKET_WAIT;

    public bool IsMissile => m_State == eState.MOVE_TARGET;

    /// <summary>Whether it is in a state that never returns to walking.</summary>
    public bool IsProtectedState => IsFalling || m_State == eState.BLACKHOLE;

    /// <summary>Missiles don't return to walking.</summary>
    public void SetState(eState state)
    {
        if (MayEnter(state) && (state != eState.MOVE || m_State != eState.MOVE_TARGET))
        {
            LeaveState();
            m_State = state;
        }
    }

    /// <summary>Returns to walking, unless the unit is dying or falling into a black hole.</summary>
    public void SetMoveState()
    {
        if (!IsProtectedState)
        {
            LeaveState();
            m_State = eState.MOVE;
            m_WalkSE = true;
            AttackAnimCancel();
        }
    }

    private bool MayEnter(eState state) =>
        !IsFalling || state is eState.SUICIDE or eState.DEATH_ANIM_INIT or eState.DEATH_ANIM_SERIF or eState.DEATH_ANIM;

    /// <summary>Cleans up after these states, whatever interrupts them.</summary>
    private void LeaveState()
    {
        switch (m_State)
        {
            case eState.MOVE_WAIT:
                EndWaiting();
                break;
            case eState.MOVE_TARGET:
                m_Height = 0;
                break;
            case eState.JUMP:
                EndJump();
                break;
            case eState.DASHMOVE:
                EndAura(ref _dashAura);
                break;
            case eState.DASHMOVE_ATTACKRUSH:
                EndRush();
                break;
            case eState.BLACKHOLE:
                m_AnimScale = m_AnimScaleMax;
                break;
            case eState.ROCKET_WAIT:
                FlareClear();
                break;
        }
    }
}
