namespace Quillmoor.Records;

/// <summary>Claims a gift that all friends of a buyer get.</summary>
public sealed class SERVER_TASK_FRIEND_GIFT() : PlayerTask("Friend")
{
    /// <summary>0 = received.</summary>
    public int m_state;

    public List<M_REWARD_APPLY> m_RewardBindList = [];

    public bool RequestGift(int giftID)
    {
        SetParam(AppConfigParam.MODE, "Gift");
        SetParam(AppConfigParam.ID, giftID);
        return Request();
    }
}
