namespace Quillmoor.Records;

public sealed partial class M_ITEM
{
    public int m_ItemID;

    /// <summary>Decimal digits: type, shown in the item list, stops at its maximum; the others are the animation number.</summary>
    public int m_Attr;

    /// <summary>
    /// Depends on the type of item: what a donation costs and earns, the remaining days from which on the next days pack can be bought, or
    /// the daily limit of battle rewards.
    /// </summary>
    public int m_TypeValue;

    /// <summary>The amount of a request to friends (0 = can't be requested), the days of a days pack, or the price of a reset.</summary>
    public int m_Request_Num;

    public string m_Name_JP = "****";
    public string m_Name_EN = "****";

    /// <summary>The maximum that a player can have.</summary>
    public int m_Max;

    public string m_Info_JP = "****";

    /// <summary>Empty on servers with a single description.</summary>
    public string m_Info_EN = "";

    /// <summary>Key of the hint on where to get the item.</summary>
    public string m_SearchKey = "****";

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);

    public string GetInfo() => m_Info_EN == "" ? m_Info_JP : RecordContext.Localized(m_Info_JP, m_Info_EN);

    public ITEM_TYPE GetItemType() => (ITEM_TYPE)(m_Attr % 10);

    public bool IsDisp => m_Attr / 10 % 10 > 0;

    /// <summary>The amount that a donor gets for a donation.</summary>
    public int GetDonationRewardNum() => Math.Max(m_TypeValue % 1000, 1);

    /// <summary>The amount that a donation costs the donor.</summary>
    public int GetDonationItemNum() => m_TypeValue / 1000 % 1000 is > 0 and var num ? num : 10;

    public static bool IsEnergyPay(int itemID) => itemID is >= ITEM_ID.ENERGY_PAY and < ITEM_ID.ENERGY_FREE;

    public static bool IsEnergy(int itemID) => itemID is >= ITEM_ID.ENERGY_PAY and <= ITEM_ID.ENERGY_FREE;

    public static bool IsChip(int itemID) => itemID is >= ITEM_ID.CHIP_RANGE_START and <= ITEM_ID.CHIP_RANGE_END;

    public static bool IsClassUp(int itemID) => itemID is >= ITEM_ID.CLASS_UP and <= ITEM_ID.CLASS_UP + 5;
}
