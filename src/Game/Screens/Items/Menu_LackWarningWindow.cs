using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows how many of an item are missing, and where to get them.</summary>
public sealed class Menu_LackWarningWindow : Menu_ItemSearchPopup
{
    private (int ItemID, int Count) _needed;

    private int Missing => _needed.Count - AppManager.UserData.GetHaveItemNum(_needed.ItemID);

    public void Setup(int itemId, int needed)
    {
        _needed = (itemId, needed);
        SetupSearchItem(new T_ITEM { m_ItemID = itemId, m_Num = Missing });
    }

    /// <summary>Closes when the player has got enough, so that they can continue.</summary>
    public override void RefreshParameters()
    {
        if (Missing > 0)
        {
            Setup(_needed.ItemID, _needed.Count);
        }
        else
        {
            AnimClose(eResSE.SE_NUM);
        }
    }

    protected override string GetTitle(M_ITEM item) => M_MESSAGE_MULTI_DICT.GetText(item.m_ItemID switch
    {
        ITEM_ID.COIN => "mesResource_Lack_Coin",
        ITEM_ID.STAR => "mesResource_Lack_Star",
        ITEM_ID.ENERGY => "mesResource_Lack_Energy",
        ITEM_ID.EXCHANGE_ITEM => "mesResource_Lack_Medal",
        _ => "mesResource_Lack_Ticket",
    });
}
