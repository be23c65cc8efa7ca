using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows what an item is for and where to get it.</summary>
public class Menu_ItemSearchPopup : Menu_PopupWindowBase
{
    public Label m_TitleText;
    public Picture m_ItemIcon;

    /// <summary>The item's name, for windows with another title.</summary>
    public Label m_NameText;

    public Label m_Message;
    public Label m_ItemCount;
    public ShortList m_ItemList;

    /// <summary>Shown when there is no place to get the item.</summary>
    public Label m_TextNothing;

    /// <summary>Leads to the shops, if any of them sells the item.</summary>
    public Node m_Shop;

    private T_ITEM _itemData;

    /// <param name="item">The player's item, or one with the missing number; the window shows its count.</param>
    public void SetupSearchItem(T_ITEM item)
    {
        SetItem(item);
        var places = ItemSource.Find(
            RowOf(item),
            [.. Scene_MenuCube.Instance.GetMenuShop().ShopSearch(item.m_ItemID)],
            M_STORY_BATTLE_LIST.Instance.GetOpenMax(),
            AppManager.UserData);
        var rows = m_ItemList.Fill(places, (Menu_ItemSearchButton row, ItemSource place) => row.Setup(place));
        m_Shop.Active = places.Exists(place => !place.IsBattle);
        m_TextNothing.Node.Active = rows.Count == 0;
        m_TextNothing.Text = M_MESSAGE_MULTI_DICT.GetText(item.m_ItemID switch
        {
            ITEM_ID.EXCHANGE_ITEM => "mesResource_Get_Medal",
            ITEM_ID.STAR => "mesResource_Get_Star",
            _ => "mesItemSearch_Nothing",
        });
    }

    /// <summary>Leads to the shop, and closes all windows.</summary>
    public void OpenGachaShopWindow()
    {
        Scene_MenuCube.Instance.ChangeMenuTab((int)Scene_MenuCube.eMenu.SHOP);
        Scene_MenuCube.Instance.PopupNode_CloseAll();
    }

    /// <summary>After a purchase the player has more, and products may be sold out.</summary>
    public override void RefreshParameters() =>
        SetupSearchItem(AppManager.UserData.FindHaveItemID(_itemData.m_ItemID) ?? _itemData);

    protected virtual string GetTitle(M_ITEM item) => item.GetName();

    /// <summary>The table may lack what isn't stored itself, such as the sum of all gems.</summary>
    private static M_ITEM RowOf(T_ITEM item) => M_ITEM_DICT.Instance.Find(item.m_ItemID)
        ?? new M_ITEM { m_ItemID = item.m_ItemID, m_Name_JP = "", m_Name_EN = "", m_Info_JP = "" };

    private void SetItem(T_ITEM item)
    {
        _itemData = item;
        var row = RowOf(item);
        m_TitleText.Text = GetTitle(row);
        m_NameText.Text = m_TitleText.Text == row.GetName() ? "" : row.GetName();
        m_ItemIcon.Sprite = AppManager.Resource.LoadItemIcon(item.m_ItemID, 0);
        m_Message.Text = row.GetInfo();
        m_ItemCount.Text = string.Create(CultureInfo.InvariantCulture, $"x{item.m_Num}");
    }
}
