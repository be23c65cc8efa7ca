namespace Quillmoor.Battle;

/// <summary>Pausing, ending and leaving. These calls do nothing before the start.</summary>
public sealed partial class SimpleSyncManager
{
    /// <summary>The callback is invoked about once a second while inputs are late.</summary>
    public void SetInfoCallback(Action callback) => _core?.m_SimpleSyncInfoCallback = callback;

    /// <summary>
    /// The callback is invoked when a player is lost. The computer takes over; see
    /// <see cref="ISimpleSyncBehaviour.OnPlayerDisconnection"/>.
    /// </summary>
    public void SetInfoDisconnectCallback(Action callback) => _core?.m_SimpleSyncInfoDisconnectCallback = callback;

    public void RunSync() => _core?.RunSync();

    /// <summary>Pauses the battle of a single player. Other players don't wait: a player who pauses is replaced by the computer.</summary>
    public void PauseSync() => _core?.PauseSync();

    /// <summary>Pauses, or runs a single step of a paused battle.</summary>
    public void PauseStep()
    {
        if (IsPaused())
        {
            _core?.PauseStep();
        }
        else
        {
            PauseSync();
        }
    }

    /// <summary>Leaves the lockstep for good.</summary>
    public void EndSync() => _core?.EndSync();

    /// <summary>Tells the other clients that this one continues alone.</summary>
    /// <param name="disableCallback">Set when the battle ended normally; players who leave are then not reported.</param>
    public void SendExitNotice(bool disableCallback) => _core?.SendExitNotice(disableCallback);

    /// <summary>All inputs of the players so far; null without a recording.</summary>
    public ReplayRecord? GetSaveRecord() => _core?.GetSaveRecord();
}
