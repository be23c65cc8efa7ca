namespace Quillmoor.Records;

/// <summary>A friendship from the point of view of one of the two players.</summary>
public sealed class T_FRIEND
{
    public int m_UserID;
    public int m_ToUserID;
    public eStatus m_Status;
    public int m_Favorite;
    public int m_Comeback;

    /// <summary>Misspelled in the protocol.</summary>
    public int m_Itimacy;

    public string m_LinkDatetime = "";
    public string m_UpdateDatetime = "";

    public enum eStatus
    {
        NONE = 0,

        /// <summary>The other player has sent a request.</summary>
        PENDING = 1,

        /// <summary>The player has sent a request and waits for the answer.</summary>
        APPLYING = 2,

        FRIEND = 3
    }
}
