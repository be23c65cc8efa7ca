using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public sealed class GivingTests : IDisposable
{
    private const int FighterChip = 10010;

    private readonly string _folder = Directory.CreateTempSubdirectory("quillmoor-giving-").FullName;
    private readonly Func<DateTime> _clock = RecordContext.Now;

    public void Dispose()
    {
        RecordContext.Now = _clock;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_player_can_give_sixty_times_a_day()
    {
        var now = new DateTime(2026, 5, 20, 12, 0, 0);
        RecordContext.Now = () => now;
        var random = new Random(7);
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        using var database = new Database(Path.Combine(_folder, "players.db"));
        var (players, friends) = (new PlayerStore(database), new FriendStore(database));
        var timeLine = new TimeLine(database, friends);
        var requests = new ItemRequests(players, friends, timeLine, new Missions(tables, new Rewards(tables, random)), random);
        var (giver, friend) = (players.Add(new Player()), players.Add(new Player()));
        friends.Link(giver.ID, friend.ID, T_FRIEND.eStatus.FRIEND, T_FRIEND.eStatus.FRIEND);
        Holdings.Record(giver, FighterChip).m_Num = 1000;

        Assert.Equal(60, Enumerable.Range(0, 70).Count(_ => Gives()));
        now = now.AddDays(1);
        Assert.True(Gives());

        bool Gives() => requests.Give(giver, timeLine.Add(new T_TIME_LINE
        {
            m_UserID = friend.ID,
            m_Action = T_TIME_LINE.eAction.ITEM_REQUEST_START,
            m_ReID = FighterChip,
            m_Reference = 20,
            m_String = "2027-01-01 00:00:00"
        }).m_AutoID) is not null;
    }
}
