using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>What the game's tables offer over the years.</summary>
public class CalendarTests
{
    /// <summary>As on a server that was started at the end of 2026 and keeps running.</summary>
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
            Assert.Equal((day, 1), (day, events.Banners.Count(banner => banner.m_ID == M_EVENT_BANNER.LimitedBattle && banner.IsOpen)));
            Assert.Equal((day, 1), (day, missions.Count(
                row => row.m_EndDatetime != "" && DateText.IsNowWithin(row.m_StartDatetime, row.m_EndDatetime))));
            Assert.Equal((day, 1), (day, machines.Count(
                row => row.m_GachaType == M_GACHA.eType.PICKUP && DateText.IsNowWithin(row.m_StartDatetime, row.m_EndDatetime))));
            Assert.NotNull(events.For(new Player()));
        }
    }

    [Fact]
    public void An_emblem_from_an_earlier_year_is_not_sold_again_and_brings_energy_when_it_is_won()
    {
        const int festivalLight = 102;
        RecordContext.Now = () => new DateTime(2027, 12, 24, 12, 0, 0);
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        var rewards = new Rewards(tables, new Random(7));
        var shop = new ShopRules(tables, rewards);
        var player = new Player();
        Assert.True(IsSold());
        Assert.Equal(eApplyType.EMBLEM, rewards.Grant(player, eApplyType.EMBLEM, festivalLight, 1).Single().m_ApplyType);
        Assert.False(IsSold());
        Assert.Equal(ITEM_ID.ENERGY_FREE, rewards.Grant(player, eApplyType.EMBLEM, festivalLight, 1).Single().m_ApplyID);

        bool IsSold() => shop.Products(player, eShopType.SPECIAL).Exists(product => product.m_M_SHOP.IsFindApply(eApplyType.EMBLEM, festivalLight));
    }
}
