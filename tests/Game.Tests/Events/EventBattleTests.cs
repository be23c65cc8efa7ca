using Newtonsoft.Json.Linq;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>The limited battle's path up the mountain. The sample player has won three steps and received one.</summary>
public sealed class EventBattleTests : OfflineGameTests
{
    private static Menu_EventBattle_window Window => Home.GetPopupNode().FindBelow<Menu_EventBattle_window>();

    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static int Received => Window.m_Steps.Count(step => step.m_Received.Active);

    [Fact]
    public void Won_capsules_open_in_turn_and_the_next_step_costs_stars()
    {
        OpenHome();
        var stars = AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR);
        Home.Queue_Call("Pop:LimitedEventBattle");
        Assert.Equal([2, 3], OpenCapsules(2));
        Assert.True(Window.m_Steps[3].m_Light.Active);
        Assert.Equal(3, Window.m_RewardItemList.Node.AllBelow<Small_Prize>().Count(prize => prize.Node.ActiveInTree));

        AppManager.UserData.FindHaveItemID(ITEM_ID.STAR).m_Num = 1;
        Window.ClickBattleStart();
        Run(1);
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_LackWarningWindow>());
        PressBack();
        Run(0.5);

        AppManager.UserData.FindHaveItemID(ITEM_ID.STAR).m_Num = stars;
        Window.ClickBattleStart();
        Until(() => !Scene_MenuCube.IsInstance);
        var battle = AppManager.GameData.Battle;
        Assert.Equal((eBattleType.LIMITED_EVENT, 1), (battle.Room.m_BattleType, battle.Room.m_GeneralID));
        Assert.Equal((3, 8), (battle.EVENT_BATTLE_LIMIT_DATA.BattleNum, battle.EVENT_BATTLE_LIMIT_DATA.PowerLimitLevel));

        // The player returns to the mountain.
        OpenHome();
        Until(() => Window is not null);
    }

    [Fact]
    public void Prizes_arrive_although_the_server_only_names_them()
    {
        OpenHome();
        ChangeAnswers("EventBattle", data => data.Replace("\"m_T_ITEM\"", "\"m_Unknown\"", StringComparison.Ordinal));
        var owned = AppManager.UserData.m_T_ITEM.Sum(item => item.m_Num);
        Home.Queue_Call("Pop:LimitedEventBattle");
        OpenCapsules(2);
        Assert.True(AppManager.UserData.m_T_ITEM.Sum(item => item.m_Num) > owned);
    }

    [Fact]
    public void Event_units_help_in_battle_and_its_battles_can_be_watched_without_them()
    {
        OpenHome();

        // Both the list of helpers and the computer's deck have an empty place.
        ChangeAnswers("EventBattle", data => data.Replace("]\",\"m_HelpUnitID\"", ",0]\",\"m_HelpUnitID\"", StringComparison.Ordinal));
        ChangeAnswers("Matching", data => data.Replace("\"m_Deck\":[", "\"m_Deck\":[{\"m_UnitID\":0},", StringComparison.Ordinal));
        Home.Queue_Call("Pop:LimitedEventBattle");
        OpenCapsules(2);
        Window.ClickBattleStart();
        Until(() => Scene_Battle.IsInstance && Scene.m_Node_Chat.FindDeep("rental") is { ActiveInTree: true });
        var cards = Scene.m_Node_Chat.FindDeep("rental").AllBelow<Menu_IconCommon>().Count(card => card.Node.ActiveInTree);
        Assert.Equal((2, Scene.Plan.Seats[0].Units.Count - 3), (Scene.Plan.Helpers, cards));

        new BattleNextDoor(_game, PracticeBattle.Make("type=LIMITED_EVENT")).Visit(_game, seconds: 1);
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
    }

    [Fact]
    public void An_event_that_has_ended_still_gives_its_prizes_before_the_next_opens()
    {
        const int hoursToFebruary = 818;
        _game.ComeBackLater(hoursToFebruary);
        var fairground = OpenWindow<Menu_SpecialWindow>(home => home.ClickSpecialWindowStart());
        var board = fairground.Node.AllBelow<Menu_SpecialContent>().First(offer => offer.Node.Active);
        Assert.True(board.m_Batch.m_Mark.Active);
        _game.Tap(board.Node.Name);
        Until(() => Window?.m_EndText.Active == true);
        Assert.False(Window.m_BattleButton.GetBelow<Picture>().TakesTaps);
        Assert.Equal([2, 0], OpenCapsules(2));
        Assert.False(Window.m_EndText.Active);
        Assert.True(Window.m_BattleButton.GetBelow<Picture>().TakesTaps);
        PressBack();
        Run(1);
        Assert.False(board.m_Image_Banner.TakesTaps || board.m_Batch.m_Mark.Active);
    }

    [Theory]
    [InlineData("m_StartTime")]
    [InlineData("m_EndTime")]
    public void An_event_without_its_times_is_over(string missing)
    {
        OpenHome();
        ChangeAnswers("EventBattle", data => data.Replace($"\"{missing}\"", "\"m_Unknown\"", StringComparison.Ordinal));
        Home.Queue_Call("Pop:LimitedEventBattle");
        OpenCapsules(2);
        Assert.True(Window.m_EndText.Active);
        Assert.False(Window.m_BattleButton.GetBelow<Picture>().TakesTaps);
    }

    [Fact]
    public void An_event_with_more_steps_than_the_mountain_can_be_won_to_its_end()
    {
        OpenHome();
        var received = 6;
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call =>
        {
            if (call["api"] != "EventBattle")
            {
                return rules(call);
            }

            if (call[AppConfigParam.MODE] == nameof(SERVER_TASK_EVENT_BATTLE.Mode.GetReward))
            {
                received++;
                return rules(new(call) { [AppConfigParam.MODE] = nameof(SERVER_TASK_EVENT_BATTLE.Mode.GetStartUpData) });
            }

            var answer = rules(call);
            var data = JObject.Parse(answer.Data);
            data["m_M_EventBattle"]["m_RewardTypeJson"] = "[10,10,10,10,10,10,10,10]";
            data["m_M_EventBattle"]["m_HelpUnitTable"] = "[0]";
            data["m_T_EventBattle"]["m_WinPoint"] = 7;
            data["m_T_EventBattle"]["m_GetGift"] = received;
            return answer with { Data = data.ToString() };
        };
        Home.Queue_Call("Pop:LimitedEventBattle");
        OpenCapsules(1);
        Assert.Equal(7, received);
        Assert.True(Window.m_Steps[^1].m_Light.Active);
        Assert.False(Window.m_Goal.Node.Active);
        Assert.True(Window.m_BattleButton.GetBelow<Picture>().TakesTaps);
    }

    /// <summary>The boards of the game's permanent events lead back to them.</summary>
    [Theory]
    [InlineData("Pop:Mission", "Menu_MissionListWindow")]
    [InlineData("Pop:LimitedEventBattle", "WebViewPopup")]
    public void The_events_banner_opens_the_link_of_its_board_or_the_news(string link, string window)
    {
        var fairground = OpenWindow<Menu_SpecialWindow>(home => home.ClickSpecialWindowStart());
        fairground.Visit(new M_EVENT_BANNER_PLUS { m_ID = M_EVENT_BANNER.LimitedBattle, m_SubID = 1, m_BannerLink = link });
        OpenCapsules(2);
        Window.ClickBanner();
        Until(() => Home.FindPopup(window) is not null);
    }

    /// <summary>Taps through capsules and rewards. Returns the number of received steps after each.</summary>
    private List<int> OpenCapsules(int count)
    {
        var received = new List<int>();
        for (var i = 0; i < count; i++)
        {
            Until(() => Home.Node.AllBelow<Battle_ResultRewardWindow>().Any());
            var rewards = Home.Node.FindBelow<Battle_ResultRewardWindow>();
            Run(2);
            rewards.EndClose();
            Until(() => !rewards.IsAlive());
            Run(0.2);
            Until(AppManager.Server.IsTaskEnd);
            received.Add(Received);
        }

        Run(3);
        Assert.Empty(Home.Node.AllBelow<Event_Treasure_Capsule>());
        return received;
    }
}
