using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The boards on the fairground, and the badge that leads there.</summary>
public sealed class FairgroundTests : OfflineGameTests
{
    private static Menu_SpecialWindow Window => Home.GetPopupNode().FindBelow<Menu_SpecialWindow>();

    private static List<Menu_SpecialContent> Boards => [.. Window.Node.AllBelow<Menu_SpecialContent>().Where(board => board.Node.Active)];

    [Fact]
    public void The_mark_disappears_when_all_has_been_seen()
    {
        OpenWindow<Menu_SpecialWindow>(home => home.ClickSpecialWindowStart());
        Assert.NotNull(Home.TagFind_GetActive("BATCH_SPECIAL"));
        var news = Boards.Where(board => board.m_Batch.m_Mark.Active).ToList();
        Assert.Equal(2, news.Count);
        foreach (var board in news)
        {
            Assert.True(AppPlayerPrefs.Data.m_SpecialBatch);
            _game.Tap(board.Node.Name);
            Run(0.5);
            Assert.False(board.m_Batch.m_Mark.Active);
            Home.GetPopupNode().Children[^1].Destroy();
            Run(0.5);
        }

        Assert.Null(Home.TagFind_GetActive("BATCH_SPECIAL"));
        OpenHome();
        Assert.Null(Home.TagFind_GetActive("BATCH_SPECIAL"));
    }

    [Fact]
    public void Prizes_are_marked_new_until_they_are_collected()
    {
        _game.ComeBackLater(24);
        (AppPlayerPrefs.Data.m_IsReadDurn, AppPlayerPrefs.Data.m_ReadEventBattleID) = (true, 2);
        OpenWindow<Menu_SpecialWindow>(home => home.ClickSpecialWindowStart());
        _game.Tap(Boards.Single(board => board.m_Batch.m_Mark.Active).Node.Name);
        Run(2);
        Assert.True(AppPlayerPrefs.Data.m_SpecialBatch);
        _game.Tap("Btn_Collect");
        Run(1);
        _game.Tap("Tap");
        Run(1.5);
        PressBack();
        Run(1);
        Assert.DoesNotContain(Boards, board => board.m_Batch.m_Mark.Active);

        // The home is refreshed after every purchase and reward.
        Home.RefreshAll();
        Assert.Null(Home.TagFind_GetActive("BATCH_SPECIAL"));
        Assert.False(AppPlayerPrefs.Data.m_SpecialBatch);
    }

    [Theory]
    [InlineData("2027-01-30", "True eb_0101_0001b_en, False eb_0101_0002a_en")] // running, and upcoming
    [InlineData("2027-02-02", "True eb_0101_0001c_en, True eb_0101_0002b_en")] // ended with prizes left, and running
    [InlineData("2028-01-02", "True eb_0101_0001b_en")] // a year later
    public void Boards_show_open_coming_and_past_events(string day, string expected)
    {
        _game.ComeBackLater((DateTime.Parse(day, CultureInfo.InvariantCulture).AddHours(12) - RecordContext.Now()).TotalHours);
        OpenWindow<Menu_SpecialWindow>(home => home.ClickSpecialWindowStart());
        Assert.Equal(
            expected + ", True eb_0002_0000b_en, True eb_0100_0000b_en, True eb_0001_0000b_en",
            string.Join(", ", Boards.Select(board => $"{board.m_Image_Banner.TakesTaps} {board.m_Image_Banner.Sprite.Name}")));
    }

    /// <summary>Other servers number their offers differently, and announce them all.</summary>
    [Theory]
    [InlineData(M_EVENT_BANNER.Crossover)]
    [InlineData(M_EVENT_BANNER.Competitions)]
    [InlineData(M_EVENT_BANNER.FreeBattle)]
    [InlineData(M_EVENT_BANNER.LimitedBattle)]
    [InlineData(M_EVENT_BANNER.Link)]
    public void Offers_without_a_picture_show_that_of_their_kind(int kind)
    {
        OpenWindow<Menu_SpecialWindow>(home => home.ClickSpecialWindowStart());
        Boards[0].Setup(
            new M_EVENT_BANNER_PLUS { m_ID = kind, m_SubID = 77, m_State = (int)M_EVENT_BANNER.eState.COMING_SOON }, Window, isLast: false);
        Assert.Equal($"eb_{kind:D4}_0000b_en", Boards[0].m_Image_Banner.Sprite.Name);
    }

    [Fact]
    public void The_board_of_team_battles_leads_to_the_search()
    {
        OpenWindow<Menu_SpecialWindow>(home => home.ClickSpecialWindowStart());
        _game.Tap(Boards.Single(board => board.m_Image_Banner.Sprite.Name.StartsWith("eb_0100", StringComparison.Ordinal)).Node.Name);
        Run(2);
        Assert.Equal(nameof(AppManager.eScene.Matching), _game.World.ActiveScene.Name);
    }

    [Fact]
    public void Reading_an_older_event_keeps_newer_ones_read()
    {
        OpenHome();
        AppPlayerPrefs.Data.m_ReadEventBattleID = 7;
        SpecialNews.Read(new M_EVENT_BANNER_PLUS { m_ID = M_EVENT_BANNER.LimitedBattle, m_SubID = 5 });
        Assert.Equal(7, AppPlayerPrefs.Data.m_ReadEventBattleID);
    }
}
