using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>Applies what changes over time: players are updated whenever their client loads them.</summary>
/// <param name="news">The current edition.</param>
public sealed class GameDay(
    PlayerStore players, NewPlayers newPlayers, FriendStore friends, BattleResultCalls results, Deserters deserters, StoryProgress story,
    Missions missions, Bonuses bonuses, PresentBox presents, Greetings greetings, ItemRequests requests, Invitations invitations, ShopRules shop,
    EventBattles events, int news)
{
    public void LogIn(Player player)
    {
        var login = player.Data.m_T_USER_LOGIN;
        login.m_LoginNum++;
        if (Greetings.IsAway(player))
        {
            player.DaysBeforeReturn = login.m_LoginDayNum;
            greetings.WelcomeBack(player);
        }

        Refresh(player);

        // The client sends a late report after this, and before it loads the player's state.
        deserters.LeaveLastBattle(player);

        // Whoever ended the game while waiting for friends doesn't wait there any more.
        invitations.WithdrawUnanswered(player, player.Data.m_T_REQUEST_BATTLE.m_TimeLine);
        login.m_LastLoginDatetime = AppDateTime.GetNowToString();

        // On the first day players have enough that is new.
        if (login.m_LoginDayNum > 1 && player.News != news)
        {
            player.News = news;
            player.Data.SetNewsFlag(NEWS_FLAG_INFOMATION, true);
        }
    }

    /// <summary>Everything a client knows of its player, updated to the current time.</summary>
    public Answer StateOf(Player player)
    {
        Refresh(player);
        return Answer.WholeState(player);
    }

    private void Refresh(Player player)
    {
        player.NotePresence();
        ForgetFuture(player);
        BeginDay(player);
        results.CountOpenBattles(player);
        requests.GiveFromComputers(player);
        newPlayers.ReplaceLostUnits(player);
        Growth.RepairCopies(player);

        // Before the missions are refreshed, which then also count the classes that copies have brought.
        SendChipsForCopies(player);
        player.Data.m_FRIEND_INFO = friends.InfoOf(player.ID);
        player.Data.m_RANK_ARENA_RANK = players.RankSize(player.Arena.m_RankID);
        player.Arena.m_Ranking = player.Arena.m_ProvisionalRankings = players.PlaceOf(player);
        Holdings.BeginStarHour(player);
        story.Refresh(player);
        bonuses.Refresh(player);
        missions.Refresh(player);
        shop.Refresh(player);
        presents.AddKept(player);
        presents.Add(player.ID, "mesPresent_Event", events.TakeLeft(player));
        player.Data.SetNewsFlag(NEWS_FLAG_PRESENT, presents.HasAny(player.ID));
        player.Data.SetNewsFlag(NEWS_FLAG_HIGH_TOUCH_POP, greetings.IsWaiting(player));
    }

    /// <summary>Whoever plays on past four in the morning is there on the new day, too, without logging in again.</summary>
    private void BeginDay(Player player)
    {
        var login = player.Data.m_T_USER_LOGIN;
        var now = RecordContext.Now();
        if (DateText.TryParse(login.m_LastLoginDatetime, out var last) && !AppDateTime.DiffDays(last, now, AppDateTime.DailyResetHours))
        {
            return;
        }

        login.m_LastLoginDatetime = DateText.Write(now);
        login.m_LoginDayNum++;
        login.m_LoginDayInterval = last == default ? 0 : GameDate(now).DayNumber - GameDate(last).DayNumber;
        if (login.m_LoginDayInterval > 1)
        {
            presents.Wait(player.ID, last);
        }

        presents.ForgetEnded(player.ID);
        login.m_LoginDayRunning = login.m_LoginDayInterval == 1 ? login.m_LoginDayRunning + 1 : 1;
        missions.Count(player, eDeed.DAY_PLAYED);
        SendDaysPacks(player, last);
        foreach (var letter in bonuses.LettersOn(login.m_LoginDayNum))
        {
            presents.Add(player.ID, $"mesPresent_Letter_{letter.m_GiftID}", letter);
        }

        requests.AskFromComputers(player);
    }

    /// <summary>
    /// What was done while the clock was ahead counts from now; players would otherwise wait until that time comes. Boosts do end in the
    /// future.
    /// </summary>
    private static void ForgetFuture(Player player)
    {
        var now = AppDateTime.GetNowToString();
        player.Data.m_T_USER_LOGIN.m_LastLoginDatetime = Past(player.Data.m_T_USER_LOGIN.m_LastLoginDatetime);
        player.LastGreeting = Past(player.LastGreeting);
        player.Data.m_T_REQUEST_ITEM.m_RequestDatetime = Past(player.Data.m_T_REQUEST_ITEM.m_RequestDatetime);
        player.Data.m_T_REQUEST_BATTLE.m_RequestDatetime = Past(player.Data.m_T_REQUEST_BATTLE.m_RequestDatetime);
        foreach (var item in player.Data.m_T_ITEM.Where(item => M_ITEM_DICT.Instance.Find(item.m_ItemID)?.GetItemType() != ITEM_TYPE.BOOST))
        {
            item.m_ExpireDatetime = Past(item.m_ExpireDatetime);
        }

        foreach (var counter in player.Counters.Values.SelectMany(counters => counters))
        {
            counter.m_UpdateDatetime = Past(counter.m_UpdateDatetime);
        }

        string Past(string moment) => string.CompareOrdinal(moment, now) > 0 ? now : moment;
    }

    private void SendChipsForCopies(Player player)
    {
        var chips = player.HasChipsForCopies ? 0 : Growth.ChipsForCopies(player, bought: missions.CountOf(player, eDeed.CLASS_GAINED));
        player.HasChipsForCopies = true;
        if (chips > 0)
        {
            var present = new M_GIFT_REWARD { m_ApplyType = eApplyType.ITEM, m_ApplyID = ITEM_ID.KING_CHIP, m_ApplyNum = chips };
            presents.Add(player.ID, "mesPresent_Copies", [present]);
        }
    }

    /// <summary>
    /// Packs of days bring a present on each day after the purchase. They count the player's days, so that no wrong clock ends a pack.
    /// </summary>
    /// <param name="last">When the player was last there.</param>
    private void SendDaysPacks(Player player, DateTime last)
    {
        foreach (var item in player.Data.m_T_ITEM.Where(item => item.m_Num > 0))
        {
            if (M_ITEM_DICT.Instance.Find(item.m_ItemID) is not { } row || row.GetItemType() != ITEM_TYPE.DAYSPACK)
            {
                continue;
            }

            if (M_ITEM_REWARD_DICT.Instance.Find(item.m_ItemID) is { } contents)
            {
                presents.Add(player.ID, "mesPresent_DaysPack", contents);
            }

            // Earlier versions didn't count.
            if (player.FindCounter(eCounter.DAYS_PACK, item.m_ItemID) is null)
            {
                player.Counter(eCounter.DAYS_PACK, item.m_ItemID).m_Value =
                    Math.Max(GameDate(last).DayNumber - GameDate(DateText.ParseOrDefault(item.m_ExpireDatetime)).DayNumber, 0);
            }

            var days = player.Counter(eCounter.DAYS_PACK, item.m_ItemID);
            days.m_Value++;
            while (item.m_Num > 0 && days.m_Value >= row.m_Request_Num)
            {
                // Makes room for the next one.
                item.m_Num--;
                days.m_Value = item.m_Num > 0 ? days.m_Value - row.m_Request_Num : 0;
            }

            item.m_ExpireDatetime = item.m_Num > 0 ? DateText.Write(RecordContext.Now().AddDays(-days.m_Value)) : "";
        }
    }

    /// <summary>The day of the game's calendar, which begins at 4 in the morning.</summary>
    private static DateOnly GameDate(DateTime moment) =>
        DateOnly.FromDateTime(moment == default ? moment : moment.AddHours(-AppDateTime.DailyResetHours));
}
