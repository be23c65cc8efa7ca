namespace Quillmoor.Battle;

/// <summary>Which unit a healer heals.</summary>
public sealed partial class Battle_Player
{
    /// <summary>
    /// Ids of the deck's units, sorted by maximum hit points. The computer only heals the first
    /// <see cref="AppGlobalParam.m_HealerTargetMax"/>.
    /// </summary>
    public List<int> m_HealTargetID = [];

    /// <summary>The unit that a healer would heal; null if none needs it.</summary>
    /// <param name="auto">Only considers units that the computer finds worth healing.</param>
    public Battle_StageUnit? GetHealTargetUnit(Battle_StageUnit healer, bool auto)
    {
        Battle_StageUnit? target = null;
        var best = 0f;
        var worstShare = auto ? Context.Tuning.m_HealerTargetPer : 1;
        foreach (var unit in GetMyTeam().GetStandingUnits())
        {
            if (unit == healer || unit.IsSpecialUnit || unit.IsMissile || unit.GetHPPer() >= worstShare
                || (auto && !IsWorthHealing(unit)))
            {
                continue;
            }

            var wait = unit.GetAttackWaitTime();
            var score = (unit.m_HpMax - unit.m_HpNow) * (1 / (wait == 0 ? 1 : wait) * unit.m_CurrentUnitParam.m_AttackPower);
            if (score > best)
            {
                best = score;
                target = unit;
            }
        }

        return target;
    }

    /// <summary>Sorts the deck's units by maximum hit points, highest first.</summary>
    private void ListHealTargets()
    {
        m_HealTargetID.Clear();
        m_HealTargetID.AddRange(
            m_EntryUnitList
                .Where(info => !info.IsKing && info.ID is not (>= 3 and <= 6))
                .OrderByDescending(info => info.HpMax)
                .Select(info => info.ID));
    }

    private bool IsWorthHealing(Battle_StageUnit unit)
    {
        var limit = Context.Tuning.m_AutoHealMaxHPLimit;
        if ((limit > 0 && unit.m_HpMax <= limit) || unit.GetHPPer() >= Context.Tuning.m_HealerTargetPerLimit)
        {
            return false;
        }

        foreach (var player in GetMyTeam().m_PlayerList)
        {
            var index = player.m_HealTargetID.IndexOf(unit.m_CurrentUnitParam.m_UnitID);
            if (index >= 0 && index < Context.Tuning.m_HealerTargetMax)
            {
                return true;
            }
        }

        return false;
    }
}
