using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class TimeGiftTests : OfflineGameTests
{
    [Theory]
    [InlineData(3, 179.5, 0, 0.5)]
    [InlineData(3, 181, 1, 0)]
    [InlineData(3, 390, 2, 0)]
    [InlineData(3, 541, 3, 0)]
    [InlineData(0, 100, 0, -100)]
    public void Every_full_interval_fills_a_chest(int hours, double minutesAgo, int chests, double minutesLeft)
    {
        var gift = TimeGift.Of(new GIFT_DATA
        {
            m_M_GIFT = new M_GIFT { m_RequirementWork = hours },
            m_T_BLOCK = new T_BLOCK { m_UpdateDatetime = DateText.Write(AppDateTime.GetNow().AddMinutes(-minutesAgo)) },
        });
        Assert.Equal(chests, gift.Chests);
        Assert.Equal(minutesLeft, gift.Left.TotalMinutes, tolerance: 0.1);
    }

    [Fact]
    public void A_visitor_without_anything_to_give_cannot_be_tapped()
    {
        ChangeAnswers("TimeList", _ => "{}");
        OpenHome();
        Assert.False(Home.GetHisoUFO().m_RaycastTarget.TakesTaps);
    }

    [Fact]
    public void The_visitor_gives_its_chest_once_then_shows_a_countdown()
    {
        OpenHome();
        Run(3);
        var visitor = Home.GetHisoUFO();
        Assert.True(visitor.m_NodeChest[0].Active);
        _game.Tap("Balloon");
        Until(() => Home.GetPopupNode().Parent.FindBelow<Battle_ResultRewardWindow>() is not null);
        Home.GetPopupNode().Parent.GetBelow<Battle_ResultRewardWindow>().EndClose();
        Run(2);
        Assert.True(visitor.m_NodeTime.Active);
        Assert.False(visitor.m_RaycastTarget.TakesTaps);
    }
}
