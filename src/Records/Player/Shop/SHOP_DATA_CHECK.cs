namespace Quillmoor.Records;

/// <summary>Whether and how often the player can buy a product.</summary>
public sealed class SHOP_DATA_CHECK
{
    public eShopCheck m_Check;

    /// <summary>Kinds among the product's items, one bit each.</summary>
    public uint m_ItemTypeFlag;

    /// <summary>Sets that can be bought at once.</summary>
    public int m_BuyMax;

    public M_ITEM? m_DaysPack;

    /// <summary>From how many remaining days on a pack of days can be bought again.</summary>
    public int m_FrontDays;

    public int m_RemainDays;

    /// <summary>What the player holds of the price.</summary>
    public int m_HavePrice;

    /// <summary>What the player holds of each thing in the product.</summary>
    public int[] m_HaveItem = [];

    public void SetInItemType(ITEM_TYPE type) => m_ItemTypeFlag |= 1u << (int)type;

    public bool IsInItemType(ITEM_TYPE type) => (m_ItemTypeFlag & 1u << (int)type) != 0;
}
