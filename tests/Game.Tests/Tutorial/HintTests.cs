using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Screens that explain themselves to a player who has just finished the tutorial.</summary>
public sealed class HintTests : OfflineGameTests
{
    private Menu_OneshotTutorial Hint => _game.World.FindAll<Menu_OneshotTutorial>().FirstOrDefault(hint => hint.IsRunning);

    private static T_USER_PROFILE Profile => AppManager.UserData.m_T_USER_PROFILE;

    [Fact]
    public void Hints_are_shown_only_on_the_first_visits()
    {
        _game.ComeAsBeginner(eTutorial.END);
        OpenHome();
        Home.PopupNode_CloseAll();
        for (var visit = 0; visit < 3; visit++)
        {
            Menu_OneshotTutorial.Create(EMessageType.eTeam001);
            Assert.Equal(M_MESSAGE_MULTI_DICT.GetText($"mesTutorial_OneShot_Team_00{visit + 1}"), Read());
        }

        Menu_OneshotTutorial.Create(EMessageType.eTeam001);
        Run(0.5);
        Assert.Null(Hint);
        Assert.Equal(0b111, Profile.m_OneshotTutorialFlag);
    }

    [Fact]
    public void Hints_wait_for_each_other_and_one_lost_with_its_scene_is_shown_later()
    {
        _game.ComeAsBeginner(eTutorial.END);
        OpenHome();
        Menu_OneshotTutorial.Create(EMessageType.eRankUp001);
        Menu_OneshotTutorial.Create(EMessageType.eRankUp002);
        Run(0.5);
        OpenHome();
        Menu_OneshotTutorial.Create(EMessageType.eOption001);

        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesTutorial_OneShot_RankUp_002"), Read());
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesTutorial_OneShot_Options_001"), Read());
        Assert.Null(Hint);
    }

    [Fact]
    public void A_notice_opens_the_friends_only_while_no_hint_is_shown()
    {
        _game.ComeAsBeginner(eTutorial.END);
        OpenHome();
        Home.PopupNode_CloseAll();
        Run(0.5);
        var notice = Menu_ToastContent.Create(AppManager.GetPopupNode, [new Menu_ToastData { m_Message = "news", m_IsEnableGoButton = true }]);
        Run(1);
        Assert.True(notice.m_Btn_Go.GetBelow<Picture>().TakesTaps);

        Menu_OneshotTutorial.Create(EMessageType.eShop001);
        Run(0.5);
        Assert.False(notice.m_Btn_Go.GetBelow<Picture>().TakesTaps);
        notice.Click_Jump();
        Assert.Null(Menu_FriendWindow.Opened);
    }

    [Fact]
    public void A_notice_closes_a_units_page_in_front_of_the_friends()
    {
        OpenHome();
        ScreenCalls.ShowUnit(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 2 });
        Run(1);
        Menu_ToastContent.Create(AppManager.GetPopupNode, [new Menu_ToastData { m_IsEnableGoButton = true }]).Click_Jump();
        Run(1);
        Assert.NotNull(Menu_FriendWindow.Opened);
        Assert.Null(_game.World.FindFirst<Menu_Profile_UnitWindow>());
    }

    [Fact]
    public void A_window_above_the_homes_windows_has_its_hint_in_front_of_it()
    {
        _game.ComeAsBeginner(eTutorial.END);
        OpenHome();
        Home.PopupNode_CloseAll();
        ScreenCalls.ShowUnit(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 2 });
        Run(1);
        _game.World.FindFirst<Menu_Profile_UnitWindow>().ClickFeatureDialogIcon();
        Until(() => Hint is not null);
        Run(0.5);
        var chart = _game.World.FindFirst<Menu_FeatureDiagramWindow>();
        Assert.Equal(
            [chart.Node, Hint.Node, Hint.Node.Get<Menu_TutorialCommon>().m_EventGuide.Node], chart.Node.Parent.Children.TakeLast(3));

        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesTutorial_OneShot_Correlations_001"), Read());
        PressBack();
        Run(0.5);
        Assert.False(chart.IsAlive());
    }

    /// <summary>The teacher's text, which the player then closes.</summary>
    private string Read()
    {
        Until(() => Hint is not null);
        Run(0.6);
        var guide = Hint.Node.Get<Menu_TutorialCommon>().m_EventGuide;
        var text = guide.m_Text_List[(int)Event_Battle_Guide.eAnimType.HISO_MESSAGE].Text;
        guide.HISO_MESSAGE_Click();
        Run(1);
        return text;
    }
}
