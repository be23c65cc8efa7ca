using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Tells what is missing for something, and where to get it.</summary>
public sealed class Menu_LackWarningWindow : Menu_ItemSearchPopup
{
    protected override string GetTitle(M_ITEM item) => M_MESSAGE_MULTI_DICT.GetText(item.m_ItemID switch
    {
        ITEM_ID.COIN => "mesResource_Lack_Coin",
        ITEM_ID.STAR => "mesResource_Lack_Star",
        ITEM_ID.ENERGY => "mesResource_Lack_Energy",
        ITEM_ID.EXCHANGE_ITEM => "mesResource_Lack_Medal",
        _ => "mesResource_Lack_Ticket",
    });
}
