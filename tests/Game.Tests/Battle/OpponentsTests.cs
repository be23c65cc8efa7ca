using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Battles against another client, which also leaves at the worst moments.</summary>
public sealed class OpponentsTests : OfflineGameTests
{
    [Fact]
    public void After_the_opponent_leaves_the_player_is_told_and_fights_the_computer()
    {
        var (opponent, exchange) = Meet();
        var battle = Begin(opponent, exchange);
        Assert.Equal(["Hugo"], battle.Plan.Seats.Skip(1).Select(seat => seat.Name));
        Assert.True(battle.Context.Players[1].IsHuman);

        Run(1);
        Assert.Equal("", RelayConnectManager.GetLastRoomData().name);
        opponent.OpRaiseEvent(SyncEvents.SYNCED_START_CODE, [2]);
        opponent.Disconnect();
        Until(() => battle.m_State == Scene_Battle.eState.MAIN);
        Assert.False(battle.Context.Players[1].IsHuman);
        Assert.True(RelayConnectManager.GetLastRoomData().enable);
        Until(() => battle.Node.AllBelow<Event_Battle_Guide>().Any(guide => guide.m_Text_List[0].Text.Contains("has left")));

        // Stickers stay reachable below the notice.
        battle.Node.GetBelow<BattleControls>().OpenChatWindow();
        Run(0.5);
        var notice = ShownPlace.Of(battle.Node.FindDeep("Notice")).Value;
        var sticker = ShownPlace.Of(battle.Node.FindDeep("chat_stamp_01")).Value;
        Assert.True(notice.Place.Y - (notice.Size.Y / 2) > sticker.Place.Y + (sticker.Size.Y / 2), $"{notice} covers {sticker}");

        // Nobody is left whom the player's own connection could keep from seeing the battle.
        AppManager.GetConnectManager.Client.LineLost();
        Run(0.5);
        Assert.False(battle.m_SimpleSyncManager.IsPaused());
        battle.End();
        Assert.False(RelayConnectManager.GetLastRoomData().enable);
    }

    /// <summary>The relay may belong to a server that doesn't count them.</summary>
    [Fact]
    public void The_players_own_points_neednt_come_from_the_relay()
    {
        var (opponent, exchange) = Meet();
        AppManager.UserData.FindHaveItemID(ITEM_ID.ARENA_POINT).m_Num = 7;
        Assert.Equal([7, 1120], Begin(opponent, exchange).Plan.Seats.Select(seat => seat.WinPoint));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Debug_commands_work_only_among_developers(bool isDeveloper, bool isOpponentDeveloper)
    {
        AppManager.Instance.isDebugMode = isDeveloper;
        var (opponent, exchange) = Meet();
        var battle = Begin(opponent, exchange, isOpponentDeveloper);
        Assert.Equal(isDeveloper && isOpponentDeveloper, battle.Context.Settings.IsAmongDevelopers);
        Assert.Equal(isDeveloper, exchange.Setups[0].m_IsDeveloper);
    }

    [Fact]
    public void A_matched_opponent_can_become_a_partner_against_a_boss()
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => WithTeamChance(rules(call));
        var (opponent, exchange) = Meet();

        // Other servers' bosses may have no stage of their own.
        var row = M_TAG_MATCH_DATA_DICT.Instance.Get(1);
        (var stage, row.StageID) = (row.StageID, 0);
        var battle = Begin(opponent, exchange);
        row.StageID = stage;
        Assert.Equal(AppManager.GameData.Battle.Room.m_GameStage, battle.Plan.StageID);

        Assert.Equal(
            [AppManager.GameData.PlayerName, "Hugo"],
            battle.m_DefTeam.m_PlayerList.Select(player => battle.Plan.Seats[player.m_PlayerNo].Name));
        Assert.All(battle.m_DefTeam.m_PlayerList, player => Assert.True(Assert.Single(player.m_BattleUnitList).IsKing));
        var boss = battle.Context.BackTeam.GetTeamLeader().GetKing();
        Assert.True(boss.IsBoss);
        Assert.Equal(boss.m_UnitInfo.ParamBase.GetName(), battle.m_UnitViews.Find(boss).m_LevelName.Text);
        Assert.Equal(battle.Plan.Seats.Select(seat => seat.Units.Count), exchange.Setups.Select(setup => 3 + setup.m_unit_Info_List.Count));
    }

