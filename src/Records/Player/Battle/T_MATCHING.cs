namespace Quillmoor.Records;

/// <summary>The players that matchmaking avoids, and the number of battles rewarded today.</summary>
public sealed class T_MATCHING
{
    public string m_ProtectJson = "[]";
    public string m_PublicJson = "[]";
    public int m_RewardCount;
    public string m_UpdateDatetime = "";
    public int m_ChancePoint;

    /// <summary>Players who are never matched with this one.</summary>
    public int[] m_ProtectArray = [];

    /// <summary>Recent opponents, the latest last.</summary>
    public int[] m_PublicArray = [];

    public void JsonToArray()
    {
        m_ProtectArray = JsonHelper.ArryFromJson(m_ProtectJson);
        m_PublicArray = JsonHelper.ArryFromJson(m_PublicJson);
    }

    /// <summary>Battles rewarded today; a limit reached on an earlier day is reset to 0.</summary>
    public int GetRewardDayCount()
    {
        var limit = M_ITEM_DICT.Instance.Find(ITEM_ID.REWARD_RESET)?.m_TypeValue ?? 0;
        if (m_RewardCount >= 1 && m_RewardCount >= limit && AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_DAY, m_UpdateDatetime))
        {
            m_RewardCount = 0;
        }

        return m_RewardCount;
    }

    /// <summary>Position counted from the end of the list (0 = the last), or -1. Some servers list a player again after every battle.</summary>
    public int IndexOf_Public(int userID) =>
        Array.LastIndexOf(m_PublicArray, userID) is >= 0 and var index ? m_PublicArray.Length - 1 - index : -1;

    public bool IsCheck_Protect(int userID) => m_ProtectArray.Contains(userID);
}
