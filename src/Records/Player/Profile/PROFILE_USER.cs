namespace Quillmoor.Records;

/// <summary>Another player's profile page.</summary>
public sealed class PROFILE_USER
{
    public string m_UserCode = "";
    public T_USER_PROFILE m_T_USER_PROFILE = new();
    public T_ARENA_RANK m_T_ARENA_RANK = new();

    /// <summary>
    /// As the shown player sees it: <see cref="T_FRIEND.eStatus.PENDING"/> means that this player has sent a request. Null if the server
    /// doesn't say.
    /// </summary>
    public T_FRIEND? m_T_FRIEND;

    public FRIEND_INFO m_FRIEND_INFO = new();
    public RANK_ARENA_RANK m_RANK_ARENA_RANK = new();
    public T_BATTLE m_T_BATTLE_ARENA = new();
    public T_DECK m_T_DECK = new();

    /// <summary>King, healer and guard; null for a missing one.</summary>
    public T_UNIT_DATA?[] m_T_KHG_UNIT = [];

    /// <summary>By position, null for an empty one.</summary>
    public T_UNIT_DATA?[] m_T_DECK_UNIT = [];
    public int m_UnitNum;
    public int m_WinPoint;
    public int m_Coin;
    public int m_EnergyPay;
    public int m_EnergyFree;
    public T_USER_SNS m_T_USER_SNS = new();

    public string GetTacName() => m_T_ARENA_RANK.GetTacName(m_T_USER_PROFILE);
}
