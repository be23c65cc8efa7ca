using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The grove in which units are raised.</summary>
public sealed class GrowthTests : OfflineGameTests
{
    [Fact]
    public void A_level_up_shows_its_gains_takes_the_price_and_offers_the_next()
    {
        var unit = OwnUnit();
        var view = Open(unit, Menu_Profile_UnitWindow.eStepType.LEVEL_UP);
        var (level, coins, hp) = (unit.m_Level, AppManager.UserData.GetCoin(), HpOf(unit));
        Assert.Equal([$"LV {level}", $"LV {level + 1}"], [view.m_Text_Before.Text, view.m_Text_After.Text]);

        view.ClickStepup();
        Run(0.5);
        view.ClickStepup();
        PressBack();
        Assert.Equal(level + 1, unit.m_Level);
        Assert.True(AppManager.UserData.GetCoin() < coins);
        Run(1);

        // An impatient tap shows all new values immediately.
        var row = view.m_Node_Stepup.Node.AllBelow<Menu_Profile_UnitStepup>().First(change => change.Node.ActiveInTree);
        view.ClickEventSkip();
        Run(0.2);
        Assert.Equal($"{HpOf(unit)}", row.m_Value_new.Text);
        Assert.Equal(($"+{HpOf(unit) - hp}", 0), (row.m_Plus.Text, row.m_Plus.Get<Group>().Opacity));
        Assert.True(view.m_Btn_Ok.Node.Active);

        view.ClickStepup();
        Run(0.1);
        Assert.Equal($"LV {level + 2}", view.m_Text_After.Text);
        Assert.False(row.UpdateApplyLoop());
        PressBack();
        Run(1);
        Assert.False(view.IsAlive());
    }

    [Fact]
    public void A_checkbox_selects_all_steps_and_the_button_takes_them()
    {
        var unit = OwnUnit();
        var view = Open(unit, Menu_Profile_UnitWindow.eStepType.LEVEL_UP);
        var one = view.m_Text_After.Text;
        _game.Tap("Btn_Max");
        var all = view.m_Text_After.Text;
        Assert.NotEqual(one, all);
        Run(1);
        _game.Tap("OK_CANCEL/Btn_Cancel");
        Run(1);
        Assert.Equal(one, view.m_Text_After.Text);

        _game.Tap("Btn_Max");
        Run(1);
        _game.Tap("OK_CANCEL/Btn_OK");
        Run(1);
        Assert.Equal(all, $"LV {unit.m_Level}");
    }

    /// <summary>Which needn't be that of the title above it.</summary>
    [Theory]
    [InlineData(Menu_Profile_UnitWindow.eStepType.LIMIT_UP, "btnCstatus_LimitUp")]
    [InlineData(Menu_Profile_UnitWindow.eStepType.LEVEL_UP, "btnCstatus_Levelup")]
    [InlineData(Menu_Profile_UnitWindow.eStepType.SKILL_UP, "btnCstatus_SkillUp")]
    public void The_button_has_the_text_that_the_server_gives_it(Menu_Profile_UnitWindow.eStepType type, string label)
    {
        var unit = OwnUnit();
        M_MESSAGE_MULTI_DICT.UI.Find(label).m_Text_EN = "Do it";
        Assert.Equal("Do it", Open(unit, type).m_Btn_Ok_Text.Text);
    }

