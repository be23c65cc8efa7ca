using System.Diagnostics.CodeAnalysis;

namespace Quillmoor.Battle;

/// <summary>
/// Keeps the clients of a battle in sync. Each client samples its player's input for a tick slightly ahead and sends it to the others at
/// once. A tick runs when the inputs of all players for it have arrived. All clients thus run the same commands on the same battle, and
/// nothing else needs to be sent.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>Ticks between sampling an input and applying it: the time it has to reach the other clients.</summary>
    internal const int SyncBufferSize = 10;

    private readonly ICommunicator _communicator;
    private readonly ISimpleSyncCallbacks _callbacks;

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
        IsSpectator = spectator;
        IsReplay = spectator && !communicator.IsOnline;
    }

    [MemberNotNullWhen(false, nameof(LocalPlayer))]
    private bool IsSpectator { get; }

    public SyncState State { get; private set; }

    /// <summary>Null for a spectator.</summary>
    public SimpleSyncPlayer? LocalPlayer { get; private set; }

    public CompoundStats Stats { get; } = new();

    public int GetTick() => _ticks;

    /// <summary>In a replay all inputs exist from the start, and a tick without inputs is empty.</summary>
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

    /// <summary>Runs one step of the lockstep, usually with one tick.</summary>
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
        if (_communicator.IsOnline)
        {
            Stats.AddValue(CompoundStats.PING, _communicator.RoundTripTime);
        }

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
            // Advance even after an exception: running the tick twice would make this client diverge.
            _ticks++;
        }
    }

    private bool IsStepReady()
    {
        // When the battle is decided, its players leave, and spectators compute the end themselves.
        if (_timeOutMode || IsReplay || (IsSpectator && _callbacks.IsDecided))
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

    private bool IsInputReady(SimpleSyncPlayer player) => player.IsDataReady(SyncedTick) && (player.HasLeft || !IsDoubted(player));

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
