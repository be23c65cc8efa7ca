namespace Quillmoor.Records;

public sealed class M_ITEM
{
    public int m_ItemID;

    /// <summary>Decimal digits: kind, shown in the item list, stops at its maximum; the rest is the animation number.</summary>
    public int m_Attr;

    /// <summary>
    /// Read by the kind of item: what a donation takes and gives, the days left at which the next days pack may be bought,
    /// or the daily limit of battle rewards.
    /// </summary>
    public int m_TypeValue;

    /// <summary>What a request to friends asks for (0 = can't be requested), the days of a days pack, or the price of a reset.</summary>
    public int m_Request_Num;

    public string m_Name_JP = "****";
    public string m_Name_EN = "****";

    /// <summary>Most that a player can hold.</summary>
    public int m_Max;

    public string m_Info_JP = "****";
    public string m_Info_EN = "****";

    /// <summary>Key of the hint that tells where to get the item.</summary>
    public string m_SearchKey = "****";

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);

    public string GetInfo() => RecordContext.Localized(m_Info_JP, m_Info_EN);

    public ITEM_TYPE GetItemType() => (ITEM_TYPE)(m_Attr % 10);

    public bool IsDisp => m_Attr / 10 % 10 > 0;

    public bool IsMaxStop => m_Attr / 100 % 10 > 0;

    public int GetAnimNo() => m_Attr / 1000;

    /// <summary>What the giver of a donation gets.</summary>
    public int GetDonationRewardNum() => Math.Max(m_TypeValue % 1000, 1);

    /// <summary>What a donation takes from its giver.</summary>
    public int GetDonationItemNum() => m_TypeValue / 1000 % 1000 is > 0 and var num ? num : 10;

    public static bool IsEnergyPay(int itemID) => itemID is >= ITEM_ID.ENERGY_PAY and < ITEM_ID.ENERGY_FREE;

    public static bool IsEnergy(int itemID) => itemID is >= ITEM_ID.ENERGY_PAY and <= ITEM_ID.ENERGY_FREE;

    public static bool IsChip(int itemID) => itemID is >= ITEM_ID.CHIP_RANGE_START and <= ITEM_ID.CHIP_RANGE_END;

    public static bool IsClassUp(int itemID) => itemID is >= ITEM_ID.CLASS_UP and <= ITEM_ID.CLASS_UP + 5;
}
