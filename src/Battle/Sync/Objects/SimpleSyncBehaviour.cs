namespace Quillmoor.Battle;

/// <summary>What the lockstep calls at fixed points of each tick.</summary>
public abstract class SimpleSyncBehaviour
{
    public int m_NumPlayers;

    /// <summary>-1 for a behaviour that belongs to no player.</summary>
    public int m_OwnerIndex = -1;

    public SimpleSyncPlayerInfo m_Owner;
    public SimpleSyncPlayerInfo m_LocalOwner;

    public virtual void OnPreSyncedUpdate()
    {
    }

    /// <summary>Writes the owner's input for a tick to come.</summary>
    public virtual void OnSyncedInput()
    {
    }

    public virtual void OnSyncedUpdate()
    {
    }

    /// <summary>After every step of the driver, also while the battle waits or is paused.</summary>
    public virtual void OnAlwaysUpdate()
    {
    }

    public virtual void SetGameInfo(SimpleSyncPlayerInfo localOwner, int numPlayers)
    {
    }

    public virtual void OnSyncedStart()
    {
    }

    public virtual void OnSyncedStartLocalPlayer()
    {
    }

    public virtual void OnGamePaused()
    {
    }

    public virtual void OnGameUnPaused()
    {
    }

    public virtual void OnGameEnded()
    {
    }

    public virtual void OnPlayerDisconnection(int playerId)
    {
    }
}
