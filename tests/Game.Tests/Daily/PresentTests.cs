using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game.Tests;

public sealed class PresentTests : OfflineGameTests
{
    [Fact]
    public void Letters_can_be_opened_singly_or_by_the_page()
    {
        var window = OpenWindow<Menu_PresentBoxWindow>(home => home.PopPresentBoxWindow());
        Assert.Equal("1/2", window.m_PageText.Text);
        var energy = AppManager.UserData.GetHaveItemNum(ITEM_ID.ENERGY_FREE);
        var scrolled = window.m_Lists[0].Node.Get<ScrollView>();
        scrolled.VerticalPosition = 0;
        window.Node.AllBelow<Menu_PresentContent>().First(letter => letter.m_Text_Coment.Text == "From your gem pack").Click();
        Run(2);
        var given = Home.GetPopupNode().Parent.FindBelow<Menu_PresentGetWindow>();
        Assert.Equal("From your gem pack", given.m_ReasonText.Text);
        Assert.Equal(energy + 10, AppManager.UserData.GetHaveItemNum(ITEM_ID.ENERGY_FREE));
        given.EndClose();
        Run(1);
        Assert.Equal(0, scrolled.VerticalPosition);

        window.ClickReceivePage();
        Run(1);
        Assert.Equal("1/1", window.m_PageText.Text);
        window.ClickReceivePage();
        Run(1);
        Assert.True(window.m_NothingText.Active);
        Assert.False(window.m_PageNode.Active);
        Assert.False(AppManager.UserData.IsNewsFlag(NEWS_FLAG_PRESENT));
    }

    [Fact]
    public void The_server_may_repeat_neither_the_letters_nor_what_was_in_them()
    {
        ChangeAnswers("Receive", _ => """{"m_PresentCount":1}""");
        var window = OpenWindow<Menu_PresentBoxWindow>(home => home.PopPresentBoxWindow());
        window.ClickReceivePage();
        Run(1);
        Assert.Null(Home.GetPopupNode().Parent.FindBelow<Menu_PresentGetWindow>());
        Assert.False(window.m_NothingText.Active);
        Assert.True(AppManager.UserData.IsNewsFlag(NEWS_FLAG_PRESENT));
    }

    /// <summary>Not every server goes back by itself.</summary>
    [Fact]
    public void The_first_page_can_be_reached_when_the_second_is_empty()
    {
        ChangeAnswers("Receive", _ => """{"m_PresentCount":1,"m_PresentList":[],"m_PageData":{"m_PageNow":1,"m_PageMax":1}}""");
        var window = OpenWindow<Menu_PresentBoxWindow>(home => home.PopPresentBoxWindow());
        window.ClickPage(1);
        Run(1);
        window.ClickReceivePage();
        Run(1);
        _game.Tap(window.m_PageLeft.Name);
        Run(1);
        Assert.False(window.m_NothingText.Active);
    }

    [Fact]
    public void A_present_shows_all_that_is_in_it_on_its_paper()
    {
        const int things = 12;
        OpenHome();
        var present = new PRESENT_DATA();
        present.m_T_PRESENT.m_ApplyTypeArray = [.. Enumerable.Repeat(eApplyType.ITEM, things)];
        present.m_T_PRESENT.m_ApplyIDArray = [.. Enumerable.Repeat(ITEM_ID.STAR, things)];
        present.m_T_PRESENT.m_ApplyNumArray = [.. Enumerable.Repeat(1, things)];
        var window = Home.PopupCreate<Menu_PresentConfirmWindow>();
        window.Setup(present);
        Run(1);
        Assert.All(window.Node.AllBelow<Small_Prize>().Where(prize => prize.Node.ActiveInTree), prize => AssertOnPaper(window, prize.Node));
    }
}
