/*
 * Rates each deck card by UnitStrength's value for its cost, divided by the median of all cards,
 * and prints one row per card and a summary. The result of Print tells the caller whether every
 * card lies within the two limits.
 */
using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Lists every card with its strength relative to its cost, and marks those far from the median.</summary>
public static class BalanceTable
{
    private const float Weak = .8f;
    private const float Strong = 1.25f;

    /// <summary>Returns false when any card is far from it.</summary>
    public static bool Print(TableFiles tables, TextWriter output)
    {
        // Holds all units, not just the cards, because UnitStrength may look up others by their
        // id.
        var units = tables.Rows<M_UNIT_PARAM>(nameof(M_UNIT_PARAM)).ToDictionary(unit => unit.m_UnitID);
        var cards = units.Values
            .Where(unit => unit.m_DisposeType == DisposeType.DECK)
            .Select(unit => (Unit: unit, Strength: new UnitStrength(unit, id => units[id])))
            .OrderBy(card => card.Unit.m_Feature).ThenBy(card => card.Unit.m_Cost).ThenBy(card => card.Unit.m_UnitID)
            .ToArray();
        // With an even number of cards this is the upper of the two middle values: of 10 cards,
        // the sixth. There must be at least one card.
        var median = cards.Select(card => card.Strength.ValueForCost).Order().ElementAt(cards.Length / 2);

        output.WriteLine("   id  name                 type         cost  units     HP  damage/s  range  speed  for its cost");
        var farOff = new List<string>();
        foreach (var (unit, strength) in cards)
        {
            var share = strength.ValueForCost / median;
            // With a median of 10, a value of 7 gives 0.7 and is weak, and 13 gives 1.3 and is
            // strong. The unrounded share decides, so 1.254 is marked strong although it prints as
            // 1.25.
            var mark = share < Weak ? "  weak" : share > Strong ? "  strong" : "";
            if (mark != "")
            {
                farOff.Add(unit.m_Name_EN);
            }

            output.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{unit.m_UnitID,5}  {unit.m_Name_EN,-20} {unit.m_Feature,-12} {unit.m_Cost,4}  {unit.m_PutCount,5}  {strength.HitPoints,5:0}  " +
                $"{strength.Damage,8:0}  {unit.m_AttackRange,5:0.0}  {unit.m_MoveSpeed,5:0.0}  {share,12:0.00}{mark}"));
        }

        output.WriteLine("\"For its cost\" is a card's strength relative to the median of all cards.");
        output.WriteLine("Cards without units list their total damage or healing instead of that per second.");
        var names = farOff.Count > 0 ? ": " + string.Join(", ", farOff) : ".";
        output.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{farOff.Count} of {cards.Length} cards are far off ({Weak:0.##} to {Strong:0.##} is fine){names}"));
        return farOff.Count == 0;
    }
}
