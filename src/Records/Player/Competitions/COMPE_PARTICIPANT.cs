namespace Quillmoor.Records;

/// <summary>A participant of a competition and their current battle.</summary>
public sealed class COMPE_PARTICIPANT
{
    public T_COMPE_PARTICIPANT m_CompeParticipant = new();
    public T_USER_PROFILE m_UserProfile = new();
    public string m_BattleDatetime = "";
    public string m_BattleRoom = "";
    public eBattleType m_BattleType;
}
