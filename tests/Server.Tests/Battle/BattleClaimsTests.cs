using Quillmoor.Records;
using static Quillmoor.Server.eBattleResult;

namespace Quillmoor.Server.Tests;

/// <summary>Two players report how the battle between them ended.</summary>
public sealed class BattleClaimsTests
{
    private const string Room = "20260520120000_00000001";

    private readonly Relay _relay = new();
    private readonly Database _database = new(":memory:");
    private readonly BattleStore _battles;
    private readonly BattleClaims _claims;

    public BattleClaimsTests()
    {
        _battles = new BattleStore(_database);
        _claims = new BattleClaims(_relay, _battles, patience: TimeSpan.FromMilliseconds(40));
    }

    [Theory]
    [InlineData(true, WIN, true, LOSE, WIN, LOSE)]
    [InlineData(true, DRAW, true, DRAW, DRAW, DRAW)]
    [InlineData(true, WIN, true, WIN, null, null)]
    [InlineData(true, WIN, true, null, null, null)]
    [InlineData(true, WIN, false, null, WIN, null)]
    [InlineData(true, WIN, false, WIN, WIN, LOSE)]
    [InlineData(false, WIN, false, WIN, null, null)]
    [InlineData(false, WIN, false, null, WIN, null)]
    public async Task A_result_counts_unless_present_players_contradict_it(
        bool isAdaThere, eBattleResult ada, bool isBeaThere, eBattleResult? bea, eBattleResult? adasResult, eBattleResult? beasResult)
    {
        Enter(1, isAdaThere);
        Enter(2, isBeaThere);
        var (adas, beas) = await _database.InTransaction(() => (Begin(1), Begin(2)));
        var heard = await _database.InTransaction(() => _claims.Hear(adas, ada));
        if (bea is { } word)
        {
            await await _database.InTransaction(() => _claims.Hear(beas, word));
        }

        await heard;
        Assert.Equal(adasResult, await _database.InTransaction(() => _claims.Settle(adas)));
        if (bea is { } said)
        {
            Assert.Equal(beasResult, await _database.InTransaction(() => _claims.Settle(beas)));
        }
    }

    /// <summary>The first two fight the others; "-" is a player who has left, or whose battle doesn't count.</summary>
    [Theory]
    [InlineData("WIN WIN WIN LOSE", "WIN WIN LOSE LOSE")]
    [InlineData("WIN WIN WIN WIN", "- - - -")]
    [InlineData("WIN - WIN WIN", "- - - -")]
    public async Task One_liar_among_four_is_outvoted_but_two_are_not(string words, string results)
    {
        var said = words.Split(' ').Select(word => Enum.TryParse<eBattleResult>(word, out var result) ? result : (eBattleResult?)null).ToArray();
        for (var i = 0; i < said.Length; i++)
        {
            Enter(i + 1, stays: said[i] is not null);
        }

        var battles = await _database.InTransaction(() => said.Select((_, i) => Begin(i + 1, team: i / 2)).ToArray());
        await Task.WhenAll(battles.Where((_, i) => said[i] is not null).Select(async battle =>
            await await _database.InTransaction(() => _claims.Hear(battle, said[battle.PlayerID - 1]!.Value))));
        var settled = await _database.InTransaction(() =>
            battles.Select((battle, i) => said[i] is not null ? _claims.Settle(battle) : null).ToArray());
        Assert.Equal(results, string.Join(' ', settled.Select(result => result?.ToString() ?? "-")));
    }

    /// <summary>Ada's partner has left. The opponents' victory may be counted before her report, or after it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_defeat_after_the_partner_left_costs_nothing(bool isVictoryCounted)
    {
        for (var player = 1; player <= 4; player++)
        {
            Enter(player, stays: player != 2);
        }

        var battles = await _database.InTransaction(() => Enumerable.Range(1, 4).Select(player => Begin(player, team: (player - 1) / 2)).ToArray());
        await Task.WhenAll(new[] { battles[0], battles[2], battles[3] }.Select(async battle =>
            await await _database.InTransaction(() => _claims.Hear(battle, battle == battles[0] ? LOSE : WIN, 2))));
        if (isVictoryCounted)
        {
            await _database.InTransaction(() => { _battles.Finish(battles[2], WIN); return true; });
        }

        Assert.Equal(DRAW, await _database.InTransaction(() => _claims.Settle(battles[0])));
    }

