using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A product without sale texts: a single item, or the content of a set.</summary>
public sealed class Menu_ShopPop_Simple : Menu_ShopPop_Center
{
    public Menu_IconCommon m_Icon;
    public Node m_Count;
    public Label m_CountText;
    public Label m_Info;

    /// <summary>How many of the item the player already has.</summary>
    public Label m_HaveInfo;

    public Node m_ContentNode;
    public ShortList m_Goods;

    public override void Setup(SHOP_DATA product)
    {
        var row = product.m_M_SHOP;
        m_Icon.Setup_M_SHOP(row, shopComment: false);
        m_Count.Active = !row.IsSetPack && row.m_ApplyNumArray.Sum() > 1;
        m_CountText.Text = string.Create(CultureInfo.InvariantCulture, $"x{row.m_ApplyNumArray.Sum()}");
        m_Info.Text = row.GetCommentText();
        var (type, id, _) = row.IsSetPack ? default : row.Entries().FirstOrDefault();
        m_HaveInfo.Text = type == eApplyType.ITEM
            ? M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave") + AppManager.UserData.GetHaveItemNum(M_ITEM.IsEnergy(id) ? ITEM_ID.ENERGY : id)
            : "";
        m_ContentNode.Active = row.IsSetPack;
        m_Goods.Fill(
            row.IsSetPack ? row.Entries() : [],
            (Small_Prize prize, (eApplyType Type, int ID, int Num) good) => prize.Setup(good.Type, good.ID, good.Num));
    }
}