    [Fact]
    public void Teams_fight_each_other_even_if_a_server_offers_them_a_boss()
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => WithTeamChance(rules(call));
        OpenHome();
        Home.ClickBattleStart((int)eBattleType.FREE_MULTI);
        Until(() => Scene_Battle.IsInstance);
        Until(() => Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
        Assert.Equal(4, Scene_Battle.Instance.Context.Players.Count(player => player.GetKing() is { IsBoss: false }));
    }

    /// <summary>Several may leave at almost the same time, for example when a battle stalls.</summary>
    [Fact]
    public void Each_player_who_leaves_is_named_for_three_seconds()
    {
        const double look = 0.1;
        OpenHome();
        Home.ClickBattleStart((int)eBattleType.FREE_MULTI);
        Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
        var battle = Scene_Battle.Instance;
        var notice = battle.m_Event_Battle_Guide.m_Text_List[0];
        var (first, second) = (0.0, 0.0);
        Leave(2);
        for (var i = 0; i < 80; i++)
        {
            if (i == 20)
            {
                Leave(3);
            }

            Run(look);
            first += Names(2) ? look : 0;
            second += Names(3) ? look : 0;
        }

        Assert.InRange(first, 2.9, 3.6);
        Assert.InRange(second, 2.9, 3.6);

        void Leave(int player) => ((ISimpleSyncBehaviour)battle).OnPlayerDisconnection(battle.Context.Players[player].m_NetworkPlayerID);

        bool Names(int player) => notice.Node.ActiveInTree && notice.Text.Contains(battle.Plan.Seats[player].Name);
    }

