namespace Quillmoor.Battle;

/// <summary>
/// Keeps the clients of a battle in step. Each of them samples its player's input for a tick that lies a little ahead, sends it to the
/// others at once, and runs a tick when the inputs of all players for it are there. So the same commands meet the same battle everywhere,
/// and nothing else has to travel.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    private readonly SimpleSyncConfig _config;
    private readonly ICommunicator m_Communicator;
    private readonly ISimpleSyncCallbacks _callbacks;
    private readonly bool m_Spectator;

    private readonly OrderedDictionary<byte, SimpleSyncPlayer> m_Players = new(2);
    private readonly List<SimpleSyncPlayer> m_ActivePlayers = new(2);

    /// <summary>The tick whose input is sampled next.</summary>
    private int m_Ticks;

    private int m_lastSafeTick;
    private bool m_PauseStep;

    public SimpleSyncCore(SimpleSyncConfig config, ICommunicator communicator, ISimpleSyncCallbacks callbacks, bool spectator)
    {
        _config = config;
        m_Communicator = communicator;
        _callbacks = callbacks;
        m_Spectator = spectator;
    }

    public SyncState State { get; private set; }

    public IReadOnlyList<SimpleSyncPlayer> ActivePlayers => m_ActivePlayers;

    /// <summary>For a spectator the player at the room's master client.</summary>
    public SimpleSyncPlayer LocalPlayer { get; private set; }

    public int GetTick() => m_Ticks;

    /// <summary>Steps that moved the battle on.</summary>
    public int SyncedFrames { get; private set; }

    /// <summary>Steps that passed while inputs were missing.</summary>
    public int MissedFrames { get; private set; }

    /// <summary>The tick that runs next.</summary>
    private int SyncedTick => m_Ticks - _config.m_SyncBufferSize;

    public void AddPlayer(SimpleSyncPlayer player, bool isLocal)
    {
        m_Players.Add(player.ID, player);
        m_ActivePlayers.Add(player);
        if (isLocal)
        {
            LocalPlayer = player;
            player.m_SentSyncedStart = true;
        }

        UpdateActivePlayers();
    }

    /// <summary>Joins a battle that is under way.</summary>
    public void ForceTickChange(int tick)
    {
        SyncedFrames = Math.Max(tick, SyncedFrames);
        m_Ticks = tick;
    }

    /// <summary>One step of the lockstep; mostly a tick runs in it.</summary>
    public void Update()
    {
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
        if (m_PauseStep)
        {
            m_PauseStep = false;
            PauseSync();
        }
    }

    private void UpdateRunning()
    {
        for (var i = 0; i < m_ActivePlayers.Count; i++)
        {
            i -= CheckDropPlayer(m_ActivePlayers[i]) ? 1 : 0;
        }

        RepeatExitNotice();
        if (m_TimeOutMode || IsStepReady() || (m_Spectator && SyncedTick >= 0))
        {
            RunTick();
        }
        else if (m_Ticks < _config.m_SyncBufferSize || m_RejoinDeferment > 0 || m_ResumeWaitMode)
        {
            UpdateData();
            m_RejoinDeferment = Math.Max(m_RejoinDeferment - 1, 0);
        }
        else
        {
            MissStep();
            return;
        }

        SyncedFrames++;
        m_Ticks++;
    }

    private bool IsStepReady()
    {
        foreach (var player in m_ActivePlayers)
        {
            if (!player.IsDataReady(SyncedTick))
            {
                return false;
            }
        }

        return true;
    }

    private void RunTick()
    {
        UpdateData();
        m_TimeOutCount = 0;
        m_ElapsedPanicTicks = 0;
        SendInfoChecksum();
        CeaseCheckSum();
        m_lastSafeTick = SyncedTick;
        ExecuteFrameStep();
    }
}
