namespace Quillmoor.Battle;

/// <summary>The first moments on the field, before the unit walks.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Weight of a waiting unit, which any other unit pushes aside.</summary>
    private const float WaitingWeight = 0.00001f;

    private const float PositionReportTime = 0.5f;
    private const float FirstRecharge = 2;

    /// <summary>Seconds before a placed unit starts to walk.</summary>
    public float m_MoveWaitTime { get; private set; }

    /// <summary>Seconds waited so far.</summary>
    public float m_Timer { get; private set; }

    private float _startSoundTime;
    private bool _isPositionDue = true;

    private void UnitInitExec()
    {
        m_State = eState.MOVE_WAIT;
        if (!IsHealer && !IsGuard)
        {
            _physicsObject?.SetMass(WaitingWeight, false);
        }
    }

    private void UnitWaitExec()
    {
        if (m_Player.m_MoveStop)
        {
            return;
        }

        m_Timer += Measure.FixedDeltaTime;
        UpdateAppearanceVoice();
        if (_isPositionDue && m_Timer >= PositionReportTime)
        {
            _isPositionDue = false;
            if (!IsSkillUnit && m_Player.IsHuman)
            {
                m_Player.SyncSetPosition(this, m_Pos);
            }
        }

        if (!IsSkillUnit && m_MoveWaitTime > m_Timer)
        {
            SetColorAnim(ColorAnim.MOVE_WAIT_ON);
            return;
        }

        SetMoveState();
    }

    /// <summary>Restores the body's weight, however the waiting ended.</summary>
    private void EndWaiting()
    {
        m_Timer = 0;
        SetRowMass(1);
        if (IsHealer)
        {
            m_HealerExecTime = FirstRecharge;
        }
        else if (IsGuard)
        {
            m_GuardExecTime = FirstRecharge;
        }
    }

    /// <summary>The voice is chosen on every client, whether or not it is heard, as the choice draws random numbers.</summary>
    private void UpdateAppearanceVoice()
    {
        if (_startSoundTime <= 0)
        {
            return;
        }

        _startSoundTime -= Measure.FixedDeltaTime;
        if (_startSoundTime < 0)
        {
            var voice = m_StageUnitAnimI.GetAppearanceSE();
            if (!_startVoiceOff)
            {
                PlaySE(voice);
            }
        }
    }
}
