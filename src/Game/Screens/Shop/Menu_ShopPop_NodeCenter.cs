using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A sale with its own texts, in a layout that depends on its content.</summary>
public sealed class Menu_ShopPop_NodeCenter : Menu_ShopPop_Center
{
    /// <summary>Indexed by <see cref="SaleOffer.eNode"/>.</summary>
    public Menu_ShopOffer[] m_NodeList = [];

    /// <summary>The price without the sale.</summary>
    public Label m_OldPrice;

    public override void Setup(SHOP_DATA product)
    {
        var offer = new SaleOffer(product.m_M_SHOP);
        foreach (var (layout, node) in m_NodeList.Index())
        {
            node.Node.Active = layout == (int)offer.Node;
        }

        m_NodeList[(int)offer.Node].Setup(product, offer);
        m_OldPrice.Text = M_MESSAGE_MULTI_DICT.GetText("mesShop_price") + offer["price_text"];
    }
}
