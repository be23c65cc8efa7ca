using MessagePack;

namespace Quillmoor.Records;

/// <summary>The public data of a player in a battle.</summary>
[MessagePackObject(true)]
public sealed class PLAYER_INFO
{
    public int m_UserID;
    public string m_Name = "***";
    public string m_Name_EN = "";
    public int m_EmblemID;
    public string m_TwitterProfileImageURL = "";

    /// <summary>Id of the player's title in the table of titles.</summary>
    public int m_TacNameID;

    /// <summary>Arena points.</summary>
    public int m_WinPoint;
}
