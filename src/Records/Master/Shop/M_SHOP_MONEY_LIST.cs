namespace Quillmoor.Records;

/// <summary>All products of the shop. Their reward lists are still texts; convert a row before showing it.</summary>
public sealed partial class M_SHOP_MONEY_LIST() : MasterList<M_SHOP>("M_SHOP")
{
    public static M_SHOP_MONEY_LIST Instance { get; } = new();

    public M_SHOP? FindID(int shopID) => GetList().Find(shop => shop.m_ShopID == shopID);
}
