using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The home with a sample player and no server.</summary>
public sealed class HomeTests : OfflineGameTests
{
    public HomeTests() => Scene_MenuCube.ClrBootMenu();

    private static Scene_MenuCube Home => Scene_MenuCube.Instance;

    [Theory]
    [InlineData(Scene_MenuCube.eMenu.TEAM, Scene_MenuCube.eMenu.SHOP, 0.3)]
    [InlineData(Scene_MenuCube.eMenu.TEAM, Scene_MenuCube.eMenu.GACHA, 0.5)]
    [InlineData(Scene_MenuCube.eMenu.BATTLE, Scene_MenuCube.eMenu.GACHA, 0.5)]
    [InlineData(Scene_MenuCube.eMenu.SHOP, Scene_MenuCube.eMenu.TEAM, 0.3)]
    public void The_cube_turns_the_shorter_way(Scene_MenuCube.eMenu from, Scene_MenuCube.eMenu to, double seconds)
    {
        Scene_MenuCube.SetBootMenu(from);
        Open();
        Home.ChangeMenuTab((int)to);
        Run(seconds - 0.1);
        Assert.Equal(Scene_MenuCube.eMenu.NUM, Home.GetCurrentMenu());
        Run(0.2);
        Assert.Equal(to, Home.GetCurrentMenu());
    }