    /// <summary>Bea's client stays in the room and keeps sending.</summary>
    [Theory]
    [InlineData(true, LOSE, false, WIN)]
    [InlineData(true, WIN, false, null)]
    [InlineData(true, null, true, WIN)]
    [InlineData(false, LOSE, false, WIN)]
    [InlineData(false, WIN, false, LOSE)]
    public async Task A_silent_opponent_delays_a_victory_but_not_for_ever(bool isAdaThere, eBattleResult? bea, bool isLongAgo, eBattleResult? result)
    {
        Enter(1, stays: true);
        Enter(2, stays: true);
        if (!isAdaThere)
        {
            _relay.Enter(new RelayMember { UserID = 1 }, new NullListener());
        }

        var (adas, beas) = await _database.InTransaction(() => (Begin(1), Begin(2)));
        await await _database.InTransaction(() => _claims.Hear(adas, WIN));
        Assert.True(await _database.InTransaction(() => _claims.IsOpen(adas)));

        // However often a player asks, the waiting time only passes once.
        Assert.True((await _database.InTransaction(() => _claims.Hear(adas, WIN))).IsCompleted);
        if (bea is { } word)
        {
            await await _database.InTransaction(() => _claims.Hear(beas, word));
        }

        if (isLongAgo)
        {
            beas.Started = DateText.Write(RecordContext.Now() - BattleStore.LongestBattle);
            await _database.InTransaction(() => { _battles.Save(beas); return true; });
        }

        Assert.False(await _database.InTransaction(() => _claims.IsOpen(adas)));
        Assert.Equal(result, await _database.InTransaction(() => _claims.Settle(adas)));
    }

    /// <summary>The relay keeps a broken connection for a while after its player is gone.</summary>
    [Fact]
    public async Task An_opponent_gone_silent_before_a_victory_has_lost()
    {
        Enter(1, stays: true);
        Enter(2, stays: true);
        var (adas, beas) = await _database.InTransaction(() => (Begin(1), Begin(2)));
        _relay.Pass(TimeSpan.FromSeconds(12));
        await await _database.InTransaction(() => _claims.Hear(adas, WIN, beas.PlayerID));

        Assert.Equal(WIN, await _database.InTransaction(() => _claims.Settle(adas)));
        Assert.Equal([beas.PlayerID], await _database.InTransaction(() => _claims.Deserters(adas).ConvertAll(battle => battle.PlayerID)));
    }

    /// <summary>The server was unreachable, and all connections were lost.</summary>
    [Fact]
    public async Task A_disconnected_player_cannot_report_others_as_deserters()
    {
        Enter(1, stays: false);
        Enter(2, stays: false);
        var adas = await _database.InTransaction(() => (Begin(1), Begin(2)).Item1);
        await await _database.InTransaction(() => _claims.Hear(adas, WIN, 2));

        Assert.Equal(WIN, await _database.InTransaction(() => _claims.Settle(adas)));
        Assert.Empty(await _database.InTransaction(() => _claims.Deserters(adas)));
    }

    /// <summary>The winner's report was put off, as the other was still there.</summary>
    [Fact]
    public async Task After_a_restart_of_the_server_the_loser_cannot_have_won()
    {
        Enter(1, stays: true);
        Enter(2, stays: true);
        var (adas, beas) = await _database.InTransaction(() => (Begin(1), Begin(2)));
        await await _database.InTransaction(() => _claims.Hear(adas, WIN));

        var restarted = new BattleClaims(new Relay(), _battles, patience: TimeSpan.Zero);
        await await _database.InTransaction(() => restarted.Hear(beas, WIN));
        Assert.Equal(LOSE, await _database.InTransaction(() => restarted.Settle(beas)));
        Assert.Equal(WIN, await _database.InTransaction(() => restarted.Settle(adas)));
    }

    [Fact]
    public async Task A_spectator_cannot_dispute_a_victory()
    {
        await _relay.Enter(new RelayMember { UserID = 1 }, new NullListener()).CreateRoom(Room, [], 0);
        await _relay.Enter(new RelayMember { UserID = 2 }, new NullListener()).JoinRoom(Room, below: 0);
        var (adas, beas) = await _database.InTransaction(() => (Begin(1), Begin(2)));
        var heard = await _database.InTransaction(() => _claims.Hear(beas, WIN));
        await await _database.InTransaction(() => _claims.Hear(adas, WIN));
        await heard;

        Assert.Equal(WIN, await _database.InTransaction(() => _claims.Settle(adas)));
        Assert.Equal(LOSE, await _database.InTransaction(() => _claims.Settle(beas)));
    }

    private void Enter(int user, bool stays)
    {
        var seat = _relay.Enter(new RelayMember { UserID = user }, new NullListener());
        if (user == 1)
        {
            seat.CreateRoom(Room, new() { [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN }, 0);
        }
        else
        {
            seat.JoinRoom(Room, 4);
        }

        if (!stays)
        {
            seat.Leave();
        }
    }

    private Battle Begin(int user, int? team = null)
    {
        var battle = new Battle { ReporterID = user };
        battle.Start.m_RoomName = Room;
        battle.Start.m_UserID = user;
        battle.Start.m_TeamID = team ?? user;
        _battles.Add(battle);
        battle.Started = DateText.Write(RecordContext.Now() - Fights.Length);
        _battles.Save(battle);
        return battle;
    }
}
