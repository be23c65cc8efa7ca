using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Runs a battle in lockstep with other clients, or alone. The owner calls <see cref="FixedUpdate"/> in every fixed step of 0.033 s; the
/// manager doesn't read a clock.
/// </summary>
public sealed partial class SimpleSyncManager
{
    private const int SlightLateness = 2;
    private const int SeriousLateness = 4;
    private const int WatcherLateness = 13;

    private const int RoundsLostAtStart = 60;

    /// <summary>Enough for over a minute of a battle of four.</summary>
    private const int MostHeldEvents = 8192;

    private readonly BattleContext _context;
    private readonly ICommunicator _communicator;
    private readonly List<(byte Code, byte[] Content, int SenderId)> _heldEvents = [];

    private SimpleSyncCore? _core;
    private bool _isRunning;
    private float _gameSpeed = 1;
    private int _gameSpeedHalf;

    /// <summary>Steps that this client may still catch up. Beyond that, clients that send inputs early can't speed it up.</summary>
    private int _lostRounds = RoundsLostAtStart;

    /// <param name="communicator">Null for a battle without a room.</param>
    public SimpleSyncManager(BattleContext context, ICommunicator? communicator = null)
    {
        _context = context;
        _communicator = communicator ?? new LocalCommunicator();
        _communicator.AddEventListener(OnEventDataReceived);
        Routines = new CoroutineScheduler(() => context.Ticks * Measure.FixedDeltaTime);
    }

    public CompoundStats? Stats => _core?.Stats;

    public SyncState State => _core?.State ?? SyncState.NOT_STARTED;

    /// <summary>Number of steps that advanced the battle; also the tick whose input is sampled next.</summary>
    public int GetNowSyncedFrames() => _core?.GetTick() ?? 0;

    public bool IsPaused() => State == SyncState.PAUSED;

    /// <summary>Whether the last step only waited for a player.</summary>
    public bool IsWaiting => _core?.IsWaiting == true;

    /// <summary>Whether inputs have been late for a while.</summary>
    public bool IsUnstable() => _core?.IsUnstable() == true;

    /// <summary>Whether the other clients are silent or have finished, and this client plays on alone.</summary>
    public bool IsOpponentTimeOut() => _core?.IsOpponentTimeOut() == true;

    /// <summary>0.5, or the number of ticks per step: the length of a tick never changes.</summary>
    public void SetGameSpeed(float speed) => _gameSpeed = speed;

    public float GetGameSpeed() => _gameSpeed;

    /// <summary>
    /// Starts the battle, once all participants and their first units are in it. The room's players take part in the order of their
    /// numbers; without a room this client plays for all.
    /// </summary>
    /// <param name="watchMode">Set if no player is at this client.</param>
    /// <param name="record">The inputs so far for a late spectator, or those of the whole battle for a replay.</param>
    public void SyncStart(bool watchMode = false, ReplayRecord? record = null)
    {
        _core = new SimpleSyncCore(_communicator, this, watchMode)
        {
            // In a room, spectators may join during the battle.
            IsRecording = !watchMode && (_communicator.IsOnline || _context.Settings.ReplayMode == ReplayMode.RECORD_REPLAY)
        };
        _context.IsWatching = watchMode;
        _commands = new List<SyncCommand>[_context.Players.Count];
        var people = _context.Players.Count(player => player.IsHuman);
        _context.Referee = people > 1 && _context.Settings.ReplayMode != ReplayMode.LOAD_REPLAY ? new BattleReferee(_context) : null;
        AddPlayers(_core, record?.m_Players ?? []);
    }

    /// <summary>Runs one fixed step: usually one tick, and more when this client lags behind or the game speed is higher.</summary>
    public void FixedUpdate()
    {
        _gameSpeedHalf++;
        if (_core is not { } core || (_gameSpeed < 1 && _gameSpeedHalf % 2 == 1))
        {
            return;
        }

        if (!_isRunning)
        {
            _isRunning = true;
            core.RunSync(firstRun: true);
            core.HasHeldEvents = true;
            CatchUpWithRecord(core);
            HandOverHeldEvents(core);
            core.HasHeldEvents = false;
            CatchUpWithRecord(core);
        }

        Update(core);
        var lateness = core.LatenessTick();
        core.SetLatenss(lateness > SeriousLateness);
        for (var rounds = CountExtraRounds(core, lateness); rounds > 0; rounds--)
        {
            Update(core);
        }
    }

    private int CountExtraRounds(SimpleSyncCore core, int lateness)
    {
        if (_context.IsWatching && lateness >= WatcherLateness)
        {
            core.m_SimpleSyncInfoCallback?.Invoke();
            return Math.Min(lateness, WatcherLateness + 1) - WatcherLateness + 2;
        }

        if (lateness > SlightLateness && !_context.IsWatching && _lostRounds > 0)
        {
            _lostRounds--;
            return 1;
        }

        return _gameSpeed > 1 ? (int)MathF.Ceiling(_gameSpeed - 1) : 0;
    }

    private void Update(SimpleSyncCore core)
    {
        _context.IsOpponentTimeOut = core.IsOpponentTimeOut();
        core.Update();
        _lostRounds += core.IsWaiting ? 1 : 0;
    }

    /// <summary>Messages that arrive before the battle has started here are queued.</summary>
    private void OnEventDataReceived(byte eventCode, ReadOnlySpan<byte> content, int senderId)
    {
        if (_isRunning)
        {
            _core?.OnEventDataReceived(eventCode, content, senderId);
        }
        else if (_heldEvents.Count < MostHeldEvents)
        {
            _heldEvents.Add((eventCode, content.ToArray(), senderId));
        }
    }

    /// <summary>Runs through the battle so far at once for a late spectator.</summary>
    private void CatchUpWithRecord(SimpleSyncCore core)
    {
        while (_context.IsWatching && core.LatenessTick() >= WatcherLateness && State is SyncState.WAITING_PLAYERS or SyncState.RUNNING)
        {
            Update(core);
        }
    }

    private void HandOverHeldEvents(SimpleSyncCore core)
    {
        foreach (var (code, content, senderId) in _heldEvents)
        {
            core.OnEventDataReceived(code, content, senderId);
        }

        _heldEvents.Clear();
    }

    /// <summary>Human players are numbered in the room's order; the computer players follow.</summary>
    private void AddPlayers(SimpleSyncCore core, List<SimpleSyncPlayer> recorded)
    {
        var participants = _context.Players.FindAll(player => !_context.m_TagMatchBattle || player.GetFieldSide() == eFieldSide.FRONT);
        var humans = _communicator.RoomPlayers.Take(participants.Count(player => player.IsHuman)).ToList();
        var nextId = humans.Count == 0 ? 1 : humans[^1].Id + 1;
        for (var i = 0; i < participants.Count; i++)
        {
            var (id, name) = i < humans.Count ? humans[i] : new SimpleSyncPlayerInfo((byte)nextId++, $"Local_Player{i + 1}");
            var player = i < recorded.Count ? recorded[i] : new SimpleSyncPlayer(id, name);
            player.m_PlayerType = participants[i].m_PlayerType;
            participants[i].m_SyncPlayer = player;
            participants[i].m_NetworkPlayerID = player.ID;
            _participants.Add(player.ID, participants[i]);
            core.AddPlayer(player, isLocal: !_context.IsWatching && i == Math.Max(_context.LocalPlayerNo, 0));
        }
    }
}
