using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>Determines what is on sale for a player, and how it is bought.</summary>
public sealed class ShopRules
{
    private static readonly Dictionary<eShopType, int> Badges = new()
    {
        [eShopType.ENERGY] = NEWS_FLAG_SHOP_ENERGY,
        [eShopType.COIN] = NEWS_FLAG_SHOP_COIN,
        [eShopType.CHIP] = NEWS_FLAG_SHOP_EXCHANGE_ITEM,
        [eShopType.SPECIAL] = NEWS_FLAG_SHOP_SPECIAL,
    };

    private readonly List<M_SHOP> _products;
    private readonly Rewards _rewards;

    public ShopRules(GameTables tables, Rewards rewards)
    {
        _products = tables.Rows<M_SHOP>();
        _products.ForEach(product => product.JsonToArray());
        _rewards = rewards;
    }

    /// <summary>
    /// Everything on sale today or tomorrow. Clients check for themselves when and from which rank on a product is offered. Emblems that
    /// the player has are left out.
    /// </summary>
    public List<SHOP_DATA> Products(Player player, eShopType type) =>
    [
        .. _products.Where(product => product.m_ShopType == type
                && YearlyRows.IsAtHand(product.m_StartDatetime, product.m_EndDatetime)
                && !IsOwnedEmblem(player, product))
            .Select(product => Product(player, product))
    ];

    /// <summary>Lights the badge of each stall with products that are new since the player's last visit.</summary>
    public void Refresh(Player player)
    {
        foreach (var (stall, badge) in Badges)
        {
            int[] offered =
                [.. _products.Where(row => row.m_ShopType == stall && IsOffered(row, player)).Select(row => row.m_ShopID)];
            if (player.Stalls.TryGetValue(stall, out var known) && offered.Except(known).Any())
            {
                player.Data.SetNewsFlag(badge, true);
            }

            player.Stalls[stall] = offered;
        }
    }

    public (List<M_REWARD_APPLY> Rewards, SHOP_DATA Product) Buy(Player player, int shopID, int count)
    {
        var product = Find(player, shopID);
        var check = player.Data.CheckShopBuy(product);
        if (!product.IsProductLineup(player.Arena.GetMaxRankID(), player.Data) || check.m_Check != eShopCheck.NONE
            || count < 1 || count > check.m_BuyMax)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"product {shopID} can't be bought {count} times: {check.m_Check}");
        }

        Holdings.Pay(player, product.m_M_SHOP.m_ConsumeItem, product.m_M_SHOP.m_ConsumeNum * count);
        product.m_T_BLOCK.Count(count);
        return (_rewards.GrantAll(player, product.m_M_SHOP, count), product);
    }

    /// <summary>Lifts a reached limit for energy; each time in a period costs more.</summary>
    public T_BLOCK ResetLimit(Player player, int shopID)
    {
        var product = Find(player, shopID);
        var counter = product.m_T_BLOCK;
        if (product.m_M_SHOP.m_ResetEnergy == 0 || product.GetBlockRemain() > 0 || !IsOffered(product.m_M_SHOP, player))
        {
            throw new Refusal(eRefusal.NOT_NOW, $"the limit of product {shopID} can't be reset");
        }

        Holdings.Pay(player, ITEM_ID.ENERGY, counter.GetResetEnergy(product.m_M_SHOP.m_ResetEnergy));
        counter.m_Value = 0;
        counter.m_Step++;
        return counter;
    }

    private static bool IsOffered(M_SHOP row, Player player) =>
        row.m_Rank <= player.Arena.GetMaxRankID() && row.IsCheckDay() && !IsOwnedEmblem(player, row);

    private static bool IsOwnedEmblem(Player player, M_SHOP row) =>
        row.Entries().Any(goods => goods.Type == eApplyType.EMBLEM && Holdings.HasEmblem(player, goods.ID));

    private SHOP_DATA Find(Player player, int shopID) => _products.Find(product => product.m_ShopID == shopID) is { } row
        ? Product(player, row)
        : throw new Refusal(eRefusal.NOT_NOW, $"there is no product {shopID}");

    private static SHOP_DATA Product(Player player, M_SHOP row) =>
        new() { m_M_SHOP = row, m_T_BLOCK = player.Counter(eCounter.SHOP, row.m_ShopID) };
}
