using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Additional effects of every attack.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Applies the attacker's status to the unit, and runs the unit's own counter-attack.</summary>
    public void SetSubSkill(Battle_StageUnit attacker)
    {
        if (!attacker.IsAlive())
        {
            return;
        }

        var row = attacker.m_CurrentUnitParam;
        var time = row.m_SubSkillReactionTime;
        switch (row.m_SubSkillType)
        {
            case SubSkillType.EF_SUBATTACK_PARALYSIS:
                SetParalysisTime(time);
                break;
            case SubSkillType.EF_SUBATTACK_CONFUSION:
                SetConfusionTime(time);
                break;
            case SubSkillType.EF_SUBATTACK_SPEEDDOWN:
                SetSpeedDownTime(time, row.m_SubSkillReactionValue);
                break;
            case SubSkillType.EF_SUBATTACK_SLEEP:
                SetSleepTime(time);
                break;
            case SubSkillType.EF_SUBATTACK_POISON:
                SetPoisonTime(time, row.m_SubSkillDamageTiming, row.m_SubSkillDamageValue, attacker);
                break;
        }

        // A confused unit's area attack also hits the unit itself.
        if (m_CurrentUnitParam.m_SubSkillType == SubSkillType.EF_SUBATTACK_COUNTER && attacker != this && IsInAttackRange(attacker))
        {
            Face(attacker.m_Pos);
            StrikeWhenBlowLands(attacker, m_StageUnitAnimI.GetAttackTimmingTime(), cancel: false);
        }

        if (attacker._confusionAttackTime > 0)
        {
            SetConfusionTime(row.m_TapSkillReactionTime);
        }
    }

    /// <summary>What the unit's own attack does for its allies.</summary>
    private void ExecSubSkill()
    {
        var row = m_CurrentUnitParam;
        switch (row.m_SubSkillType)
        {
            case SubSkillType.EF_SUBATTACK_HEAL_ALL:
                foreach (var unit in m_Player.m_BattleUnitList)
                {
                    if (GainsFromSubSkill(unit))
                    {
                        unit.ReceiveHeal(row.m_SubSkillReactionValue);
                    }
                }

                CreateSubSkillCircle(SkillType.EF_HEAL_CIRCLE);
                break;
            case SubSkillType.EF_SUBATTACK_HEAL_ONE:
                FindWeakestForSubSkill()?.ReceiveHeal(row.m_SubSkillReactionValue);
                CreateSubSkillCircle(SkillType.EF_HEAL_CIRCLE);
                break;
            case SubSkillType.EF_SUBATTACK_POWERUP_ALL:
            case SubSkillType.EF_SUBATTACK_POWERUP_ATTR:
                foreach (var unit in m_Player.m_BattleUnitList)
                {
                    if (GainsFromSubSkill(unit))
                    {
                        unit.CreateEffectOneShot(HealEffect, unit.m_Pos);
                        unit.SetAttackPowerUpTime(row.m_SubSkillReactionTime, row.m_SubSkillReactionValue);
                    }
                }

                CreateSubSkillCircle(SkillType.EF_POWERUP_CIRCLE);
                break;
        }
    }

    private bool GainsFromSubSkill(Battle_StageUnit unit) =>
        !unit.IsKing && !unit.IsFalling && unit.DistanceFrom(m_Pos) <= m_CurrentUnitParam.m_SubSkillRange * Measure.OneGridSize;

    private Battle_StageUnit? FindWeakestForSubSkill()
    {
        Battle_StageUnit? weakest = null;
        var lowest = 1f;
        foreach (var unit in m_Player.m_BattleUnitList)
        {
            if (GainsFromSubSkill(unit) && unit.GetHPPer() < lowest)
            {
                lowest = unit.GetHPPer();
                weakest = unit;
            }
        }

        return weakest;
    }

    private void CreateSubSkillCircle(SkillType type) => CastSkill(type, this, this, m_Pos, m_CurrentUnitParam.m_SubSkillRange, 0);
}
