using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>Greetings between friends, and rewards for friends who return after a long absence.</summary>
public sealed class Greetings(FriendStore friends, TimeLine timeLine, Rewards rewards)
{
    private const int CoinsPerGreeting = 10;
    private const int EnergyForReturn = 20;
    private const int MostGreetingsPerFriend = 3;
    private const int MostGreetingsPerComputer = 1;

    private static readonly TimeSpan Absence = TimeSpan.FromDays(30);
    private static readonly TimeSpan Pause = TimeSpan.FromHours(8);

    public static bool IsAway(Player player) =>
        !ComputerPlayers.IsComputer(player.ID) && RecordContext.Now() - DateText.ParseOrDefault(player.LastSeen) >= Absence;

    public static bool IsMissed(Player player) => IsAway(player) && player.DaysSinceReturn >= FRIEND_DATA.DaysToBeMissed;

    /// <summary>Whether greetings have gathered since the player last looked.</summary>
    public bool IsWaiting(Player player) => player.Data.m_FRIEND_INFO.m_NumFrined > 0 && IsPauseOver(player);

    /// <summary>
    /// Greets all friends. Each has also sent some since the last time, more after a longer pause; every greeting brings coins.
    /// </summary>
    public (int Count, List<M_REWARD_APPLY> Rewards) Exchange(Player player)
    {
        var count = IsPauseOver(player) ? friends.FriendIDs(player.ID).Sum(id => GreetingsOf(friends.Find(player.ID, id), Since(player))) : 0;
        player.Data.SetNewsFlag(NEWS_FLAG_HIGH_TOUCH_POP, false);
        if (count == 0)
        {
            return (0, []);
        }

        player.LastGreeting = AppDateTime.GetNowToString();
        timeLine.Add(new T_TIME_LINE { m_UserID = player.ID, m_Action = T_TIME_LINE.eAction.HIGH_TOUCH, m_Value = count });
        return (count, rewards.Grant(player, eApplyType.ITEM, ITEM_ID.COIN, count * CoinsPerGreeting));
    }

    /// <summary>Tells the friends who had asked the player to return.</summary>
    public void WelcomeBack(Player player)
    {
        var calls = friends.FriendIDs(player.ID).Select(id => friends.Find(id, player.ID)).Where(friend => friend.m_Comeback != 0);
        foreach (var friend in calls)
        {
            timeLine.Add(new T_TIME_LINE
            {
                m_UserID = player.ID, m_ToUserID = friend.m_UserID, m_Action = T_TIME_LINE.eAction.COMEBACK_LOGIN, m_Value = EnergyForReturn
            });
        }
    }

    /// <summary>Rewards a return, once for each of the two players; empty when the entry isn't about the player.</summary>
    public List<M_REWARD_APPLY> RewardReturn(Player player, int entryID)
    {
        if (timeLine.Find(entryID) is not { m_Action: T_TIME_LINE.eAction.COMEBACK_LOGIN } entry
            || (entry.m_UserID != player.ID && entry.m_ToUserID != player.ID)
            || timeLine.HasReacted(player.ID, entryID))
        {
            return [];
        }

        timeLine.React(entry, player.ID, T_TIME_LINE.eAction.COMEBACK_RECEIVE, entry.m_Value);
        if (player.ID == entry.m_ToUserID)
        {
            // Until this is reset, the client offers the reward to the friend who asked, whether or not the other has taken theirs.
            var friend = friends.Find(player.ID, entry.m_UserID);
            friend.m_Comeback = 0;
            friends.Save(friend);
        }

        return rewards.Grant(player, eApplyType.ITEM, ITEM_ID.ENERGY_FREE, EnergyForReturn);
    }

    private static int GreetingsOf(T_FRIEND friend, DateTime since)
    {
        var linked = DateText.ParseOrDefault(friend.m_LinkDatetime);
        var most = ComputerPlayers.IsComputer(friend.m_ToUserID) ? MostGreetingsPerComputer : MostGreetingsPerFriend;
        return Math.Clamp((int)((RecordContext.Now() - (linked > since ? linked : since)) / Pause), 1, most);
    }

    private static bool IsPauseOver(Player player) => RecordContext.Now() - Since(player) >= Pause;

    private static DateTime Since(Player player) => DateText.ParseOrDefault(player.LastGreeting);
}
