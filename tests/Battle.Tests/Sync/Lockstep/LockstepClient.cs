namespace Quillmoor.Battle.Tests;

/// <summary>One client of a battle with random decks. The computer plays for its player.</summary>
internal sealed class LockstepClient
{
    private const int Watcher = -1;

    private LockstepClient(
        int seed,
        eGameMode players,
        int localPlayerNo,
        ICommunicator communicator,
        ReplayRecord record = null,
        int playersPerTeam = 1,
        eGameMode opponent = eGameMode.HUMAN,
        bool isAmongDevelopers = false)
    {
        var settings = new BattleSettings { Seed = (uint)seed, PlayersPerTeam = playersPerTeam, IsAmongDevelopers = isAmongDevelopers };
        var decks = Enumerable.Range(0, playersPerTeam).SelectMany(i => RandomDecks.Of(seed + i)).ToArray();
        Context = ComputerBattle.MakeClient(settings, 1, decks, players, localPlayerNo);
        Context.Players[1].m_PlayerType = players == eGameMode.CPU ? players : opponent;
        Manager = new SimpleSyncManager(Context, communicator);
        Manager.SyncStart(watchMode: players == eGameMode.HUMAN && localPlayerNo == Watcher, record);
    }

    public BattleContext Context { get; }

    public SimpleSyncManager Manager { get; }

    public static LockstepClient[] JoinBoth(FakeRoom room, int seed) =>
        [new(seed, eGameMode.HUMAN, 0, room.Join()), new(seed, eGameMode.HUMAN, 1, room.Join())];

    /// <param name="believes">Whether each client considers the battle to be between developers.</param>
    public static LockstepClient[] JoinBoth(FakeRoom room, int seed, params bool[] believes) =>
        [.. believes.Select((isAmongDevelopers, no) => new LockstepClient(seed, eGameMode.HUMAN, no, room.Join(), isAmongDevelopers: isAmongDevelopers))];

    public static LockstepClient[] JoinFour(FakeRoom room, int seed) =>
        [.. Enumerable.Range(0, 4).Select(no => new LockstepClient(seed, eGameMode.HUMAN, no, room.Join(), playersPerTeam: 2))];

    public static LockstepClient AgainstComputer(FakeRoom room, int seed) =>
        new(seed, eGameMode.HUMAN, 0, room.Join(), opponent: eGameMode.CPU);

    public static LockstepClient Alone(int seed) => new(seed, eGameMode.CPU, Watcher, null);

    /// <param name="communicator">Null for a replay.</param>
    public static LockstepClient Watch(int seed, ICommunicator communicator, ReplayRecord record = null, int playersPerTeam = 1) =>
        new(seed, eGameMode.HUMAN, Watcher, communicator, record, playersPerTeam);

    public static void Run(FakeRoom room, LockstepClient[] clients, int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            room.Step();
            Array.ForEach(clients, client => client.Manager.FixedUpdate());
        }
    }

    /// <summary>Brings both clients to the same tick and returns the difference.</summary>
    public string FindDifference(LockstepClient other)
    {
        while (Context.Ticks != other.Context.Ticks)
        {
            (Context.Ticks < other.Context.Ticks ? this : other).Manager.FixedUpdate();
        }

        return BattleDifference.Find(Context, other.Context) ?? "";
    }
}
