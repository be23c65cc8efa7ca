using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class FriendsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task Two_players_become_friends_and_help_each_other_with_items()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");

        Assert.Equal(T_FRIEND.eStatus.APPLYING, await Push(rita, tam.UserID));
        Assert.Single((await tam.Call("Friend", ("mod", "List")))["m_PendingList"]!);
        Assert.Equal(T_FRIEND.eStatus.FRIEND, await Push(tam, rita.UserID));

        // Withdrawing a request that was accepted a moment ago doesn't end the friendship.
        await rita.Call("Friend", ("mod", "Pop"), ("id", tam.UserID), ("tp", 1));
        Assert.Single((await tam.Call("Friend", ("mod", "List")))["m_FriendList"]!);

        var request = await rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        Assert.Equal(0, request["m_state"]);
        var entry = (await tam.Call("Friend", ("mod", "TimeLine"), ("id", 0), ("tp", 0)))["m_TimeLineList"]!
            .Single(line => (int)line["m_Action"]! == (int)T_TIME_LINE.eAction.ITEM_REQUEST_START);
        var donation = await tam.Call("Friend", ("mod", "Donation"), ("id", entry["m_AutoID"]!));
        Assert.Equal((0, 6 - 2, 3), ((int)donation["m_state"]!, donation.Item(10011), donation.Item(ITEM_ID.EXCHANGE_ITEM)));
        Assert.Equal(1, (await tam.Call("Friend", ("mod", "Donation"), ("id", entry["m_AutoID"]!)))["m_state"]);

        var received = await rita.Call("Friend", ("mod", "ReceiveItem"), ("id", entry["m_AutoID"]!));
        Assert.Equal(6 + 2, received["m_RECEIVE_ITEM"]!["m_Num"]);
        Assert.Equal(1, (await rita.Call("Friend", ("mod", "ReceiveItem"), ("id", entry["m_AutoID"]!)))["m_state"]);
    }

    [Fact]
    public async Task New_players_ask_whoever_invited_them_for_friendship()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        var code = Base64Url.StrEncode((string)(await rita.Call("LoadUser"))["m_UserCode"]!);
        await tam.Call("UserProfile", ("mod", "m_IntroducerID"), ("id", code));
        Assert.Equal(1, (await rita.Call("Friend", ("mod", "List")))["m_InviteCount"]);
        Assert.Equal(T_FRIEND.eStatus.FRIEND, await Push(rita, tam.UserID));
    }

    [Fact]
    public async Task Greetings_build_up_daily_but_new_friends_start_with_one_and_computer_players_send_no_more()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        using var una = await fixture.NewPlayer("Una");
        await rita.Befriend(tam);
        await rita.Call("Friend", ("mod", "Push"), ("id", 1));
        Assert.Equal((1 + 1, 0), (await Greet(), await Greet()));

        fixture.Clock.Now += TimeSpan.FromDays(2);
        await rita.Befriend(una);
        Assert.Equal(3 + 1 + 1, await Greet());

        async Task<int> Greet() => (int)(await rita.Call("Friend", ("mod", "Touch")))["m_HighTouchNum"]!;
    }

    [Fact]
    public async Task Other_players_greetings_dont_hide_what_happened_before()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await rita.Befriend(tam);
        for (var i = 0; i < 40; i++)
        {
            fixture.Clock.Now += TimeSpan.FromHours(8);
            await tam.Call("Friend", ("mod", "Touch"));
        }

        Assert.NotEqual(0, await rita.Entry(T_TIME_LINE.eAction.FRIEND_OK));
    }

    [Fact]
    public async Task Items_from_friends_outlast_their_timeline_entry()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await rita.Befriend(tam);
        await rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        var request = await tam.Entry(T_TIME_LINE.eAction.ITEM_REQUEST_START);
        await tam.Call("Friend", ("mod", "Donation"), ("id", request));

        fixture.Clock.Now += TimeSpan.FromDays(35);
        await tam.Call("Friend", ("mod", "Chat"), ("id", 0), ("tp", 1));
        Assert.Equal(0, await rita.Entry(T_TIME_LINE.eAction.ITEM_REQUEST_START));
        var received = await rita.Call("Friend", ("mod", "ReceiveItem"), ("id", request));
        Assert.Equal((0, 6 + 2), ((int)received["m_state"]!, (int)received["m_RECEIVE_ITEM"]!["m_Num"]!));
        Assert.Equal(0, (await rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011)))["m_state"]);
    }

    [Fact]
    public async Task What_friends_do_for_a_player_outlasts_a_restart()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        using var una = await fixture.NewPlayer("Una");
        await rita.Befriend(tam);
        await rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        await una.Befriend(tam);
        await tam.Call("Friend", ("mod", "Donation"), ("id", await tam.Entry(T_TIME_LINE.eAction.ITEM_REQUEST_START)));
        using var invited = await fixture.NewPlayer("Vic");
        var code = Base64Url.StrEncode((string)(await tam.Call("LoadUser"))["m_UserCode"]!);
        await invited.Call("UserProfile", ("mod", "m_IntroducerID"), ("id", code));
        await fixture.Restart();

        using var asking = fixture.Reopen(rita);
        var request = (await asking.Login())["m_T_REQUEST_ITEM"]!["m_TimeLine"]!;
        Assert.Equal(6 + 2, (await asking.Call("Friend", ("mod", "ReceiveItem"), ("id", request)))["m_RECEIVE_ITEM"]!["m_Num"]);

        using var befriended = fixture.Reopen(una);
        await befriended.Login();
        var missions = (await befriended.Call("Quest", ("mod", "List")))["m_QuestList"]!;
        Assert.Equal(1, missions.Single(mission => (int)mission["m_M_QUEST"]!["m_Type"]! == (int)eDeed.FRIEND_MADE)["m_T_BLOCK"]!["m_Value"]);

        using var inviting = fixture.Reopen(tam);
        Assert.Equal(1, (await inviting.Login())["m_InviteCount"]);
    }

    [Fact]
    public async Task A_request_keeps_its_age_when_friends_give()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await rita.Befriend(tam);
        await rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        var asked = DateText.Write(fixture.Clock.Now);
        fixture.Clock.Now += TimeSpan.FromMinutes(31);
        await tam.Call("Friend", ("mod", "Donation"), ("id", await tam.Entry(T_TIME_LINE.eAction.ITEM_REQUEST_START)));

        // The client shows the newest entry of a request.
        var shown = (await rita.TimeLine())[0];
        Assert.Equal(((int)T_TIME_LINE.eAction.ITEM_DONATION, asked), ((int)shown["m_Action"]!, (string)shown["m_Datetime"]!));
    }

    [Theory]
    [InlineData(0, 7, 1)]
    [InlineData(0, 6, 0)]
    [InlineData(7, 7, 1)]
    [InlineData(7, 1, 0)]
    public async Task Only_a_friend_who_has_played_since_the_last_return_can_be_called_back(int before, int since, int calls)
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await rita.Befriend(tam);
        foreach (var days in new[] { before, since }.Where(days => days > 0))
        {
            await tam.Login();
            await PlayOn(tam, days);
            fixture.Clock.Now += TimeSpan.FromDays(40);
        }

        await rita.Call("Friend", ("mod", "ComebackRequest"), ("id", tam.UserID));
        await tam.Login();
        Assert.Equal(calls, (await tam.TimeLine()).Count(entry => (int)entry["m_Action"]! == (int)T_TIME_LINE.eAction.COMEBACK_LOGIN));
    }

    [Fact]
    public async Task A_comeback_is_rewarded_once_for_the_friend_and_each_inviter()
    {
        ApiClient[] clients = [fixture.NewClient(), fixture.NewClient(), fixture.NewClient()];
        foreach (var client in clients)
        {
            await client.Register();
        }

        var away = clients[0];
        var callers = clients[1..];
        await callers[0].Befriend(callers[1]);
        foreach (var caller in callers)
        {
            await caller.Befriend(away);
        }

        await PlayOn(away, days: 7);
        fixture.Clock.Now += TimeSpan.FromDays(35);
        foreach (var caller in callers)
        {
            await caller.Call("Friend", ("mod", "ComebackRequest"), ("id", away.UserID));
        }

        await away.Login();
        var welcomes = (await away.TimeLine()).Where(IsReturn).Select(entry => (int)entry["m_AutoID"]!).ToList();
        Assert.Equal(callers.Length, welcomes.Count);
        foreach (var welcome in welcomes)
        {
            Assert.Equal((1, 0), (await Take(away, welcome), await Take(away, welcome)));
        }

        foreach (var caller in callers)
        {
            var returned = (int)Assert.Single(await caller.TimeLine(), IsReturn)["m_AutoID"]!;
            Assert.Equal(1, await Called(caller));
            Assert.Equal((1, 0), (await Take(caller, returned), await Take(caller, returned)));
            Assert.Equal(0, await Called(caller));
        }

        static bool IsReturn(JToken entry) => (int)entry["m_Action"]! == (int)T_TIME_LINE.eAction.COMEBACK_LOGIN;

        static async Task<int> Take(ApiClient client, int entry) =>
            (await client.Call("Friend", ("mod", "ComebackReceive"), ("id", entry)))["m_RewardBindList"]!.Count();

        async Task<int> Called(ApiClient caller) => (int)(await caller.Look(away))["m_T_FRIEND"]!["m_Comeback"]!;
    }

    [Fact]
    public async Task Computer_players_accept_at_once_and_strangers_see_no_coins()
    {
        using var client = await fixture.NewPlayer();
        var answer = await client.Call("Friend", ("mod", "Push"), ("id", 2));
        Assert.Equal(1, answer["m_FRIEND_INFO"]!["m_NumFrined"]);
        Assert.Equal((int)eFriendState.IMPOSSIBLE, (await client.Call("Friend", ("mod", "Push"), ("id", client.UserID)))["m_State"]);

        var profile = (await client.Call("UserProfile", ("mod", "Profile"), ("id", 2)))["m_ProfileUser"]!;
        Assert.Equal("Birch", profile["m_T_USER_PROFILE"]!["m_DisplayName"]);
        Assert.Equal(0, profile["m_Coin"]);
        Assert.Equal(1000, (await client.Call("UserProfile", ("mod", "Profile"), ("id", client.UserID)))["m_ProfileUser"]!["m_Coin"]);
    }

    [Theory]
    [InlineData(false, 0, 1)]
    [InlineData(true, 1, 0)]
    public async Task An_invitation_to_a_battle_has_room_for_one_guest_who_may_be_named(bool isForSecond, int second, int first)
    {
        ApiClient[] clients = [fixture.NewClient(), fixture.NewClient(), fixture.NewClient()];
        foreach (var client in clients)
        {
            await client.Register();
        }

        foreach (var guest in clients.Skip(1))
        {
            await clients[0].Befriend(guest);
        }

        var invitation = await clients[0].Call(
            "Friend", ("mod", "RequestBattle"), ("tp", 0), ("id", isForSecond ? clients[2].UserID : 0));
        var entry = invitation["m_T_TIME_LINE"]!["m_AutoID"]!;
        var seen = (await clients[2].Call("Friend", ("mod", "TimeLine"), ("id", 0), ("tp", 0)))["m_TimeLineList"]!
            .Single(line => (int)line["m_AutoID"]! == (int)entry);
        Assert.Equal(0, seen["m_ToUserID"]);
        Assert.Equal(isForSecond ? 0 : (int)entry, await clients[1].Entry(T_TIME_LINE.eAction.BATTLE_REQUEST));
        Assert.Equal([(int)entry], await Open(clients[2]));
        Assert.Equal(first, await Accept(clients[1], entry));
        Assert.Equal(second, await Accept(clients[2], entry));
        Assert.Empty(await Open(clients[2]));

        async Task<int[]> Open(ApiClient guest) =>
            [.. (await guest.Call("Friend", ("mod", "TimeLine"), ("id", entry), ("tp", 0)))["m_OpenBattleList"]!.Select(open => (int)open)];
    }

    /// <summary>They would wait for each other in two rooms.</summary>
    [Theory]
    [InlineData(0, 0, false, true)]
    [InlineData(0, 60, false, false)]
    [InlineData(0, 60, true, true)]
    [InlineData(1, 0, false, false)]
    public async Task Friends_who_invite_each_other_to_the_same_battle_share_an_invitation_while_the_first_still_waits(
        int type, int secondsLater, bool isWaiting, bool isShared)
    {
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        await ada.Befriend(bea);

        // Ada has given up a battle before, which nobody reports.
        await ada.Call("Battle", Fights.StartOf(ada, eBattleType.PRACTICE, await fixture.OpenRoom(ada)));
        fixture.Clock.Now += TimeSpan.FromSeconds(5);
        var first = await Invite(ada, bea, type: 0);
        if (isWaiting)
        {
            await Await(ada, first);
        }

        fixture.Server.Relay.Pass(TimeSpan.FromSeconds(secondsLater));
        Assert.Equal(isShared, first == await Invite(bea, ada, type));
    }

    [Fact]
    public async Task An_invitation_to_battle_that_nobody_has_accepted_ends_when_the_game_starts_anew()
    {
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        await ada.Befriend(bea);
        await Invite(ada, bea, type: 0);
        await ada.Login();
        Assert.Empty(await Open());

        var next = await Invite(ada, bea, type: 0);
        Assert.Equal([next], await Open());
        await Accept(bea, next);
        await ada.Login();
        Assert.Equal(next, await bea.Entry(T_TIME_LINE.eAction.BATTLE_REQUEST));

        async Task<IEnumerable<int>> Open() =>
            (await bea.Call("Friend", ("mod", "TimeLine"), ("id", 0), ("tp", 0)))["m_OpenBattleList"]!.Select(open => (int)open);
    }

    /// <summary>The connection may only be lost for a moment.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task An_invitation_ends_with_the_game_of_a_player_who_waits_in_its_room(bool comesBack)
    {
        var relay = fixture.Server.Relay;
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        await ada.Befriend(bea);
        await bea.Notices();
        var invitation = await Invite(ada, bea, type: 0);
        await (await Await(ada, invitation)).Leave();
        if (comesBack)
        {
            // It may be lost once more, and strangers who know the invitation's number can't end it.
            relay.Pass(TimeSpan.FromSeconds(10));
            await (await Await(ada, invitation)).Leave();
            relay.Pass(TimeSpan.FromSeconds(10));
            await Await(ada, invitation);
            using var una = await fixture.NewPlayer("Una");
            await (await Await(una, invitation)).Leave();
        }

        Assert.Equal(comesBack, invitation == await Invite(bea, ada, type: 0));
        relay.Pass(TimeSpan.FromSeconds(25));
        var news = await bea.Notices();
        Assert.Equal(comesBack ? (1, 1) : (0, 0), (news.Length, await Accept(bea, invitation)));
    }

    [Fact]
    public async Task An_invitation_ends_when_the_player_never_comes_to_its_room()
    {
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        await ada.Befriend(bea);
        var invitation = await Invite(ada, bea, type: 0);
        fixture.Server.Relay.Pass(TimeSpan.FromSeconds(60));
        Assert.Equal(0, await Accept(bea, invitation));
    }

    [Fact]
    public async Task An_invitation_stays_open_when_a_guest_leaves_before_the_others_go_to_the_battle()
    {
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        await ada.Befriend(bea);
        var invitation = await Invite(ada, bea, type: 0);
        var room = fixture.NewRoom(ada);
        var host = await Await(ada, invitation, room);
        var guest = fixture.Server.Relay.Enter(new RelayMember { UserID = bea.UserID }, new NullListener());
        await guest.JoinRoom(room, below: 2);
        await guest.Leave();
        await host.SetProperty(RoomProperties.ACCEPTANCE, RoomProperties.ACCEPTANCE_TYPE[1]);
        fixture.Server.Relay.Pass(TimeSpan.FromSeconds(25));
        Assert.Equal(1, await Accept(bea, invitation));
    }

    /// <summary>The friend doesn't wait any more, so the player would find an empty room.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Inviting_a_friend_whose_battle_has_begun_or_was_joined_before_is_a_new_invitation(bool hasJoined)
    {
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        await ada.Befriend(bea);
        var first = await Invite(ada, bea, type: 1);
        if (hasJoined)
        {
            await Accept(bea, first);
        }
        else
        {
            await (await Await(ada, first)).SetProperty(RoomProperties.ACCEPTANCE, RoomProperties.ACCEPTANCE_TYPE[1]);
        }

        Assert.NotEqual(first, await Invite(bea, ada, type: 1));
    }

    [Theory]
    [InlineData(eBattleType.FRIEND_SINGLE, new[] { 1, 2, 3 }, 3, new[] { 3 })]
    [InlineData(eBattleType.FRIEND_SINGLE, new[] { 2 }, 0, new[] { 2 })]
    [InlineData(eBattleType.FRIEND_MULTI, new[] { 1, 2, 3 }, 0, new[] { 1, 2, 3 })]
    public async Task Only_computer_players_who_are_friends_follow_an_invitation(eBattleType type, int[] friends, int called, int[] coming)
    {
        using var client = await fixture.NewPlayer();
        foreach (var friend in friends)
        {
            await client.Call("Friend", ("mod", "Push"), ("id", friend));
        }

        var isMulti = type == eBattleType.FRIEND_MULTI;
        await client.Call("Friend", ("mod", "RequestBattle"), ("tp", isMulti ? 1 : 0), ("id", called));
        var room = fixture.NewRoom(client);
        var first = await client.Call("Battle", ("mod", "Matching"), ("id", (int)type), ("tp", 0), ("broom", room), ("beid", 0));
        var others = isMulti ? (await client.Call("NPC", ("num", 2), ("tp", 0)))["m_NPCData"]! : new JArray();
        var guests = others.Prepend(first["m_NPCData"]!).Select(guest => (int)guest["m_T_USER_PROFILE"]!["m_UserID"]!).Order().ToList();
        Assert.Equal(coming, guests);

        foreach (var fighter in guests.Append(client.UserID))
        {
            await client.Call("Battle", [.. Fights.StartOf(client, type, room), ("uid", fighter)]);
        }

        var timeLine = await client.TimeLine();
        Assert.Equal(guests.Count, (int)timeLine.Single(entry => (int)entry["m_Action"]! == (int)T_TIME_LINE.eAction.BATTLE_REQUEST)["m_Value"]!);
        Assert.Equal(guests, timeLine
            .Where(entry => (int)entry["m_Action"]! == (int)T_TIME_LINE.eAction.BATTLE_RECEIVE && (int)entry["m_ToUserID"]! == client.UserID)
            .Select(entry => (int)entry["m_UserID"]!)
            .Order());
    }

    [Fact]
    public async Task A_team_invitation_stays_open_after_its_first_guest_until_withdrawn()
    {
        ApiClient[] clients = [fixture.NewClient(), fixture.NewClient(), fixture.NewClient()];
        foreach (var (place, client) in clients.Index())
        {
            await client.Register();
            foreach (var friend in clients.Take(place))
            {
                await client.Befriend(friend);
            }
        }

        var invitation = (await clients[0].Call("Friend", ("mod", "RequestBattle"), ("tp", 1), ("id", 0)))["m_T_TIME_LINE"]!["m_AutoID"]!;
        Assert.Equal(1, await Accept(clients[1], invitation));
        Assert.Equal(0, await Accept(clients[1], invitation));
        Assert.Equal([(201, 0, 0), (200, 0, 1)], await Rows());
        Assert.Equal(2, await Accept(clients[2], invitation));

        await clients[0].Call("Friend", ("mod", "CancelBattle"), ("id", invitation));
        Assert.Empty(await Rows());

        async Task<List<(int, int, int)>> Rows() =>
        [
            .. (await clients[2].TimeLine()).Where(entry => (int)entry["m_Action"]! / 100 == 2)
                .Select(entry => ((int)entry["m_Action"]!, (int)entry["m_GroupID"]!, (int)entry["m_Value"]!))
        ];
    }

    [Fact]
    public async Task Friends_actions_appear_in_the_timeline_once_and_completely()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await rita.Befriend(tam);
        var last = await rita.Entry(T_TIME_LINE.eAction.FRIEND_OK);

        for (var i = 0; i < 40; i++)
        {
            fixture.Clock.Now += TimeSpan.FromMinutes(4);
            await tam.Call("Friend", ("mod", "Chat"), ("id", 0), ("tp", 1));
        }

        var code = Base64Url.StrEncode((string)(await rita.Call("LoadUser"))["m_UserCode"]!);
        await tam.Call("UserProfile", ("mod", "m_IntroducerID"), ("id", code));
        foreach (var account in new[] { "tam", "", "tam2" })
        {
            await tam.Call("Sns", ("mod", 4), ("sns_url", account), ("id", -1));
        }

        await tam.Call(
            "Competitions",
            ("mod", "Create"), ("cmp_start_time", 0), ("cmp_during", 1), ("cmp_player_num", 8), ("cmp_total", 0),
            ("id", 0), ("tp", 1), ("num", 2));
        Assert.Equal(1, (await rita.Look(tam))["m_TournamentData"]!["m_Password"]);

        var (room, _) = await fixture.Meet(eBattleType.FRIEND_SINGLE, tam, rita);
        fixture.Clock.Now += TimeSpan.FromHours(1);
        foreach (var fighter in new[] { tam, rita })
        {
            await fighter.Call("Battle", Fights.ResultOf(fighter, eBattleType.FRIEND_SINGLE, eBattleResult.DRAW, room));
        }

        Assert.Equal((int)eKindness.BATTLE, (await rita.Look(tam))["m_T_FRIEND"]!["m_Itimacy"]);
        var actions = (await rita.TimeLine(newerThan: last)).Select(entry => (T_TIME_LINE.eAction)(int)entry["m_Action"]!).ToList();
        Assert.Equal(
            [
                T_TIME_LINE.eAction.BATTLE_RESULT, T_TIME_LINE.eAction.TOURNAMENT_CLOSE, T_TIME_LINE.eAction.TOURNAMENT_OPEN,
                T_TIME_LINE.eAction.TWITTER_CONECT, T_TIME_LINE.eAction.INVITE_OK, .. Enumerable.Repeat(T_TIME_LINE.eAction.CHAT_POST, 40)
            ],
            actions);

        // The next page begins where the newest ends.
        var everything = await rita.TimeLine(newerThan: last);
        var page = await rita.TimeLine();
        var next = (await rita.Call("Friend", ("mod", "TimeLine"), ("id", page[^1]["m_AutoID"]!), ("tp", 1)))["m_TimeLineList"]!;
        Assert.Equal(everything[page.Count]["m_AutoID"], next[0]!["m_AutoID"]);
    }

    [Theory]
    [InlineData(true, 16)]
    [InlineData(false, 0)]
    public async Task The_timeline_offers_replays_of_recorded_battles_only(bool isRecorded, int version)
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await rita.Befriend(tam);
        var (room, _) = await fixture.Meet(eBattleType.FRIEND_SINGLE, tam, rita);
        fixture.Clock.Now += Fights.Length;
        foreach (var fighter in new[] { tam, rita })
        {
            await fighter.Call("Battle", Fights.ResultOf(fighter, eBattleType.FRIEND_SINGLE, eBattleResult.DRAW, room));
        }

        // The recording arrives after the result.
        Assert.Equal(16, await Version());
        if (isRecorded)
        {
            await tam.Call("Battle", ("mod", "Replay"), ("broom", room), ("replay_ver", 16), ("replay_data", "eJw"));
        }

        fixture.Clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal(version, await Version());

        async Task<int> Version() => (int)(await rita.TimeLine())
            .Single(entry => (int)entry["m_Action"]! == (int)T_TIME_LINE.eAction.BATTLE_RESULT)["m_Value"]!;
    }

    [Fact]
    public async Task A_player_who_sends_calls_is_online()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        fixture.Clock.Now += TimeSpan.FromMinutes(5);
        await rita.Call("LoadUser", ("mod", "Check"));
        fixture.Clock.Now += TimeSpan.FromMinutes(5);
        Assert.Equal(1, await State());
        fixture.Clock.Now += TimeSpan.FromMinutes(5);
        Assert.Equal(0, await State());

        async Task<int> State() =>
            (int)(await tam.Call("Friend", ("mod", "Push"), ("id", rita.UserID)))["m_FRIEND_DATA"]!["m_GameState"]!;
    }

    [Fact]
    public async Task Friends_actions_are_reported_when_the_client_asks_for_news()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await Push(rita, tam.UserID);
        Assert.Empty((await tam.Send(tam.Body("LoadUser"))).Status.ToastDataList);

        // The answer may be lost.
        var request = tam.Body("LoadUser", ("mod", "Check"));
        var answer = await tam.Send(request);
        Assert.Equal("Rita applied", Assert.Single(answer.Status.ToastDataList).m_Message);
        Assert.Equal("Rita applied", Assert.Single((await tam.Send(request)).Status.ToastDataList).m_Message);
        Assert.Empty(await tam.Notices());
    }

    [Fact]
    public async Task A_withdrawn_friend_request_is_no_news()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        await Push(rita, tam.UserID);
        await rita.Call("Friend", ("mod", "Pop"), ("id", tam.UserID), ("tp", 1));
        Assert.Empty(await tam.Notices());
    }

    [Fact]
    public async Task Every_call_to_battle_is_news_until_it_is_withdrawn_or_accepted()
    {
        using var rita = await fixture.NewPlayer("Rita");
        using var tam = await fixture.NewPlayer("Tam");
        using var una = await fixture.NewPlayer("Una");
        await rita.Befriend(tam);
        await rita.Befriend(una);
        await tam.Notices();

        // A friend may come home from a battle while the player still waits.
        var first = await Call();
        fixture.Clock.Now += TimeSpan.FromMinutes(3);
        var notice = Assert.Single(await tam.Notices());
        Assert.True(DateText.ParseOrDefault(notice.m_Datetime) > fixture.Clock.Now);

        await Withdraw(first);
        var second = await Call();
        Assert.Equal(notice.m_Message, Assert.Single(await tam.Notices()).m_Message);
        await Withdraw(second);

        // Whoever gets it on the way into a battle reads it afterwards, when it may have been withdrawn.
        var third = await Call();
        await tam.Call("Battle", Fights.StartOf(tam, eBattleType.ARENA, await fixture.OpenRoom(tam)));
        Assert.Equal(notice.m_Message, Assert.Single(await tam.Notices()).m_Message);
        await Withdraw(third);

        // A client that searches or fights still sends calls now and then.
        var search = fixture.Server.Relay.Enter(new RelayMember { UserID = tam.UserID }, new NullListener());
        var fourth = await Call();
        Assert.Empty(await tam.Notices());
        await search.Leave();
        Assert.Equal(notice.m_Message, Assert.Single(await tam.Notices()).m_Message);
        await Withdraw(fourth);
        await Withdraw(await Call());
        Assert.Empty(await tam.Notices());

        await Accept(una, await Call());
        Assert.Empty(await tam.Notices());

        async Task<int> Call() =>
            (int)(await rita.Call("Friend", ("mod", "RequestBattle"), ("tp", 0), ("id", 0)))["m_T_TIME_LINE"]!["m_AutoID"]!;

        Task Withdraw(int entry) => rita.Call("Friend", ("mod", "CancelBattle"), ("id", entry));
    }

    [Fact]
    public async Task The_number_of_friends_is_limited()
    {
        using var popular = await fixture.NewPlayer();
        using var last = await fixture.NewPlayer();
        await last.Call("Friend", ("mod", "Push"), ("id", popular.UserID));

        var room = (int)(await popular.Call("LoadUser"))["m_FRIEND_INFO"]!["m_MaxFriend"]!;
        for (var i = 0; i < room; i++)
        {
            using var friend = await fixture.NewPlayer();
            await friend.Call("Friend", ("mod", "Push"), ("id", popular.UserID));
            await popular.Call("Friend", ("mod", "Push"), ("id", friend.UserID));
        }

        Assert.Equal((int)eFriendState.OWN_LIST_FULL, (await popular.Call("Friend", ("mod", "Push"), ("id", last.UserID)))["m_State"]);
    }

    /// <param name="days">The first is the day on which the player signed up.</param>
    private async Task PlayOn(ApiClient client, int days)
    {
        for (var day = 1; day < days; day++)
        {
            fixture.Clock.Now += TimeSpan.FromDays(1);
            await client.Login();
        }
    }

    private static async Task<int> Invite(ApiClient from, ApiClient to, int type) =>
        (int)(await from.Call("Friend", ("mod", "RequestBattle"), ("tp", type), ("id", to.UserID)))["m_T_TIME_LINE"]!["m_AutoID"]!;

    /// <summary>Lets the player wait in a room for those who were invited.</summary>
    private async Task<RelaySeat> Await(ApiClient player, int invitation, string? room = null)
    {
        var seat = fixture.Server.Relay.Enter(new RelayMember { UserID = player.UserID }, new NullListener());
        var properties = new Dictionary<string, string>
        {
            [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN,
            [RoomProperties.BATTLE_TYPE] = $"{eBattleType.FRIEND_SINGLE:D}",
            [RoomProperties.GENERAL_ID] = $"{invitation}"
        };
        await seat.CreateRoom(room ?? fixture.NewRoom(player), properties, 0);
        return seat;
    }

    private static async Task<int> Accept(ApiClient guest, JToken entry) =>
        (int)(await guest.Call("Friend", ("mod", "ReceiveBattle"), ("id", entry)))["m_T_TIME_LINE"]!["m_Value"]!;

    private static async Task<T_FRIEND.eStatus> Push(ApiClient client, int otherID)
    {
        var answer = await client.Call("Friend", ("mod", "Push"), ("id", otherID));
        return (T_FRIEND.eStatus)(int)answer["m_FRIEND_DATA"]!["m_T_FRIEND"]!["m_Status"]!;
    }
}
