using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>
/// A battle of two or four over the relay and bad lines, in this process and without a clock: every client compares what it sees with the
/// others after every tick. Somebody's line is away for ten seconds, and nobody's hands rest meanwhile.
/// </summary>
public sealed class RelayTrial
{
    private const int StepsToMeet = 2000;
    private const int StepsToPlay = 20000;
    private const int LatestAbsence = 4000;
    private const int LengthOfAbsence = 300;

    private readonly Relay _relay = new();
    private readonly TrialLine[] _lines;
    private readonly TrialClient[] _clients;
    private readonly int _absence;

    public RelayTrial(int seed, int people)
    {
        _lines = [.. Enumerable.Range(1, people).Select(user => new TrialLine(_relay, user, new Random(seed + user)))];
        Until(() => Array.TrueForAll(_lines, line => line.IsInLobby), StepsToMeet);
        var room = $"20260101000000_{1:D8}";
        _lines[0].Client.CreateRoom(room, new() { [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN });
        Until(() => _lines[0].Client.Room is not null, StepsToMeet);
        foreach (var line in _lines.Skip(1))
        {
            line.Client.JoinRoom(room, people);
            Until(() => line.Client.Room is not null, StepsToMeet);
        }

        Until(() => Array.TrueForAll(_lines, line => line.Client.Room.Members.Length == people), StepsToMeet);
        _clients = [.. _lines.Select((line, no) => new TrialClient(line.Client, seed, no, people / 2))];
        _absence = new Random(seed).Next(LatestAbsence);
    }

    /// <summary>Ticks that all clients have gone through.</summary>
    public int Ticks => _clients.Min(client => client.Context.Ticks);

    /// <summary>Plays to the end. Says where the clients part; null when they have seen the same battle.</summary>
    public string Play()
    {
        for (var step = 0; step < StepsToPlay; step++)
        {
            if (step == _absence)
            {
                _lines[step % _lines.Length].FallSilent(LengthOfAbsence);
            }

            Step();
            foreach (var client in _clients)
            {
                client.Player.Step(client.Manager.IsWaiting);

                // Whoever is ahead waits for a moment, as on a slower computer, so that no tick is left out.
                if (client.Context.Ticks == Ticks)
                {
                    client.Manager.FixedUpdate();
                }
            }

            if (FindDifference() is { } difference)
            {
                return difference;
            }

            if (Array.TrueForAll(_clients, client => client.Context.EndOfTheMatch))
            {
                return null;
            }
        }

        return $"The battle hasn't ended after {Ticks} ticks.";
    }

    private string FindDifference()
    {
        foreach (var client in _clients)
        {
            if (client.Manager.IsOpponentTimeOut())
            {
                return $"Tick {client.Context.Ticks}: a client has given the others up.";
            }

            if (client.Context.Referee is { } referee
                && (referee.Cheat is not null || referee.HasGivenUp || client.Context.Players.Exists(player => referee.CountRefused(player) > 0)))
            {
                return $"Tick {client.Context.Ticks}: a fair player is accused.";
            }

            if (client.Context.Ticks == _clients[0].Context.Ticks
                && BattleDifference.Find(_clients[0].Context, client.Context) is { } difference)
            {
                return difference;
            }
        }

        return null;
    }

    private void Until(Func<bool> condition, int steps)
    {
        for (var step = 0; !condition(); step++)
        {
            if (step > steps)
            {
                throw new TimeoutException("The players don't meet.");
            }

            Step();
        }
    }

    private void Step()
    {
        _relay.Pass(TimeSpan.FromSeconds(Measure.FixedDeltaTime));
        Array.ForEach(_lines, line => line.Step());
    }

    /// <summary>One client of the battle. Its player leaves it to the computer now and then.</summary>
    private sealed class TrialClient
    {
        public TrialClient(RelayClient client, int seed, int no, int playersPerTeam)
        {
            var decks = Enumerable.Range(0, playersPerTeam).SelectMany(i => RandomDecks.Of(seed + i)).ToArray();
            var settings = new BattleSettings { Seed = (uint)seed + 1, PlayersPerTeam = playersPerTeam };
            Context = ComputerBattle.MakeClient(settings, 1, decks, eGameMode.HUMAN, no);
            Manager = new SimpleSyncManager(Context, client);
            Manager.SyncStart();
            Player = new HastyPlayer(Context.Players[no], seed + no);
        }

        public BattleContext Context { get; }

        public SimpleSyncManager Manager { get; }

        public HastyPlayer Player { get; }
    }
}
