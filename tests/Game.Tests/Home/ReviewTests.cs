using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class ReviewTests : OfflineGameTests
{
    private const int AfterRank = 22;

    [Fact]
    public void Players_are_asked_for_a_review_once_when_the_home_is_idle()
    {
        CMS_SYSTEM_DICT.Instance.Find(AfterRank).m_SystemStatus = 1;
        OpenHome();
        RequestStoreReview.Request(RequestStoreReview.eCheckType.ARENA_RANKUP);
        Run(0.2);
        Home.GetPopupNode().GetBelow<Menu_ReviewWindow>().ClickClose();
        Run(1);
        RequestStoreReview.Request(RequestStoreReview.eCheckType.ARENA_RANKUP);
        Run(0.2);
        Assert.Empty(Home.GetPopupNode().Children);
        AppPlayerPrefs.LoadData();
        Assert.True(AppPlayerPrefs.StoreReviewFlag);
    }

    [Fact]
    public void A_disabled_reason_drops_the_reasons_after_it_too()
    {
        CMS_SYSTEM_DICT.Instance.Find(AfterRank).m_SystemStatus = 1;
        OpenHome();
        RequestStoreReview.Request(RequestStoreReview.eCheckType.STORY_CHAPTER_CLEAR);
        RequestStoreReview.Request(RequestStoreReview.eCheckType.ARENA_RANKUP);
        Run(0.5);
        Assert.Empty(Home.GetPopupNode().Children);
    }
}
