using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Only friends can use the features for friends.</summary>
public class StrangersTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IAsyncLifetime
{
    private readonly DateTime _now = fixture.Clock.Reset();
    private readonly ApiClient _rita = fixture.NewClient();
    private readonly ApiClient _tam = fixture.NewClient();
    private readonly ApiClient _stranger = fixture.NewClient();

    /// <summary>Rita and Tam are friends.</summary>
    public async Task InitializeAsync()
    {
        await _rita.Register("Rita");
        await _tam.Register("Tam");
        await _stranger.Register("Stranger");
        await _rita.Befriend(_tam);
    }

    public Task DisposeAsync()
    {
        _rita.Dispose();
        _tam.Dispose();
        _stranger.Dispose();
        return Task.CompletedTask;
    }

    [Fact]
    public async Task Gifts_items_and_battles_are_for_friends()
    {
        await _rita.Call("Shop", ("mod", "Buy"), ("id", 4), ("num", 1));
        await _rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        await _rita.Call("Friend", ("mod", "RequestBattle"), ("tp", 0), ("id", 0));
        var (gift, request, battle) = (
            await _tam.Entry(T_TIME_LINE.eAction.SHOPGIFT_SEND),
            await _tam.Entry(T_TIME_LINE.eAction.ITEM_REQUEST_START),
            await _tam.Entry(T_TIME_LINE.eAction.BATTLE_REQUEST));
        Assert.Empty(await _stranger.TimeLine());

        var before = await _stranger.Call("LoadUser");
        Assert.Equal(1, (await _stranger.Call("Friend", ("mod", "Gift"), ("id", gift)))["m_state"]);
        Assert.Equal(1, (await _stranger.Call("Friend", ("mod", "Donation"), ("id", request)))["m_state"]);
        Assert.Equal(1, (await _stranger.Call("Friend", ("mod", "ReceiveItem"), ("id", request)))["m_state"]);
        Assert.Empty((await _stranger.Call("Friend", ("mod", "ComebackReceive"), ("id", gift)))["m_RewardBindList"]!);
        foreach (var answer in new[] { "ReceiveBattle", "CancelBattle" })
        {
            Assert.Equal(0, (await _stranger.Call("Friend", ("mod", answer), ("id", battle)))["m_T_TIME_LINE"]!["m_AutoID"]);
        }

        var challenge = await _stranger.Call("Friend", ("mod", "RequestBattle"), ("tp", 0), ("id", _rita.UserID));
        Assert.Equal(0, challenge["m_T_TIME_LINE"]!["m_AutoID"]);
        Assert.Equal(before["m_T_ITEM"]!, (await _stranger.Call("LoadUser"))["m_T_ITEM"]!, JToken.EqualityComparer);

        var taken = await _tam.Call("Friend", ("mod", "Gift"), ("id", gift));
        const int coinsInCapsule = 10;
        Assert.Equal((0, 1000 + 50 + coinsInCapsule), ((int)taken["m_state"]!, taken.Item(ITEM_ID.COIN)));
        Assert.Equal(1, (await _tam.Call("Friend", ("mod", "Gift"), ("id", gift)))["m_state"]);
        Assert.Equal(battle, (await _tam.Call("Friend", ("mod", "ReceiveBattle"), ("id", battle)))["m_T_TIME_LINE"]!["m_AutoID"]);
    }

    [Fact]
    public async Task Only_friends_see_a_players_battle_room()
    {
        await fixture.Meet(eBattleType.ARENA, _rita);
        Assert.NotEqual("", (string?)(await _tam.Look(_rita))["m_BattleRoom"]);
        Assert.Equal("", (string?)(await _stranger.Look(_rita))["m_BattleRoom"]);
    }

