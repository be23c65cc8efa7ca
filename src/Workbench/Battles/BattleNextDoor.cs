using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Another player's battle against the computer, without graphics, for testing spectators.</summary>
public sealed class BattleNextDoor : ISimpleSyncBehaviour
{
    public const int UserID = 42;

    private readonly BattlePlan _plan;
    private readonly RelayClient _line;
    private readonly SimpleSyncManager _lockstep;
    private readonly int _start;

    /// <param name="plan">A duel whose first seat is a player on "Auto".</param>
    public BattleNextDoor(OfflineGame game, BattlePlan plan)
    {
        // Measures the opening on a real screen, because spectators see it with the same length.
        AppManager.GameData.Battle = new ChosenBattle(plan);
        game.Open(nameof(AppManager.eScene.Battle));
        var shown = Scene_Battle.Instance;
        game.Until(() => shown.m_State == Scene_Battle.eState.MAIN, "the opening to end");
        _start = shown.Context.Ticks - (int)Math.Round(shown.Context.SyncGetTimer() * Measure.TicksPerSecond);

        _plan = plan;
        Context = BattleBuilder.Build(plan, new StageLayout(shown.Context.Settings.RoutePoints, shown.Context.Settings.Obstacles), show: null);
        Context.IsAutoBattle = true;
        BattleBuilder.PutFirstUnits(Context, plan);
        _line = game.Bring(new RelayMember { UserID = UserID, Name = plan.Seats[0].Name });
        _line.RoomListUpdated += _ => _line.CreateRoom(Room, new() { [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN });
        _line.SceneEventRaised += Answer;
        game.Until(() => _line.IsOnline, "a room");
        _line.SetProperty(RoomProperties.ACCEPTANCE, RelayConnectManager.AcceptanceText(eAcceptance.START));
        _lockstep = new SimpleSyncManager(Context, _line);
        _lockstep.RegisterISimpleSyncBehaviour(this);
        _lockstep.SyncStart();
        game.World.BeforeFixedStep += () =>
        {
            if (!IsHeld)
            {
                Step();
            }
        };
    }

    public BattleContext Context { get; }

    /// <summary>If set, it only advances through <see cref="Step"/>.</summary>
    public bool IsHeld { get; set; }

    public string Room { get; } = $"20260101120000_{UserID:D8}";

    public void Step()
    {
        if (!Context.EndOfTheMatch)
        {
            _lockstep.FixedUpdate();
        }
        else if (_line.IsOnline)
        {
            _line.Disconnect();
        }
    }

    /// <summary>Closes its player's game.</summary>
    public void Leave()
    {
        IsHeld = true;
        _line.Disconnect();
    }

    /// <summary>Starts watching it after some seconds, as a player does.</summary>
    public void Visit(OfflineGame game, double seconds)
    {
        game.Open(nameof(AppManager.eScene.MenuCube));
        game.Until(() => Context.SyncGetTimer() > seconds, "something to see");
        Scene_MenuCube.Instance.GoWatch(Room, _plan.BattleType, UserID, entry: "");
        game.Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.IsStepExec, "the battle");
    }

    void ISimpleSyncBehaviour.OnSyncedUpdate()
    {
        if (Context.Ticks == _start)
        {
            Context.BattleStart();
        }
    }

    private void Answer(SceneEvent what, ReadOnlySpan<byte> content, int sender)
    {
        if (what == SceneEvent.RECORD_PLEASE)
        {
            _line.Tell(SceneEvent.RECORD, ReplayUtils.SaveRecordString(_plan, _lockstep.GetSaveRecord()!), [sender]);
        }
    }
}
