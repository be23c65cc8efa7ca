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
}
