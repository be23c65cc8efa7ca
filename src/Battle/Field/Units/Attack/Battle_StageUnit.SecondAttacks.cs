using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Second attacks, which run in every state in addition to the normal ones.</summary>
public sealed partial class Battle_StageUnit
{
    private const float BombInterval = 2;

    /// <summary>Seconds until the next rush.</summary>
    internal float m_RushTimming;

    /// <summary>Whether the next hit has the force of a rush.</summary>
    internal bool m_RushAttackFlag;

    /// <summary>Seconds since the last bombs.</summary>
    private float _bombExecCount;

    private void SecondAttackExec()
    {
        switch (m_CurrentUnitParam.m_SecondAttackType)
        {
            case SecondAttackType.EF_NONE:
                break;
            case SecondAttackType.EF_SECOND_ATTACK_BOMB:
                ThrowBombs();
                break;
            case SecondAttackType.SECOND_ATTACK_SUBUNIT_HISO:
            case SecondAttackType.SECOND_ATTACK_SUBUNIT_ORBLING:
                UpdateSummons();
                break;
            case SecondAttackType.SECOND_ATTACK_UNIT_TRANSFORM:
                UpdateTransformation();
                break;
            case SecondAttackType.EF_SECOND_ATTACK_HEAL_ONE:
                HealWeakest();
                break;
            case SecondAttackType.EF_SECOND_ATTACK_PARALYSIS_HEAL:
                AffectEnemies();
                AffectFriends();
                break;
            case SecondAttackType.EF_SECOND_ATTACK_HEAL:
            case SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ALL:
            case SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ATTR:
            case SecondAttackType.EF_SECOND_ATTACK_TAP_ATTACKPOWERUP:
                AffectFriends();
                break;
            case SecondAttackType.EF_SECOND_ATTACK_POISON:
            case SecondAttackType.EF_SECOND_ATTACK_SLEEP:
            case SecondAttackType.EF_SECOND_ATTACK_PARALYSIS:
            case SecondAttackType.EF_SECOND_ATTACK_CONFUSION:
            case SecondAttackType.EF_SECOND_ATTACK_SPEEDDOWN:
                AffectEnemies();
                break;
        }
    }

    private bool IsInSecondAttackRange(Battle_StageUnit unit) =>
        unit.DistanceFrom(m_Pos) <= m_CurrentUnitParam.m_SecondAttackRange * Measure.OneGridSize;

    private void AffectEnemies()
    {
        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
        {
            if (IsInSecondAttackRange(unit))
            {
                AffectEnemy(unit);
            }
        }
    }

    private void AffectEnemy(Battle_StageUnit unit)
    {
        var row = m_CurrentUnitParam;
        var time = row.m_SecondAttackReactionTime;
        switch (row.m_SecondAttackType)
        {
            case SecondAttackType.EF_SECOND_ATTACK_POISON:
                unit.SetPoisonTime(time, row.m_SecondAttackDamageTiming, row.m_SecondAttackDamageValue, this);
                break;
            case SecondAttackType.EF_SECOND_ATTACK_SLEEP:
                unit.SetSleepTime(time);
                break;
            case SecondAttackType.EF_SECOND_ATTACK_PARALYSIS:
            case SecondAttackType.EF_SECOND_ATTACK_PARALYSIS_HEAL:
                unit.SetParalysisTime(time);
                break;
            case SecondAttackType.EF_SECOND_ATTACK_CONFUSION:
                unit.SetConfusionTime(time);
                break;
            case SecondAttackType.EF_SECOND_ATTACK_SPEEDDOWN:
                unit.SetSpeedDownTime(time, row.m_SecondAttackReactionValue);
                break;
        }
    }

    private void AffectFriends()
    {
        foreach (var unit in m_Player.GetMyTeam().GetBattleUnitList())
        {
            if (IsInSecondAttackRange(unit))
            {
                AffectFriend(unit);
            }
        }
    }

    private void AffectFriend(Battle_StageUnit unit)
    {
        var row = m_CurrentUnitParam;
        switch (row.m_SecondAttackType)
        {
            case SecondAttackType.EF_SECOND_ATTACK_HEAL when unit != this && !unit.IsKing:
            case SecondAttackType.EF_SECOND_ATTACK_PARALYSIS_HEAL when !unit.IsKing:
                HealOverTime(unit);
                break;
            // A weaker power-up would replace the unit's own.
            case SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ALL or SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ATTR
                when unit.AttackPowerUpFactor <= row.m_SecondAttackReactionValue:
                unit.SetAttackPowerUpTime(row.m_SecondAttackReactionTime, row.m_SecondAttackReactionValue);
                break;
            case SecondAttackType.EF_SECOND_ATTACK_TAP_ATTACKPOWERUP
                when unit != this && _tapTimingCount == 0 && _tapStartTime == 0 && row.m_SecondAttackThreshold > m_TapCount:
                unit.SetColorAnim(ColorAnim.TARGET_OFF);
                break;
        }
    }

    private void HealOverTime(Battle_StageUnit unit)
    {
        var row = m_CurrentUnitParam;
        unit.SetHealTime(row.m_SecondAttackReactionTime, row.m_SecondAttackDamageTiming, row.m_SecondAttackReactionValue);
    }

    private void HealWeakest()
    {
        Battle_StageUnit? weakest = null;
        var lowest = 1f;
        foreach (var unit in m_Player.GetMyTeam().GetStandingUnits())
        {
            if (unit != this && !unit.IsKing && IsInSecondAttackRange(unit) && unit.GetHPPer() < lowest)
            {
                lowest = unit.GetHPPer();
                weakest = unit;
            }
        }

        if (weakest?.Refuses(weakest.m_HealTime) == false)
        {
            weakest.CreateEffectOneShot(HealEffect, weakest.m_Pos);
            HealOverTime(weakest);
        }
    }

    /// <summary>Throws a fan of bombs in the unit's direction.</summary>
    private void ThrowBombs()
    {
        _bombExecCount += Measure.FixedDeltaTime;
        if (_bombExecCount <= BombInterval)
        {
            return;
        }

        _bombExecCount = 0;
        var row = m_CurrentUnitParam;
        var count = row.m_SecondAttackBombCount;
        for (var i = 0; i < count; i++)
        {
            var aside = count == 1 ? 0 : row.m_SecondAttackBombAreaAng / (count - 1) * i - row.m_SecondAttackBombAreaAng / 2;
            var direction = new Vec2(0, 1).Turned(aside - m_StageUnitAnimI.GetRotate());
            var pos = m_Pos + direction * row.m_SecondAttackBombLength;
            CastSkill(SkillType.EF_TAP_SKILL_BOMB, this, null, pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        }
    }
}
