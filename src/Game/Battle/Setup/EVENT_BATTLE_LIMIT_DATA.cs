using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The rules of a limited event's battles.</summary>
/// <param name="victories">The player's victories in this event.</param>
public sealed class EVENT_BATTLE_LIMIT_DATA(M_EVENT_BATTLE battle, int victories)
    : PowerLimit(battle.m_PowerLimitClass, battle.m_PowerLimitLevel, battle.m_PowerLimitSkill)
{
    /// <summary>The units lent to both players.</summary>
    public int[] HelpUnitID { get; } = [.. battle.m_HelpUnitID.Where(id => id != 0)];

    public int HelpUnitLimitClass { get; } = battle.m_HelpUnitLimitClass;

    public int HelpUnitLimitLevel { get; } = battle.m_HelpUnitLimitLevel;

    public int HelpUnitLimitSkill { get; } = battle.m_HelpUnitLimitSkill;

    /// <summary>Victories so far. They make the computer stronger.</summary>
    public int BattleNum { get; } = victories;

    public bool IsHelpUnitEnabel { get; } = battle.m_HelpUnitID.FirstOrDefault() > 0;
}
