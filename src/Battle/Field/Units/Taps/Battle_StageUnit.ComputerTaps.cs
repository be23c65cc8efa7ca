/*
 * Decides whether the computer orders a tap for this unit in the current tick. AITapExec follows
 * one rule: for healers, for guards, for bosses by their TapAI, or for the remaining units with a
 * tap skill. The rules only place an order through OrderTap or OrderTapSkill, as a player's tap
 * does, and a tap skill takes effect once its command reaches TapSkillRegist. The timers here lose
 * or gain one fixed tick per call, so AITapExec has to run once per tick.
 */
namespace Quillmoor.Battle;

/// <summary>When the computer taps a unit.</summary>
public sealed partial class Battle_StageUnit
{
    private const float WeakComputer = 0.1f;
    private const float StrongComputer = 0.9f;
    private const float BossTapInterval = 20;
    private const float BossTapIntervalRand = 10;

    /// <summary>Shares of hit points below which a boss uses its first, second and third tap.</summary>
    private static readonly float[][] BossTapLimits = [[0.6f, 0.2f], [0.8f, 0.5f, 0.2f], [0.9f, 0.6f, 0.3f]];

    /// <summary>Seconds left of the computer's reaction time.</summary>
    private float _tapStatusTime;

    private float _bossTapAITimingMax;
    private float _bossTapAITimingCount;

    private void AITapExec()
    {
        if (Context.isUnitDebugMode || m_Player.m_AttackStop || m_AttackStop || m_Player.m_AIStop
            || !Context.m_TutorialHealExecFlg || !Context.m_TutorialGuardExecFlg || !Context.IsDrivenByComputer(m_Player))
        {
            return;
        }

        if (IsHealer)
        {
            AITapHealer();
        }
        else if (IsGuard)
        {
            AITapGuard();
        }
        else if (IsBoss && m_Boss.TapAI is >= 1 and <= 3)
        {
            // The tap count picks the limit: with TapAI 2 the boss taps below 0.8, then 0.5, then
            // 0.2. After the third tap m_TapCount equals limits.Length, and that check has to stay
            // ahead of the indexing.
            var limits = BossTapLimits[m_Boss.TapAI - 1];
            if (IsTapReady && m_TapCount < limits.Length && GetHPPer() < limits[m_TapCount])
            {
                OrderTapSkill();
            }
        }
        else if (IsBoss && m_Boss.TapAI == 4)
        {
            AITapRegularly();
        }
        else if (IsTapReady && m_TapCount < 1 && TapStatusCheck())
        {
            OrderTapSkill();
        }
    }

    private void AITapHealer()
    {
        if (_healerExecCount >= 1 && m_HealerExecTime == 0 && m_Player.GetHealTargetUnit(this, auto: true) != null)
        {
            // Set before the order goes out, so that the next tick can't order again while the
            // command is on its way.
            m_HealerExecTime = Context.Tuning.m_HealerExecTime * (m_Player.m_AILevel <= WeakComputer ? 2 : 1);
            OrderTap(TapType.TAP_HEALER);
        }
    }

    private void AITapGuard()
    {
        if (_guardExecCount >= 1 && m_GuardExecTime == 0 && CheckProvocation())
        {
            m_GuardExecTime = Context.Tuning.m_GuardExecTime;
            OrderTap(TapType.TAP_PROVOCATION);
        }
    }

    /// <summary>The timer also runs while the boss can't tap.</summary>
    private void AITapRegularly()
    {
        if (_bossTapAITimingCount == 0)
        {
            // A count of 0 marks a new interval, drawn once as 20 seconds plus up to 10 random
            // ones.
            _bossTapAITimingMax = BossTapInterval + m_Player.m_AIRandom.rand_f32_clamp(0, BossTapIntervalRand);
        }

        _bossTapAITimingCount += Measure.FixedDeltaTime;
        if (IsTapReady && _bossTapAITimingCount > _bossTapAITimingMax)
        {
            _bossTapAITimingCount = _bossTapAITimingMax = 0;
            OrderTapSkill();
        }
    }

    /// <summary>Waits for the computer's reaction time after the skill has found a target; true when it is over.</summary>
    private bool TapStatusCheck()
    {
        // Runs only while the tap is ready and unused. The target isn't checked again when the
        // wait ends, so the tap is ordered even if it has gone.
        if (_tapStatusTime > 0)
        {
            var left = _tapStatusTime - Measure.FixedDeltaTime;
            _tapStatusTime = MathF.Max(left, 0);
            return left < 0;
        }

        if (TapSkillExec(false))
        {
            _tapStatusTime = m_Player.m_AILevel switch
            {
                <= WeakComputer => 3,
                <= StrongComputer => 1,
                _ => 0.1f
            };
        }

        return false;
    }
}
