namespace Quillmoor.Records;

/// <summary>The state of one player at the start of a recorded battle.</summary>
public sealed class LOG_BATTLE_START
{
    public int m_UserID;
    public string m_DisplayName = "";
    public string m_RoomName = "";
    public int m_Emblem;
    public int m_TeamID;

    /// <summary>A deck text; see <see cref="DECK_UNIT_JSON"/>.</summary>
    public string m_DeckUnitJson = "";
}
