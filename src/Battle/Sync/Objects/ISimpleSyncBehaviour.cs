namespace Quillmoor.Battle;

/// <summary>An observer of a battle's lockstep, such as the battle scene.</summary>
public interface ISimpleSyncBehaviour
{
    /// <summary>Called when the local player's next input is created; see <see cref="SimpleSyncInput"/>.</summary>
    void OnSyncedInput()
    {
    }

    /// <summary>
    /// Called at the start of every tick, before the battle itself. Only data that is the same on every client may change the battle.
    /// </summary>
    void OnSyncedUpdate()
    {
    }

    /// <summary>Called after every step of the lockstep, even while it waits or is paused.</summary>
    void OnAlwaysUpdate()
    {
    }

    void OnSyncedStart()
    {
    }

    void OnGamePaused()
    {
    }

    void OnGameUnPaused()
    {
    }

    void OnGameEnded()
    {
    }

    /// <summary>Called when a player has left or is lost. The computer takes over in the same tick on every client.</summary>
    void OnPlayerDisconnection(int playerId)
    {
    }
}
