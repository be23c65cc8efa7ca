/*
 * Draws both decks from one seeded generator, so a seed gives the same pair every time. Both decks
 * come from the same pool, which is shuffled anew for each, so the players may share cards.
 */
using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Random units for two players: king, healer, guard and eight cards.</summary>
public static class RandomDecks
{
    public static T_UNIT_DATA[][] Of(int seed)
    {
        var random = new Random(seed);
        var cards = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(row => row.m_DisposeType == DisposeType.DECK).ToArray();
        return [Deck(), Deck()];

        T_UNIT_DATA[] Deck()
        {
            random.Shuffle(cards);
            return [.. new[] { 1, 3, 5 }.Concat(cards.Take(8).Select(row => row.m_UnitID)).Select(id => new T_UNIT_DATA { m_UnitID = id })];
        }
    }
}
