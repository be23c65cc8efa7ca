namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class StoryTests : IDisposable
{
    private readonly Func<DateTime> _clock = RecordContext.Now;

    public StoryTests()
    {
        RecordContext.Now = () => new DateTime(2026, 3, 10, 12, 0, 0);
    }

    public void Dispose() => RecordContext.Now = _clock;

    [Theory]
    [InlineData(0, "零")]
    [InlineData(1, "一")]
    [InlineData(10, "十")]
    [InlineData(11, "十一")]
    [InlineData(21, "二十一")]
    [InlineData(110, "百十")]
    [InlineData(1000, "千")]
    [InlineData(10000, "一万")]
    [InlineData(20105, "二万百五")]
    [InlineData(100000000, "一億")]
    [InlineData(-3, "")]
    public void Numbers_are_written_in_kanji(long number, string text) => Assert.Equal(text, M_STORY_BATTLE.toKansuji(number));

    [Fact]
    public void Chapters_are_open_up_to_the_first_that_is_missing_or_not_released()
    {
        var story = new M_STORY_BATTLE_LIST();
        Assert.Equal(1, story.GetOpenMax());

        story.InitList(
        [
            new() { m_Chapter = 2, m_StartDatetime = "2026-03-10 12:00:00" },
            new() { m_Chapter = 3 },
            new() { m_Chapter = 4, m_StartDatetime = "2026-03-10 12:00:01" },
            new() { m_Chapter = 5 }
        ]);
        Assert.Equal(3, story.GetOpenMax());
    }

    [Theory]
    [InlineData("", "", "", "", M_EVENT_BANNER.eState.OPEN)]
    [InlineData("2026-03-01 00:00:00", "2026-03-11 00:00:00", "", "", M_EVENT_BANNER.eState.COMING_SOON)]
    [InlineData("", "2026-03-11 00:00:00", "", "", M_EVENT_BANNER.eState.NONE)]
    [InlineData("", "", "2026-03-09 00:00:00", "", M_EVENT_BANNER.eState.NONE)]
    [InlineData("", "", "2026-03-09 00:00:00", "2026-03-12 00:00:00", M_EVENT_BANNER.eState.END)]
    public void A_banners_state_follows_the_time(string soon, string start, string end, string erasing, M_EVENT_BANNER.eState state)
    {
        var banner = new M_EVENT_BANNER
        {
            m_ComingSoonDatetime = soon,
            m_StartDatetime = start,
            m_EndDatetime = end,
            m_ErasingDatetime = erasing
        };

        Assert.Equal(state, banner.GetTimeState());
    }
}
