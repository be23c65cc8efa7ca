using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Checks whether the players of a room can have the units they bring: their own, at their levels, and no more than a deck holds. Players
/// are believed where the relay names nobody's units, as it may belong to a server that others have written.
/// </summary>
/// <param name="lent">Cards added for every player.</param>
/// <param name="commonLevel">The level at which all units with an id fight; null if they keep their own.</param>
public sealed class BroughtUnits(RelayMember[] people, UnitInfo[] lent, Func<int, UnitInfo?> commonLevel)
{
    private const int DeckSize = 8;

    /// <summary>Number of levels that a computer's unit may be above the players' best one.</summary>
    private const int ComputersLead = 5;

    private static readonly int[][] Leaders = [[1, 2], [3, 4], [5, 6]];

    private readonly List<DECK_UNIT>[] _owned = [.. people.Select(UnitsOf)];

    /// <summary>The level up to which every client accepts the cards of computer players.</summary>
    public int HighestOfComputers => HighestLevel + ComputersLead;

    private bool AreUnitsNamed => Array.Exists(_owned, units => units.Count > 0);

    private int HighestLevel => commonLevel(0)?.LV
        ?? _owned.SelectMany(units => units).Select(own => own.m_Level).DefaultIfEmpty(UNIT_INFO.HighestShownLevel).Max();

    /// <summary>Whether a unit can be king, healer or guard.</summary>
    public static bool IsLeader(eMainUnit title, int unitID) => Leaders[(int)title].Contains(unitID);

    /// <param name="match">The opponents that two players fight together, which may be stronger; null if they fight each other.</param>
    public bool IsPossible(SetupUserData setup, M_TAG_MATCH_DATA? match = null)
    {
        var cards = setup.m_unit_Info_List;
        if (setup.m_ID >= people.Length)
        {
            var lead = Math.Max(ComputersLead, match?.UNIT.Max(unit => (int?)unit.LV) ?? 0);
            return cards.TrueForAll(card => card.Level <= HighestLevel + lead);
        }

        var own = cards.Skip(lent.Length).ToList();
        return cards.Take(lent.Length).Zip(lent).All(pair => IsAtLevel(pair.First, pair.Second))
            && IsDeck(own)
            && setup.m_main_Info_List.Zip(Leaders).All(pair => pair.Second.Contains(pair.First.ID))
            && setup.m_main_Info_List.Concat(own).All(unit => IsOwned(unit, _owned[setup.m_ID]));
    }

    private static List<DECK_UNIT> UnitsOf(RelayMember person)
    {
        var units = new DECK_UNIT_JSON();
        units.FromJson(person.Units);
        return units.m_DeckList;
    }

    private static bool IsDeck(List<UNIT_INFO> cards) => cards.Count <= DeckSize
        && cards.DistinctBy(card => card.ID).Count() == cards.Count
        && cards.TrueForAll(card => card.ParamBase.m_DisposeType == DisposeType.DECK);

    private static bool IsAtLevel(UNIT_INFO unit, UnitInfo level) =>
        (unit.ID, unit.Data.m_ClassID, unit.Level, unit.Data.m_Skill) == (level.ID, level.CLASS_LV, level.LV, level.SKILL_LV);

    private bool IsOwned(UNIT_INFO unit, List<DECK_UNIT> owned) => AreUnitsNamed
        ? owned.Find(own => own.m_UnitID == unit.ID) is { } own
            && IsAtLevel(unit, commonLevel(unit.ID)
                ?? new UnitInfo { ID = own.m_UnitID, CLASS_LV = own.m_ClassID, LV = own.m_Level, SKILL_LV = own.m_Skill })
        : commonLevel(unit.ID) is not { } common || IsAtLevel(unit, common);
}
