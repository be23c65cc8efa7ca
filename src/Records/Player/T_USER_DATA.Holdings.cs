namespace Quillmoor.Records;

/// <content>The player's decks, units, items and emblems.</content>
public sealed partial class T_USER_DATA
{
    private const int TopClassStep = 4;

    public int GetMainUnitID(eMainUnit unit) => m_T_USER_PROFILE.m_MainUnitID[(int)unit];

    public int GetDeckSlotNum() => m_T_DECK.Length;

    public T_DECK GetDeckSlot(int slot) => m_T_DECK[slot];

    public int GetDeckSlotSelectID() => m_T_USER_PROFILE.m_DeckSelected;

    public T_DECK GetDeckSelect() => GetDeckSlot(GetDeckSlotSelectID());

    /// <summary>Number of positions in a deck, which is the same for all decks.</summary>
    public int GetDeckNum() => m_T_DECK[0].m_UnitID.Length;

    public int GetSelectedDeckUnitID(int position) => GetDeckSelect().m_UnitID[position];

    /// <summary>Statistics of a kind of battle; empty when there are none yet.</summary>
    public T_BATTLE GetBattleData(eBattleType type) =>
        Array.Find(m_T_BATTLE, battle => battle.m_BattleType == type) ?? new T_BATTLE { m_BattleType = type };

    public int GetHaveUnitNum() => m_T_UNIT.Length;

    public T_UNIT_DATA? FindHaveUnitID(int unitID) => Array.Find(m_T_UNIT, unit => unit.m_UnitID == unitID);

    public bool IsHaveUnitID(int unitID) => FindHaveUnitID(unitID) != null;

    /// <summary>Number of copies that a unit can still use until it reaches its top class.</summary>
    public int GetUnitRemain(int unitID)
    {
        var row = M_UNIT_PARAM_DICT.Instance.Find(unitID);
        if (row == null)
        {
            return 0;
        }

        var owned = FindHaveUnitID(unitID);
        var remain = -(owned?.m_Overlap ?? 0);
        for (var step = owned?.m_ClassID ?? row.m_ClassID; step <= TopClassStep; step++)
        {
            remain += M_STEP_PTN_LIST.Instance.CountCopies(row.m_PTN_ID_Class, step);
        }

        return Math.Max(remain, 0);
    }

    /// <summary>
    /// The record of exactly this item; the sums of <see cref="GetHaveItemNum"/> have none. Stars recover over time, so their count is
    /// updated first.
    /// </summary>
    public T_ITEM? FindHaveItemID(int itemID)
    {
        var item = Array.Find(m_T_ITEM, item => item.m_ItemID == itemID);
        if (itemID == ITEM_ID.STAR)
        {
            item?.Recover(M_ITEM_DICT.Instance.Find(itemID)?.m_TypeValue ?? 0);
        }

        return item;
    }

    /// <summary>Replaces the record of an item, or adds it at the end.</summary>
    public void SwapHaveItem(T_ITEM item)
    {
        var index = Array.FindIndex(m_T_ITEM, held => held.m_ItemID == item.m_ItemID);
        if (index >= 0)
        {
            m_T_ITEM[index] = item;
        }
        else
        {
            m_T_ITEM = [.. m_T_ITEM, item];
        }
    }

    /// <summary>The player's amount of an item. Paid energy is stored under a separate id, and energy is the sum of both.</summary>
    public int GetHaveItemNum(int itemID) => itemID switch
    {
        ITEM_ID.ENERGY => GetEnergyPay() + GetEnergyFree(),
        ITEM_ID.ENERGY_PAY => GetHaveItemNum(ITEM_ID.ENERGY_PAY_NOW),
        _ => FindHaveItemID(itemID)?.m_Num ?? 0
    };

    public int GetEnergyPay() => GetHaveItemNum(ITEM_ID.ENERGY_PAY);

    public int GetEnergyFree() => GetHaveItemNum(ITEM_ID.ENERGY_FREE);

    public int GetEnergy() => GetHaveItemNum(ITEM_ID.ENERGY);

    public int GetCoin() => GetHaveItemNum(ITEM_ID.COIN);
}