    /// <summary>A server may name it in only one of its answers.</summary>
    [Theory]
    [InlineData("Matching", true)]
    [InlineData("Start", false)]
    public void The_answer_with_the_opponent_decides_whether_there_is_a_boss(string request, bool isThere)
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => call.GetValueOrDefault("mod") == request ? WithTeamChance(rules(call)) : rules(call);
        OpenHome();
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
        Assert.Equal(isThere, Scene_Battle.Instance.Plan.TagMatch is not null);
    }

    [Fact]
    public void Two_people_can_fight_in_teams_on_a_server_with_very_strong_computer_players()
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => rules(call) is var answer && answer.Data.Contains(nameof(SERVER_TASK_AI_USER.m_NPCData))
            ? answer with { Data = Regex.Replace(answer.Data, """("m_Level":)\d+""", "${1}60") }
            : answer;
        var (_, exchange) = Meet(eBattleType.FREE_MULTI);
        Until(() => exchange.Setups.Skip(2).All(computer => computer is not null));
    }

    [Fact]
    public void After_a_long_freeze_the_game_still_waits_for_the_opponent()
    {
        var (opponent, exchange) = Meet();
        Until(() => exchange.Setups[0] is not null);
        _game.World.Frame(60);
        Assert.True(Begin(opponent, exchange).Context.Players[1].IsHuman);
    }

    /// <summary>The relay removes players who have been silent for too long while a battle waits for them.</summary>
    [Fact]
    public void A_player_who_loads_much_faster_isnt_removed_while_waiting()
    {
        var (opponent, exchange) = Meet();
        var isReady = false;
        opponent.SceneEventRaised += (what, _, _) => isReady |= what == SceneEvent.SETUP_FINISHED;
        BringUnits(exchange);
        Until(() => isReady);
        Run(20);
        opponent.Miss(opponent.Leader!.Value);
        Run(0.5);
        Assert.Equal(2, opponent.Room.Members.Length);
    }

    /// <summary>They meet again as soon as a lost connection is back. A connected player who doesn't come twice isn't waited for again.</summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void Losing_the_opponent_before_a_battle_restarts_the_search(bool isLineLost, int participants)
    {
        var (opponent, _) = Meet();
        Miss();
        Assert.Null(AppManager.GetConnectManager.Participants);

        opponent = _game.BringOpponent("Hugo", 1);
        Until(() => AppManager.GetConnectManager.Participants?.Length == 2 && Scene_Battle.IsInstance);
        Miss();
        _game.BringOpponent("Hugo", 1);
        Until(() => AppManager.GetConnectManager.Participants is not null);
        Assert.Equal(participants, AppManager.GetConnectManager.Participants.Length);

        void Miss()
        {
            const double patience = 31;
            if (isLineLost)
            {
                opponent.Disconnect();
            }
            else
            {
                Run(patience);
            }

            Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        }
    }

    [Theory]
    [InlineData(true, "mesCom_LineLost")]
    [InlineData(false, "mesCom_OpponentGone")]
    public void The_loading_screen_says_whose_connection_was_lost(bool isOwn, string message)
    {
        var (opponent, _) = Meet();
        if (isOwn)
        {
            AppManager.GetConnectManager.Client.LineLost();
        }
        else
        {
            opponent.Disconnect();
        }

        Until(() => Scene_Matching.IsInstance);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(message), AppManager.Instance.m_Text_Message.Node.Get<Label>().Text);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void After_two_defeats_in_a_row_comes_an_easy_opponent(int defeats, bool isEasy)
    {
        OpenHome();
        AppManager.UserData.GetBattleData(eBattleType.ARENA).m_LossingStreak = defeats;
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.IsStepExec);
        Assert.Equal(isEasy, Scene_Battle.Instance.Plan.Settings.Computer.IsServed);
    }

    /// <summary>Otherwise a later battle against the computer would use the old connection.</summary>
    [Fact]
    public void Returning_to_the_title_ends_the_search_for_opponents()
    {
        OpenHome();
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        AppManager.Instance.ReStart();
        Until(() => AppManager.Instance.GetSceneName() == nameof(AppManager.eScene.Boot));
        Assert.False(AppManager.GetConnectManager.IsConnect);
    }

    /// <summary>With -1 the computer never steps in.</summary>
    [Theory]
    [InlineData(eBattleType.ARENA)]
    [InlineData(eBattleType.FREE_MULTI)]
    public void The_search_can_go_on_until_somebody_comes(eBattleType type)
    {
        OpenHome();
        M_SYSTEM.Setting.MATCH_TIMEOUT_MAX_COUNT = -1;
        Home.ClickBattleStart((int)type);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        Run(15);
        Assert.Null(AppManager.GetConnectManager.Participants);
    }

    /// <summary>Nobody waits longer for those played by the computer.</summary>
    [Theory]
    [InlineData(AccountID.FirstPerson + 900, true)]
    [InlineData(7, false)]
    public void Players_of_a_competition_have_more_time_to_meet_each_other(int other, bool isAwaited)
    {
        OpenHome();
        M_SYSTEM.Setting.MATCH_TIMEOUT_RANDTIME = 0;
        Home.Click_TournamentBattle(
            new T_COMPETITIONS { m_CompetitionsID = 7 },
            new[] { GameData.UserID, other }.Select(id => new COMPE_PARTICIPANT { m_CompeParticipant = { m_UserID = id } }));
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        Run(7);
        Assert.Equal(isAwaited, Scene_Matching.IsInstance);
        Until(() => !Scene_Matching.IsInstance);
    }

    /// <summary>The victory wouldn't count.</summary>
    [Fact]
    public void The_search_ends_with_the_competition()
    {
        OpenHome();
        Home.Click_TournamentBattle(new T_COMPETITIONS { m_EndDatetime = DateText.Write(AppDateTime.GetNow().AddSeconds(1)) });
        Until(() => Scene_Matching.IsInstance);
        Until(() => Scene_Matching.Instance.GetPopupNode().FindBelow<Menu_MessagePopup>()?.IsOpenEnd() == true);
    }

    /// <summary>The computer's players are chosen later.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_team_sees_the_board_of_its_opponents_only_with_somebody_on_it(int others, bool isSeen)
    {
        OpenHome();
        Home.ClickBattleStart((int)eBattleType.FREE_MULTI);
        for (var i = 1; i <= others; i++)
        {
            _game.BringOpponent($"Guest {i}", i);
        }

        Until(() => AppManager.GetConnectManager.Participants is not null);
        Run(1);
        Assert.Equal(isSeen, Scene_Matching.Instance.m_Team.FindDeep("OtherBoard").LocalPosition.X == 0);
    }

    /// <summary>Only the room's leader can begin the battle, so nobody else may lose patience earlier.</summary>
    [Fact]
    public void Players_who_gather_for_a_team_battle_stay_together()
    {
        var host = BringHost(eBattleType.FREE_MULTI);
        M_SYSTEM.Setting.MATCH_TIMEOUT_RANDTIME = 40;
        RecordContext.Chance = new LeastChance();
        Home.ClickBattleStart((int)eBattleType.FREE_MULTI);
        Until(() => host.Room.Members.Length == 2);
        RecordContext.Chance = Random.Shared;
        Run(30);
        Assert.Equal(2, host.Room.Members.Length);
    }

    [Fact]
    public void Joining_an_unresponsive_leader_leads_to_the_computer()
    {
        var sleeper = BringHost(eBattleType.ARENA);
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Until(() => sleeper.Room.Members.Length == 2);
        Until(() => AppManager.GetConnectManager.Participants is not null);
        Assert.Single(AppManager.GetConnectManager.Participants);
    }

    /// <summary>Nobody else can begin a battle in that room.</summary>
    [Fact]
    public void When_the_rooms_owner_cancels_the_others_search_again()
    {
        var host = BringHost(eBattleType.FREE_MULTI);
        Home.ClickBattleStart((int)eBattleType.FREE_MULTI);
        Until(() => host.Room.Members.Length == 2);
        host.Disconnect();
        Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.IsStepExec);
    }

    [Fact]
    public void Without_a_relay_a_message_leads_back_home()
    {
        OpenHome();
        var line = RelayConnectManager.Line;
        RelayConnectManager.Line = client =>
        {
            client.LineLost();
            return line(client);
        };
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Until(() => Scene_Matching.IsInstance
            && Scene_Matching.Instance.GetPopupNode().FindBelow<Menu_MessagePopup>() is { } message && message.IsOpenEnd());
        _game.Tap("Btn_OK_Page");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
    }

    /// <summary>The third player to join is on the second side. The server doesn't know the battle here.</summary>
    [Fact]
    public void The_server_gets_partners_before_opponents()
    {
        var rules = AppManager.Server.Rules;
        string reported = null;
        AppManager.Server.Rules = call =>
        {
            reported ??= call.GetValueOrDefault("mod") == "Start" ? call[AppConfigParam.BTL_OPPID] : null;
            return rules(call);
        };
        List<RelayClient> others = [BringHost(eBattleType.FREE_MULTI), _game.Bring("Ida", 2)];
        others[1].JoinRoom(others[0].Room.Name, 4);
        Until(() => others[0].Room.Members.Length == 2);
        Home.ClickBattleStart((int)eBattleType.FREE_MULTI);
        others.Add(_game.BringOpponent("Jon", 3));
        Until(() => others[0].Room.Members.Length == 4);
        others[0].SetProperty(RoomProperties.ACCEPTANCE, RelayConnectManager.AcceptanceText(eAcceptance.BATTLE_INIT));
        var relay = AppManager.GetConnectManager;
        Until(() => relay.Participants is not null);
        var exchange = new BattleExchange(others[0], relay.Participants, 4, new BattleTerms(AppManager.GameData.Battle));
        others.ForEach(other => other.Tell(SceneEvent.ENTERED_SCENE));
        Until(() => exchange.Setups[2] is not null);
        foreach (var (other, no) in others.Zip([0, 1, 3]))
        {
            new BattleExchange(other, relay.Participants, 4, new BattleTerms(AppManager.GameData.Battle)).SendSetupUserData(new SetupUserData
            {
                m_ID = no,
                m_main_Info_List = exchange.Setups[2].m_main_Info_List,
                m_unit_Info_List = exchange.Setups[2].m_unit_Info_List,
            });
        }

        Until(() => reported is not null);
        Assert.Equal("[3, 1, 2]", reported);
        TakeErrors();
    }

    private static ServerAnswer WithTeamChance(ServerAnswer answer)
    {
        if (!answer.Data.Contains(nameof(CHANCE_DATA.m_M_CHANCE_SYSTEM)))
        {
            return answer;
        }

        var data = JObject.Parse(answer.Data);
        data["m_CHANCE_DATA"]!["m_M_CHANCE_SYSTEM"] = JObject.FromObject(new { m_ChanceID = 2, m_ChanceType = 2, m_ChanceValue = 1 });
        return answer with { Data = data.ToString() };
    }

    /// <summary>The opponent brings the same units as the player.</summary>
    private Scene_Battle Begin(RelayClient opponent, BattleExchange exchange, bool isDeveloper = false)
    {
        BringUnits(exchange, isDeveloper);
        opponent.Tell(SceneEvent.SETUP_FINISHED);
        Until(() => Scene_Battle.Instance.IsStepExec);
        return Scene_Battle.Instance;
    }

    private void BringUnits(BattleExchange exchange, bool isDeveloper = false)
    {
        Until(() => exchange.Setups[0] is not null);
        exchange.SendSetupUserData(new SetupUserData
        {
            m_ID = 1,
            m_playerInfo = new PLAYER_INFO { m_Name = "Somebody else" },
            m_IsDeveloper = isDeveloper,
            m_main_Info_List = exchange.Setups[0].m_main_Info_List,
            m_unit_Info_List = exchange.Setups[0].m_unit_Info_List,
        });
    }

    /// <summary>Another player who waits in a room like the one that this player would create.</summary>
    private RelayClient BringHost(eBattleType type)
    {
        const int number = 1;
        OpenHome();
        Home.ClickBattleStart((int)type);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        var room = AppManager.GetConnectManager.Client.Room.Properties;
        Scene_Matching.Instance.OnClickCancel();
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        var host = _game.Bring("Hugo", number);
        host.CreateRoom($"20200101000000_{number:D8}", room);
        Until(() => host.Room is not null);
        return host;
    }

    /// <summary>Continues until both are in the battle's scene.</summary>
    private (RelayClient Opponent, BattleExchange Exchange) Meet(eBattleType type = eBattleType.ARENA)
    {
        OpenHome();
        Home.ClickBattleStart((int)type);
        var relay = AppManager.GetConnectManager;
        var opponent = _game.BringOpponent("Hugo", 1);
        Until(() => relay.Participants is not null);
        var exchange = new BattleExchange(opponent, relay.Participants, type.IsMulti() ? 4 : 2, new BattleTerms(AppManager.GameData.Battle));
        opponent.Tell(SceneEvent.ENTERED_SCENE);
        Until(() => Scene_Battle.IsInstance);
        return (opponent, exchange);
    }

    private sealed class LeastChance : Random
    {
        public override float NextSingle() => 0;
    }
}