    [Theory]
    [InlineData("Friend", "ComebackRequest", 35)]
    [InlineData("Friend", "Favorite", 0)]
    [InlineData("Friend", "Touch", 0)]
    [InlineData("Friend", "Profile", 0)]
    [InlineData("UserProfile", "Profile", 0)]
    public async Task Other_calls_of_strangers_change_nothing_and_reveal_no_room(string api, string mode, int daysLater)
    {
        var room = await fixture.OpenRoom(_rita);
        await _rita.Call("Battle", Fights.StartOf(_rita, eBattleType.ARENA, room));
        fixture.Clock.Now = _now.AddDays(daysLater);
        var before = await _stranger.Login();
        object id = (api, mode) == ("Friend", "Profile") ? $"[{_rita.UserID}]" : _rita.UserID;
        var answer = await _stranger.Call(api, ("mod", mode), ("id", id), ("tp", 1));
        Assert.DoesNotContain(room, answer.ToString());
        Assert.Equal(before["m_T_ITEM"]!, (await _stranger.Call("LoadUser"))["m_T_ITEM"]!, JToken.EqualityComparer);
        Assert.DoesNotContain(await _rita.TimeLine(), entry => (int)entry["m_UserID"]! == _stranger.UserID);
        Assert.Empty((await _rita.Call("Friend", ("mod", "List")))["m_PendingList"]!);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(99, false)]
    [InlineData(-5, false)]
    public async Task Stamps_reach_friends_only_and_have_a_text(int stamp, bool arrives)
    {
        await _stranger.Call("Friend", ("mod", "Chat"), ("id", _rita.UserID), ("tp", stamp));
        Assert.Equal(0, await _rita.Entry(T_TIME_LINE.eAction.CHAT_POST));
        Assert.Equal(0, (await _tam.Look(_rita))["m_T_FRIEND"]!["m_Itimacy"]);

        await _tam.Call("Friend", ("mod", "Chat"), ("id", _rita.UserID), ("tp", stamp));
        Assert.Equal(arrives, await _rita.Entry(T_TIME_LINE.eAction.CHAT_POST) != 0);
        Assert.Equal(arrives ? (int)eKindness.STAMP : 0, (await _rita.Look(_tam))["m_T_FRIEND"]!["m_Itimacy"]);
    }

    [Fact]
    public async Task Too_many_stamps_within_a_minute_are_refused()
    {
        const int most = 20;
        for (var minute = 0; minute < 2; minute++)
        {
            fixture.Clock.Now = _now.AddMinutes(minute);
            var last = (int)(await _rita.TimeLine())[0]["m_AutoID"]!;
            for (var i = 0; i < most + 5; i++)
            {
                var answer = await _tam.Call("Friend", ("mod", "Chat"), ("id", _rita.UserID), ("tp", 1));
                Assert.Equal(i >= most, (int?)answer["m_state"] == 1);
            }

            Assert.Equal(most, (await _rita.TimeLine(newerThan: last)).Count);
        }
    }

    [Fact]
    public async Task Repeated_friend_requests_are_refused()
    {
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(0, await Push(_stranger, _rita));
            Assert.Equal(1, (await _rita.TimeLine()).Count(entry => (int)entry["m_UserID"]! == _stranger.UserID));
            Assert.DoesNotContain(await _tam.TimeLine(), entry => (int)entry["m_UserID"]! == _stranger.UserID);
            await _stranger.Call("Friend", ("mod", "Pop"), ("id", _rita.UserID));
            Assert.DoesNotContain(await _rita.TimeLine(), entry => (int)entry["m_UserID"]! == _stranger.UserID);
        }

        Assert.Equal((int)eFriendState.IMPOSSIBLE, await Push(_stranger, _rita));
        fixture.Clock.Now = _now.AddDays(1);
        Assert.Equal(0, await Push(_stranger, _rita));
    }

    [Fact]
    public async Task Friends_who_reunite_dont_count_as_new_friends()
    {
        const int makeTwoFriends = 3;
        await _rita.Call("Friend", ("mod", "Pop"), ("id", _tam.UserID));
        Assert.Empty((await _tam.Call("Friend", ("mod", "List")))["m_FriendList"]!);
        await _rita.Befriend(_tam);
        Assert.Equal(1, await Count());
        await _rita.Befriend(_stranger);
        Assert.Equal(2, await Count());

        async Task<int> Count() => (int)(await _rita.Call("Quest", ("mod", "List")))["m_QuestList"]!
            .Single(quest => (int)quest["m_M_QUEST"]!["m_QuestID"]! == makeTwoFriends)["m_T_BLOCK"]!["m_Value"]!;
    }

    private static async Task<int> Push(ApiClient client, ApiClient other) =>
        (int)(await client.Call("Friend", ("mod", "Push"), ("id", other.UserID)))["m_State"]!;
}