    [Fact]
    public void Jumps_run_one_after_the_other()
    {
        Open();
        Home.Queue_GoJump("Tab:TEAM/Pop:Nowhere/Sing:Song/Pop/Pop:Information/Tab:SHOP");
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        var news = Assert.Single(Home.GetPopupNode().Children);

        // The window holds up what comes after it.
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        news.Destroy();
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.SHOP, Home.GetCurrentMenu());
    }

    [Fact]
    public void A_jump_says_what_its_window_shows()
    {
        Open();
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
    public void A_page_leads_into_the_menu()
    {
        Open();
        Home.Queue_Push("Pop:Information");
        _game.Frames(1);

        // Nobody sees the window before it pops in.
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
        Open();
        Home.PushBootMenu("Tab:SHOP");
        Open();
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.SHOP, Home.GetCurrentMenu());
        Open();
        Assert.Equal(Scene_MenuCube.eMenu.BATTLE, Home.GetCurrentMenu());
    }

    public static TheoryData<Action, eBattleType, int, int> BattlesAgainstOthers => new()
    {
        { () => Home.ClickBattleStart((int)eBattleType.FREE_MULTI), eBattleType.FREE_MULTI, 0, 0 },
        { () => Home.Click_TournamentBattle(7), eBattleType.TOURNAMENT, 7, 0 },
        { () => Home.Click_LimitedEventBattle(8), eBattleType.LIMITED_EVENT, 8, 0 },
        { () => Home.Click_FriendBattle(owner: true, FriendsCall), eBattleType.FRIEND_MULTI, 9, 100 },
        { () => Home.Click_FriendBattle(owner: false, FriendsCall), eBattleType.FRIEND_MULTI, 9, 0 },
    };

    private static T_TIME_LINE FriendsCall => new() { m_AutoID = 9, m_ReID = (int)eBattleType.FRIEND_MULTI };

    [Theory]
    [MemberData(nameof(BattlesAgainstOthers), DisableDiscoveryEnumeration = true)]
    public void Battles_against_others_begin_with_a_search_that_leads_back(Action start, eBattleType type, int about, int point)
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.STORY);
        Open();
        start();

        // The first of two buttons pressed at once counts.
        Home.ClickBattleStart((int)eBattleType.ARENA);
        var room = AppManager.GameData.GetBattleRoom();
        Assert.Equal((type, 2, about, point), (room.m_BattleType, room.m_GameStage, room.m_GeneralID, room.m_ArenaPoint));

        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        _game.Frames(1);
        Scene_Matching.Instance.OnClickCancel();
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.Equal(Scene_MenuCube.eMenu.STORY, Home.GetCurrentMenu());
    }

    [Fact]
    public void The_arena_says_when_it_gives_no_more_rewards_today()
    {
        Open();
        var matching = AppManager.UserData.m_T_MATCHING;
        matching.m_UpdateDatetime = DateText.Write(AppDateTime.GetNow());
        matching.m_RewardCount = AppConfig.BATTLE_REWARD_LIMIT;
        Home.ClickBattleStart((int)eBattleType.ARENA);
        Run(1);
        var window = Assert.Single(Home.GetPopupNode().Children).Get<Menu_RewardRestWindow>();
        Assert.Contains($" {AppConfig.BATTLE_REWARD_LIMIT} ", window.m_Text_Main.Get<Label>().Text);

        // Without energy nothing is sent, and the player reads why.
        AppManager.UserData.m_T_ITEM = [];
        window.Click_Reset();
        Run(1);
        Home.GetPopupNode().Children[^1].Get<Menu_MessagePopup>().ClickOk();
        Run(1);
        Assert.Contains($"{AppConfig.BATTLE_REWARD_RESET}", Home.GetPopupNode().Children[^1].Get<Menu_MessagePopup>().m_Message.Text);

        window.Click_Start();
        Until(() => Scene_Matching.IsInstance);
    }

    [Fact]
    public void Units_change_places_in_the_deck()
    {
        Open();
        var deck = AppManager.UserData.GetDeckSelect();
        var before = deck.m_UnitID.ToArray();
        var cards = Home.GetMenuTeam().m_Deck_Units.Children.Select(n => n.Get<Menu_Team_Unit>()).ToArray();
        Home.DeckSwapUnit(cards[0], cards[5]);
        Assert.Equal([before[5], before[0]], [deck.m_UnitID[0], deck.m_UnitID[5]]);

        var spare = Home.GetMenuTeam().m_UnitRoot.AllBelow<Menu_Team_Unit>()
            .First(card => card.Node.Active && card.DispType == Menu_Team_Unit.eDispType.LIST);
        var unit = spare.m_UnitInfo.ID;
        Home.DeckSwapUnit(cards[2], spare);
        Assert.Equal(unit, deck.m_UnitID[2]);
        Assert.False(spare.Node.Active);
        Assert.Equal(before.Order(), deck.m_UnitID.Except([unit]).Append(before[2]).Order());
    }

    /// <summary>Also when the first set-up is still on its way.</summary>
    [Fact]
    public void Faces_can_be_set_up_again()
    {
        Open();
        int[] Cards() => [.. Home.GetMenuTeam().Node.AllBelow<Menu_Team_Unit>().Select(card => card.m_UnitInfo?.ID ?? 0).Order()];
        var before = Cards();
        for (var i = 0; i < 3; i++)
        {
            Home.GetMenuTeam().Setup();
            _game.Frames(i);
        }

        Until(() => !AssetBundleSystem.IsBusy());
        _game.Frames(1);
        Assert.Equal(before, Cards());
    }

    [Fact]
    public void Notices_wait_until_the_player_is_home_and_come_one_after_the_other()
    {
        foreach (var (text, end) in new[] { ("first", "2099-01-01 00:00:00"), ("undated", ""), ("second", "2099-01-01 00:00:00") })
        {
            AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = text, m_Datetime = end });
        }

        Scene_MenuCube.SetBootQueue_Push("Pop:Information");
        Open();
        Assert.Equal("", Notice());
        Home.GetPopupNode().DestroyChildren();
        Run(0.5);
        Assert.Equal("first", Notice());
        Run(5);
        Assert.Equal("second", Notice());
        Run(5.5);
        Assert.Equal("", Notice());
        Assert.Equal(0, AppPlayerPrefs.GetToastNum());
    }

    [Fact]
    public void Options_take_effect_at_once()
    {
        Open();
        Home.PopOptionWindow();
        Run(1);
        var options = Home.GetPopupNode().GetBelow<Menu_OptionWindow>();
        options.ClickBtn_Option(1);
        Assert.True(AppManager.Audio.IsMute(eVolGroup.VOL_BGM) && AppManager.Audio.IsMute(eVolGroup.VOL_JINGLE));

        options.ClickBtn_Option(99);
        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        Assert.All(_game.World.FindAll<Bloom>(), bloom => Assert.True(bloom.Enabled));

        AppPlayerPrefs.LoadData();
        Assert.True(AppPlayerPrefs.Data.m_Option_MuteBGM && AppPlayerPrefs.Data.m_Option_PostEffect);
    }

    [Fact]
    public void A_deck_with_an_empty_place_can_be_filled()
    {
        Open();
        var team = Home.GetMenuTeam();
        var deck = AppManager.UserData.GetDeckSlot(1);
        deck.m_UnitID[3] = 0;
        team.DeckSelectedChanged(1);
        Run(1);
        var place = team.m_Deck_Units.Children[3].Get<Menu_Team_Unit>();
        Assert.True(place.m_EventObject.Get<Picture>().TakesTaps);

        Home.DeckSwapUnit(team.m_Deck_Units.Children[0].Get<Menu_Team_Unit>(), place);
        Assert.NotEqual(0, deck.m_UnitID[3]);
        Assert.Equal(0, deck.m_UnitID[0]);
    }

    [Fact]
    public void A_unit_that_has_grown_takes_its_new_place_in_the_list()
    {
        AppPlayerPrefs.Data.m_SortOrder = (int)ESort.eSORT_HP;
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.TEAM);
        Open();
        var before = ListedUnits();
        var weakest = before.First(unit => AppManager.GameData.FindUnitInfo(unit).HpMax > 1);
        AppManager.GameData.FindHaveUnitID(weakest).m_Level = 40;
        Home.RefreshUnit(reload: true);
        Assert.True(Array.IndexOf(ListedUnits(), weakest) > Array.IndexOf(before, weakest));
    }

    [Fact]
    public void A_picked_unit_goes_back_before_the_list_changes()
    {
        Open();
        var team = Home.GetMenuTeam();
        var card = team.m_UnitRoot.AllBelow<Menu_Team_Unit>().First(c => c.Node.Active && c.DispType == Menu_Team_Unit.eDispType.LIST);
        AppManager.UserData.GetDeckSlot(1).m_UnitID[0] = card.m_UnitInfo.ID;
        team.OpenSelectMenu(card);
        team.m_FocusUnit.Click_Used();
        team.DeckSelectedChanged(1);
        Assert.False(team.IsActive_ChangeUnit());
        Assert.False(card.Node.Active);
    }

    [Fact]
    public void A_unit_shows_what_it_gains_when_it_grows()
    {
        Open();
        var unit = AppManager.UserData.FindHaveUnitID(AppManager.UserData.GetSelectedDeckUnitID(0));
        var window = Home.PopProfileUnit(unit);
        Run(1);
        var before = AppManager.GameData.FindUnitInfo(unit.m_UnitID).HpMax;
        window.ClickStepup((int)Menu_Profile_UnitWindow.eStepType.LEVEL_UP);
        Run(0.1);
        var row = window.m_Node_Stepup.GetBelow<Menu_Profile_UnitStepup>();
        Assert.False(row.UpdateApplyLoop());

        // An impatient tap shows everything, the next one closes.
        window.ClickStepupDemoEnd();
        Run(0.1);
        Assert.True(row.UpdateApplyLoop());
        var after = AppManager.GameData.FindUnitInfo(unit.m_UnitID).HpMax;
        Assert.Equal([$"{after}", $"+{after - before}"], new[] { "Value_new", "Plus_new" }.Select(part => row.Node.Find(part).Get<Label>().Text));
        window.ClickStepupDemoEnd();
        Assert.False(window.m_Node_Stepup.Active);
    }

    [Fact]
    public void The_cube_can_be_swiped_after_the_unit_list_was_scrolled()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.TEAM);
        Open();
        Drag(new(540, 560), new(540, 800));
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        Drag(new(400, 1250), new(60, 1250));
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.BATTLE, Home.GetCurrentMenu());
    }

    private static int[] ListedUnits() => [.. Home.GetMenuTeam().m_UnitRoot.AllBelow<Menu_Team_Unit>()
        .Where(card => card.Node.Active && card.DispType == Menu_Team_Unit.eDispType.LIST)
        .OrderBy(card => card.IndexNo)
        .Select(card => card.m_UnitInfo.ID)];

    private static string Notice() =>
        AppManager.GetPopupNode.GetBelow<Menu_ToastContent>() is { } notice ? notice.m_Text_Message.Text : "";

    [Fact]
    public void What_a_battle_brought_flies_into_the_header_once()
    {
        (Scene_MenuCube.s_Add_Coin, Scene_MenuCube.s_Add_Star, Scene_MenuCube.s_Add_ArenaPoint) = (21, 2, -12);
        Open();
        Assert.Equal(3 + 2, AppManager.GetPopupNode.AllBelow<Menu_IconFly>().Count());
        Run(5);
        Assert.Empty(AppManager.GetPopupNode.AllBelow<Menu_IconFly>());
        Open();
        Assert.Empty(AppManager.GetPopupNode.AllBelow<Menu_IconFly>());
    }

    private void Open()
    {
        _game.Open(nameof(AppManager.eScene.MenuCube));
        Run(0.5);
    }

    private void Run(double seconds) => _game.Frames((int)Math.Round(seconds / OfflineGame.FrameTime));

    /// <summary>Scenes load at their own pace.</summary>
    private void Until(Func<bool> condition)
    {
        var patience = DateTime.UtcNow.AddSeconds(60);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < patience, "It never happens.");
            _game.Frames(1);
            Thread.Sleep(1);
        }
    }
}
