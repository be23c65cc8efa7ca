namespace Quillmoor.Records;

/// <summary>A friendship as one of the two sees it.</summary>
public sealed class T_FRIEND
{
    public int m_UserID;
    public int m_ToUserID;
    public eStatus m_Status;
    public int m_Favorite;
    public int m_Comeback;

    /// <summary>Spelled so on the wire.</summary>
    public int m_Itimacy;

    public string m_LinkDatetime = "";
    public string m_UpdateDatetime = "";

    public enum eStatus
    {
        NONE = 0,

        /// <summary>The other has asked.</summary>
        PENDING = 1,

        /// <summary>Waiting for the other's answer.</summary>
        APPLYING = 2,

        FRIEND = 3
    }
}
