using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A place to get an item: a shop or an episode of the story.</summary>
/// <param name="Label">The text of its button.</param>
/// <param name="Jump">The home's jump to this place.</param>
/// <param name="IsOpen">Whether the player has unlocked it.</param>
/// <param name="Product">The product to open directly, if any.</param>
public sealed record ItemSource(string Label, string Jump, bool IsOpen, bool IsBattle, SHOP_DATA? Product = null)
{
    private const string Story = "str";

    /// <summary>The shops with the name that their search keys begin with, their button's text and their jump.</summary>
    private static readonly Dictionary<eShopType, (string Key, string Label, string Jump)> Stalls = new()
    {
        [eShopType.ENERGY] = ("eng", "mesMenu_01_Energy", "ShopEnergy"),
        [eShopType.COIN] = ("cry", "mesMenu_01_Coin", "ShopCoin"),
        [eShopType.CHIP] = ("", "mesMenu_01_Arena", "ExchangeItem201"),
        [eShopType.SPECIAL] = ("spe", "mesMenu_01_SP", "ShopSpecial"),
    };

    /// <summary>
    /// Finds all places to get an item: those that sell it, and those named in its search key, such as "spe,str1_4". The special shop is
    /// left out if it has nothing to offer to this player.
    /// </summary>
    /// <param name="products">The products that contain the item today.</param>
    /// <param name="openChapters">Number of chapters released; later ones aren't mentioned.</param>
    public static List<ItemSource> Find(M_ITEM item, IReadOnlyCollection<SHOP_DATA> products, int openChapters, T_USER_DATA player)
    {
        var keys = item.m_SearchKey.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

        // The special shop only shows products with the item, also sold-out ones whose limit can be reset. The other shops show everything.
        var isSpecialOffered = products.Any(
            product => product.m_M_SHOP.m_ShopType == eShopType.SPECIAL && ShopShelf.IsOffered(product, player));
        var shops =
            from key in keys.Reverse()
            from stall in Stalls
            where stall.Value.Key != "" && key.StartsWith(stall.Value.Key, StringComparison.Ordinal)
            where stall.Key != eShopType.SPECIAL || isSpecialOffered
            select new ItemSource(
                M_MESSAGE_MULTI_DICT.GetText(stall.Value.Label), $"{stall.Value.Jump}:{item.m_ItemID}", IsOpen: true, IsBattle: false);
        var episodes =
            from key in keys
            where key.StartsWith(Story, StringComparison.Ordinal)
            let numbers = key[Story.Length..].Split('_').Select(number => Util.IntTryParseDef(number, 0)).ToArray()
            where numbers.Length == 2 && numbers[0] >= 1 && numbers[0] <= openChapters
            select Episode(numbers[0], numbers[1], player.m_T_STORY_BATTLE);

        // Other servers may sell something in a shop that doesn't exist here.
        var sales =
            from product in products.Reverse()
            where Stalls.ContainsKey(product.m_M_SHOP.m_ShopType)
            where !product.IsLimitReached
            select Sale(product, player);
        return [.. shops, .. sales, .. episodes];
    }

    private static ItemSource Sale(SHOP_DATA product, T_USER_DATA player)
    {
        var stall = Stalls[product.m_M_SHOP.m_ShopType];
        var (rank, needed) = (player.m_T_ARENA_RANK.GetMaxRankID(), product.m_M_SHOP.m_Rank);
        var offer = rank < needed
            ? M_MESSAGE_MULTI_DICT.GetText("mesItemSearch_Rank", M_ARENA_BATTLE_LIST.Instance.FindID(needed)?.GetName())
            : product.m_M_SHOP.GetTitle();
        return new ItemSource(
            $"{M_MESSAGE_MULTI_DICT.GetText(stall.Label)}\n{offer}",
            stall.Jump,
            product.IsProductLineup(rank, player),
            IsBattle: false,
            product.m_M_SHOP.m_ShopType is eShopType.CHIP or eShopType.SPECIAL ? product : null);
    }

    private static ItemSource Episode(int chapter, int episode, T_STORY_BATTLE progress) => new(
        M_MESSAGE_MULTI_DICT.GetText("mesEpsode_Id", chapter, episode),
        $"EpisodeWindow_QM:{chapter}:{episode}",
        chapter < progress.m_Chapter || (chapter == progress.m_Chapter && episode <= progress.GetProgressEpisode()),
        IsBattle: true);
}
