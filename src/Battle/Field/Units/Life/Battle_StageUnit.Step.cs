namespace Quillmoor.Battle;

/// <summary>One tick of a unit. The order of the steps is part of the rules.</summary>
public sealed partial class Battle_StageUnit
{
    private const float DyingKingCostBelow = 0.25f;
    private const int DyingKingCost = 10;
    private const float DyingKingAreaBelow = 0.2f;
    private const float MoveControlPatience = 1;
    private const int DeadTicksBeforeSelfDelete = 30;

    /// <summary>Ticks to wait for a command, three times what it usually takes.</summary>
    private const int LongestWay = 30;

    /// <summary>Ticks until the unit dies after the match has been decided; -1 if it survives.</summary>
    public int m_DeathDelay { get; internal set; } = -1;

    /// <summary>Seconds until the unit becomes invisible.</summary>
    public float m_HideTimer { get; private set; }

    public bool m_HideFlg { get; private set; }

    /// <summary>Seconds left of a leader's introduction at the start of the battle.</summary>
    public float m_SpecialUnitOpeningTime { get; private set; }

    private int _deadFrameCounter;
    private int _deadNoticeTicks;

    /// <summary>Ticks left to wait for the command of a healer's heal.</summary>
    private int _healTicks;

    private bool _isDyingKingCostDue = true;
    private bool _isDyingKingAreaDue = true;

    // Whether a unit on an ordered walk still makes progress.
    private Vec2 _moveControlOldPos;
    private float _moveControlExecTime;

    public override void UpdateObject(float timestep)
    {
        UpdateStateContinuation();
        UpdateDeathPronouncement();
        m_HideTimer = CountDown(m_HideTimer);
        if (!Context.IsBattle && !Context.isUnitDebugMode)
        {
            return;
        }

        UpdateKingThresholds();
        if (m_AttackInvinciblePower != 1)
        {
            SetPowerUpAuraTime(m_CurrentUnitParam.m_TapSkillReactionTime);
        }

        if (UpdateDeathAnim() || Context.EndOfTheMatch)
        {
            return;
        }

        if (IsFalling)
        {
            UpdateDeadFrames();
            return;
        }

        m_SpecialUnitOpeningTime = m_State == eState.INIT ? m_SpecialUnitOpeningTime : CountDown(m_SpecialUnitOpeningTime);
        m_BattleInfoUnit.m_AliveTime += Measure.FixedDeltaTime;
        ForgetLostCommands();
        UpdateAttackWaitTime();
        AITapExec();
        AIBossExec();
        UpdateUnitCollisionSize();
        UpdatePhysicsToPosition();
        TapSkillDelayExec();
        CalcImpact();
        m_StageUnitAnimI.Update(m_FreezeTime > 0 ? m_FreezeValue : 1);

        if (NockBackStopExec() || _tapSkillDelayTime > 0 || IsHeldUp)
        {
            return;
        }

        UpdateDelayedSkills();
        ExecState();
        SecondAttackExec();
        _physicsObject?.SetTransform(m_Pos);
        UpdateTapRecharge();
        UpdateMoveControl();
        if (m_HpNow <= 0 && !m_DebugInvincible)
        {
            UpdateDeadFrames();
        }
    }

    /// <summary>Counts down by one tick, but not below 0.</summary>
    private static float CountDown(float time) => time > 0 ? MathF.Max(time - Measure.FixedDeltaTime, 0) : time;

    private void ExecState()
    {
        switch (m_State)
        {
            case eState.INIT:
                UnitInitExec();
                break;
            case eState.MOVE_WAIT:
                UnitWaitExec();
                break;
            case eState.MOVE:
                UnitMoveExec();
                break;
            case eState.MOVE_TARGET:
                UnitMoveTargetExec();
                break;
            case eState.ESCAPE:
                UnitEscapeExec();
                break;
            case eState.JUMP:
                UnitJumpExec();
                break;
            case eState.DASHMOVE:
                UnitDashExec();
                break;
            case eState.DASHMOVE_ATTACKRUSH:
                UnitDashAndRushExec();
                break;
            case eState.ATTACK:
                AttackExec();
                break;
            case eState.ATTACK_AFTER:
                AttackAfterExec();
                break;
            case eState.BLACKHOLE:
                BlackHoleExec();
                break;
            case eState.ROCKET_WAIT:
                RocketWaitExec();
                break;
        }
    }

    /// <summary>A king with few hit points left gives its player action power and a larger area for cards, each once.</summary>
    private void UpdateKingThresholds()
    {
        if (!IsKing)
        {
            return;
        }

        var share = m_HpNow / m_HpMax;
        if (share < DyingKingCostBelow && _isDyingKingCostDue && !Context.IsTutorial)
        {
            _isDyingKingCostDue = false;
            m_Player.PushMessage_PlusCost(m_Pos, DyingKingCost);
        }

        if (share < DyingKingAreaBelow && _isDyingKingAreaDue)
        {
            _isDyingKingAreaDue = false;
            m_Player.m_KingAreaRangeScale *= Context.Tuning.m_KingAreaScale;
        }
    }

    /// <summary>Ends an ordered walk when the unit has made no progress for a second.</summary>
    private void UpdateMoveControl()
    {
        if (!m_MoveControlExecFlag)
        {
            return;
        }

        if (!m_Pos.IsAt(_moveControlOldPos))
        {
            _moveControlOldPos = m_Pos;
            _moveControlExecTime = 0;
            return;
        }

        _moveControlExecTime += Measure.FixedDeltaTime;
        if (_moveControlExecTime > MoveControlPatience)
        {
            _moveControlExecTime = 0;
            m_TargetPos = m_Pos;
            EndMoveControl();
        }
    }

    /// <summary>
    /// When a player's connection breaks, the last commands are lost. If they include a unit's fatal hit, nothing would attack the unit any
    /// more; and a unit waiting for a lost heal couldn't fall.
    /// </summary>
    private void ForgetLostCommands()
    {
        _deadNoticeTicks = m_DeadNotice ? _deadNoticeTicks + 1 : 0;
        m_DeadNotice &= _deadNoticeTicks <= LongestWay;
        _healTicks = m_Healer is null ? 0 : _healTicks;
        if (_healTicks > 0 && --_healTicks == 0)
        {
            m_Healer = null;
        }
    }

    /// <summary>The same for a lost removal command. A unit that never had hit points leaves, too.</summary>
    private void UpdateDeadFrames()
    {
        if (++_deadFrameCounter > DeadTicksBeforeSelfDelete)
        {
            SelfDelete();
        }
    }
}
