namespace Quillmoor.Battle;

/// <summary>Pausing, ending and parting. Nothing happens before the start.</summary>
public sealed partial class SimpleSyncManager
{
    /// <summary>Inputs are late; called about once a second.</summary>
    public void SetInfoCallback(Action callback) => _core.m_SimpleSyncInfoCallback = callback;

    /// <summary>
    /// Somebody is gone. The computer goes on in that place, see <see cref="ISimpleSyncBehaviour.OnPlayerDisconnection"/>.
    /// </summary>
    public void SetInfoDisconnectCallback(Action callback) => _core.m_SimpleSyncInfoDisconnectCallback = callback;

    public void RunSync() => _core?.RunSync();

    /// <summary>Holds the battle of somebody who fights alone. Others don't wait: whoever pauses leaves it to the computer.</summary>
    public void PauseSync() => _core?.PauseSync();

    /// <summary>Pauses, or lets a paused battle go on for a single step.</summary>
    public void PauseStep()
    {
        if (IsPaused())
        {
            _core.PauseStep();
        }
        else
        {
            PauseSync();
        }
    }

    /// <summary>Leaves the lockstep for good.</summary>
    public void EndSync() => _core?.EndSync();

    /// <summary>Tells the others that this client goes on alone from here.</summary>
    /// <param name="disableCallback">The battle is over as it should be; nobody needs to be told when others leave.</param>
    public void SendExitNotice(bool disableCallback) => _core?.SendExitNotice(disableCallback);

    /// <summary>Everything that the players have done until now; null when it isn't recorded.</summary>
    public ReplayRecord GetSaveRecord() => _core?.GetSaveRecord();
}
