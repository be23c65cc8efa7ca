namespace Quillmoor.Records;

/// <summary>Requests an item from friends, donates to them, and claims their donations.</summary>
public sealed class SERVER_TASK_FRIEND_REQUEST_ITEM() : PlayerTask("Friend")
{
    /// <summary>A state: the player can't give more today.</summary>
    public const int GivenMost = 2;

    /// <summary>0 = done.</summary>
    public int m_state;

    public T_REQUEST_ITEM m_T_REQUEST_ITEM = new();
    public T_ITEM m_RECEIVE_ITEM = new();
    public List<M_REWARD_APPLY> m_RewardBindList = [];

    public bool RequestItem(int itemID) => Request("RequestItem", itemID);

    public bool RequestDonation(int requestID) => Request("Donation", requestID);

    public bool ReceiveItem(int requestID) => Request("ReceiveItem", requestID);

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        base.ResponseJson(json, player);
        if (m_RECEIVE_ITEM.m_ItemID != 0)
        {
            player.SwapHaveItem(m_RECEIVE_ITEM);
        }
    }

    private bool Request(string mode, int id)
    {
        SetParam(AppConfigParam.MODE, mode);
        SetParam(AppConfigParam.ID, id);
        return Request();
    }
}
