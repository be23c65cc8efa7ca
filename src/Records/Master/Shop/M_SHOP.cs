namespace Quillmoor.Records;

/// <summary>A product of the shop.</summary>
public sealed partial class M_SHOP : ApplyListRow
{
    public int m_ShopID;
    public eShopType m_ShopType;
    public int m_ConsumeItem;
    public int m_ConsumeNum;

    /// <summary>Decimal digits: bulk buying, sale mark, category (two digits), sort group, kind of banner.</summary>
    public int m_Attr;

    /// <summary>Minimum arena rank for buying the product.</summary>
    public int m_Rank;

    public string m_StartDatetime = "";
    public string m_EndDatetime = "";

    /// <summary>Interval in days between offers; below 2 the product is offered every day.</summary>
    public int m_CycleDay;

    public eBlockType m_BlockType;
    public int m_BlockNum;

    /// <summary>Price of a reset of the purchase limit in energy.</summary>
    public int m_ResetEnergy;

    public string m_IconName = "";
    public string m_Title_JP = "****";
    public string m_Title_EN = "****";
    public string m_Comment_JP = "****";
    public string m_Comment_EN = "****";
    public string m_SaleData_JP = "";
    public string m_SaleData_EN = "";

    public string GetTitle() => RecordContext.Localized(m_Title_JP, m_Title_EN);

    public string GetComment() => RecordContext.Localized(m_Comment_JP, m_Comment_EN);

    public string GetSaleData() => RecordContext.Localized(m_SaleData_JP, m_SaleData_EN);

    public bool IsSaleData => GetSaleData() != "";

    public bool IsAttr_Bluk => GetAttr_Value(1) != 0;

    public bool IsAttr_Sale => GetAttr_Value(10) != 0;

    public int GetAttr_Category() => m_Attr / 100 % 100;

    public int GetAttr_Sort() => GetAttr_Value(10000);

    public int GetAttr_Banner() => GetAttr_Value(100000);

    public int GetAttr_Value(int divisor) => m_Attr / divisor % 10;

    public static bool IsApplyEnergyGroup(eApplyType type, int id) =>
        type == eApplyType.ITEM && id is >= ITEM_ID.ENERGY and <= ITEM_ID.ENERGY_FREE;

    /// <summary>Number of different goods; all kinds of energy count as one.</summary>
    public int GetArrayCount()
    {
        var energy = EnergyEntryCount();
        return m_ApplyTypeArray.Length - energy + Math.Min(energy, 1);
    }

    public ENERGY_PACK GetEnergyPayAndFree() => new()
    {
        m_Pay = SumOfItem(ITEM_ID.ENERGY_PAY),
        m_Free = SumOfItem(ITEM_ID.ENERGY_FREE)
    };

    /// <summary>The product consists only of paid and free energy.</summary>
    public bool IsEnergyOnly => m_ApplyTypeArray.Length > 1 && GetArrayCount() == 1;

    public bool IsSetPack => GetArrayCount() > 1;

    public bool IsFindApply(eApplyType type, int id) => Entries().Any(entry => entry.Type == type && entry.ID == id);

    /// <summary>Whether the product is on sale today.</summary>
    public bool IsCheckDay()
    {
        if (!DateText.IsNowWithin(m_StartDatetime, m_EndDatetime))
        {
            return false;
        }

        return m_CycleDay < 2
            || !DateText.TryParse(m_StartDatetime, out var start)
            || (RecordContext.Now() - start.Date).Days % m_CycleDay == 0;
    }

    /// <summary>The comment, or a list of the product's contents when it has none.</summary>
    public string GetCommentText()
    {
        var comment = GetComment();
        return comment != "" ? comment : string.Join('\n', Entries().Select(entry => Describe(entry.Type, entry.ID, entry.Num)));
    }

    private static string Describe(eApplyType type, int id, int num)
    {
        switch (type)
        {
            case eApplyType.ITEM:
                var item = M_ITEM_DICT.Instance.Find(id);
                return item == null ? $"not item ={id}" : $"{item.GetName()} x{num}";
            case eApplyType.UNIT:
                var unit = M_UNIT_PARAM_DICT.Instance.Find(id);
                return unit == null ? $"not unit ={id}" : $"{ClassName(unit.m_ClassID)}:{unit.GetName()}";
            case eApplyType.UNIT_CLASS:
                return $"Class:{ClassName(id)}";
            case eApplyType.EMBLEM:
                return M_EMBLEM_LIST.Instance.FindID(id)?.GetName() ?? $"not emblem ={id}";
            default:
                return $"??? x{num}";
        }
    }

    private static string ClassName(int classID) => M_CLASS_LIST.Instance.FindID(classID)?.GetName() ?? $"{classID}";

    private int EnergyEntryCount() => Entries().Count(entry => IsApplyEnergyGroup(entry.Type, entry.ID));

    private int SumOfItem(int itemID) =>
        Entries().Where(entry => entry.Type == eApplyType.ITEM && entry.ID == itemID).Sum(entry => entry.Num);
}
