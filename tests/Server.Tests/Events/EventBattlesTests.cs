using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class EventBattlesTests
{
    [Fact]
    public void Steps_are_collected_once_and_in_their_order_and_wins_after_the_end_add_none()
    {
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        var events = new EventBattles(tables, new Rewards(tables, new Random(7)));
        var banner = events.Banners.First(row => row.m_ID == M_EVENT_BANNER.LimitedBattle);
        events.Banners.RemoveAll(row => row != banner);
        Runs(fromDay: -1, toDay: 1);

        var player = new Player();
        Assert.True(events.CountWin(player, banner.m_SubID));
        Assert.True(events.CountWin(player, banner.m_SubID));
        Assert.Throws<Refusal>(() => Collect(1));
        Assert.NotEmpty(Collect(0));
        Assert.Throws<Refusal>(() => Collect(0));

        Runs(fromDay: -2, toDay: -1);
        Assert.False(events.CountWin(player, banner.m_SubID));
        Assert.Equal(eOfferNews.PRIZES, events.NewsFor(player, banner));
        Assert.NotEmpty(Collect(1));
        Assert.Throws<Refusal>(() => Collect(2));

        List<M_REWARD_APPLY> Collect(int step) => events.Collect(player, step, banner.m_SubID);

        void Runs(int fromDay, int toDay)
        {
            var now = RecordContext.Now();
            banner.m_ComingSoonDatetime = banner.m_StartDatetime = DateText.Write(now.AddDays(fromDay));
            banner.m_EndDatetime = DateText.Write(now.AddDays(toDay));
            banner.m_ErasingDatetime = DateText.Write(now.AddDays(toDay + 2));
        }
    }
}
