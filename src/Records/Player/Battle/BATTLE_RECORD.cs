namespace Quillmoor.Records;

/// <summary>A battle in the history or in the world's replays.</summary>
public sealed class BATTLE_RECORD
{
    public LOG_BATTLE_RESULT m_LOG_RESULT = new();
    public PLAYER_DATA[] m_PLAYER_LIST = [];

    /// <summary>Two against two.</summary>
    public bool m_IsCooperation;

    public T_WORLD_BATTLE_LOG m_WORLD_BATTLE_LOG = new();
}
