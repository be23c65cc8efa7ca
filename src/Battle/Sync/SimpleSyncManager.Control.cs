namespace Quillmoor.Battle;

/// <summary>Pausing, ending and parting. Nothing happens before the start.</summary>
public sealed partial class SimpleSyncManager
{
    /// <summary>Inputs are late; called about once a second.</summary>
    public void SetInfoCallback(Action callback) => m_Core.m_SimpleSyncInfoCallback = callback;

    /// <summary>Somebody is gone. The computer goes on in that place, see <see cref="ISimpleSyncBehaviour.OnPlayerDisconnection"/>.</summary>
    public void SetInfoDisconnectCallback(Action callback) => m_Core.m_SimpleSyncInfoDisconnectCallback = callback;

    public void RunSync() => m_Core?.RunSync();

    /// <summary>Holds the battle of somebody who fights alone. Others don't wait: whoever pauses leaves it to the computer.</summary>
    public void PauseSync() => m_Core?.PauseSync();

    /// <summary>Pauses, or lets a paused battle go on for a single step.</summary>
    public void PauseStep()
    {
        if (IsPaused())
        {
            m_Core.PauseStep();
        }
        else
        {
            PauseSync();
        }
    }

    /// <summary>Leaves the lockstep for good.</summary>
    public void EndSync() => m_Core?.EndSync();

    /// <summary>Tells the others that this client goes on alone from here.</summary>
    /// <param name="disableCallback">The battle is over as it should be; nobody needs to be told when others leave.</param>
    public void SendExitNotice(bool disableCallback) => m_Core?.SendExitNotice(disableCallback);

    /// <summary>Everything that the players have done until now; null when it isn't recorded.</summary>
    public ReplayRecord GetSaveRecord() => m_Core?.GetSaveRecord();
}
