namespace Quillmoor.Battle;

/// <summary>Forwards the lockstep's callbacks to the battle and its observers.</summary>
public sealed partial class SimpleSyncManager : ISimpleSyncCallbacks
{
    private static readonly List<SyncCommand> NoCommands = [];

    private readonly List<ISimpleSyncBehaviour> _generalBehaviours = [];
    private readonly List<ISimpleSyncBehaviour> _queuedBehaviours = [];

    /// <summary>By player number in the lockstep.</summary>
    private readonly Dictionary<byte, Battle_Player> _participants = [];

    /// <summary>The commands of this tick, by player number in the battle.</summary>
    private List<SyncCommand>[] _commands = [];

    public SimpleSyncInput Input { get; } = new();

    public CoroutineScheduler Routines { get; }

    /// <summary>Takes effect with the next tick. The first call is <see cref="ISimpleSyncBehaviour.OnSyncedStart"/>.</summary>
    public void RegisterISimpleSyncBehaviour(ISimpleSyncBehaviour behaviour) => _queuedBehaviours.Add(behaviour);

    bool ISimpleSyncCallbacks.IsDecided => _context.EndOfTheMatch;

    void ISimpleSyncCallbacks.OnSyncedInput(InputData input)
    {
        Input.CurrentInputData = input;
        _generalBehaviours.ForEach(behaviour => behaviour.OnSyncedInput());
        Input.CurrentInputData = null;
    }

    void ISimpleSyncCallbacks.OnStepUpdate(IReadOnlyList<InputData> inputs)
    {
        Input.CurrentAllInputsData = inputs;
        foreach (var behaviour in _generalBehaviours)
        {
            behaviour.OnSyncedUpdate();
        }

        Routines.UpdateAllCoroutines();

        Array.Fill(_commands, NoCommands);
        for (var i = 0; i < inputs.Count; i++)
        {
            _commands[_participants[inputs[i].m_OwnerID].m_PlayerNo] = inputs[i].m_Commands;
        }

        _context.Tick(_commands);
        StartQueuedBehaviours();
    }

    void ISimpleSyncCallbacks.OnAlwaysUpdate() => _generalBehaviours.ForEach(behaviour => behaviour.OnAlwaysUpdate());

    void ISimpleSyncCallbacks.OnGameStarted() => StartQueuedBehaviours();

    void ISimpleSyncCallbacks.OnGamePaused() => _generalBehaviours.ForEach(behaviour => behaviour.OnGamePaused());

    void ISimpleSyncCallbacks.OnGameUnPaused() => _generalBehaviours.ForEach(behaviour => behaviour.OnGameUnPaused());

    void ISimpleSyncCallbacks.OnGameEnded() => _generalBehaviours.ForEach(behaviour => behaviour.OnGameEnded());

    void ISimpleSyncCallbacks.OnPlayerDisconnection(int playerId)
    {
        _participants[(byte)playerId].HandToComputer();
        _generalBehaviours.ForEach(behaviour => behaviour.OnPlayerDisconnection(playerId));
    }

    BattleCheckSum ISimpleSyncCallbacks.GetCheckSum() => BattleCheckSum.Of(_context);

    void ISimpleSyncCallbacks.OnParted(byte playerId, string difference) =>
        _context.Referee?.EndAfterDivergence(_participants[playerId], difference);

    private void StartQueuedBehaviours()
    {
        while (_queuedBehaviours.Count > 0)
        {
            var behaviour = _queuedBehaviours[0];
            _queuedBehaviours.RemoveAt(0);
            _generalBehaviours.Add(behaviour);
            behaviour.OnSyncedStart();
        }
    }
}
