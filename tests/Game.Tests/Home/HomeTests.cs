using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The cube with its pages, and the windows that open on it unprompted.</summary>
public sealed class HomeTests : OfflineGameTests
{
    [Theory]
    [InlineData(Scene_MenuCube.eMenu.TEAM, Scene_MenuCube.eMenu.SHOP, 0.3)]
    [InlineData(Scene_MenuCube.eMenu.TEAM, Scene_MenuCube.eMenu.GACHA, 0.5)]
    [InlineData(Scene_MenuCube.eMenu.BATTLE, Scene_MenuCube.eMenu.GACHA, 0.5)]
    [InlineData(Scene_MenuCube.eMenu.SHOP, Scene_MenuCube.eMenu.TEAM, 0.3)]
    public void The_cube_turns_the_shorter_way(Scene_MenuCube.eMenu from, Scene_MenuCube.eMenu to, double seconds)
    {
        Scene_MenuCube.SetBootMenu(from);
        OpenHome();
        Home.ChangeMenuTab((int)to);
        Run(seconds - 0.1);
        Assert.Equal(Scene_MenuCube.eMenu.NUM, Home.GetCurrentMenu());
        Run(0.2);
        Assert.Equal(to, Home.GetCurrentMenu());
    }

    /// <summary>A text that can't be found is an error.</summary>
    [Fact]
    public void The_home_has_its_texts_on_a_server_that_knows_none_of_them()
    {
        M_MESSAGE_MULTI_DICT.UI.InitList([]);
        OpenHome();
        Assert.Empty(TakeErrors());
    }

    [Fact]
    public void The_home_opens_on_a_server_without_stars()
    {
        M_ITEM_DICT.Instance.InitList([.. M_ITEM_DICT.Instance.GetDictionary().Values.Where(item => item.m_ItemID != ITEM_ID.STAR)]);
        OpenHome();
        Assert.Empty(TakeErrors());
    }

    [Theory]
    [InlineData(nameof(AppManager.eScene.MenuCube))]
    [InlineData(nameof(AppManager.eScene.Battle))]
    public void A_server_without_stages_has_empty_fields(string scene)
    {
        M_STAGE_LIST.Instance.InitList([]);
        _game.Open(scene);
        Assert.False(AppManager.Instance.IsPopupMessage());
        Assert.All(TakeErrors(), error => Assert.Contains("There is no battlefield", error));
    }

    [Fact]
    public void Battles_can_begin_on_a_server_without_a_limit_of_rewards()
    {
        OpenHome();
        M_ITEM_DICT.Instance.InitList([.. M_ITEM_DICT.Instance.GetDictionary().Values.Where(item => item.m_ItemID != ITEM_ID.REWARD_RESET)]);
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Run(1);
        Assert.Equal(nameof(AppManager.eScene.Matching), AppManager.Instance.GetSceneName());
    }

