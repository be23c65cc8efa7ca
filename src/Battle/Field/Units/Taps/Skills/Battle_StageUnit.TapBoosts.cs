/*
 * Strengthens the unit or its allies by tap skills, using the same exec switch as the damaging
 * ones: true applies the boost, false only asks whether it would be useful now. Most methods
 * answer with "!exec && condition", so the search for units is skipped when the skill is carried
 * out and the result is then false. The condition is an opponent in sight, an ally in tap range or
 * lost hit points, depending on the skill. Strength and duration come from TapReactionValue and
 * TapReactionTime.
 */
using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that make the unit or its allies stronger, faster or more resistant.</summary>
public sealed partial class Battle_StageUnit
{
    private const string QuickEffect = "tap_samasa01a";
    private const string AttackSpeedEffect = "tap_atackspeed_up_skill";

    private bool TapAttackPowerUpExec(bool exec)
    {
        if (exec)
        {
            PlayTapSE(eSkillSE.ATTACK);
            ShowAtBody("attack_up01a");
            SetAttackPowerUpTime(TapReactionTime, TapReactionValue);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapInvincibleExec(bool exec)
    {
        if (exec)
        {
            PlayTapSE(eSkillSE.ATTACK);
            // Replaces what is left of an earlier use instead of adding to it; unlike the other
            // boosts, no duration is set here.
            m_AttackInvinciblePower = TapReactionValue;
            ShowAtBody("muteki01a");
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapDefensePowerUpExec(bool exec)
    {
        if (exec)
        {
            SetGuardDefenceUpTime(TapReactionTime, TapReactionValue, effectFlag: false);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapAvoidanceExec(bool exec)
    {
        if (exec)
        {
            SetAvoidanceTime(TapReactionTime);
        }

        // Judged by the unit's own state, not by opponents: at 0.75 of its hit points it is worth
        // using, at exactly 0.8 not yet.
        return !exec && GetHPPer() < 0.8f;
    }

    private bool TapAttackSpeedUpExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody(AttackSpeedEffect);
            SetAttackSpeedUpTime(TapReactionTime, TapReactionValue);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapAttackSpeedUpRangeExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody(AttackSpeedEffect);
            // The answer of Burst is dropped, since the check below goes by opponents in sight and
            // not by who is in the burst's range.
            Burst(exec, SkillType.EF_TAP_SKILL_ATTACK_SPEEDUP_RANGE);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapMoveSpeedUpRangeExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody(QuickEffect);
            Burst(exec, SkillType.EF_TAP_SKILL_MOVE_SPEEDUP_RANGE);
        }

        return !exec && CheckAreaMyUnit(m_Pos, TapRange);
    }

    private bool TapDefencePowerUp2Exec(bool exec)
    {
        if (exec)
        {
            PlayTapSE(eSkillSE.ATTACK);
        }

        // Called in both modes, as its answer is also this method's result. The unit's own boost
        // is set separately below, and only when the skill is carried out.
        var isWorthIt = Burst(exec, SkillType.EF_TAP_SKILL_DEFENCE_POWERUP_AREA);
        if (exec)
        {
            SetDefenceUpTime(TapReactionTime, TapReactionValue);
        }

        return isWorthIt;
    }

    private bool TapCostExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody(RecoveryEffect);
            SetCostTime(TapReactionTime);
        }

        return !exec && CheckAreaMyUnit(m_Pos, TapRange);
    }

    private bool HasOpponentInSight() => CheckAreaUnit(m_Pos, SearchRange);

    /// <summary>The farthest ally that can walk; the unit itself without one.</summary>
    private Battle_StageUnit FindFarthestFriend()
    {
        // Starting with the unit itself at distance 0 means that the result is never null, and
        // GetTapReach recognises "no ally" by comparing with this. Of allies at 2, 5 and 5 the
        // first one at 5 wins, because only a greater distance replaces the best.
        var farthest = this;
        var best = 0f;
        foreach (var unit in m_Player.GetMyTeam().GetStandingUnits())
        {
            if (!unit.IsSpecialUnit && !unit.IsTowerUnit && unit.DistanceFrom(m_Pos) > best)
            {
                best = unit.DistanceFrom(m_Pos);
                farthest = unit;
            }
        }

        return farthest;
    }
}
