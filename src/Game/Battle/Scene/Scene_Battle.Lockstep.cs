using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// The battle moves with the ticks of the lockstep, whatever the frame rate. What the scene itself does to the battle belongs into
/// <see cref="ExecState"/>, which runs at the start of every tick.
/// </content>
public sealed partial class Scene_Battle : ISimpleSyncBehaviour
{
    private int m_StepFrame;

    /// <summary>Pauses, ends and hurries the battle, and carries messages to the other clients; none until the battle has been built.</summary>
    public SimpleSyncManager m_SimpleSyncManager { get; private set; }

    private readonly HashSet<object> _holders = [];

    /// <summary>The battle stands still until everybody who holds it has let go.</summary>
    public void Hold(object holder)
    {
        _holders.Add(holder);
        m_SimpleSyncManager.PauseSync();
    }

    public void LetGo(object holder)
    {
        if (_holders.Remove(holder) && _holders.Count == 0 && m_SimpleSyncManager.IsPaused())
        {
            m_SimpleSyncManager.RunSync();
        }
    }

    /// <summary>A fault of the scene must not keep the battle from its tick.</summary>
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

    /// <summary>The picture keeps step with the battle: it stands still in a pause and hurries with a quick replay.</summary>
    void ISimpleSyncBehaviour.OnAlwaysUpdate()
    {
        m_Node_Field.Pace = m_SimpleSyncManager.IsPaused() ? 0 : m_SimpleSyncManager.GetGameSpeed();
        StoryUpdate();
    }

    protected override void OnFixedStep()
    {
        // A long frame makes up for many steps at once, but nobody can answer before it is over.
        if (IsStepExec && !(m_SimpleSyncManager.IsWaiting && m_StepFrame == Time.Frame))
        {
            m_StepFrame = Time.Frame;
            m_SimpleSyncManager.FixedUpdate();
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
