using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Gifts for all friends, which are part of some products of the shop.</summary>
public sealed class Gifts(FriendStore friends, TimeLine timeLine, Rewards rewards)
{
    private static readonly TimeSpan Life = TimeSpan.FromDays(7);

    /// <summary>Tells the friends if a purchase includes a gift for them.</summary>
    public void Send(Player player, List<M_REWARD_APPLY> bought)
    {
        foreach (var gift in bought.Where(reward => reward.m_BindData.m_M_ITEM?.GetItemType() == ITEM_TYPE.GIFTPACK))
        {
            timeLine.Add(new T_TIME_LINE
            {
                m_UserID = player.ID,
                m_Action = T_TIME_LINE.eAction.SHOPGIFT_SEND,
                m_ReID = gift.m_ApplyID,
                m_String = DateText.Write(RecordContext.Now() + Life)
            });
        }
    }

    /// <summary>Gives a friend's gift, once; null when it has expired or was taken.</summary>
    public List<M_REWARD_APPLY>? Take(Player player, int entryID)
    {
        if (timeLine.Find(entryID) is not { m_Action: T_TIME_LINE.eAction.SHOPGIFT_SEND } gift
            || !friends.AreFriends(player.ID, gift.m_UserID)
            || !DateText.IsNowWithin("", gift.m_String)
            || timeLine.HasReacted(player.ID, entryID)
            || M_ITEM_REWARD_DICT.Instance.Find(gift.m_ReID) is not { } contents)
        {
            return null;
        }

        timeLine.React(gift, player.ID, T_TIME_LINE.eAction.SHOPGIFT_RECEIVE, gift.m_Value + 1);
        friends.RaiseIntimacy(player.ID, gift.m_UserID, eKindness.GIFT);
        return rewards.GrantAll(player, contents);
    }
}
