using MessagePack;

namespace Quillmoor.Records;

/// <summary>What everybody may know of a player in a battle.</summary>
[MessagePackObject(true)]
public sealed class PLAYER_INFO
{
    public int m_UserID;
    public string m_Name = "***";
    public string m_Name_EN = "";
    public int m_EmblemID;
    public string m_TwitterProfileImageURL = "";

    /// <summary>The title, as a row of the titles' table.</summary>
    public int m_TacNameID;

    /// <summary>Arena points.</summary>
    public int m_WinPoint;
}
