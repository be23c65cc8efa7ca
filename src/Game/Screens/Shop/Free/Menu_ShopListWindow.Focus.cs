namespace Quillmoor.Game;

/// <content>Opens with a single product.</content>
public sealed partial class Menu_ShopListWindow
{
    /// <summary>Scrolls to the product's category and opens the product, if it is on sale and has a category.</summary>
    public void SetForcusShopId(int shopId)
    {
        var shelves = ShopShelf.Arrange(MakeContentList());
        var found = shelves.SelectMany(shelf => shelf.Products, (shelf, product) => (shelf.Category, Product: product))
            .FirstOrDefault(entry => entry.Product.m_M_SHOP.m_ShopID == shopId);
        if (found.Category != 0)
        {
            m_Shelves.ScrollTo(shelves.FindIndex(shelf => shelf.Category == found.Category));
            Run(OpenSoon(found.Product));
        }
    }
}
