using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class EventBattlesTests
{
    [Fact]
    public void An_event_restarts_every_year_and_uncollected_rewards_are_kept()
    {
        var now = new DateTime(2027, 1, 31, 12, 0, 0);
        RecordContext.Now = () => now;
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        var events = new EventBattles(tables, new Rewards(tables, new Random(7)));
        var player = new Player();
        var first = events.For(player)!.Event;
        Assert.True(events.CountWin(player, first.m_EventID, now));
        Assert.True(events.CountWin(player, first.m_EventID, now));
        Assert.NotEmpty(events.Collect(player, 0, first.m_EventID));
        Assert.Empty(events.TakeLeft(player));

        // The next event has begun, but the capsules are still waiting.
        now = now.AddDays(1);
        Assert.Equal(first.m_EventID, events.For(player)!.Event.m_EventID);
        Assert.Empty(events.TakeLeft(player));

        now = now.AddDays(3);
        Assert.NotEqual(first.m_EventID, events.For(player)!.Event.m_EventID);
        Assert.Single(events.TakeLeft(player), prize => prize is { m_ApplyID: ITEM_ID.COIN, m_ApplyNum: >= 300 });
        Assert.Empty(events.TakeLeft(player));

        now = new DateTime(2028, 1, 31, 12, 0, 0);
        var second = events.For(player)!.Event;
        Assert.True(second.m_EventID > first.m_EventID);
        Assert.Equal(first.m_HelpUnitID, second.m_HelpUnitID);
        Assert.Equal(0, EventBattles.ProgressOf(player, second.m_EventID).m_WinPoint);
    }

    [Fact]
    public void Steps_are_collected_once_in_order_and_late_battles_add_none()
    {
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        var events = new EventBattles(tables, new Rewards(tables, new Random(7)));
        var banner = events.Banners.First(row => row.m_ID == M_EVENT_BANNER.LimitedBattle);
        events.Banners.RemoveAll(row => row != banner);
        Runs(fromDay: -1, toDay: 1);

        var player = new Player();
        var began = RecordContext.Now();
        Assert.True(events.CountWin(player, banner.m_SubID, began));
        Assert.Throws<Refusal>(() => Collect(1));
        Assert.NotEmpty(Collect(0));
        Assert.Throws<Refusal>(() => Collect(0));

        // The event ends while the second battle is fought.
        Runs(fromDay: -2, toDay: -1);
        Assert.True(events.CountWin(player, banner.m_SubID, began.AddDays(-1.5)));
        Assert.False(events.CountWin(player, banner.m_SubID, began));

        Assert.Equal(0, events.PriceOf(new Battle { Type = eBattleType.LIMITED_EVENT, ContestID = banner.m_SubID, Started = DateText.Write(began) }));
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
