using Quillmoor.Battle;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Game.Tests;

public class ArenaTests
{
    private const int Battles = 200;

    private static readonly int[] Leaders = [1, 3, 5];
    private static readonly int[] FirstDeck = [10, 17, 37, 30, 23, 20, 39, 71];

    /// <summary>
    /// "Auto" helps beginners up, but who wants to get to the top has to think. The player's deck has grown as far as is usual for the rank.
    /// </summary>
    [Theory]
    [InlineData(3, 7, 0, 1, 0.7, 1)]
    [InlineData(7, 14, 2, 3, 0.25, 0.65)]
    [InlineData(10, 19, 2, 4, 0.25, 0.65)]
    public void Auto_alone_wins_the_first_rank_and_about_half_of_the_battles_in_high_ones(
        int rank, int level, int classes, int skill, double least, double most)
    {
        var player = new Player();
        player.Arena.m_RankID = rank;
        var growth = ComputerPlayers.GrowthFor(player, eBattleType.ARENA);
        var decks = TableFiles.Read(Folders.FindUp("content")).Rows<T_NPC_DATA>(nameof(T_NPC_DATA))
            .Where(row => row.m_T_ARENA_RANK.m_RankID == rank).Select(row => row.m_Deck.Select(unit => unit.m_UnitID).ToArray()).ToArray();

        var won = Enumerable.Range(1, Battles).AsParallel().Count(seed =>
        {
            var battle = new ComputerBattle(
                new BattleSettings { Seed = (uint)seed },
                aiLevel: 1,
                [Units(FirstDeck, new UnitGrowth(level, classes, skill), seed), Units(decks[seed % decks.Length], growth, seed)]);
            battle.MakeComputer(battle.Context.BackTeam, BattleTerms.ArenaSkill(rank));
            battle.PlayToEnd();
            return battle.Context.m_WinnerPlayerSide == eFieldSide.FRONT;
        });
        Assert.InRange(won / (double)Battles, least, most);
    }

    private static T_UNIT_DATA[] Units(int[] cards, UnitGrowth growth, int seed)
    {
        var deck = cards.ToArray();
        new Random(seed).Shuffle(deck);
        return [.. Leaders.Concat(deck).Select(id => growth.Apply(new T_UNIT_DATA { m_UnitID = id }, (int)growth.Level))];
    }
}
