namespace Quillmoor.Records;

/// <summary>Why a product can't be bought.</summary>
public enum eShopCheck
{
    NONE = 0,
    NOT_PRICE = 1,

    /// <summary>The purchase limit is reached.</summary>
    BLOCK = 2,

    /// <summary>The player would hold more of an item than allowed.</summary>
    OVER_ITEM = 3,

    /// <summary>The player has the unit.</summary>
    OVER_UNIT = 4,

    /// <summary>A pack of days is still running.</summary>
    TIME_NG = 5,

    /// <summary>The purchase limit is reached but can be reset.</summary>
    RESET_BLOCK = 6
}
