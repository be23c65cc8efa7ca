namespace Quillmoor.Records;

/// <summary>All products of the shop. Their reward lists are still texts; convert a row before showing it.</summary>
public sealed class M_SHOP_MONEY_LIST() : MasterList<M_SHOP>("M_SHOP")
{
    public static M_SHOP_MONEY_LIST Instance { get; } = new();

    public M_SHOP? FindID(int shopID) => GetList().Find(shop => shop.m_ShopID == shopID);

    public int GetCount_Energy() => GetCount_Type(eShopType.ENERGY);

    public int GetCount_Special() => GetCount_Type(eShopType.SPECIAL);

    public int GetCount_Type(eShopType type) => GetList().Count(shop => shop.m_ShopType == type);
}
