using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server.Tests;

/// <summary>Players can only hold a limited number of each item.</summary>
public sealed class SurplusTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmoor-surplus-").FullName;
    private readonly Rewards _rewards = new(GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance), new Random(7));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Items_beyond_the_limit_wait_as_a_present_until_there_is_room()
    {
        using var database = new Database(Path.Combine(_folder, "players.db"));
        var box = new PresentBox(database, _rewards);
        var player = new PlayerStore(database).Add(new Player());
        var most = M_ITEM_DICT.Instance.Find(ITEM_ID.STAR)!.m_Max;
        Holdings.Record(player, ITEM_ID.STAR).m_Num = most - 4;

        var given = new[] { 3, 5, 1 }.Select(stars => Rewards.GrantItem(player, ITEM_ID.STAR, stars));
        Assert.Equal([(3, 3), (0, 5), (1, 1)], given.Select(reward => (reward.m_ApplyNum, reward.GetTotalNum())));
        Assert.Equal(most, player.Data.GetHaveItemNum(ITEM_ID.STAR));
        Assert.True(player.Data.IsNewsFlag(NEWS_FLAG_PRESENT));

        box.AddKept(player);
        box.AddKept(player);
        var present = Assert.Single(box.Page(player.ID, isReceived: false, 0).Presents);
        Assert.Null(box.Take(player, present));

        Holdings.Pay(player, ITEM_ID.STAR, 5);
        Assert.Equal(5, Assert.Single(box.Take(player, present)!).m_ApplyNum);
        Assert.Equal(most, player.Data.GetHaveItemNum(ITEM_ID.STAR));
        Assert.False(box.HasAny(player.ID));
    }

    [Fact]
    public void A_missions_ticket_can_be_taken_while_there_is_no_room_for_the_stars_that_come_with_it()
    {
        using var database = new Database(Path.Combine(_folder, "players.db"));
        var box = new PresentBox(database, _rewards);
        var player = new PlayerStore(database).Add(new Player());
        Holdings.Record(player, ITEM_ID.STAR).m_Num = M_ITEM_DICT.Instance.Find(ITEM_ID.STAR)!.m_Max;
        player.Uncollected.AddRange(new[] { ITEM_ID.STAR, ITEM_ID.EXCHANGE_TICKET, ITEM_ID.COIN }.Select(
            item => new M_GIFT_REWARD { m_ApplyType = eApplyType.ITEM, m_ApplyID = item, m_ApplyNum = 1 }));

        box.AddKept(player);
        var given = box.Page(player.ID, isReceived: false, 0).Presents.SelectMany(present => box.Take(player, present) ?? []);
        Assert.Equal([ITEM_ID.EXCHANGE_TICKET, ITEM_ID.COIN], given.Select(reward => reward.m_ApplyID));
        Assert.True(box.HasAny(player.ID));
    }

    [Fact]
    public void Capsules_that_could_not_be_opened_become_presents_that_open()
    {
        using var database = new Database(Path.Combine(_folder, "players.db"));
        var box = new PresentBox(database, _rewards);
        var player = new PlayerStore(database).Add(new Player());
        Holdings.Record(player, ITEM_ID.OMAKE_CAPSULE).m_Num = 3;

        box.AddKept(player);
        box.Take(player, Assert.Single(box.Page(player.ID, isReceived: false, 0).Presents));
        Assert.InRange(player.Data.GetCoin(), 3 * 80, 3 * 140);
        Assert.Equal(0, player.Data.GetHaveItemNum(ITEM_ID.OMAKE_CAPSULE));
    }
}
