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
        var episodes = M_STORY_BATTLE_STAGE_DICT.Instance.GetDictionary().Values.Where(episode => episode.GIMMICK.Length > 0).ToArray();
        var episode = episodes[seed % episodes.Length];
        episode.Setup();
        var settings = new BattleSettings { Seed = (uint)seed, Gimmicks = episode.GIMMICK };
        var battle = new ComputerBattle(settings, 1, RandomDecks.Of(seed), atThreeClients: true);

        Assert.Null(battle.FindDifference());
        Assert.True(battle.Context.EndOfTheMatch);
        Assert.All(battle.Context.Players, player => Assert.InRange(player.m_BattleInfoPlayer.m_Unit.Count, 6, 200));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Partners_see_the_same_battle_against_attacking_bosses(int seed)
    {
        var match = M_TAG_MATCH_DATA_DICT.Instance.Find(1);
        var settings = new BattleSettings { Seed = (uint)seed, PlayersPerTeam = 2, TagMatch = match };
        T_UNIT_DATA[][] decks = [.. RandomDecks.Of(seed), .. RandomDecks.Of(seed + 1)];
        var battle = new ComputerBattle(settings, match.AILV, decks, atThreeClients: true, bosses: match.BOSS);

        Assert.Null(battle.FindDifference());
        Assert.True(battle.Context.EndOfTheMatch);
        Assert.All(battle.Context.Players.Take(3), player => Assert.InRange(player.m_BattleInfoPlayer.m_Unit.Count, 4, 200));
        Assert.InRange(battle.Context.Players[2].m_BattleInfoPlayer.m_Unit[0].m_DamageCount, 5, 1000);
    }
}
