using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Impatient players, who tap again before they see what the first tap opens.</summary>
public sealed class QuickTapsTests : OfflineGameTests
{
    [Theory]
    [InlineData("options", "Menu_OptionWindow.ClickBtn_Option(98)", "Menu_OptionWindow.ClickBtn_Option(99)")]
    [InlineData("home", "Scene_MenuCube.ClickProfile", "Scene_MenuCube.ClickProfile")]
    [InlineData("ranking", "Menu_RankingContent.ClickProfile", "Menu_RankingContent.ClickProfile")]
    public void Two_taps_open_one_window(string where, string first, string second)
    {
        OpenHome();
        Action open = where switch
        {
            "options" => () => Home.PopOptionWindow(),
            "ranking" => () => Home.PopRankingWindow(new JumpWords([])),
            _ => () => { },
        };
        open();
        Run(2);
        var places = new[] { first, second }
            .Select(call => _game.World.Taps.FindClickable().First(one => one.Key.Calls.Contains(call)).Value)
            .ToArray();
        var before = Count();
        Array.ForEach(places, Tap);
        Run(1);
        Assert.Equal(before + 1, Count());
    }

    [Fact]
    public void Quick_taps_on_the_headers_counters_open_only_one_stall()
    {
        OpenHome();
        foreach (var counter in new[] { "Energy", "Coin", "Energy" })
        {
            Tap(_game.World.Taps.FindClickable().Single(one => one.Key.Calls.Contains($"Scene_MenuCube.Click_Shortcut_{counter}")).Value);
        }

        Until(() => _game.World.FindFirst<Menu_ShopListWindow>()?.IsOpenEnd() == true);
        PressBack();
        Run(1);
        Assert.Equal(0, Count());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_tap_accepts_only_one_friend(bool isUpdated)
    {
        var window = OpenWindow<Menu_FriendWindow>(home => home.PopFriendWindow());
        window.m_TabMain.Turn(1);
        Run(1);
        _game.Tap("Lists/Tab_3");
        Run(0.5);
        var requests = AppManager.UserData.m_FRIEND_INFO.m_NumPending;
        Assert.True(requests > 1);
        var place = PlaceOf("Btn_Accept");
        Tap(place);
        Run(0.1);
        if (isUpdated)
        {
            window.TaskReload();
        }

        Run(0.1);
        Tap(place);
        Run(1);
        Assert.Equal(requests - 1, AppManager.UserData.m_FRIEND_INFO.m_NumPending);
    }

    /// <summary>The button for an arena battle lies below the rewards.</summary>
    [Theory]
    [InlineData(0.6)]
    [InlineData(0.9)]
    public void A_tap_too_many_on_rewards_starts_no_battle(double pause)
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.BATTLE);
        OpenHome();
        var place = PlaceOf("Btn_Arena");
        var rewards = Home.PopupCreate<Battle_ResultRewardWindow>();
        rewards.SetupAll([new M_REWARD_APPLY { m_ApplyType = eApplyType.ITEM, m_ApplyID = ITEM_ID.COIN, m_ApplyNum = 5 }], "mesBattle_Rewards_Title");
        Run(3);
        Tap(place);
        Run(pause);
        Assert.False(rewards.IsAlive());
        Tap(place);
        Run(1);
        Assert.True(Scene_MenuCube.IsInstance && Home.GetPopupNode().Children.Count == 0);
    }

    /// <summary>Also when the second one comes late, as from a slow hand.</summary>
    [Theory]
    [InlineData(false, 35)]
    [InlineData(true, 0)]
    public void Two_taps_in_one_place_spend_no_energy(bool inArena, int aboveMiddle)
    {
        _game.ComeAs(beginner: null, hoursLater: 0, (player, _) =>
        {
            player.Data.m_T_MATCHING.m_UpdateDatetime = DateText.Write(AppDateTime.GetNow());
            player.Data.m_T_MATCHING.m_RewardCount = AppConfig.BATTLE_REWARD_LIMIT;
        });
        OpenHome();
        if (inArena)
        {
            Home.PopupCreate<Menu_RewardRestWindow>().Setup(() => { });
        }
        else
        {
            _game.Tap("Slot_0");
        }

        Run(1);
        var held = AppManager.UserData.GetEnergy();
        var place = PlaceOf("Btn_Energy") + new Vector2(0, aboveMiddle);
        Tap(place);
        Run(1);
        Assert.Contains($" {held}", _game.World.FindFirst<Menu_MessagePopup>().m_Message.Text);
        Tap(place);
        Run(1);
        Until(() => AppManager.Server.IsIdle);
        Assert.Equal(held, AppManager.UserData.GetEnergy());
    }

    [Fact]
    public void Only_its_button_closes_an_error_message()
    {
        OpenHome();
        AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, "The line is broken", eRecoveryMode.NONE);
        Run(2);
        Tap(new Vector2(380, 100));
        PressBack();
        Run(2);
        Assert.True(AppManager.Instance.IsPopupMessage());
        _game.Tap("Btn_OK_Page");
        Run(1);
        Assert.False(AppManager.Instance.IsPopupMessage());
    }

    private Vector2 PlaceOf(string name) =>
        ShownNodes.Named(_game.World, name).Select(node => ShownNodes.TapPlace(_game.World, node)).First(place => place is not null)!.Value;

    private void Tap(Vector2 place)
    {
        Press(place);
        var pointer = Devices.Pointer;
        (pointer.IsDown, pointer.WasReleased) = (false, true);
        _game.Frames(1);
        pointer.WasReleased = false;
    }

    private int Count() => _game.World.FindAll<Menu_PopupWindowBase>().Count();
}
