namespace Quillmoor.Records;

/// <summary>The number of a player's friends and its limit.</summary>
public sealed class FRIEND_INFO
{
    public int m_MaxFriend;
    public int m_MaxPending;

    /// <summary>Misspelled in the protocol.</summary>
    public int m_NumFrined;

    /// <summary>Friend requests sent.</summary>
    public int m_NumApplying;

    /// <summary>Friend requests received.</summary>
    public int m_NumPending;

    public bool IsFriendMax => m_NumFrined >= m_MaxFriend;

    public bool IsPendingMax => m_NumPending >= m_MaxPending;

    public bool IsWakuMax => GetNum_Waku() >= m_MaxFriend;

    /// <summary>A battle of two against two needs three friends.</summary>
    public bool CanCallTeam => m_NumFrined > 2;

    /// <summary>Used places: friends and friend requests sent.</summary>
    public int GetNum_Waku() => m_NumFrined + m_NumApplying;
}
