using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Without other people on the server, computer players are friends.</summary>
public sealed class ComputerFriendsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private const int Cedar = 3;

    [Fact]
    public async Task They_answer_an_item_request_later_and_only_once()
    {
        using var rita = await fixture.NewPlayer("Rita");
        await rita.Call("Friend", ("mod", "Push"), ("id", Cedar));
        await rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        Assert.Equal(0, await Given());

        fixture.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((2, 2), (await Given(), await Given()));

        async Task<int> Given()
        {
            await rita.TimeLine();
            return (int)(await rita.Call("LoadUser"))["m_T_REQUEST_ITEM"]!["m_Value"]!;
        }
    }

    [Fact]
    public async Task Their_wins_match_their_rank()
    {
        using var rita = await fixture.NewPlayer("Rita");
        var cedar = (await rita.Call("UserProfile", ("mod", "Profile"), ("id", Cedar)))["m_ProfileUser"]!;
        Assert.True((int)cedar["m_T_BATTLE_ARENA"]!["m_Win"]! > (int)cedar["m_T_ARENA_RANK"]!["m_RankID"]!);
    }

    [Fact]
    public async Task They_are_always_there_for_a_battle_which_the_player_cannot_watch()
    {
        using var rita = await fixture.NewPlayer("Rita");
        await rita.Call("Friend", ("mod", "Push"), ("id", Cedar));
        Assert.Equal(1, (await Friend())["m_GameState"]);

        var room = await fixture.OpenRoom(rita);
        await rita.Call("Battle", Fights.StartOf(rita, eBattleType.ARENA, room));
        await rita.Call("Battle", [.. Fights.StartOf(rita, eBattleType.ARENA, room), ("uid", Cedar)]);
        Assert.Equal("", (await Friend())["m_BattleRoom"]);

        async Task<JToken> Friend() => (await rita.Call("Friend", ("mod", "List")))["m_FriendList"]![0]!;
    }
}
