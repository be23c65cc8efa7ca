namespace Quillmoor.Battle;

/// <summary>One participant of the lockstep, as every client keeps it.</summary>
public sealed class SimpleSyncPlayer(byte id, string name)
{
    /// <summary>Commands that travel with the next input sampled for this player.</summary>
    public readonly List<SyncCommand> m_CommandList = [];

    public SimpleSyncPlayerInfo m_PlayerInfo { get; } = new(id, name);

    public byte ID => m_PlayerInfo.Id;
}
