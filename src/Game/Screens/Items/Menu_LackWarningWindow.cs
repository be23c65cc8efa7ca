using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Tells what is missing for something, and where to get it.</summary>
public sealed class Menu_LackWarningWindow : Menu_ItemSearchPopup
{
    private (int ItemID, int Count) _needed;

    private int Missing => _needed.Count - AppManager.UserData.GetHaveItemNum(_needed.ItemID);

    public void Setup(int itemId, int needed)
    {
        _needed = (itemId, needed);
        SetupSearchItem(new T_ITEM { m_ItemID = itemId, m_Num = Missing });
    }

    /// <summary>Whoever has got enough meanwhile can go on where it was missing.</summary>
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
