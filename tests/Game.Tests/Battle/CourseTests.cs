using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Whole battles on the screen, with the computer playing both sides.</summary>
public sealed class CourseTests : OfflineGameTests
{
    private const int LongestBattle = 250;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Fact]
    public void Ten_battles_in_a_row_reach_their_result_and_leak_nothing()
    {
        var nodes = new List<int>();
        var battles = new List<WeakReference>();
        AppManager.GameData.Battle = new ChosenBattle(Plan(1));
        _game.Open(nameof(AppManager.eScene.Battle));
        for (var seed = 2u; seed <= 11; seed++)
        {
            Until(Scene_Battle.eState.INTRO);
            nodes.Add(_game.World.Permanent.Roots.Concat(_game.World.ActiveScene.Roots).Sum(root => root.SelfAndBelow().Count()));
            battles.Add(new WeakReference(Scene.Context));
            Until(Scene_Battle.eState.MAIN);
            Assert.Equal("BGM_battle", AppManager.Audio.GetNameBGM());
            Until(Scene_Battle.eState.RESULT_WAIT);
            Assert.True(Scene.Context.EndOfTheMatch);
            Tap();
            Until(Scene_Battle.eState.END);
            AppManager.GameData.Battle = new ChosenBattle(Plan(seed));
        }

        Until(Scene_Battle.eState.INTRO);
        GC.Collect();
        Assert.Equal([], nodes.Skip(1).Where(count => count != nodes[1]));
        Assert.DoesNotContain(battles.SkipLast(1), battle => battle.IsAlive);
    }

    [Fact]
    public void A_battle_that_cannot_be_set_up_shows_a_message_and_goes_home()
    {
        OpenHome();
        AppManager.GameData.Battle = new ChosenBattle(new BattlePlan { Seats = [Seat(7, "Marigold")] });
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Battle), loadingInfo: true);
        Until(AppManager.Instance.IsPopupMessage);
        Run(2);
        Assert.Single(TakeErrors());
    }

    /// <summary>The last tap, fall and random number are the same with and without a screen.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("story=1-5")]
    [InlineData("type=FREE_MULTI")]
    public void A_battle_is_the_same_at_any_frame_rate_and_without_a_window(string options)
    {
        var slow = Shadow(options, 1 / 20.0, drawn: false);
        var quick = Shadow(options, 1 / 144.0, drawn: true);

        Assert.Equal((null, null), (slow.Difference, quick.Difference));
        Assert.Equal(slow.Course, quick.Course);
    }

    /// <summary>No other client reports for the computer player, so its result is reported too, with the sides swapped.</summary>
    [Theory]
    [InlineData(eFieldSide.FRONT, "1", "2")]
    [InlineData(eFieldSide.BACK, "2", "1")]
    [InlineData(eFieldSide.NUM, "0", "0")]
    public void A_duel_is_reported_for_both_players_before_its_rewards_are_shown(eFieldSide winner, string own, string other)
    {
        var reports = new List<SERVER_TASK_BATTLE_RESULT>();
        RecordContext.SendTask = task =>
        {
            if (task is SERVER_TASK_BATTLE_RESULT report)
            {
                reports.Add(report);
                report.Response(
                    new RESPONSE_STATUS(),
                    """{"m_ArenaPoint":12,"m_mainRewardData":[{"m_ApplyType":10,"m_ApplyID":30,"m_ApplyNum":93}]}""",
                    AppManager.UserData);
            }

            return true;
        };
        Begin(Plan(1, eBattleType.ARENA));
        Scene.Context.SetResultWinner(winner);
        Until(Scene_Battle.eState.RESULT_WAIT);

        string[] keys = [AppConfigParam.USER_ID, AppConfigParam.BTL_RESLUT, AppConfigParam.BTL_OPPID, AppConfigParam.BTL_FOLLOW];
        Assert.Equal([$"7 {own} 900 [900]", $"900 {other} 7 []"], reports.Select(r => string.Join(' ', keys.Select(key => r.GetParam()[key]))));

        // If the answer never comes, this report is sent again.
        Assert.Same(reports[0], Scene_Battle.s_LastReport);
        Assert.NotEmpty(reports[0].CallID);

        Assert.Equal((12, 93), (Scene_MenuCube.s_Add_ArenaPoint, Scene_MenuCube.s_Add_Coin));
        Tap();
        Until(Scene_Battle.eState.REWARD_WINDOW);
        _game.Frames(60);
        Assert.Single(Scene.m_Node_Chat.AllBelow<Battle_ResultRewardContent>(), entry => entry.Node.ActiveInTree);
        _game.Tap("Back/Ok");
        Until(Scene_Battle.eState.END);
    }

    /// <summary>Some music comes with the game, the rest with the server's content.</summary>
    [Theory]
    [InlineData("BGM_home", "BGM_battle_dance")]
    [InlineData("BGM_battle_dance", "JINGLE_draw")]
    public void A_chance_battle_plays_any_music_that_the_server_chooses(string music, string tune)
    {
        var chance = new M_CHANCE_SYSTEM { m_ChanceType = M_CHANCE_SYSTEM.eType.BONUS_VS, m_BgmName = music, m_JingleWin = tune };
        Begin(Plan(1, eBattleType.ARENA) with { Chance = chance, RoomName = "" });
        Assert.Equal(music, AppManager.Audio.GetNameBGM());

        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        Until(Scene_Battle.eState.RESULT_WAIT);
        Assert.Equal(tune, AppManager.Audio.m_Audio[(int)eAudio.AUDIO_JINGLE].Clip?.Name);
    }

    /// <summary>Some servers learn only from the result which episode it was.</summary>
    [Fact]
    public void A_result_without_an_answer_is_kept_with_its_episode()
    {
        RecordContext.SendTask = static _ => true;
        Begin(Practice("story=1-5") with { RoomName = "room" });
        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        Until(() => Scene.m_TaskBattleResult is not null);
        Run(0.1);
        Assert.Equal("5", UnansweredReport.Read()?.GetParam().GetValueOrDefault(AppConfigParam.BTL_EPISODE));
    }

    /// <summary>Without one, the player gets advice instead.</summary>
    [Fact]
    public void A_reward_for_a_lost_episode_is_shown()
    {
        AnswerReports("""{"m_mainRewardData":[{"m_ApplyType":10,"m_ApplyID":30,"m_ApplyNum":93}]}""");
        Begin(Practice("story=1-1") with { RoomName = "room" });
        Scene.Context.SetResultWinner(eFieldSide.BACK);
        Until(Scene_Battle.eState.RESULT_WAIT);
        Tap();
        Until(Scene_Battle.eState.REWARD_WINDOW);
        _game.Frames(60);
        Assert.Single(Scene.m_Node_Chat.AllBelow<Battle_ResultRewardContent>(), entry => entry.Node.ActiveInTree);
    }

    /// <summary>
    /// However the player closes the notice, it doesn't come back. The rewards of a chance battle aren't limited, and are shown after it.
    /// </summary>
    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "")]
    [InlineData(false, """{"m_ApplyType":10,"m_ApplyID":201,"m_ApplyNum":10}""")]
    public void The_daily_reward_limit_is_announced_once(bool byBackKey, string reward)
    {
        AnswerReports($$"""{"m_RewardLimit":true,"m_chanceRewardData":[{{reward}}]}""");
        Begin(Plan(1, eBattleType.ARENA));
        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        Until(Scene_Battle.eState.RESULT_WAIT);
        Tap();
        Until(Scene_Battle.eState.REWARD_WINDOW);
        _game.Frames(60);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesBattle_RewardLimit"), Scene.m_Node_UI.GetBelow<Menu_MessagePopup>().m_Message.Text);

        if (byBackKey)
        {
            AppManager.Instance.SetAndroidBackEnable(true);
            PressBack();
        }
        else
        {
            Tap(Scene.m_Node_UI.FindDeep("Btn_OK_Page"));
        }

        if (reward.Length > 0)
        {
            _game.Frames(60);
            Assert.Single(Scene.m_Node_Chat.AllBelow<Battle_ResultRewardContent>(), entry => entry.Node.ActiveInTree);
            _game.Tap("Back/Ok");
        }

        Until(Scene_Battle.eState.END);
    }

    /// <summary>Two fallen kings look the same in the result. Together with a king, the healer and guard also count as beaten.</summary>
    [Theory]
    [InlineData(new[] { 0 }, GameData.eBattleResult.LOSE, "mesBattle_King_Lost")]
    [InlineData(new[] { 1 }, GameData.eBattleResult.WIN, "mesBattle_King_Won")]
    [InlineData(new[] { 0, 1 }, GameData.eBattleResult.LOSE, "mesBattle_BothKings_Lost")]
    [InlineData(new[] { 1, 0 }, GameData.eBattleResult.WIN, "mesBattle_BothKings_Won")]
    public void The_first_fallen_king_loses_and_the_result_says_why(int[] fallen, GameData.eBattleResult result, string reason)
    {
        Begin(Plan(1));
        foreach (var player in fallen)
        {
            var king = Scene.Context.Players[player].GetKing();
            king.SetForceDamage((int)king.m_HpNow, HitFlags.Ordinary, force: true);
            _game.Frames(10);
        }

        Until(Scene_Battle.eState.RESULT_WAIT);

        Assert.Equal(result, Scene.m_BattleResult);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(reason), Scene.m_Node_UI.FindDeep("Reason").Get<Label>().Text);
    }

    /// <summary>Both sides have as many left. In stories, that is a defeat.</summary>
    [Theory]
    [InlineData("", GameData.eBattleResult.DRAW, "mesBattle_TimeUp")]
    [InlineData("story=1-1", GameData.eBattleResult.LOSE, "mesBattle_TimeUp_Unbeaten")]
    public void When_time_runs_out_the_result_says_why(string options, GameData.eBattleResult result, string reason)
    {
        Begin(Practice(options));
        Scene.Context.JudgeTimeUp();
        _game.Frames(5);
        Assert.True(Scene.m_Node_Chat.FindDeep("Finish").Active);
        Until(Scene_Battle.eState.RESULT_WAIT);

        Assert.Equal((result, M_MESSAGE_MULTI_DICT.GetText(reason)), (Scene.m_BattleResult, Scene.m_Node_UI.FindDeep("Reason").Get<Label>().Text));
    }

    [Theory]
    [InlineData(eFieldSide.BACK, "mesBattle_Partners_Won")]
    [InlineData(eFieldSide.FRONT, "mesBattle_Partners_Lost")]
    public void Partners_see_that_two_kings_have_fallen(eFieldSide losers, string reason)
    {
        Begin(Practice("type=FREE_MULTI"));
        Scene.Context.TeamOf(losers).m_PlayerList.ForEach(player => player.GetKing().Kill());
        Until(Scene_Battle.eState.RESULT_WAIT);

        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(reason), Scene.m_Node_UI.FindDeep("Reason").Get<Label>().Text);
        Assert.Equal(losers == eFieldSide.FRONT ? (2, 0) : (0, 2), (FallenOn("player1"), FallenOn("player2")));
        Assert.All(["player1", "player2"], board => Assert.Equal(2, KingsOn(board).Count()));
    }

    [Theory]
    [InlineData("story=3-1", false, "mesBattle_King_Won")]
    [InlineData("story=3-1", true, "mesBattle_BothKings_Won")]
    [InlineData("story=3-3", false, "mesBattle_BossDown")]
    [InlineData("story=3-3", true, "mesBattle_BossDown")]
    public void Only_kings_fall_as_kings(string options, bool bothFall, string reason)
    {
        Begin(Practice(options));
        Scene.Context.BackTeam.GetTeamLeader().GetKingOrBoss().Kill();
        if (bothFall)
        {
            _game.Frames(10);
            Scene.Context.FrontTeam.GetTeamLeader().GetKing().Kill();
        }

        Until(Scene_Battle.eState.RESULT_WAIT);

        Assert.Equal(reason, Scene.Outcome.GetReason());
    }

    [Fact]
    public void After_beating_a_boss_partners_see_it_with_its_healer_and_guard()
    {
        Begin(Practice("chance=2"));
        Scene.Context.BackTeam.GetTeamLeader().GetKingOrBoss().Kill();
        Until(Scene_Battle.eState.RESULT_WAIT);

        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesBattle_BossDown"), Scene.m_Node_UI.FindDeep("Reason").Get<Label>().Text);
        Assert.Equal(3, Scene.m_Node_UI.FindDeep("player2_chr").Children.Count(place => place.Active));

        // Their winnings are shown with a trophy and the total.
        var gain = Scene.m_Node_UI.FindDeep("partner1_get_winpoint");
        Assert.Equal("0", gain.Get<Label>().Text);
        Assert.Equal((true, "0"), (gain.Part("Total/Sign").ActiveInTree, gain.Part<Label>("Total").Text));
    }

    /// <summary>Players only control their own king.</summary>
    [Theory]
    [InlineData("type=FREE_MULTI")]
    [InlineData("chance=2")]
    public void Partners_kings_show_their_names(string options)
    {
        Begin(Practice(options));
        _game.Frames(300);

        var views = Scene.m_DefTeam.m_PlayerList.ConvertAll(player => Scene.m_UnitViews.Find(player.GetKing()));
        Assert.Equal(["Marigold", "Clover"], views.Select(view => view.m_Level.ActiveInTree ? view.m_LevelName.Text : ""));
        Assert.NotEqual(views[0].m_LevelBack.Sprite, views[1].m_LevelBack.Sprite);
    }

    /// <summary>A king's life also runs out over time. In that case nobody struck the final blow.</summary>
    [Theory]
    [InlineData(true, "mesBattle_Outlasted")]
    [InlineData(false, "mesBattle_Best")]
    public void The_victory_text_depends_on_the_final_blow(bool fades, string reason)
    {
        Begin(Plan(1));
        var (own, other) = (Scene.Context.Players[0].GetKing(), Scene.Context.Players[1].GetKing());
        other.SetDamage(other.m_HpNow - (fades ? 1 : 0), HitFlags.Ordinary, own, own.m_UnitInfo.ID);
        Until(Scene_Battle.eState.RESULT_DEMO);

        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(reason), Scene.m_Node_UI.GetBelow<WinPerformance>().m_Why.Text);
    }

    /// <summary>A king without cards celebrates alone. The last unit hasn't been painted yet.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2, 10, 17, 99)]
    public void Winners_celebrate_as_far_as_they_have_pictures(int winners, params int[] cards)
    {
        var units = M_UNIT_PARAM_DICT.Instance;
        var unpainted = units.Get(10).Clone();
        unpainted.m_UnitID = 99;
        units.InitList([.. units.GetDictionary().Values, unpainted]);
        var plan = Plan(1);
        plan.Seats[0] = Seat(7, "Marigold", [1, 3, 5, .. cards]);
        Begin(plan);
        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        Until(Scene_Battle.eState.RESULT_DEMO);

        Assert.Equal(winners, Enumerable.Range(0, 9).Count(place => Scene.m_Node_UI.FindDeep($"unit{place:D2}").Active));
    }

    /// <summary>A frame then has several ticks, as a long one does.</summary>
    [Fact]
    public void Winners_also_celebrate_in_a_fast_replay()
    {
        Begin(Plan(1));
        Scene.m_SimpleSyncManager.SetGameSpeed(30);
        Scene.Context.Players[1].GetKing().Kill();
        Until(() => Scene.m_Node_UI.FindBelow<WinPerformance>() is not null);
        _game.Frames(60);
        Assert.Equal(Scene_Battle.eState.RESULT_DEMO, Scene.m_State);
    }

    [Fact]
    public void The_field_stays_covered_from_the_curtain_to_the_opening_and_from_the_winners_to_the_result()
    {
        AppManager.GameData.Battle = new ChosenBattle(Plan(1));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(Scene_Battle.eState.INTRO);
        Assert.True(Scene.m_Node_Chat.Part("UI_battle_start/Veil").ActiveInTree);

        Until(Scene_Battle.eState.MAIN);
        Scene.Context.Players[1].GetKing().Kill();
        Until(Scene_Battle.eState.RESULT);
        Assert.NotNull(Scene.m_Node_UI.FindBelow<WinPerformance>());
        Until(Scene_Battle.eState.RESULT_WAIT);
        Assert.Null(Scene.m_Node_UI.FindBelow<WinPerformance>());
    }

    [Theory]
    [InlineData(0, "regret What regret2 regret")]
    [InlineData(1, "surprise cheer hurray cheer4 delight cheer4")]
    public void The_spectators_are_heard_when_a_king_falls(int player, string voices)
    {
        const string prefix = "SE_BV_";
        Begin(Plan(1));
        _game.Frames(60);
        Scene.Context.Players[player].GetKing().Kill();
        var heard = new List<Node>();
        while (Scene.m_State != Scene_Battle.eState.RESULT_WAIT)
        {
            _game.Frames(1);
            heard.AddRange(Scene.m_Sounds.Node.Children.Where(sound => sound.Name.StartsWith(prefix, StringComparison.Ordinal)).Except(heard).ToArray());
        }

        Assert.Equal(voices, string.Join(' ', heard.Select(sound => sound.Name[prefix.Length..])));
    }

    [Theory]
    [InlineData("Minute", 60)]
    [InlineData("HalfMinute", 30)]
    public void Signs_appear_when_as_much_time_is_left_as_they_say(string sign, int seconds)
    {
        Begin(Plan(1));
        Scene.Context.Players.ForEach(player => player.m_MoveStop = true);
        Scene.m_SimpleSyncManager.SetGameSpeed(4);
        Until(() => Scene.m_Node_Chat.FindDeep(sign).ActiveInTree || Scene.Context.EndOfTheMatch);

        Assert.InRange(Scene.Context.GetDispTime(), seconds - 2, seconds);
    }

    [Fact]
    public void A_battle_against_the_computer_doesnt_go_on_while_the_program_hangs()
    {
        Begin(Practice(""));
        var left = Scene.Context.GetDispTime();
        _game.World.Frame(20);
        _game.World.EndFrame();

        Assert.InRange(left - Scene.Context.GetDispTime(), 0.1f, 0.4f);
    }

    /// <summary>Only other servers' battlefields have ornaments. Players who have this one would see a different battle.</summary>
    [Fact]
    public void Obstacles_remain_where_an_ornament_of_the_battlefield_is_missing()
    {
        var bundles = Directory.CreateDirectory(Path.Combine(Folders.Home, "bundles")).FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(Folders.Packaged, "..", "bundles")).Where(file => !file.Contains("stage.")))
        {
            File.CreateSymbolicLink(Path.Combine(bundles, Path.GetFileName(file)), Path.GetFullPath(file));
        }

        var document = Path.Combine(bundles, "stage.txt");
        File.WriteAllText(
            document,
            """
            <Stages><BgData id="001"><Battle>
              <Resource name="statue" file="stage/none" /><ColliData><rect x="0" y="0" w="2" h="1" /></ColliData>
            </Battle></BgData></Stages>
            """);
        Bundle.Write(Path.Combine(bundles, "stage.v00001.bin"), [("stage.txt", document)]);
        AppManager.AssetBundleSystem.UseFolder(bundles);

        AppManager.GameData.Battle = new ChosenBattle(Plan(1));
        _game.Open(nameof(AppManager.eScene.Battle));
        TakeErrors();

        Assert.Equal([new FieldBox(-1, -0.5f, 1, 0.5f)], Scene.Context.Settings.Obstacles);
    }

    private static void AnswerReports(string answer) => RecordContext.SendTask = task =>
    {
        (task as SERVER_TASK_BATTLE_RESULT)?.Response(new RESPONSE_STATUS(), answer, AppManager.UserData);
        return true;
    };

    /// <summary>The leaders of a side on the result screen.</summary>
    private static IEnumerable<Node> KingsOn(string board) => Scene.m_Node_UI.FindDeep(board + "_chr").Children.Where(place => place.Active);

    private static int FallenOn(string board) => KingsOn(board).Count(place => place.Part("Fallen").Active);

    private static BattlePlan Plan(uint seed, eBattleType type = eBattleType.PRACTICE) => new()
    {
        Settings = new BattleSettings { BattleType = type, Seed = seed },
        RoomName = type == eBattleType.PRACTICE ? "" : "room",
        Seats = [Seat(7, "Marigold", 1, 3, 5, 10, 17, 37, 30, 23, 20, 49, 71), Seat(900, "Bramble", 1, 3, 5, 25, 18, 21, 45, 19, 24, 27, 70)],
        WayBack = AppManager.eScene.Battle,
    };

    private static BattleSeat Seat(int id, string name, params int[] units) =>
        new() { UserID = id, Name = name, Type = eGameMode.CPU, Units = [.. units.Select(AppManager.GameData.MakeUnitInfo)] };

    /// <summary>Plays a battle on the screen until its result is settled, and the same battle in parallel without a scene.</summary>
    private BattleShadow Shadow(string options, double frame, bool drawn)
    {
        AppManager.GameData.Battle = new ChosenBattle(Practice(options));
        _game.Open(nameof(AppManager.eScene.Battle));
        var shadow = new BattleShadow(Scene.Context, Practice(options));
        Scene.m_SimpleSyncManager.RegisterISimpleSyncBehaviour(shadow);
        for (var i = 0; Scene.Context.Phase != eBattlePhase.Over; i++)
        {
            Assert.True(i < LongestBattle / frame, "The battle doesn't end.");
            _game.World.Frame(frame);
            _game.World.EndFrame();
            if (drawn && i % 1000 == 0)
            {
                Snapshot.Take(_game.World);
            }
        }

        return shadow;
    }

    private static BattlePlan Practice(string options) => PracticeBattle.Make("play=auto", options);

    private void Begin(BattlePlan plan)
    {
        AppManager.GameData.Battle = new ChosenBattle(plan);
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(Scene_Battle.eState.MAIN);
    }

    private void Until(Scene_Battle.eState state)
    {
        for (var second = 0; second < LongestBattle; second++)
        {
            for (var frame = 0; frame < 30; frame++)
            {
                if (Scene_Battle.IsInstance && Scene.m_State == state)
                {
                    return;
                }

                _game.Frames(1);
            }
        }

        Assert.Fail($"The battle didn't reach {state}; it is in {Scene.m_State}.");
    }

    /// <param name="node">Null for the centre of the screen.</param>
    private void Tap(Node node = null) => Drag(OnScreen(node is null ? default : new Vector2(node.Position.X, node.Position.Y)));
}
