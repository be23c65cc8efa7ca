using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Spectators get a small reward.</summary>
public sealed class AudienceTests : IDisposable
{
    private const int Fighter = 1;
    private const int Watcher = 2;

    private readonly Func<DateTime> _clock = RecordContext.Now;
    private readonly Relay _relay = new();
    private readonly Database _database = new(":memory:");
    private readonly BattleStore _battles;
    private readonly Audience _audience;
    private readonly Player _player = new() { Data = { m_UserID = Watcher } };
    private DateTime _now = new(2026, 5, 20, 12, 0, 0);

    public AudienceTests()
    {
        RecordContext.Now = () => _now;
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        tables.FillProcess();
        _battles = new BattleStore(_database);
        _audience = new Audience(_battles, new Rewards(tables, new Random(1)), _relay);
    }

    public void Dispose()
    {
        RecordContext.Now = _clock;
        _database.Dispose();
    }

    [Fact]
    public async Task Watching_a_battle_is_rewarded_once_and_up_to_five_times_a_day()
    {
        for (var battle = 1; battle <= 6; battle++)
        {
            Assert.Equal(battle <= 5, await Watch());
        }

        _now = _now.AddDays(1);
        Assert.True(await Watch());
    }

    [Theory]
    [InlineData(false, 60, Watcher)]
    [InlineData(true, 5, Watcher)]
    [InlineData(true, 60, Fighter)]
    public async Task Absent_fighting_and_brief_spectators_get_no_reward(bool isThere, int seconds, int player)
    {
        _player.Data.m_UserID = player;
        Assert.False(await Watch(isThere, seconds));
    }

    /// <summary>
    /// Lets a battle be fought while the player watches. Returns whether that was rewarded, and checks that it only happens once.
    /// </summary>
    private Task<bool> Watch(bool isThere = true, int seconds = 60) => _database.InTransaction(() =>
    {
        _now = _now.AddMinutes(1);
        var room = $"{_now:yyyyMMddHHmmss}_{Fighter:D8}";
        var battle = new Battle { ReporterID = Fighter };
        (battle.Start.m_RoomName, battle.Start.m_UserID) = (room, Fighter);
        _battles.Add(battle);
        _relay.Enter(new RelayMember { UserID = Fighter }, new NullListener()).CreateRoom(room, [], 0);
        if (isThere && _player.ID != Fighter)
        {
            _relay.Enter(new RelayMember { UserID = Watcher }, new NullListener()).JoinRoom(room, 0);
        }

        _now = _now.AddSeconds(seconds);
        var thanks = _audience.Thank(_player, room);
        Assert.Empty(_audience.Thank(_player, room));
        return thanks.Count > 0;
    });
}
