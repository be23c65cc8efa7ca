using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that make the unit or its friends stronger, faster or harder to hurt.</summary>
public sealed partial class Battle_StageUnit
{
    private const string QuickEffect = "tap_samasa01a";
    private const string AttackSpeedEffect = "tap_atackspeed_up_skill";

    private bool TapAttackPowerUpExec(bool _flg)
    {
        if (_flg)
        {
            PlayTapSE(eSkillSE.ATTACK);
            ShowAtBody("attack_up01a");
            SetAttackPowerUpTime(TapReactionTime, TapReactionValue);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapInvincibleExec(bool _flg)
    {
        if (_flg)
        {
            PlayTapSE(eSkillSE.ATTACK);
            m_AttackInvinciblePower = TapReactionValue;
            ShowAtBody("muteki01a");
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapDefensePowerUpExec(bool _flg)
    {
        if (_flg)
        {
            SetGuardDefenceUpTime(TapReactionTime, TapReactionValue, effectFlag: false);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapAvoidanceExec(bool _flg)
    {
        if (_flg)
        {
            SetAvoidanceTime(TapReactionTime);
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    private bool TapAttackSpeedUpExec(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody(AttackSpeedEffect);
            SetAttackSpeedUpTime(TapReactionTime, TapReactionValue);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapAttackSpeedUpRangeExec(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody(AttackSpeedEffect);
            Burst(_flg, SkillType.EF_TAP_SKILL_ATTACK_SPEEDUP_RANGE);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapMoveSpeedUpRangeExec(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody(QuickEffect);
            Burst(_flg, SkillType.EF_TAP_SKILL_MOVE_SPEEDUP_RANGE);
        }

        return !_flg && CheckAreaMyUnit(m_Pos, TapRange);
    }

    private bool TapDefencePowerUp2Exec(bool _flg)
    {
        if (_flg)
        {
            PlayTapSE(eSkillSE.ATTACK);
        }

        var isWorthIt = Burst(_flg, SkillType.EF_TAP_SKILL_DEFENCE_POWERUP_AREA);
        if (_flg)
        {
            SetDefenceUpTime(TapReactionTime, TapReactionValue);
        }

        return isWorthIt;
    }

    private bool TapCostExec(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody(RecoveryEffect);
            SetCostTime(TapReactionTime);
        }

        return !_flg && CheckAreaMyUnit(m_Pos, TapRange);
    }

    private bool HasOpponentInSight() => CheckAreaUnit(m_Pos, SearchRange);

    /// <summary>The one farthest away who can walk; the unit itself when there is none.</summary>
    private Battle_StageUnit FindFarthestFriend()
    {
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
