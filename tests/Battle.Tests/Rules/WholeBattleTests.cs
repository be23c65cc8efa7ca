using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>The computer plays against itself with random decks.</summary>
public sealed class WholeBattleTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void Both_players_and_a_watcher_see_the_same_battle(int seed)
    {
        var battle = new ComputerBattle(new BattleSettings { Seed = (uint)seed }, 1, RandomDecks(seed), atThreeClients: true);

        Assert.Equal("", battle.FindDifference() ?? "");
        Assert.True(battle.Context.EndOfTheMatch);
        Assert.All(battle.Context.Players, player => Assert.InRange(player.m_BattleInfoPlayer.m_Unit.Count, 6, 200));
    }

    private static T_UNIT_DATA[][] RandomDecks(int seed)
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
