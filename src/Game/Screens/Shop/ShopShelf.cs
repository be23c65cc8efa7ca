using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A shelf with up to two products. The first shelf of a category has its sign.</summary>
public sealed record ShopShelf(int Category, bool HasSign, IReadOnlyList<SHOP_DATA> Products)
{
    private const int Places = 2;

    /// <summary>Distributes products over shelves by category, keeping their order.</summary>
    public static List<ShopShelf> Arrange(IEnumerable<SHOP_DATA> products)
    {
        var shelves = new List<ShopShelf>();
        foreach (var category in products.GroupBy(product => product.m_M_SHOP.GetAttr_Category()))
        {
            shelves.AddRange(category.Chunk(Places).Select((pair, number) => new ShopShelf(category.Key, number == 0 && category.Key != 0, pair)));
        }

        return shelves;
    }

    /// <summary>
    /// Whether to show a product: it is on sale, it is sold out but its limit can be reset, or it is a pack that is still running.
    /// </summary>
    public static bool IsOffered(SHOP_DATA product, T_USER_DATA player)
    {
        var rank = player.m_T_ARENA_RANK.GetMaxRankID();
        var row = product.m_M_SHOP;
        return product.IsProductLineup(rank, player)
            || (row.m_Rank <= rank
                && row.IsCheckDay()
                && ((row.m_BlockNum > 0 && row.m_ResetEnergy > 0) || T_USER_DATA.GetDaysPackRemain(player.CheckShopDaysPack(product), null) >= 0));
    }
}
