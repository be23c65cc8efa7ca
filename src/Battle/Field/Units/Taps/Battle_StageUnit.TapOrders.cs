using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>From the player's tap to the command, and from the command to the tap skill.</summary>
public sealed partial class Battle_StageUnit
{
    private const float HealerLockTime = 1;

    /// <summary>Seconds in which a tapped healer takes no further tap, whether or not it found a unit to heal.</summary>
    private float _healerTapWaitTime;

    /// <summary>Taps already counted here whose commands haven't arrived yet.</summary>
    private int _countedTaps;

    /// <summary>Whether the tap was already shown to the player who made it, before its command arrived.</summary>
    private bool _isTapShown;

    private bool HasTapSkill => m_CurrentUnitParam.m_TapSkillType != TapSkillType.TAP_SKILL_NONE;

    private bool IsTapReady => HasTapSkill && _tapTimingCount == 0 && _tapStartTime == 0;

    private bool IsHealerReady => _healerExecCount > 0 && _healerTapWaitTime <= 0 && m_HealerExecTime == 0;

    private bool IsGuardReady => _guardExecCount > 0 && _guardDefenceTime <= 0 && m_GuardExecTime == 0;

    /// <summary>Whether the unit can be tapped now.</summary>
    public bool IsExecTap()
    {
        if (IsKing || IsFalling)
        {
            return false;
        }

        if (IsHealer)
        {
            return IsHealerReady;
        }

        if (IsGuard)
        {
            return IsGuardReady;
        }

        return Context.isUnitDebugMode && AppGlobalParam.m_DebugTap ? HasTapSkill : IsTapReady && m_TapCount <= 0;
    }

    /// <summary>
    /// Called when the local player taps the unit. It only changes what decides on further taps; everything else follows on all clients
    /// with the command.
    /// </summary>
    public void TapExec()
    {
        ShowTap();
        _isTapShown = true;
        if (IsHealer)
        {
            TapHealer();
        }
        else if (IsGuard)
        {
            TapGuard();
        }
        else if (IsExecTap())
        {
            OrderTapSkill();
        }
    }

    /// <summary>Called when the command for a tap arrives.</summary>
    public void TapSkillRegist()
    {
        if (_countedTaps > 0)
        {
            _countedTaps--;
        }
        else
        {
            CountTap();
            InfoAddTap();
        }

        if (!_isTapShown)
        {
            ShowTap();
        }

        _isTapShown = false;
        Context.Show.TapSkillOrdered(this);
        _tapSkillDelayTime = m_CurrentUnitParam.m_TapSkillDelayTime;
        if (_tapSkillDelayTime <= 0)
        {
            TapSkillExec(true);
        }
    }

    /// <summary>Whether another client can have ordered this tap. If so, its recharge time starts here as well.</summary>
    /// <param name="spareTime">Seconds by which two orders may arrive closer together than they were sent.</param>
    internal bool CanHaveBeenTapped(TapType type, float spareTime)
    {
        switch (type)
        {
            case TapType.TAP_SKILL:
                return !IsHealer && !IsGuard && IsTapReady && m_TapCount <= 0;
            case TapType.TAP_HEALER or TapType.TAP_HEALER2 when IsHealer && m_HealerExecTime <= spareTime:
                m_HealerExecTime = Context.Tuning.m_HealerExecTime;
                return true;
            case TapType.TAP_PROVOCATION when IsGuard && m_GuardExecTime <= spareTime:
                m_GuardExecTime = Context.Tuning.m_GuardExecTime;
                return true;
            default:
                return type == TapType.TAP_HEALER_FAILED;
        }
    }

    /// <summary>Starts the tap animation and returns the seconds until its effect.</summary>
    public float GetTapDelayTime()
    {
        Context.Show.StartTapMotion(this);
        return m_StageUnitAnimI.GetTapEffectTime();
    }

    private void ShowTap()
    {
        SetColorAnim(ColorAnim.TAP_START);
        SetColorAnim(ColorAnim.TAP_EXECUTE_ON);
        CreateEffectOneShot("tap_impact01a", GetPosHead());
    }

    private void TapSkillDelayExec()
    {
        if (RunsOut(ref _tapSkillDelayTime))
        {
            _tapSkillDelayTime = 0;
            TapSkillExec(true);
        }
    }

    /// <summary>Healers and guards of all players recharge, and so do healing bosses.</summary>
    private void UpdateTapRecharge()
    {
        _healerTapWaitTime = CountDown(_healerTapWaitTime);
        m_HealerExecTime = CountDown(m_HealerExecTime);
        m_GuardExecTime = CountDown(m_GuardExecTime);
    }

    private void TapHealer()
    {
        PlayBTSE(eBTSEID.SE_BT_skill_1);
        if (!IsHealerReady)
        {
            return;
        }

        _healerTapWaitTime = HealerLockTime;
        if (m_Player.GetHealTargetUnit(this, auto: false) == null)
        {
            m_Player.SyncUnitClick(TapType.TAP_HEALER_FAILED, m_UniqNo);
            return;
        }

        m_HealerExecTime = Context.Tuning.m_HealerExecTime;
        OrderTap(TapType.TAP_HEALER2);
    }

    private void TapGuard()
    {
        if (!IsGuardReady || IsAnyOpponentProvoked())
        {
            return;
        }

        if (!HasIntruder())
        {
            m_Player.SyncUnitClick(TapType.TAP_HEALER_FAILED, m_UniqNo);
            return;
        }

        m_GuardExecTime = Context.Tuning.m_GuardExecTime;
        OrderTap(TapType.TAP_PROVOCATION);
    }

    private void OrderTapSkill()
    {
        CountTap();
        _countedTaps++;
        OrderTap(TapType.TAP_SKILL);
    }

    private void CountTap()
    {
        m_TapCount++;
        _tapTimingCount = m_CurrentUnitParam.m_TapSkillTapTiming;
    }

    private void OrderTap(TapType type)
    {
        m_TapUsed = true;
        m_Player.SyncUnitClick(type, m_UniqNo);
        InfoAddTap();
    }

    private void InfoAddTap() => m_BattleInfoUnit.m_TapTime.Add(Context.Info.m_BattleTime);
}