    [Fact]
    public void Missing_items_are_shown_and_disable_the_button()
    {
        var unit = OwnUnit();
        AppManager.UserData.FindHaveItemID(ITEM_ID.COIN).m_Num = 1;
        var view = Open(unit, Menu_Profile_UnitWindow.eStepType.LEVEL_UP);
        Assert.False(view.m_Btn_Ok.Node.Get<Picture>().TakesTaps);
        var coins = view.m_ItemNode.Node.AllBelow<CostBox>().First(cost => cost.Node.Active);
        Assert.True(coins.m_Help.Active);
        coins.m_Cost.ClickCost();
        Run(1);
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_ItemSearchPopup>());
    }

    /// <summary>And not how many there are.</summary>
    [Fact]
    public void A_level_up_says_that_it_raises_the_level_of_called_units()
    {
        const int herald = 60;
        OpenHome();
        var view = Open(AppManager.UserData.FindHaveUnitID(herald), Menu_Profile_UnitWindow.eStepType.LEVEL_UP);
        Assert.Contains(view.m_Node_Stepup.Node.AllBelow<Menu_Profile_UnitStepup>(), row => row.Node.ActiveInTree && row.m_Title.Text == "Summon level");
    }

    [Fact]
    public void A_new_class_has_its_own_window()
    {
        OpenHome();
        var unit = AppManager.UserData.m_T_UNIT.First(unit =>
        {
            var info = new UNIT_INFO();
            info.SetDataParam(unit);
            return new GrowthStep(info, Menu_Profile_UnitWindow.eStepType.LIMIT_UP, AppManager.UserData).CanPay;
        });
        var view = Open(unit, Menu_Profile_UnitWindow.eStepType.LIMIT_UP);
        view.ClickStepup();
        Until(() => AppManager.GetPopupNode.FindBelow<Menu_AutoClassUpWindow>() is not null);
        Assert.False(view.m_Btn_Ok.Node.Active);
        Until(() => AppManager.GetPopupNode.FindBelow<Menu_AutoClassUpWindow>() is null);
        Run(0.1);
        Assert.True(view.m_Btn_Ok.Node.Active);
    }

    [Fact]
    public void Growing_doesnt_end_a_boost()
    {
        AppManager.UserData.SwapHaveItem(new T_ITEM { m_ItemID = ITEM_ID.BOOST_COIN, m_Num = 1, m_ExpireDatetime = "2099-01-01 00:00:00" });
        GrowthAnswer.Take(new SERVER_TASK_UNIT_PROFILE(20) { m_T_ITEM_LIST = [new T_ITEM { m_ItemID = ITEM_ID.BOOST_COIN, m_Num = 2 }] });
        var boost = AppManager.UserData.FindHaveItemID(ITEM_ID.BOOST_COIN);
        Assert.Equal((2, true), (boost.m_Num, boost.IsRunning));
    }

    /// <summary>The server only recovers them when they are needed.</summary>
    [Fact]
    public void Growing_doesnt_take_recovered_stars()
    {
        var last = DateText.Write(RecordContext.Now().AddHours(-2.5));
        T_ITEM Stars() => new() { m_ItemID = ITEM_ID.STAR, m_Num = 3, m_ExpireDatetime = last };
        AppManager.UserData.SwapHaveItem(Stars());
        Assert.Equal(5, AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR));
        GrowthAnswer.Take(new SERVER_TASK_UNIT_PROFILE(20) { m_T_ITEM_LIST = [Stars()] });
        Assert.Equal(5, AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR));
    }

    [Fact]
    public void Badges_change_only_when_the_server_tells_them()
    {
        AppManager.UserData.m_T_USER_PROFILE.m_NewsFlag = 1;
        GrowthAnswer.Take(new SERVER_TASK_UNIT_PROFILE(20));
        Assert.Equal(1u, AppManager.UserData.m_T_USER_PROFILE.m_NewsFlag);
        GrowthAnswer.Take(new SERVER_TASK_UNIT_PROFILE(20) { m_NewsFlag = 2 });
        Assert.Equal(2u, AppManager.UserData.m_T_USER_PROFILE.m_NewsFlag);
    }

    private T_UNIT_DATA OwnUnit()
    {
        OpenHome();
        return AppManager.UserData.FindHaveUnitID(AppManager.UserData.GetSelectedDeckUnitID(0));
    }

    private static int HpOf(T_UNIT_DATA unit) => AppManager.GameData.FindUnitInfo(unit.m_UnitID).HpMax;

    private Menu_Profile_UnitWindow_Step Open(T_UNIT_DATA unit, Menu_Profile_UnitWindow.eStepType type)
    {
        var window = Home.PopProfileUnit(unit);
        Run(1);
        window.ClickGrow((int)type);
        Run(1);
        return Home.GetPopupNode().FindBelow<Menu_Profile_UnitWindow_Step>();
    }
}
