using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The cards that the player brings into the battle.</summary>
public sealed partial class Battle_Player
{
    /// <summary>
    /// The members of a row with the ids of units that it can summon. If two name the same unit, commands with its id mean the first.
    /// </summary>
    private static readonly string[] SubUnitMembers =
    [
        nameof(M_UNIT_PARAM.m_SubUnitID),
        nameof(M_UNIT_PARAM.m_SecondAttackSubUnitID),
        nameof(M_UNIT_PARAM.m_TapSkillSubUnitID),
        nameof(M_UNIT_PARAM.m_DeadSkillSubUnitID)
    ];

    /// <summary>King, healer and guard, then the deck.</summary>
    public readonly List<UNIT_INFO> m_EntryUnitList = [];

    /// <summary>Units that skills summon.</summary>
    public readonly List<UNIT_INFO> m_EntrySubUnitList = [];

    /// <summary>Adds units together with those they can summon. Commands can only refer to known units.</summary>
    public void AddEntryUnits(IEnumerable<UNIT_INFO> units)
    {
        foreach (var unit in units)
        {
            m_EntryUnitList.Add(unit);
            m_EntrySubUnitList.AddRange(CalledBy(unit));
        }
    }

    /// <summary>
    /// The same for a unit that is added repeatedly with different values. The last values apply, also to the units that it summons.
    /// </summary>
    public void RenewEntryUnit(UNIT_INFO unit)
    {
        Renew(m_EntryUnitList, unit);
        foreach (var called in CalledBy(unit))
        {
            Renew(m_EntrySubUnitList, called);
        }
    }

    public UNIT_INFO? GetEntryUnit(int unitID) => m_EntryUnitList.Find(info => info.ID == unitID);

    public UNIT_INFO? GetEntrySubUnit(int unitID) => m_EntrySubUnitList.Find(info => info.ID == unitID);

    /// <summary>A unit to which commands can refer by its id.</summary>
    internal UNIT_INFO? FindKnownUnit(int unitID) => GetEntryUnit(unitID) ?? GetEntrySubUnit(unitID);

    private static void Renew(List<UNIT_INFO> units, UNIT_INFO unit)
    {
        units.RemoveAll(known => known.ID == unit.ID);
        units.Add(unit);
    }

    private static IEnumerable<UNIT_INFO> CalledBy(UNIT_INFO unit) =>
        SubUnitMembers.Select(unit.CreateSubUnitInfo).OfType<UNIT_INFO>().DistinctBy(called => called.ID);
}
