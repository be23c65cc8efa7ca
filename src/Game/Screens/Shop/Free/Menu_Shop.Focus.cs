using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Leads to a single product.</content>
public sealed partial class Menu_Shop
{
    /// <summary>Opens the stall of a product, and there the product.</summary>
    public void ShopFourcusList(SHOP_DATA product) => ShopWindowList(product.m_M_SHOP.m_ShopType).SetForcusShopId(product.m_M_SHOP.m_ShopID);
}
