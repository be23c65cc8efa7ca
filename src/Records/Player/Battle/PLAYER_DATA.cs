namespace Quillmoor.Records;

/// <summary>A player of a recorded battle.</summary>
public sealed class PLAYER_DATA
{
    public T_USER_PROFILE m_T_USER_PROFILE = new();
    public LOG_BATTLE_START m_LOG = new();
}
