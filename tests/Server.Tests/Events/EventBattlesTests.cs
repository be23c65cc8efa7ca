using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class EventBattlesTests
{
    /// <summary>As on a server that was started at the end of 2026 and runs on.</summary>
    [Fact]
    public void On_every_day_of_the_next_years_there_is_one_event_one_featured_machine_and_a_mission_for_a_while()
    {
        var day = new DateTime(2026, 12, 26, 12, 0, 0);
        RecordContext.Now = () => day;
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        var events = new EventBattles(tables, new Rewards(tables, new Random(7)));
        var (missions, machines) = (tables.Rows<M_QUEST>(), tables.Rows<M_GACHA>());
        for (; day.Year < 2030; day = day.AddDays(1))
        {
            // February's things end on the 28th.
            var open = day is { Month: 2, Day: 29 } ? 0 : 1;
            Assert.Equal((day, open), (day, events.Banners.Count(banner => banner.m_ID == M_EVENT_BANNER.LimitedBattle && banner.IsOpen)));
            Assert.Equal((day, open), (day, missions.Count(row => row.m_EndDatetime != "" && DateText.IsNowWithin(row.m_StartDatetime, row.m_EndDatetime))));
            Assert.Equal((day, 1), (day, machines.Count(
                row => row.m_GachaType == M_GACHA.eType.PICKUP && DateText.IsNowWithin(row.m_StartDatetime, row.m_EndDatetime))));
            Assert.NotNull(events.For(new Player()));
        }
    }

    [Fact]
    public void An_event_begins_anew_every_year_and_what_was_left_of_the_last_one_is_kept()
    {
        var now = new DateTime(2027, 1, 31, 12, 0, 0);
        RecordContext.Now = () => now;
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        var events = new EventBattles(tables, new Rewards(tables, new Random(7)));
        var player = new Player();
        var first = events.For(player)!.Event;
        Assert.True(events.CountWin(player, first.m_EventID));
        Assert.Empty(events.TakeLeft(player));

        // The next one has begun, but the capsules still lie there.
        now = now.AddDays(1);
        Assert.Equal(first.m_EventID, events.For(player)!.Event.m_EventID);
        Assert.Empty(events.TakeLeft(player));

        now = now.AddDays(3);
        Assert.NotEqual(first.m_EventID, events.For(player)!.Event.m_EventID);
        Assert.Contains(events.TakeLeft(player), prize => prize is { m_ApplyID: ITEM_ID.COIN, m_ApplyNum: >= 300 });
        Assert.Empty(events.TakeLeft(player));

        now = new DateTime(2028, 1, 31, 12, 0, 0);
        var second = events.For(player)!.Event;
        Assert.True(second.m_EventID > first.m_EventID);
        Assert.Equal(first.m_HelpUnitID, second.m_HelpUnitID);
        Assert.Equal(0, EventBattles.ProgressOf(player, second.m_EventID).m_WinPoint);
    }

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
