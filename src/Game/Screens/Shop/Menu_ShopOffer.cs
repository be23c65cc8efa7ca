using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A layout for a sale. Each layout fills only the fields that it has.</summary>
public sealed class Menu_ShopOffer : Component
{
    /// <summary>Explains the energy in the product when tapped.</summary>
    public Picture m_MainItem;

    public Label m_MainText;
    public Label m_PopText;
    public Label m_Total;

    /// <summary>The icon of the only item, for sales without energy.</summary>
    public Picture? m_TotalIcon;

    public Label? m_Info1;

    public Label? m_Info2;

    /// <summary>The number of days for which the pack is delivered.</summary>
    public Label? m_PackDays;

    public ShortList? m_Goods;

    /// <summary>The content of the product and of its pack, for sales that aren't just energy and <see cref="m_Goods"/>.</summary>
    public Menu_ShopGoods? m_All;

    /// <summary>Besides energy, the first thing that a daily pack delivers, with its number on all days together.</summary>
    public Small_Prize? m_SubItem;

    /// <summary>Shown to players whose pack is still running.</summary>
    public Node? m_RemainDays;

    public void Setup(SHOP_DATA product, SaleOffer offer)
    {
        m_MainItem.Sprite = AppManager.Resource.LoadShopIcon(offer["main_item"]);
        m_MainItem.Enabled = m_MainItem.Sprite is not null;
        m_MainItem.TakesTaps = offer.Node != SaleOffer.eNode.SALE_ITEM;
        var energy = product.m_M_SHOP.GetEnergyPayAndFree();
        m_MainItem.Get<PresetHelpWindow>().SetEnergyMessage(energy.m_Pay, energy.m_Free);

        // The shelf's comment may say the same.
        m_MainText.Text = string.Join('\n', new[] { offer["main_text"], product.m_M_SHOP.GetComment() }.Where(text => text != "").Distinct());
        m_PopText.Text = offer["pop_text"];
        m_Total.Text = string.Create(CultureInfo.InvariantCulture, $"x{offer.Total}");
        if (m_TotalIcon.IsAlive())
        {
            // The sum of different things would say nothing.
            var isOneItem = offer is { Pack: null, Goods: [{ Type: eApplyType.ITEM }] };
            m_Total.Node.Parent!.Active = isOneItem;
            m_All!.Node.Active = !isOneItem;
            m_TotalIcon.Sprite = isOneItem ? AppManager.Resource.LoadItemIcon(offer.Goods[0].ID, 0) : null;
            m_PopText.Node.Parent!.Active = offer.Has("pop_text");
        }

        if (m_Info1.IsAlive())
        {
            m_Info1.Text = offer["info_1"];
        }

        if (m_Info2.IsAlive())
        {
            m_Info2.Text = offer["info_2"];
        }

        if (m_PackDays.IsAlive())
        {
            m_PackDays.Text = M_MESSAGE_MULTI_DICT.GetText("mesShop_daypac_00", offer.Pack!.m_Request_Num);
        }

        if (m_All.IsAlive())
        {
            // The total tells the energy, unless the pack brings more of it.
            m_All.Setup(offer.Total == energy.GetNum() ? offer.Goods : offer.All, offer.Content);
        }

        if (m_Goods.IsAlive())
        {
            m_Goods.Fill(offer.Goods, (Small_Prize prize, (eApplyType Type, int ID, int Num) good) => prize.Setup(good.Type, good.ID, good.Num));
        }

        if (m_SubItem.IsAlive())
        {
            var (type, id, num) = offer.Content.FirstOrDefault(good => !M_SHOP.IsApplyEnergyGroup(good.Type, good.ID));
            m_SubItem.Node.Active = num > 0;
            m_SubItem.Setup(type, id, num * offer.Pack!.m_Request_Num);
        }

        if (m_RemainDays.IsAlive())
        {
            var days = T_USER_DATA.GetDaysPackRemain(AppManager.UserData.CheckShopDaysPack(product), null);
            m_RemainDays.Active = days >= 0;
            m_RemainDays.GetBelow<Label>().Text = M_MESSAGE_MULTI_DICT.GetText("mesShop_DaysPack_limit", days);
        }
    }
}
