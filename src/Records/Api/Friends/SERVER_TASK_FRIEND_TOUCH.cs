namespace Quillmoor.Records;

/// <summary>Collects the greetings since the last call.</summary>
public sealed class SERVER_TASK_FRIEND_TOUCH() : AnswerTask("Friend", "Touch")
{
    public int m_HighTouchNum;
    public List<M_REWARD_APPLY> m_RewardBindList = [];

    /// <summary>Total number of items from the greetings, with those that wait as presents.</summary>
    public int m_HighTouchBonusNum;

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        m_HighTouchBonusNum = 0;
        ResponseJson(json);
        foreach (var reward in m_RewardBindList)
        {
            var item = reward.m_BindData.m_T_ITEM;
            if (reward.m_ApplyType == eApplyType.ITEM && item != null && item.m_ItemID == reward.m_ApplyID)
            {
                m_HighTouchBonusNum += reward.GetTotalNum();
                player.SwapHaveItem(item);
            }
        }
    }
}