    [Fact]
    public void Jumps_run_one_after_the_other()
    {
        OpenHome();
        Home.Queue_GoJump("Tab:TEAM/Pop:Nowhere/Tab:99/Sing:Song/Pop/Pop:Information/Tab:SHOP");
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        var news = Assert.Single(Home.GetPopupNode().Children);

        // The window delays what follows it.
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        news.Destroy();
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.SHOP, Home.GetCurrentMenu());
    }

    [Fact]
    public void A_jump_selects_the_windows_content()
    {
        OpenHome();
        Home.Queue_GoJump("Pop:ProfileUnit:NaN/Pop:ProfileUnit:-5/Pop:ProfileUnit:20:3");
        Run(1);
        var first = Assert.Single(Home.GetPopupNode().Children);
        Assert.Equal(NameOf(1), first.Get<Menu_Profile_UnitWindow>().m_UnitName.Text);
        first.Destroy();
        Run(1);
        Assert.Equal(NameOf(20), Assert.Single(Home.GetPopupNode().Children).Get<Menu_Profile_UnitWindow>().m_UnitName.Text);

        static string NameOf(int unitId) => M_UNIT_PARAM_DICT.Instance.Find(unitId).GetName();
    }

    [Fact]
    public void A_jump_to_an_episode_without_numbers_leads_to_the_first_one()
    {
        OpenHome();
        Home.Queue_Push("Pop:EpisodeWindow_QM");
        Run(1);
        var window = Assert.Single(Home.GetPopupNode().Children).Get<Menu_EpisodeWindow>();
        Assert.Equal(M_STORY_BATTLE_LIST.Instance.FindID(1, 1).GetTitle(), window.m_Title.Text);
    }

    [Fact]
    public void A_web_page_can_open_menu_tabs()
    {
        OpenHome();
        Home.Queue_Push("Pop:Information");
        _game.Frames(1);

        // The window is invisible before it pops in.
        var news = Assert.Single(Home.GetPopupNode().Children);
        Assert.Equal(0, news.GetBelow<PresetAnimWindow>().Node.LocalScale.X);
        Run(4);
        ScreenCalls.GoInMenu("Menu.SHOP.Nowhere.More");
        Run(1);
        Assert.Empty(Home.GetPopupNode().Children);
        Assert.Equal(Scene_MenuCube.eMenu.SHOP, Home.GetCurrentMenu());
    }

    [Fact]
    public void The_next_home_opens_where_the_player_left_it()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.STORY);
        OpenHome();
        Home.PushBootMenu("Tab:SHOP");
        OpenHome();
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.SHOP, Home.GetCurrentMenu());
        OpenHome();
        Assert.Equal(Scene_MenuCube.eMenu.BATTLE, Home.GetCurrentMenu());
    }

    public static TheoryData<Action, eBattleType, int, string> BattlesAgainstOthers => new()
    {
        { () => Home.ClickBattleStart((int)eBattleType.FREE_MULTI), eBattleType.FREE_MULTI, 0, "" },
        { () => Home.Click_TournamentBattle(new T_COMPETITIONS { m_CompetitionsID = 7 }), eBattleType.TOURNAMENT, 7, "" },
        { () => Home.Click_LimitedEventBattle(new M_EVENT_BATTLE { m_EventID = 8 }, victories: 0), eBattleType.LIMITED_EVENT, 8, "" },
        { () => Home.Click_FriendBattle(owner: true, FriendsCall), eBattleType.FRIEND_MULTI, 9, "host" },
        { () => Home.Click_FriendBattle(owner: false, FriendsCall), eBattleType.FRIEND_MULTI, 9, "guest" },
    };

    private static T_TIME_LINE FriendsCall => new() { m_AutoID = 9, m_ReID = (int)eBattleType.FRIEND_MULTI };

    [Theory]
    [MemberData(nameof(BattlesAgainstOthers), DisableDiscoveryEnumeration = true)]
    public void Battles_against_others_start_with_a_cancellable_search(Action start, eBattleType type, int about, string role)
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.STORY);
        OpenHome();
        start();

        // Only the first of two buttons pressed at once counts.
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Home.ClickTitle();
        var battle = AppManager.GameData.Battle;
        var stage = M_ARENA_BATTLE_LIST.Instance.FindID(AppManager.UserData.m_T_ARENA_RANK.m_RankID).m_StageID;
        Assert.Equal((type, stage, about), (battle.Room.m_BattleType, battle.Room.m_GameStage, battle.Room.m_GeneralID));
        Assert.Equal((role == "host", role == "guest"), (battle.IsHost, battle.IsGuest));

        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        _game.Frames(1);
        Scene_Matching.Instance.OnClickCancel();
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.Equal(Scene_MenuCube.eMenu.STORY, Home.GetCurrentMenu());
    }

    [Fact]
    public void A_day_that_begins_while_the_player_is_at_home_updates_everything()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.STORY);
        OpenHome();
        var now = RecordContext.Now;
        Home.PopFriendWindow();
        Run(1);
        var points = AppManager.UserData.m_T_ARENA_RANK.m_Point;
        RecordContext.Now = () => now().AddDays(7);
        Run(1);
        Assert.Equal(points, AppManager.UserData.m_T_ARENA_RANK.m_Point);
        Home.GetPopupNode().DestroyChildren();
        Until(() => AppManager.UserData.m_T_ARENA_RANK.m_Point == 0);
        Run(1);
        Assert.All(Home.Node.SelfAndBelow().Where(node => node.Tag == "ITEM_NUM_ARENA_POINT"), node => Assert.Equal("0", node.Get<Label>().Text));
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_LoginBonusContent>());
    }

    [Fact]
    public void A_day_that_begins_during_a_story_is_applied_at_home()
    {
        OpenHome();
        Scene_Scenario.SetScenarioEpisode(SERVER_TASK_SCENARIO.OwnStory, 1, 1, Scene_Scenario.WholeEpisode, "");
        Until(() => Scene_Scenario.IsInstance && Scene_Scenario.Instance.IsStepExec);
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddDays(7);
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: false);
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.Equal(0, AppManager.UserData.m_T_ARENA_RANK.m_Point);
        Run(1);
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_LoginBonusContent>());
    }

    [Fact]
    public void A_home_left_open_for_days_offers_newly_opened_booths()
    {
        OpenHome();
        var now = RecordContext.Now;
        Assert.Null(_game.World.FindAll<Menu_GachaContent>().FirstOrDefault(booth => booth.Node.Name == "Booth_100007"));
        RecordContext.Now = () => now().AddDays(70);
        Until(() => _game.World.FindAll<Menu_GachaContent>().Any(booth => booth.Node.Name == "Booth_100007"));
    }

    [Fact]
    public void Postponed_battle_rewards_arrive_at_home_later()
    {
        Scene_Battle.s_LastReport = new SERVER_TASK_BATTLE_RESULT(0, eBattleType.ARENA, "", 0, 0, 0, "", 0, "") { m_IsPutOff = true };
        OpenHome();
        AppManager.UserData.SwapHaveItem(new T_ITEM { m_ItemID = ITEM_ID.COIN, m_Num = 7 });
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddSeconds(20);
        Until(() => AppManager.UserData.GetCoin() > 7);
    }

    [Fact]
    public void News_that_opens_by_itself_loses_its_badge()
    {
        OpenHome();
        AppManager.UserData.SetNewsFlag(NewsFlag.NEWS_FLAG_INFOMATION, true);
        Home.UpdateMenuBatch();
        Home.SetupAfter(check: true);
        Run(1);
        Assert.NotNull(Home.GetPopupNode().FindBelow<WebViewPopup>());
        Assert.Null(Home.TagFind_GetActive("BATCH_INFORMATION"));
    }

    [Fact]
    public void An_expired_offer_is_reported_and_the_home_is_refreshed()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.SHOP);
        OpenHome();
        var scene = Home;
        AppManager.UserData.SwapHaveItem(new T_ITEM { m_ItemID = ITEM_ID.COIN, m_Num = 7 });
        var window = Home.PopMessage(Menu_MessagePopup.eMode.OK_TAP, "");
        AppManager.Server.Ask(window, new SERVER_TASK_SHOP(99999, 1), _ => Assert.Fail("Nothing was bought."));
        Until(AppManager.Instance.IsPopupMessage);
        Run(1);
        Assert.False(AppManager.Instance.IsClickMask());
        Assert.True(AppManager.UserData.GetCoin() > 7);
        Assert.Contains("came too late", Assert.Single(TakeErrors()));
        _game.Tap("Btn_OK_Page");
        Until(() => !scene.IsAlive() && Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.Equal((Scene_MenuCube.eMenu.SHOP, 0), (Home.GetCurrentMenu(), Home.GetPopupNode().Children.Count));
        Assert.False(AppManager.Instance.IsPopupMessage());
    }

    [Fact]
    public void A_battle_that_cannot_start_any_more_leads_home()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.STORY);
        OpenHome();
        Home.PushBootMenu("");
        AppManager.GameData.Battle = new ChosenBattle(eBattleType.STORY) { Room = { m_GameStage = 1 }, s_StoryChapter = 3, s_StoryEpisode = 5 };
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Battle), loadingInfo: false);
        Until(AppManager.Instance.IsPopupMessage);
        Run(1);
        Assert.Contains("is locked", Assert.Single(TakeErrors()));
        _game.Tap("Btn_OK_Page");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.Equal(Scene_MenuCube.eMenu.STORY, Home.GetCurrentMenu());
    }

    [Fact]
    public void The_arena_says_when_it_gives_no_more_rewards_today()
    {
        OpenHome();
        var matching = AppManager.UserData.m_T_MATCHING;
        matching.m_UpdateDatetime = DateText.Write(AppDateTime.GetNow());
        matching.m_RewardCount = AppConfig.BATTLE_REWARD_LIMIT;
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Run(1);
        var window = Assert.Single(Home.GetPopupNode().Children).Get<Menu_RewardRestWindow>();
        Assert.Contains($" {AppConfig.BATTLE_REWARD_LIMIT} ", window.m_Text_Main.Get<Label>().Text);

        // Without energy nothing is sent, and the player is told why.
        AppManager.UserData.m_T_ITEM = [];
        window.Click_Reset();
        Run(1);
        Home.GetPopupNode().Children[^1].Get<Menu_MessagePopup>().ClickOk();
        Run(1);
        Assert.Equal($"x{AppConfig.BATTLE_REWARD_RESET}", Home.GetPopupNode().Children[^1].Get<Menu_LackWarningWindow>().m_ItemCount.Text);

        window.Click_Start();
        Until(() => Scene_Matching.IsInstance);
    }

    [Fact]
    public void Gains_dont_fly_across_the_search_for_the_next_opponent()
    {
        Scene_MenuCube.s_Add_Coin = 100;
        OpenHome();
        Until(() => AppManager.GetPopupNode.FindBelow<Menu_IconFly>() is not null);
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Until(() => Scene_Matching.IsInstance);
        Assert.Null(AppManager.GetPopupNode.FindBelow<Menu_IconFly>());
    }

    [Fact]
    public void Notices_wait_until_the_player_is_home_and_are_shown_in_turn()
    {
        foreach (var (text, end) in new[] { ("first", "2099-01-01 00:00:00"), ("undated", ""), ("second", "2099-01-01 00:00:00") })
        {
            AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = text, m_Datetime = end });
        }

        // A window that opens by itself, and not the one from which the player had left.
        Scene_MenuCube.SetBootQueue_Push("Tab:TEAM");
        Scene_MenuCube.SetBootQueue_Push("Pop:Information");
        OpenHome();
        Assert.NotEmpty(Home.GetPopupNode().Children);
        Assert.Equal("", Notice());

        // The next ones stay on the server, which can still take them back.
        var (rules, questions) = (AppManager.Server.Rules, 0);
        AppManager.Server.Rules = call =>
        {
            questions++;
            return rules(call);
        };
        AppManager.Server.SetLoginFlag(true);
        Run(11);
        Assert.Equal(0, questions);
        Home.GetPopupNode().DestroyChildren();
        Run(0.5);
        Assert.Equal(("first", 1), (Notice(), questions));
        Run(5);
        Assert.Equal("second", Notice());
        Run(5.5);
        Assert.Equal("", Notice());
        Assert.Equal(0, AppPlayerPrefs.GetToastNum());
    }

    [Fact]
    public void Notices_dont_follow_the_player_into_a_battle_but_wait_at_home()
    {
        foreach (var text in new[] { "first", "second" })
        {
            AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = text, m_Datetime = "2099-01-01 00:00:00" });
        }

        OpenHome();
        Run(0.5);
        Assert.Equal("first", Notice());
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Until(() => Scene_Matching.IsInstance);
        Assert.Equal("", Notice());

        OpenHome();
        Run(0.5);
        Assert.Equal("second", Notice());
    }

    [Fact]
    public void Notices_wait_behind_rewards_and_update_an_open_friend_window()
    {
        OpenHome();
        var list = Home.PopupCreate<Battle_ResultRewardWindow>();
        list.SetupAll([], "mesBattle_Rewards_Title");
        AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = "news", m_Datetime = "2099-01-01 00:00:00" });
        Run(1);
        Assert.Equal("", Notice());

        list.EndClose();
        Home.PopFriendWindow();
        Run(1);
        Assert.Equal("news", Notice());
        Assert.All(Home.GetPopupNode().GetBelow<Menu_FriendWindow>().m_ToastBatchs, badge => Assert.True(badge.m_Mark.Active));
        Assert.False(Scene_MenuCube.ToastFriend);
    }

    [Theory]
    [InlineData("Pop:FriendWindow")]
    [InlineData("Pop:Tournament")]
    public void Notices_reach_a_player_whose_battle_led_back_to_a_window(string window)
    {
        Scene_MenuCube.SetBootQueue_Push(window);
        Scene_MenuCube.SetBootQueue_Push("Pop:HighTouch");
        OpenHome();
        AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = "news", m_Datetime = "2099-01-01 00:00:00" });
        Run(1);
        Assert.NotEmpty(Home.m_PopupNode.Children);
        Assert.Equal("news", Notice());
    }

    [Fact]
    public void A_unit_in_a_list_of_rewards_opens_in_front_of_the_list()
    {
        OpenHome();
        var unit = AppManager.UserData.FindHaveUnitID(AppManager.UserData.GetSelectedDeckUnitID(4)).Clone();
        var copy = new M_REWARD_CLONE
        {
            m_ApplyType = eApplyType.UNIT,
            m_BindData = new M_BIND_DATA { m_T_UNIT = unit, m_M_UNIT_PARAM = M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID) },
        };
        var list = Home.PopupCreate(nameof(Battle_ResultRewardWindow)).Get<Battle_ResultRewardWindow>();
        list.SetupAll([new() { m_ApplyType = eApplyType.ITEM, m_ApplyID = ITEM_ID.UNIT_DNA, m_Clone = copy }], "mesBattle_Rewards_Title");
        Run(2);
        _game.Tap("Unit/Plate");
        Run(1);
        var window = AppManager.GetPopupNode.FindBelow<Menu_Profile_UnitWindow>();
        Assert.True(window.IsOpenEnd());
        var whatever = Home.PopMessage(Menu_MessagePopup.eMode.OK_TAP, "");
        Assert.Equal(whatever.Node.WorldScale, window.Node.WorldScale);

        whatever.Node.Destroy();
        PressBack();
        Run(1);
        Assert.False(window.IsAlive());
        Assert.False(list.IsTapEnd);
    }

    [Fact]
    public void Windows_open_below_the_latest_holder_that_still_exists()
    {
        OpenHome();
        var holders = new[] { new Node("lesson"), new Node("rewards"), new Node("hint") };
        Array.ForEach(holders, Home.SetPopupNode);
        Assert.Same(holders[2], Home.PopupCreate<Menu_ItemListWindow>().Node.Parent);

        // They may end in any order, and the last one still exists for a while after its end.
        holders[1].Destroy();
        Home.LeavePopupNode(holders[2]);
        Assert.Equal((holders[0], true), (Home.GetPopupNode(), Home.IsHeld));
        holders[0].Destroy();
        Assert.Equal((Home.m_PopupNode, false), (Home.GetPopupNode(), Home.IsHeld));
    }

    [Fact]
    public void The_cube_can_be_swiped_after_the_unit_list_was_scrolled()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.TEAM);
        OpenHome();
        Drag(new(540, 560), new(540, 800));
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        Drag(new(400, 1250), new(60, 1250));
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.BATTLE, Home.GetCurrentMenu());
    }

    [Fact]
    public void Rewards_of_a_battle_fly_into_the_header_once()
    {
        (Scene_MenuCube.s_Add_Coin, Scene_MenuCube.s_Add_Star, Scene_MenuCube.s_Add_ArenaPoint) = (21, 2, -12);
        OpenHome();
        Assert.Equal(3 + 2, AppManager.GetPopupNode.AllBelow<Menu_IconFly>().Count());
        Run(5);
        Assert.Empty(AppManager.GetPopupNode.AllBelow<Menu_IconFly>());
        OpenHome();
        Assert.Empty(AppManager.GetPopupNode.AllBelow<Menu_IconFly>());
    }

    /// <summary>Actions that open something over the home, and whether it is still open.</summary>
    public static TheoryData<Action, Func<bool>> ThingsOverTheHome => new()
    {
        { () => PickCard(), () => Home.GetMenuTeam().IsActive_ChangeUnit() },
        { () => PickCard().m_FocusUnit.Click_Used(), () => Home.GetMenuTeam().Is_FocusUnitChangeMode() },
        { () => Home.GetMenuTeam().m_Sort_Dropdown.Open(), () => Home.GetMenuTeam().m_Sort_Dropdown.IsOpen },
        { () => Home.PopMissionListWindow(), () => Home.GetPopupNode().Children.Count > 0 },
        { () => Home.PopRankingWindow(new JumpWords([])), () => Home.GetPopupNode().Children.Count > 0 },
    };

    [Theory]
    [MemberData(nameof(ThingsOverTheHome), DisableDiscoveryEnumeration = true)]
    public void The_back_key_closes_open_windows_and_then_leads_to_the_title(Action open, Func<bool> isOpen)
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.TEAM);
        OpenHome();
        open();
        while (isOpen())
        {
            PressBack();
            Assert.False(AppManager.Instance.IsFade());
            Run(0.2);
        }

        PressBack();
        Assert.True(AppManager.Instance.IsFade());
    }

    [Fact]
    public void Rapid_back_keys_dont_skip_a_chests_rewards()
    {
        OpenHome();
        Home.ClickHisoChest();
        Battle_ResultRewardWindow rewards;
        while ((rewards = _game.World.FindFirst<Battle_ResultRewardWindow>()) is null)
        {
            PressBack();
            Assert.False(AppManager.Instance.IsFade());
        }

        Run(2);
        rewards.EndClose();
        while (rewards.IsAlive())
        {
            PressBack();
            Assert.False(AppManager.Instance.IsFade());
        }
    }

    [Fact]
    public void Rapid_back_keys_lead_to_the_title_only_once_the_home_is_idle()
    {
        OpenHome();
        Home.Queue_GoJump("Tab:SHOP/Pop:ShopCoin");
        while (_game.World.FindFirst<Menu_ShopListWindow>() is null)
        {
            PressBack();
            Assert.False(AppManager.Instance.IsFade());
        }
    }

    private static Menu_Team PickCard()
    {
        Home.GetMenuTeam().OpenSelectMenu(Home.GetMenuTeam().GetListUnitTeam(0));
        return Home.GetMenuTeam();
    }

    private static string Notice() =>
        AppManager.GetPopupNode.FindBelow<Menu_ToastContent>() is { } notice ? notice.m_Text_Message.Text : "";
}
