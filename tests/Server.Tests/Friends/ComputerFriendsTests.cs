using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Where nobody else plays, friends are those that the computer plays.</summary>
public sealed class ComputerFriendsTests : IDisposable
{
    private const int Chip = 10010;

    private readonly Database _database = new(":memory:");

    public void Dispose() => _database.Dispose();

    [Fact]
    public void One_who_gave_nothing_at_first_gives_once_on_a_later_day()
    {
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        tables.FillProcess();
        var mood = new Mood();
        var (players, friends) = (new PlayerStore(_database), new FriendStore(_database));
        var requests = new ItemRequests(
            players, friends, new TimeLine(_database, friends), new Missions(tables, new Rewards(tables, mood)), mood);
        var player = players.Add(new Player());
        friends.Link(player.ID, 1, T_FRIEND.eStatus.FRIEND, T_FRIEND.eStatus.FRIEND);

        Assert.True(requests.Ask(player, Chip));
        Assert.Equal(0, player.Data.m_T_REQUEST_ITEM.m_Value);
        mood.IsKind = true;
        requests.GiveFromComputers(player);
        requests.GiveFromComputers(player);
        Assert.Equal(M_ITEM_DICT.Instance.Find(Chip)!.GetDonationItemNum(), player.Data.m_T_REQUEST_ITEM.m_Value);
    }

    private sealed class Mood : Random
    {
        public bool IsKind { get; set; }

        public override int Next(int maxValue) => IsKind ? 0 : maxValue - 1;
    }
}
