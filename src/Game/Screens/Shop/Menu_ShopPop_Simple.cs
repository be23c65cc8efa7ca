using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A product without sale texts: a single item, or the content of a set or pack.</summary>
public sealed class Menu_ShopPop_Simple : Menu_ShopPop_Center
{
    public Menu_IconCommon m_Icon;
    public Node m_Count;
    public Label m_CountText;
    public Label m_Info;

    /// <summary>How many of the item the player already has.</summary>
    public Label m_HaveInfo;

    public Node m_ContentNode;
    public Menu_ShopGoods m_Goods;

    public override void Setup(SHOP_DATA product)
    {
        var row = product.m_M_SHOP;
        m_Icon.Setup_M_SHOP(row, shopComment: false);
        m_Count.Active = !row.IsSetPack && row.m_ApplyNumArray.Sum() > 1;
        m_CountText.Text = string.Create(CultureInfo.InvariantCulture, $"x{row.m_ApplyNumArray.Sum()}");
        var offer = new SaleOffer(row);
        m_Info.Text = row.GetCommentText() + KindsOfEnergy(row.GetEnergyPayAndFree()) + Delivery(offer.Pack);
        m_ContentNode.Active = row.IsSetPack || offer.Content.Count > 0;
        m_Goods.Setup(row.IsSetPack ? offer.All : [], offer.Content);
        var (type, id, _) = m_ContentNode.Active ? default : row.Entries().FirstOrDefault();
        m_HaveInfo.Text = type == eApplyType.ITEM
            ? M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave") + AppManager.UserData.GetHaveItemNum(M_ITEM.IsEnergy(id) ? ITEM_ID.ENERGY : id)
            : "";
    }

    /// <summary>A line that says how much of the energy counts as bought, and how much as won.</summary>
    private static string KindsOfEnergy(ENERGY_PACK energy) =>
        energy.GetNum() > 0 ? "\n" + M_MESSAGE_MULTI_DICT.GetText("mesShop_EnergyIcon_Tap", energy.m_Pay, energy.m_Free) : "";

    /// <summary>A line that says how a pack arrives.</summary>
    private static string Delivery(M_ITEM? pack) => pack?.GetItemType() switch
    {
        ITEM_TYPE.DAYSPACK => "\n" + M_MESSAGE_MULTI_DICT.GetText("mesShop_daypac_00", pack.m_Request_Num),
        ITEM_TYPE.GIFTPACK => "\n" + M_MESSAGE_MULTI_DICT.GetText("mesShop_gift_00"),
        _ => "",
    };
}
