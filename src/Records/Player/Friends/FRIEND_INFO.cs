namespace Quillmoor.Records;

/// <summary>How many friends a player has and may have.</summary>
public sealed class FRIEND_INFO
{
    public int m_MaxFriend;
    public int m_MaxPending;

    /// <summary>Spelled so on the wire.</summary>
    public int m_NumFrined;

    /// <summary>Applications sent.</summary>
    public int m_NumApplying;

    /// <summary>Applications received.</summary>
    public int m_NumPending;

    public bool IsFriendMax => m_NumFrined >= m_MaxFriend;

    public bool IsPendingMax => m_NumPending >= m_MaxPending;

    public bool IsWakuMax => GetNum_Waku() >= m_MaxFriend;

    /// <summary>Used places: friends and applications sent.</summary>
    public int GetNum_Waku() => m_NumFrined + m_NumApplying;
}
