namespace Quillmoor.Battle;

/// <summary>
/// Keeps the clients of a battle in step. Each of them samples its player's input for a tick that lies a little ahead, sends it to the
/// others at once, and runs a tick when the inputs of all players for it are there. So the same commands meet the same battle everywhere,
/// and nothing else has to travel.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>Ticks between the sampling of an input and the tick that it takes effect in: the time it has to reach the others.</summary>
    internal const int SyncBufferSize = 10;

    private readonly ICommunicator _communicator;
    private readonly ISimpleSyncCallbacks _callbacks;
    private readonly bool _spectator;

    private readonly OrderedDictionary<byte, SimpleSyncPlayer> _players = new(2);
    private readonly List<SimpleSyncPlayer> _activePlayers = new(2);

    /// <summary>The tick whose input is sampled next.</summary>
    private int _ticks;

    private int _lastSafeTick;
    private bool _pauseStep;

    public SimpleSyncCore(ICommunicator communicator, ISimpleSyncCallbacks callbacks, bool spectator)
    {
        _communicator = communicator;
        _callbacks = callbacks;
        _spectator = spectator;
        IsReplay = spectator && !communicator.IsOnline;
    }

    public SyncState State { get; private set; }

    /// <summary>Null for a spectator.</summary>
    public SimpleSyncPlayer LocalPlayer { get; private set; }

    public CompoundStats Stats { get; } = new();

    public int GetTick() => _ticks;

    /// <summary>All inputs are there from the start, and a tick without any is an empty one.</summary>
    private bool IsReplay { get; }

    /// <summary>The tick that runs next.</summary>
    private int SyncedTick => _ticks - SyncBufferSize;

    public void AddPlayer(SimpleSyncPlayer player, bool isLocal)
    {
        _players.Add(player.ID, player);
        _activePlayers.Add(player);
        if (isLocal)
        {
            LocalPlayer = player;
            player.m_SentSyncedStart = true;
        }
    }

    /// <summary>One step of the lockstep; mostly a tick runs in it.</summary>
    public void Update()
    {
        IsWaiting = false;
        switch (State)
        {
            case SyncState.WAITING_PLAYERS:
                CheckSyncStart();
                break;
            case SyncState.RUNNING:
                UpdateRunning();
                break;
        }

        _callbacks.OnAlwaysUpdate();
        if (_pauseStep)
        {
            _pauseStep = false;
            PauseSync();
        }
    }

    private void UpdateRunning()
    {
        Stats.UpdateTime(Measure.FixedDeltaTime);
        NoticeAbsence();
        RepeatExitNotice();
        if (SyncedTick >= 0 && !IsStepReady())
        {
            CountMissingTime();
            return;
        }

        UpdateData();
        try
        {
            if (SyncedTick >= 0)
            {
                RunTick();
            }
        }
        finally
        {
            // Whatever went wrong in it: run twice, it would part this client from the others.
            _ticks++;
        }
    }

    private bool IsStepReady()
    {
        // The players of a battle that is decided part, and those who watched see its end by themselves.
        if (_timeOutMode || IsReplay || (_spectator && _callbacks.IsDecided))
        {
            return true;
        }

        foreach (var player in _activePlayers)
        {
            if (!IsInputReady(player))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Whom this client has reported as lost is waited for until everybody knows the player's last tick.</summary>
    private bool IsInputReady(SimpleSyncPlayer player) =>
        player.IsDataReady(SyncedTick) && (player.HasLeft || player.m_OwnDropReport is not { } lastTick || SyncedTick <= lastTick);

    private void RunTick()
    {
        if (_timeOutCount > 0)
        {
            Stats.AddValue(CompoundStats.STALL, _timeOutCount);
            _timeOutCount = 0;
        }

        Stats.Increment(CompoundStats.SYNCED_FRAMES);
        SendInfoChecksum();
        CeaseCheckSum();
        _lastSafeTick = SyncedTick;
        ExecuteFrameStep();
    }
}
