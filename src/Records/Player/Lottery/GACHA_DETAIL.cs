namespace Quillmoor.Records;

/// <summary>A lottery as listed on the screen.</summary>
public sealed partial class GACHA_DETAIL
{
    public GACHA_DATA m_GachaData = new();

    /// <summary>The possible prizes.</summary>
    public List<M_REWARD_APPLY> m_RewardList = [];

    /// <summary>The possible prizes of the last capsule in a set; empty when they are the same.</summary>
    public List<M_REWARD_APPLY> m_LastOfSetList = [];

    public List<M_GACHA_STAMP> m_GachaStamp = [];

    /// <summary>The player hasn't opened this lottery yet.</summary>
    public bool IsNew => m_GachaData.m_T_BLOCK is null or { m_BlockID: 0 };

    /// <summary>Whether the lottery is open and has enough draws left for its first button.</summary>
    public bool IsDisp(T_USER_DATA player)
    {
        var row = m_GachaData.m_M_GACHA;
        if (row.Buttons == 0 || !AppDateTime.CheckInTime_FromString(row.m_StartDatetime, row.m_EndDatetime))
        {
            return false;
        }

        return row.m_BlockType != eBlockType.NONE
            ? GetRemainCount(player) >= row.GetGachaNum(0)
            : row.m_GachaType != M_GACHA.eType.PLAYOUT || GetRemainCount(player) != 0;
    }

    /// <summary>Whether a button can be used now, regardless of the price.</summary>
    public bool CanDraw(int button, T_USER_DATA player) =>
        DateText.IsNowWithin(m_GachaData.m_M_GACHA.m_StartDatetime, m_GachaData.m_M_GACHA.m_EndDatetime)
        && GetRemainCount(player) >= m_GachaData.m_M_GACHA.GetGachaNum(button);

    public void JsonToArray()
    {
        m_GachaData.m_M_GACHA.JsonToArray();
        m_GachaStamp.ForEach(stamp => stamp.JsonToArray());
    }

    /// <summary>Removes the "new" mark, only locally.</summary>
    public void offNew()
    {
        m_GachaData.m_T_BLOCK ??= new T_BLOCK();
        if (m_GachaData.m_T_BLOCK.m_BlockID == 0)
        {
            m_GachaData.m_T_BLOCK.m_BlockID = m_GachaData.m_M_GACHA.m_GachaID;
        }
    }

    /// <summary>Number of copies of the lottery's units that a player can still use.</summary>
    public int GetStampRemain(T_USER_DATA player) => m_RewardList
        .Where(prize => prize.m_ApplyType == eApplyType.UNIT)
        .Sum(prize => player.GetUnitRemain(prize.m_ApplyID));

    /// <summary>Draws left: a play-out lottery ends when the player can't use any more copies.</summary>
    public int GetRemainCount(T_USER_DATA player)
    {
        var remain = m_GachaData.GetBlockRemainCount();
        return m_GachaData.m_M_GACHA.m_GachaType == M_GACHA.eType.PLAYOUT && remain > 0 ? Math.Min(remain, GetStampRemain(player)) : remain;
    }
}
