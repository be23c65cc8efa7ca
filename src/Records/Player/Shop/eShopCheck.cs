namespace Quillmoor.Records;

/// <summary>Why a product can't be bought.</summary>
public enum eShopCheck
{
    NONE = 0,
    NOT_PRICE = 1,

    /// <summary>The purchase limit is reached.</summary>
    BLOCK = 2,

    /// <summary>The player would exceed the limit of an item.</summary>
    OVER_ITEM = 3,

    /// <summary>The player already has the unit.</summary>
    OVER_UNIT = 4,

    /// <summary>A days pack is still running.</summary>
    TIME_NG = 5,

    /// <summary>The purchase limit is reached but can be reset.</summary>
    RESET_BLOCK = 6
}
