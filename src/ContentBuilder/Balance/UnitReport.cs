using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Statistics of every kind of unit in a series of battles.</summary>
public sealed class UnitReport(IReadOnlyCollection<BattleContext> battles)
{
    public void Print(TextWriter output)
    {
        var units = battles
            .SelectMany(battle => battle.Players)
            .SelectMany(player => player.m_BattleInfoPlayer.m_Unit)
            .ToLookup(unit => unit.m_ID);
        var decks = battles
            .Where(battle => battle.m_WinnerPlayerSide != eFieldSide.NUM)
            .SelectMany(battle => battle.Players)
            .Select(player => (Cards: player.m_EntryUnitList, HasWon: player.GetFieldSide() == player.Context.m_WinnerPlayerSide))
            .SelectMany(deck => deck.Cards.Select(card => (card.ID, deck.HasWon)))
            .ToLookup(card => card.ID, card => card.HasWon);

        output.WriteLine("   id  name                 cost   units  lived s  damage  taps  its decks won");
        foreach (var kind in units.OrderBy(kind => kind.Key))
        {
            var row = M_UNIT_PARAM_DICT.Instance.Find(kind.Key)!;
            var won = decks.Contains(kind.Key)
                ? decks[kind.Key].Average(hasWon => hasWon ? 1.0 : 0).ToString("0%", CultureInfo.InvariantCulture) : "";
            output.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{kind.Key,5}  {row.m_Name_EN,-20} {row.m_Cost,4}  {kind.Count(),6}  {kind.Average(unit => unit.m_AliveTime),7:0.0}  "
                + $"{kind.Average(unit => unit.m_DamagePoint),6:0}  {kind.Average(unit => unit.m_TapTime.Count),4:0.0}  {won,12}"));
        }
    }
}
