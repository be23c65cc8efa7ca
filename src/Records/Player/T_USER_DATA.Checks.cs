namespace Quillmoor.Records;

/// <content>Checks whether the player can buy a product or claim a present.</content>
public sealed partial class T_USER_DATA
{
    /// <summary>The amount that the player is assumed to have of prices that aren't items.</summary>
    private const int UncountedPrice = 999999;

    /// <summary>Checks whether, and how many times at once, the player can buy a product.</summary>
    public SHOP_DATA_CHECK CheckShopBuy(SHOP_DATA product)
    {
        var shop = product.m_M_SHOP;
        var check = new SHOP_DATA_CHECK { m_BuyMax = 1, m_HaveItem = new int[shop.m_ApplyTypeArray.Length] };
        CheckPrice(shop, check);
        CheckLimit(product, check);
        for (var i = 0; i < shop.m_ApplyTypeArray.Length && check.m_BuyMax != 0; i++)
        {
            switch (shop.m_ApplyTypeArray[i])
            {
                case eApplyType.UNIT:
                    CheckUnit(shop.m_ApplyIDArray[i], check);
                    break;
                case eApplyType.ITEM:
                    CheckItem(i, shop.m_ApplyIDArray[i], shop.m_ApplyNumArray[i], check);
                    break;
            }
        }

        return check;
    }

    /// <summary>The player's record of the days pack in a product, if both exist.</summary>
    public T_ITEM? CheckShopDaysPack(SHOP_DATA product)
    {
        var shop = product.m_M_SHOP;
        for (var i = 0; i < shop.m_ApplyTypeArray.Length; i++)
        {
            if (shop.m_ApplyTypeArray[i] == eApplyType.ITEM
                && M_ITEM_DICT.Instance.Find(shop.m_ApplyIDArray[i])?.GetItemType() == ITEM_TYPE.DAYSPACK)
            {
                return FindHaveItemID(shop.m_ApplyIDArray[i]);
            }
        }

        return null;
    }

    /// <summary>Returns false when a product contains a days pack that the player can't buy yet.</summary>
    public bool CheckDaysPacks(SHOP_DATA product)
    {
        var shop = product.m_M_SHOP;
        return shop.m_ApplyTypeArray.Zip(shop.m_ApplyIDArray)
            .Where(entry => entry.First == eApplyType.ITEM)
            .Select(entry => FindItemRow(entry.Second))
            .All(row => row?.GetItemType() != ITEM_TYPE.DAYSPACK || CheckDaysPackBuy(FindHaveItemID(row.m_ItemID), row));
    }

    /// <summary>A days pack can only be bought again in its last days.</summary>
    public static bool CheckDaysPackBuy(T_ITEM? owned, M_ITEM? row)
    {
        if (owned == null)
        {
            return true;
        }

        row ??= M_ITEM_DICT.Instance.Find(owned.m_ItemID);
        return row != null && owned.m_Num < row.m_Max && GetDaysPackRemain(owned, row) <= row.m_TypeValue;
    }

    /// <summary>Remaining days of a pack, or -1 without one. The current day counts as unused.</summary>
    public static int GetDaysPackRemain(T_ITEM? owned, M_ITEM? row)
    {
        row ??= owned == null ? null : M_ITEM_DICT.Instance.Find(owned.m_ItemID);
        if (owned == null || row == null || owned.m_ExpireDatetime == "")
        {
            return -1;
        }

        var days = (int)AppDateTime.GetTimeSpan_FromString(owned.m_ExpireDatetime).TotalDays;
        return Math.Max(owned.m_Num * row.m_Request_Num - days, 0);
    }

    /// <summary>Whether a present's items are within the player's limits.</summary>
    public bool CheckPresent(T_PRESENT present)
    {
        for (var i = 0; i < present.m_ApplyTypeArray.Length; i++)
        {
            if (present.m_ApplyTypeArray[i] != eApplyType.ITEM)
            {
                continue;
            }

            var itemID = StoredItemID(present.m_ApplyIDArray[i]);
            var row = FindItemRow(itemID);
            if (row == null
                || (row.GetItemType() != ITEM_TYPE.GIFTPACK && present.m_ApplyNumArray[i] > row.m_Max - GetHaveItemNum(itemID)))
            {
                return false;
            }
        }

        return true;
    }

    private void CheckPrice(M_SHOP shop, SHOP_DATA_CHECK check)
    {
        check.m_HavePrice = shop.m_ConsumeItem == ITEM_ID.GACHA ? UncountedPrice : GetHaveItemNum(shop.m_ConsumeItem);
        check.m_BuyMax = shop.m_ConsumeNum == 0 ? 0 : check.m_HavePrice / shop.m_ConsumeNum;
        if (check.m_BuyMax == 0)
        {
            check.m_Check = eShopCheck.NOT_PRICE;
        }
        else if (!shop.IsAttr_Bluk)
        {
            check.m_BuyMax = Math.Min(check.m_BuyMax, 1);
        }
    }

    private static void CheckLimit(SHOP_DATA product, SHOP_DATA_CHECK check)
    {
        if (product.m_M_SHOP.m_BlockNum < 1)
        {
            return;
        }

        var remaining = product.GetBlockRemain();
        if (remaining <= 0)
        {
            Refuse(check, product.m_M_SHOP.m_ResetEnergy == 0 ? eShopCheck.BLOCK : eShopCheck.RESET_BLOCK);
        }
        else
        {
            check.m_BuyMax = Math.Min(check.m_BuyMax, remaining);
        }
    }

    private void CheckUnit(int unitID, SHOP_DATA_CHECK check)
    {
        if (IsHaveUnitID(unitID))
        {
            Refuse(check, eShopCheck.OVER_UNIT);
        }
        else
        {
            check.m_BuyMax = 1;
        }
    }

    private void CheckItem(int position, int itemID, int num, SHOP_DATA_CHECK check)
    {
        itemID = StoredItemID(itemID);
        var row = FindItemRow(itemID);
        if (row == null)
        {
            check.m_Check = eShopCheck.NOT_PRICE;
            return;
        }

        check.SetInItemType(row.GetItemType());
        if (row.GetItemType() == ITEM_TYPE.GIFTPACK)
        {
            return;
        }

        check.m_HaveItem[position] = GetHaveItemNum(itemID);
        var fit = num == 0 ? 0 : (row.m_Max - check.m_HaveItem[position]) / num;
        if (fit <= 0)
        {
            Refuse(check, eShopCheck.OVER_ITEM);
            return;
        }

        check.m_BuyMax = Math.Min(check.m_BuyMax, fit);
        if (row.GetItemType() == ITEM_TYPE.DAYSPACK)
        {
            check.m_DaysPack = row;
            var owned = FindHaveItemID(itemID);
            if (!CheckDaysPackBuy(owned, row))
            {
                Refuse(check, eShopCheck.TIME_NG);
                check.m_FrontDays = row.m_TypeValue;
                check.m_RemainDays = GetDaysPackRemain(owned, row);
            }
        }
    }

    private static void Refuse(SHOP_DATA_CHECK check, eShopCheck reason)
    {
        check.m_BuyMax = 0;
        check.m_Check = reason;
    }

    private static int StoredItemID(int itemID) => itemID == ITEM_ID.ENERGY_PAY ? ITEM_ID.ENERGY_PAY_NOW : itemID;

    private static M_ITEM? FindItemRow(int itemID)
    {
        var row = M_ITEM_DICT.Instance.Find(itemID);
        if (row == null)
        {
            RecordContext.LogError($"Error Shop Not ItemID ={itemID}");
        }

        return row;
    }
}
