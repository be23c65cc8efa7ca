namespace Quillmoor.Records;

/// <summary>A product as the shop lists it, with the player's counter of it.</summary>
public sealed class SHOP_DATA
{
    public M_SHOP m_M_SHOP = new();
    public T_BLOCK? m_T_BLOCK;
}
