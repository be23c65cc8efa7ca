using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>An item that friends can be asked for, with the number that the player has and the number requested.</summary>
public sealed class RequestedItem : Component
{
    public Menu_IconCommon m_IconCommon;
    public Label m_Name;
    public Label m_Have;

    /// <summary>The number requested. A running request shows it beside what has been given.</summary>
    public Label? m_Request;

    /// <summary>The items that can be requested today, special ones first.</summary>
    public static List<M_ITEM> Today(IEnumerable<M_ITEM> items) =>
    [
        .. items
            .Where(item => item.GetItemType() == ITEM_TYPE.NORMAL && item.m_Request_Num != 0 && ItemRequestWeek.CheckWeekItemRequest(item.m_ItemID))
            .OrderByDescending(item => item.m_ItemID % 10).ThenBy(item => item.m_ItemID),
    ];

    public void Setup(M_ITEM item)
    {
        m_IconCommon.Setup_M_ITEM(item, raycastTarget: true);
        m_Name.Text = item.GetName();
        m_Have.Text = M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave")
            + AppManager.UserData.GetHaveItemNum(item.m_ItemID).ToString(CultureInfo.InvariantCulture);
        m_Request?.Text = string.Create(CultureInfo.InvariantCulture, $"x{item.m_Request_Num}");
    }
}
