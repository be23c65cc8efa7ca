using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Hits that a barrier absorbs or another unit takes.</summary>
public sealed partial class Battle_StageUnit
{
    private int _invincibleCount;

    /// <summary>A barrier absorbs the first hits; the next one breaks it and takes effect.</summary>
    private bool IsAbsorbed()
    {
        if (m_CurrentUnitParam.m_SubSkillType != SubSkillType.EF_SUBATTACK_INVINCIBLE)
        {
            return false;
        }

        if (m_CurrentUnitParam.m_SubSkillThreshold > _invincibleCount)
        {
            _invincibleCount++;
            return true;
        }

        if (_stateInvincibleSkill.IsAlive())
        {
            CreateEffectOneShot("state_barrier02a", GetPosBody());
            EndAura(ref _stateInvincibleSkill);
        }

        return false;
    }

    /// <summary>The first ally that takes hits for this unit; null without one.</summary>
    private Battle_StageUnit? FindSubstitute()
    {
        foreach (var unit in m_Player.GetMyTeam().GetStandingUnits())
        {
            if (unit != this && unit.StandsInFor(this))
            {
                return unit;
            }
        }

        return null;
    }

    private bool StandsInFor(Battle_StageUnit victim)
    {
        var row = m_CurrentUnitParam;
        return (row.m_SecondAttackType == SecondAttackType.EF_SECOND_ATTACK_SUBSTITUTION
                && DistanceFrom(victim.m_Pos) < row.m_SecondAttackRange * Measure.OneGridSize)
            || (m_SubstitutionTime > 0 && DistanceFrom(victim.m_Pos) < row.m_TapSkillRange * Measure.OneGridSize);
    }
}
