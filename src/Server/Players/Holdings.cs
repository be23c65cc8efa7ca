using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>Players' items: how many they have, and how that changes.</summary>
public static class Holdings
{
    private static readonly TimeSpan BoostTime = TimeSpan.FromDays(1);

    public static int CountOf(Player player, int itemID) => player.Data.GetHaveItemNum(itemID);

    public static bool HasEmblem(Player player, int emblemID) =>
        Array.Exists(player.Data.m_T_EMBLEM, owned => owned.m_EmblemID == emblemID);

    /// <summary>
    /// Adds items to the player's. If that exceeds what the player may hold, they become a present instead, and this returns 0.
    /// </summary>
    public static int Add(Player player, int itemID, int num)
    {
        var item = Record(player, itemID);
        if (M_ITEM_DICT.Instance.Find(item.m_ItemID) is not { } row)
        {
            return 0;
        }

        if (row.GetItemType() == ITEM_TYPE.BOOST)
        {
            var from = item.IsRunning ? DateText.ParseOrDefault(item.m_ExpireDatetime) : RecordContext.Now();
            item.m_ExpireDatetime = DateText.Write(from + (BoostTime * num));
            return num;
        }

        if (item.m_Num + num > row.m_Max)
        {
            player.Surplus.Add(new T_ITEM { m_ItemID = item.m_ItemID, m_Num = num });
            player.Data.SetNewsFlag(NEWS_FLAG_PRESENT, true);
            return 0;
        }

        if (row.GetItemType() == ITEM_TYPE.DAYSPACK && item.m_Num == 0)
        {
            item.m_ExpireDatetime = AppDateTime.GetNowToString();
        }

        item.m_Num += num;
        return num;
    }

    /// <summary>Refuses when the player has too little for a price.</summary>
    public static void Check(Player player, int itemID, int num)
    {
        if (num < 0 || CountOf(player, itemID) < num)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"{num} of item {itemID} can't be paid");
        }
    }

    /// <summary>Deducts a price; refuses without any change when the player has too little.</summary>
    public static void Pay(Player player, int itemID, int num)
    {
        Check(player, itemID, num);

        if (itemID == ITEM_ID.STAR)
        {
            BeginStarHour(player);
            Record(player, itemID).m_Num -= num;
        }
        else if (itemID == ITEM_ID.ENERGY)
        {
            // Free energy is spent first.
            var free = Math.Min(num, player.Data.GetEnergyFree());
            Record(player, ITEM_ID.ENERGY_FREE).m_Num -= free;
            Record(player, ITEM_ID.ENERGY_PAY).m_Num -= num - free;
        }
        else if (num > 0)
        {
            Record(player, itemID).m_Num -= num;
        }
    }

    /// <summary>
    /// A star comes back every hour. With all stars there is nothing to wait for, so the hour restarts when one is spent.
    /// </summary>
    public static void BeginStarHour(Player player)
    {
        var stars = Record(player, ITEM_ID.STAR);
        if (stars.m_Num >= M_ITEM_DICT.Instance.Find(ITEM_ID.STAR)?.m_TypeValue || !DateText.TryParse(stars.m_ExpireDatetime, out _))
        {
            stars.m_ExpireDatetime = AppDateTime.GetNowToString();
        }
    }

    /// <summary>The record of an item. Energy without a kind counts as free; paid energy is stored under a separate ID.</summary>
    public static T_ITEM Record(Player player, int itemID)
    {
        itemID = itemID switch
        {
            ITEM_ID.ENERGY => ITEM_ID.ENERGY_FREE,
            ITEM_ID.ENERGY_PAY => ITEM_ID.ENERGY_PAY_NOW,
            _ => itemID
        };
        if (player.Data.FindHaveItemID(itemID) is { } held)
        {
            return held;
        }

        var item = new T_ITEM { m_ItemID = itemID };
        player.Data.SwapHaveItem(item);
        return item;
    }
}
