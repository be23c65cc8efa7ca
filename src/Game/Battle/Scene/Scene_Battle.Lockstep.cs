using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// The battle advances with the ticks of the lockstep, independent of the frame rate. Everything that the scene itself does to the battle
/// belongs in <see cref="ExecState"/>, which runs at the start of every tick.
/// </content>
public sealed partial class Scene_Battle : ISimpleSyncBehaviour
{
    /// <summary>A third of a second.</summary>
    private const int MostStepsAlone = 10;

    /// <summary>The frame in which the battle began to advance.</summary>
    private int? _firstFrame;

    private int _stepFrame;
    private int _stepsInFrame;

    /// <summary>
    /// Pauses, ends and speeds up the battle, and connects it to the other clients; null until the battle has been built.
    /// </summary>
    public SimpleSyncManager m_SimpleSyncManager { get; private set; }

    private readonly HashSet<Component> _holders = [];

    /// <summary>Pauses the battle until all holders have released it or are gone.</summary>
    public void Hold(Component holder)
    {
        _holders.Add(holder);
        m_SimpleSyncManager.PauseSync();
    }

    public void LetGo(Component holder)
    {
        if (_holders.Remove(holder))
        {
            GoOn();
        }
    }

    /// <summary>For buttons that pause and resume a battle.</summary>
    public void ToggleHold(Component holder)
    {
        if (_holders.Contains(holder))
        {
            LetGo(holder);
        }
        else
        {
            Hold(holder);
        }
    }

    /// <summary>Shows a message and pauses the battle until the player closes it, in whatever way.</summary>
    public Menu_MessagePopup HoldForMessage(Menu_MessagePopup.eMode mode, string text, Action? callback = null)
    {
        // What the pointer holds would be played behind the message.
        m_CardDrag.Cancel();
        m_StageTouch.Cancel();
        var message = AppManager.Instance.PopupMessage(mode, M_MESSAGE_MULTI_DICT.GetText(text), callback).Get<Menu_MessagePopup>();
        Hold(message);
        return message;
    }

    /// <summary>An exception in the scene must not stop the battle's tick.</summary>
    void ISimpleSyncBehaviour.OnSyncedUpdate()
    {
        try
        {
            ExecState();
        }
        catch (Exception error)
        {
            World.Faults.Report(this, error);
        }
    }

    /// <summary>Animations run at the battle's speed: they stop in a pause and speed up with a fast replay.</summary>
    void ISimpleSyncBehaviour.OnAlwaysUpdate()
    {
        m_Node_Field.Pace = m_SimpleSyncManager.IsPaused() ? 0 : m_SimpleSyncManager.GetGameSpeed();
        StoryUpdate();
    }

    protected override void OnFixedStep()
    {
        if (!IsStepExec)
        {
            return;
        }

        _firstFrame ??= Time.Frame;
        _stepsInFrame = _stepFrame == Time.Frame ? _stepsInFrame + 1 : 1;
        _stepFrame = Time.Frame;

        // A long frame runs several steps at once. Other clients can't respond within it, so waiting more than once is pointless; and a
        // battle without other players needn't catch up fully.
        var isShared = Context.IsShared && !IsReplay;
        if (isShared ? _stepsInFrame == 1 || !m_SimpleSyncManager.IsWaiting : _stepsInFrame <= MostStepsAlone)
        {
            do
            {
                m_SimpleSyncManager.FixedUpdate();
            }
            while (IsPassingOverChance);
        }
    }

    private void ReleaseDeadHolders()
    {
        if (_holders.RemoveWhere(static holder => !holder.IsAlive()) > 0)
        {
            GoOn();
        }
    }

    private void GoOn()
    {
        if (_holders.Count == 0 && m_SimpleSyncManager.IsPaused())
        {
            m_SimpleSyncManager.RunSync();
        }
    }

    private void StartLockstep()
    {
        m_SimpleSyncManager = new SimpleSyncManager(Context, Line);
        m_SimpleSyncManager.RegisterISimpleSyncBehaviour(this);
        m_SimpleSyncManager.SetGameSpeed(AppGlobalParam.m_GameSpeed);
        m_SimpleSyncManager.SyncStart(watchMode: Plan.Record is not null, Plan.ReadRecord());
        if (Line is not null)
        {
            ListenToRoom();
        }
    }
}
