using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Walking back to an ally to be healed. Not used by any skill yet.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>The ally to which the unit walks back to be healed.</summary>
    internal Battle_StageUnit? m_TargetHealUnit;

    /// <summary>Whether it can still be healed there.</summary>
    internal bool m_TapFlag;

    /// <summary>Heals the unit once it has reached the ally.</summary>
    private void ReturnToBeHealed(Battle_StageUnit healer)
    {
        var row = healer.m_CurrentUnitParam;
        if (healer.DistanceFrom(m_Pos) >= row.m_SecondAttackRange * Measure.OneGridSize)
        {
            return;
        }

        var makesStronger = row.m_SecondAttackType == SecondAttackType.EF_SECOND_ATTACK_RETURN_HEAL_ATTACKPOWERUP;
        if (m_TapFlag && makesStronger)
        {
            SetDyingAttackPowerUpTime(
                row.m_SecondAttackReturnHealTime,
                row.m_SecondAttackReturnHealTiming,
                row.m_SecondAttackReturnHealValue,
                row.m_SecondAttackReturnPowerupValue);
        }

        if (m_TapFlag && (makesStronger || row.m_SecondAttackType == SecondAttackType.EF_SECOND_ATTACK_RETURN_HEAL))
        {
            SetHealTime(row.m_SecondAttackReturnHealTime, row.m_SecondAttackReturnHealTiming, row.m_SecondAttackReturnHealValue);
        }

        if (m_HpNow < m_HpMax)
        {
            return;
        }

        if (makesStronger)
        {
            DyingAttackPowerUpTimeClear();
        }
        else
        {
            HealClear();
        }

        m_TargetUnit = m_TargetHealUnit = null;
        m_TapFlag = false;
    }

    private void LoseHealer(Battle_StageUnit healer)
    {
        switch (healer.GetUnitParamCalc().m_SecondAttackType)
        {
            case SecondAttackType.EF_SECOND_ATTACK_RETURN_HEAL_ATTACKPOWERUP:
                DyingAttackPowerUpTimeClear();
                HealClear();
                break;
            case SecondAttackType.EF_SECOND_ATTACK_RETURN_HEAL:
                HealClear();
                break;
        }

        m_TargetHealUnit = null;
        m_TapFlag = false;
    }
}
