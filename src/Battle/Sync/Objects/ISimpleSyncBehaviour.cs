namespace Quillmoor.Battle;

/// <summary>Somebody who follows the lockstep of a battle, such as the battle's scene.</summary>
public interface ISimpleSyncBehaviour
{
    /// <summary>The local player's next input is made; see <see cref="SimpleSyncInput"/>.</summary>
    void OnSyncedInput()
    {
    }

    /// <summary>
    /// At the start of every tick, before the battle itself. Only what is the same on every client may change the battle.
    /// </summary>
    void OnSyncedUpdate()
    {
    }

    /// <summary>After every step of the lockstep, also while it waits or is paused.</summary>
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

    /// <summary>A player has left or is lost. From now on the computer plays in its place, in the same tick everywhere.</summary>
    void OnPlayerDisconnection(int playerId)
    {
    }
}
