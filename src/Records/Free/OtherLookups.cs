namespace Quillmoor.Records;

/// <content>More ways to ask for what the player has.</content>
public sealed partial class T_USER_DATA
{
    public int GetDeckSlotUnitID(int slot, int position) => m_T_DECK[slot].m_UnitID[position];

    public T_UNIT_DATA GetHaveUnitIndex(int index) => m_T_UNIT[index];

    public bool IsHaveItemID(int itemID) => FindHaveItemID(itemID) != null;

    public string GetTacName() => m_T_ARENA_RANK.GetTacName(m_T_USER_PROFILE);
}

/// <content>What the computer's deck is like.</content>
public abstract partial class OpponentLayout
{
    /// <summary>Number of deck units of each feature.</summary>
    public Dictionary<FeatureType, int> GetUnitFeatureList() =>
        UNIT.GroupBy(unit => FeatureOf(unit.ID)).ToDictionary(group => group.Key, group => group.Count());
}

/// <content>The other digits of its attribute.</content>
public sealed partial class M_ITEM
{
    public bool IsMaxStop => m_Attr / 100 % 10 > 0;

    public int GetAnimNo() => m_Attr / 1000;
}

/// <content>Whether it has both kinds.</content>
public sealed partial class ENERGY_PACK
{
    public bool IsPayAndFree => m_Pay > 0 && m_Free > 0;
}

/// <content>Whether it has paid and free energy.</content>
public sealed partial class M_SHOP
{
    public bool InEnergyPack => GetArrayCount() != m_ApplyTypeArray.Length;
}

/// <content>Starts the count of a new period.</content>
public sealed partial class GACHA_DETAIL
{
    public bool CalcResetCheck() => m_GachaData.CalcResetCheck();
}
