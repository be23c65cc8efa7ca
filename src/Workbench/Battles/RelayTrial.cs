using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>
/// A battle of two or four over the relay with bad connections, in this process and without a clock. After every tick the clients' states
/// are compared. One player's connection is interrupted for ten seconds, while all keep playing.
/// </summary>
public sealed class RelayTrial
{
    private const int StepsToMeet = 2000;
    private const int StepsToPlay = 20000;
    private const int LatestAbsence = 4000;
    private const int UsualAbsence = 300;
    private const int BetweenAbsences = 60;

    /// <summary>No battle is over earlier, whatever the units' strength: the others have to notice a long absence.</summary>
    private const int EarliestEnd = 2200;

    private static readonly string Room = $"20260101000000_{1:D8}";

    private readonly Relay _relay = new();
    private readonly TrialLine[] _lines;
    private readonly List<TrialClient> _clients;
    private readonly List<RelaySeat> _crowd = [];
    private readonly int _absence;
    private readonly int _lengthOfAbsence;
    private readonly int _absences;

    /// <param name="absence">Steps for which one player's connection is interrupted.</param>
    /// <param name="absences">How often that happens, with a short while in between.</param>
    /// <param name="crowd">Number of spectators that send as much as they can.</param>
    public RelayTrial(int seed, int people, int absence = UsualAbsence, int absences = 1, int crowd = 0)
    {
        _absences = absences;
        _lengthOfAbsence = absence;
        _lines = [.. Enumerable.Range(1, people).Select(user => new TrialLine(_relay, user, new Random(seed + user)))];
        Until(() => Array.TrueForAll(_lines, line => line.IsInLobby), StepsToMeet);
        _lines[0].Client.CreateRoom(Room, new() { [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN });
        Until(() => _lines[0].Client.Room is not null, StepsToMeet);
        foreach (var line in _lines.Skip(1))
        {
            line.Client.JoinRoom(Room, people);
            Until(() => line.Client.Room is not null, StepsToMeet);
        }

        Until(() => Array.TrueForAll(_lines, line => line.Client.Room?.Members.Length == people), StepsToMeet);
        _clients = [.. _lines.Select((line, no) => new TrialClient(line.Client, seed, no, people / 2))];
        var total = absence * absences;
        _absence = new Random(seed).Next(total > UsualAbsence ? Math.Max(EarliestEnd - total, 1) : LatestAbsence);
        _lines[0].Client.SetProperty(RoomProperties.ACCEPTANCE, RelayConnectManager.AcceptanceText(eAcceptance.START));
        Until(() => Array.TrueForAll(_lines, line => line.Client.Room?.Properties[RoomProperties.ACCEPTANCE] != RoomProperties.OPEN), StepsToMeet);
        for (var i = 0; i < crowd; i++)
        {
            var line = new TrialLine(_relay, people + 1 + i, new Random(i));
            _crowd.Add(line.Seat);
            line.Seat.JoinRoom(Room, below: 0);
        }
    }

    /// <summary>Index of the player whose line is away.</summary>
    public int Absentee => _absence % _lines.Length;

    /// <summary>Indexes of the players who were given up: the others went on without them, and their battle is over.</summary>
    public int[] Lost => [.. Enumerable.Range(0, _lines.Length).Where(no => _lines[no].Client.IsOver)];

    /// <summary>Ticks completed by all clients.</summary>
    public int Ticks => _clients.Min(client => client.Context.Ticks);

    /// <summary>Plays to the end. Returns the first difference between the clients, or null.</summary>
    public string? Play()
    {
        for (var step = 0; step < StepsToPlay; step++)
        {
            if (step - _absence is var since and >= 0 && since % (_lengthOfAbsence + BetweenAbsences) == 0
                && since / (_lengthOfAbsence + BetweenAbsences) < _absences)
            {
                _lines[Absentee].FallSilent(_lengthOfAbsence);
            }

            Step();

            // A client that the others have given up no longer takes part, so its state doesn't matter.
            _clients.RemoveAll(client => !_relay.IsFightingIn(Room, client.UserID));
            foreach (var client in _clients)
            {
                client.Player.Step(client.Manager.IsWaiting);

                // Clients that are ahead wait, as on a slower computer, so that nearly every tick is compared. They don't wait for
                // somebody who can't go on, or they would seem to be away themselves.
                if (client.Context.Ticks == Ticks || _clients.Exists(other => other.Manager.IsWaiting && other.Context.Ticks == Ticks))
                {
                    client.Manager.FixedUpdate();
                }
            }

            if (FindDifference() is { } difference)
            {
                return difference;
            }

            if (_clients.TrueForAll(client => client.Context.EndOfTheMatch))
            {
                return null;
            }
        }

        return $"The battle hasn't ended after {Ticks} ticks.";
    }

    private string? FindDifference()
    {
        foreach (var client in _clients)
        {
            if (client.Manager.IsOpponentTimeOut())
            {
                return $"Tick {client.Context.Ticks}: a client has lost the others.";
            }

            if (client.Context.Referee is { } referee
                && (referee.Cheat is not null || referee.HasGivenUp || client.Context.Players.Exists(player => referee.CountRefused(player) > 0)))
            {
                return $"Tick {client.Context.Ticks}: an honest player is accused.";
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
        foreach (var seat in _crowd)
        {
            for (var code = 0; code <= byte.MaxValue; code++)
            {
                seat.RaiseEvent((byte)code, new byte[code * 100], null);
            }
        }
    }

    /// <summary>A client of the battle. Its player switches to "Auto" now and then.</summary>
    private sealed class TrialClient
    {
        public TrialClient(RelayClient client, int seed, int no, int playersPerTeam)
        {
            var decks = Enumerable.Range(0, playersPerTeam).SelectMany(i => RandomDecks.Of(seed + i)).ToArray();
            var settings = new BattleSettings { Seed = (uint)seed + 1, PlayersPerTeam = playersPerTeam };
            UserID = no + 1;
            Context = ComputerBattle.MakeClient(settings, 1, decks, eGameMode.HUMAN, no);
            Manager = new SimpleSyncManager(Context, client);
            Manager.SyncStart();
            Player = new HastyPlayer(Context.Players[no], seed + no);
        }

        public int UserID { get; }

        public BattleContext Context { get; }

        public SimpleSyncManager Manager { get; }

        public HastyPlayer Player { get; }
    }
}
