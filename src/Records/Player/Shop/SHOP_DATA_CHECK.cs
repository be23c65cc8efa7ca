namespace Quillmoor.Records;

/// <summary>Whether and how often the player can buy a product.</summary>
public sealed class SHOP_DATA_CHECK
{
    public eShopCheck m_Check;

    /// <summary>The item types in the product, one bit each.</summary>
    public uint m_ItemTypeFlag;

    /// <summary>Number of sets that can be bought at once.</summary>
    public int m_BuyMax;

    public M_ITEM? m_DaysPack;

    /// <summary>Number of remaining days from which on a days pack can be bought again.</summary>
    public int m_FrontDays;

    public int m_RemainDays;

    /// <summary>The amount that the player has of the price's item.</summary>
    public int m_HavePrice;

    /// <summary>The amount that the player has of each item in the product.</summary>
    public int[] m_HaveItem = [];

    public void SetInItemType(ITEM_TYPE type) => m_ItemTypeFlag |= 1u << (int)type;

    public bool IsInItemType(ITEM_TYPE type) => (m_ItemTypeFlag & 1u << (int)type) != 0;
}
