using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Parses a sale's texts: "[main_text]Only today![price_text]x300" contains two texts, each with the name of its place.</summary>
public sealed class SaleOffer
{
    private readonly Dictionary<string, string> _analysis = [];

    public SaleOffer(M_SHOP product)
    {
        foreach (var piece in product.GetSaleData().Split('['))
        {
            if (piece.Split(']') is [var tag, var text])
            {
                _analysis[tag] = text.Trim();
            }
        }

        var energy = product.GetEnergyPayAndFree().GetNum();
        Pack = product.Entries().Where(good => good.Type == eApplyType.ITEM)
            .Select(good => M_ITEM_DICT.Instance.Find(good.ID))
            .LastOrDefault(item => item?.GetItemType() is ITEM_TYPE.DAYSPACK or ITEM_TYPE.GIFTPACK);
        All = [.. product.Entries().OrderBy(good => good.Type == eApplyType.ITEM && good.ID == Pack?.m_ItemID)];
        Goods = [.. All.Where(good => !IsEnergy(good))];
        Node = energy <= 0 ? eNode.SALE_ITEM
            : Pack is not null ? (Pack.GetItemType() == ITEM_TYPE.DAYSPACK ? eNode.ENERGY_DAYPACK : eNode.ENERGY_GIFTPACK)
            : Goods.Count switch { 0 => eNode.ENERGY_ONLY, 1 => eNode.ENERGY_ONE, _ => eNode.ENERGY_MANY };
        Content = Pack is null ? [] : [.. M_ITEM_REWARD_DICT.Instance.Find(Pack.m_ItemID)?.Entries() ?? []];
        var times = Node == eNode.ENERGY_DAYPACK ? Pack!.m_Request_Num : 1;
        energy += Content.Where(IsEnergy).Sum(good => good.Num) * times;
        Total = Node == eNode.SALE_ITEM ? product.m_ApplyNumArray.Sum() : energy;
    }

    public enum eNode
    {
        ENERGY_ONLY = 0,
        ENERGY_ONE = 1,
        ENERGY_MANY = 2,
        ENERGY_DAYPACK = 3,
        ENERGY_GIFTPACK = 4,
        SALE_ITEM = 5,
    }

    /// <summary>The layout for the offer.</summary>
    public eNode Node { get; }

    /// <summary>The product's total energy, including later deliveries; for products without energy, the number of items.</summary>
    public int Total { get; }

    /// <summary>A pack that delivers goods every day or to friends; null in most offers.</summary>
    public M_ITEM? Pack { get; }

    /// <summary>What the product contains besides energy.</summary>
    public IReadOnlyList<(eApplyType Type, int ID, int Num)> Goods { get; }

    /// <summary>Everything in the product, with its pack at the end.</summary>
    public IReadOnlyList<(eApplyType Type, int ID, int Num)> All { get; }

    /// <summary>What the pack brings; empty without one.</summary>
    public IReadOnlyList<(eApplyType Type, int ID, int Num)> Content { get; }

    /// <summary>The text for a place; if it is missing, the name of the place.</summary>
    public string this[string tag] => _analysis.GetValueOrDefault(tag, "＠未設定:" + tag);

    public bool Has(string tag) => _analysis.ContainsKey(tag);

    private static bool IsEnergy((eApplyType Type, int ID, int Num) good) => M_SHOP.IsApplyEnergyGroup(good.Type, good.ID);
}
