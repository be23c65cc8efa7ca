using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows which of the player's units can use an item, and how many more of it each needs.</summary>
public sealed class Menu_ShopTargetWindow : Menu_PopupWindowBase
{
    public Picture m_ItemIcon;
    public Label m_HaveLabel;
    public ShortList m_Units;
    public Node m_TextCharaNone;

    /// <summary>Only products with a single item for improving units have this window.</summary>
    public static bool IsOpen(M_SHOP row) =>
        row.GetArrayCount() == 1 && (M_ITEM.IsChip(row.m_ApplyIDArray[0]) || M_ITEM.IsClassUp(row.m_ApplyIDArray[0]));

    public void SetupItemID(int itemId)
    {
        m_ItemIcon.Sprite = AppManager.Resource.LoadItemIcon(itemId, 0);
        m_HaveLabel.Text = string.Create(
            CultureInfo.InvariantCulture, $"{M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave")}{AppManager.UserData.GetHaveItemNum(itemId)}");
        var units = m_Units.Fill(UnitNeeds.Of(itemId, AppManager.UserData), (Menu_ShopTargetUnit face, UnitNeeds needs) => face.Setup(needs));
        m_TextCharaNone.Active = units.Count == 0;
    }
}
