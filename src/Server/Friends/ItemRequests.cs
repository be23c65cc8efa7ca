using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Asking friends for an item, giving to them, and collecting what they gave.</summary>
public sealed class ItemRequests(PlayerStore players, FriendStore friends, TimeLine timeLine, Missions missions, Random random)
{
    private const int BLOCK_DONATION_ONEDAY_NUM = 60;
    private const string Ended = "end";

    /// <summary>Minutes until the fastest and the slowest computer players answer.</summary>
    private const int Quickest = 2;
    private const int Slowest = 24 * 60;

    /// <summary>False when the player can't ask for that now.</summary>
    public bool Ask(Player player, int itemID)
    {
        var request = player.Data.m_T_REQUEST_ITEM;
        if (!request.IsRequest || M_ITEM_DICT.Instance.Find(itemID) is not { } item || !CanBeAskedFor(item))
        {
            return false;
        }

        request.m_RequestDatetime = AppDateTime.GetNowToString();
        var entry = timeLine.Add(new T_TIME_LINE
        {
            m_UserID = player.ID,
            m_Action = T_TIME_LINE.eAction.ITEM_REQUEST_START,
            m_ReID = itemID,
            m_Reference = item.m_Request_Num,
            m_String = request.GetPeriodTime()
        });
        (request.m_UserID, request.m_ItemID, request.m_TimeLine, request.m_Num, request.m_Value) =
            (player.ID, itemID, entry.m_AutoID, item.m_Request_Num, 0);
        return true;
    }

    /// <summary>The player's gifts of this day. Whoever only reads them changes nothing.</summary>
    public static T_BLOCK GivenToday(Player player) =>
        player.FindCounter(eCounter.DONATION, 0) is { } given && !AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_DAY, given.m_UpdateDatetime)
            ? given
            : new T_BLOCK { m_UserID = player.ID };

    public static bool HasGivenMost(Player player) => GivenToday(player).m_Value >= BLOCK_DONATION_ONEDAY_NUM;

    /// <summary>Gives to a friend's request in exchange for medals; null when that is no longer possible.</summary>
    public List<M_REWARD_APPLY>? Give(Player player, int entryID)
    {
        if (timeLine.Find(entryID) is not { m_Action: T_TIME_LINE.eAction.ITEM_REQUEST_START } entry
            || HasGivenMost(player)
            || !friends.AreFriends(player.ID, entry.m_UserID)
            || entry.m_String == Ended || !DateText.IsNowWithin("", entry.m_String)
            || entry.m_Value >= entry.m_Reference
            || timeLine.HasReacted(player.ID, entryID)
            || M_ITEM_DICT.Instance.Find(entry.m_ReID) is not { } item
            || Holdings.CountOf(player, item.m_ItemID) < item.GetDonationItemNum()
            || players.Find(entry.m_UserID) is not { } friend)
        {
            return null;
        }

        Holdings.Pay(player, item.m_ItemID, item.GetDonationItemNum());
        Count(friend, entry, player.ID, item);
        players.Save(friend);

        var today = player.Today(eCounter.DONATION);
        today.Count();
        player.Profile.m_Donation_Num++;
        player.Profile.m_DonationDatetime = today.m_UpdateDatetime;
        missions.Count(player, eDeed.ITEM_GIVEN);
        return [Rewards.GrantItem(player, ITEM_ID.EXCHANGE_ITEM, item.GetDonationRewardNum())];
    }

    /// <summary>
    /// Ends the player's request and pays out what friends gave, even if the timeline no longer contains it; null when it has ended already.
    /// </summary>
    public List<M_REWARD_APPLY>? Take(Player player, int entryID)
    {
        var request = player.Data.m_T_REQUEST_ITEM;
        if (request.m_TimeLine != entryID || request.IsRequestEmpty)
        {
            return null;
        }

        List<M_REWARD_APPLY> given = request.m_Value > 0 ? [Rewards.GrantItem(player, request.m_ItemID, request.m_Value)] : [];
        if (timeLine.Find(entryID) is { } entry)
        {
            entry.m_String = Ended;
            timeLine.React(entry, player.ID, T_TIME_LINE.eAction.ITEM_REQUEST_END, entry.m_Value);
        }

        player.Data.m_T_REQUEST_ITEM = new T_REQUEST_ITEM { m_UserID = player.ID, m_RequestDatetime = request.m_RequestDatetime };
        return given;
    }

    /// <summary>Lets befriended computer players answer the player's open request, each after a different time.</summary>
    public void GiveFromComputers(Player player)
    {
        if (player.Data.m_T_REQUEST_ITEM is not { IsRequestEmpty: false, IsPeriodTime: true } request
            || timeLine.Find(request.m_TimeLine) is not { } entry || M_ITEM_DICT.Instance.Find(request.m_ItemID) is not { } item)
        {
            return;
        }

        var age = RecordContext.Now() - DateText.ParseOrDefault(request.m_RequestDatetime);
        foreach (var friendID in friends.FriendIDs(player.ID).Where(id => ComputerPlayers.IsComputer(id) && age >= TimeToAnswer(entry, id)))
        {
            if (entry.m_Value < entry.m_Reference && !timeLine.HasReacted(friendID, entry.m_AutoID))
            {
                Count(player, entry, friendID, item);
            }
        }
    }

    /// <summary>Occasionally lets a befriended computer player ask the player for something.</summary>
    public void AskFromComputers(Player player)
    {
        var chips = M_ITEM_DICT.Instance.GetDictionary().Values.Where(CanBeAskedFor).ToArray();
        var computers = friends.FriendIDs(player.ID).Where(ComputerPlayers.IsComputer).ToArray();
        if (chips.Length == 0 || computers.Length == 0 || random.Next(2) == 0)
        {
            return;
        }

        var item = chips[random.Next(chips.Length)];
        timeLine.Add(new T_TIME_LINE
        {
            m_UserID = computers[random.Next(computers.Length)],
            m_Action = T_TIME_LINE.eAction.ITEM_REQUEST_START,
            m_ReID = item.m_ItemID,
            m_Reference = item.m_Request_Num,
            m_String = DateText.Write(RecordContext.Now().AddDays(1))
        });
    }

    private static bool CanBeAskedFor(M_ITEM item) =>
        item.m_Request_Num > 0 && M_ITEM.IsChip(item.m_ItemID) && ItemRequestWeek.CheckWeekItemRequest(item.m_ItemID);

    /// <summary>Half of them answer within an hour.</summary>
    private static TimeSpan TimeToAnswer(T_TIME_LINE entry, int friendID) =>
        TimeSpan.FromMinutes(Quickest * Math.Pow(Slowest / Quickest, new Random((entry.m_AutoID * 7919) + (friendID * 104729)).NextDouble()));

    private void Count(Player asking, T_TIME_LINE entry, int giverID, M_ITEM item)
    {
        var value = entry.m_Value + item.GetDonationItemNum();
        timeLine.React(entry, giverID, T_TIME_LINE.eAction.ITEM_DONATION, value);
        friends.RaiseIntimacy(giverID, asking.ID, eKindness.GIFT);
        asking.Data.m_T_REQUEST_ITEM.m_Value = value;
    }
}
