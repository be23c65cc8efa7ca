namespace Quillmoor.Records;

/// <summary>The shop that lists a product.</summary>
public enum eShopType
{
    NONE = 0,
    ENERGY = 1,
    COIN = 2,
    CHIP = 201,
    SPECIAL = 300
}
