using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>What time does to players: they are brought up to date whenever their client loads them.</summary>
public sealed class GameDay(StoryProgress story, FriendStore friends)
{
    public void LogIn(Player player)
    {
        var login = player.Data.m_T_USER_LOGIN;
        var now = RecordContext.Now();
        login.m_LoginNum++;
        if (!DateText.TryParse(login.m_LastLoginDatetime, out var last))
        {
            login.m_LoginDayNum = login.m_LoginDayRunning = 1;
        }
        else if (AppDateTime.DiffDays(last, now, AppDateTime.DailyResetHours))
        {
            login.m_LoginDayNum++;
            login.m_LoginDayInterval = GameDate(now).DayNumber - GameDate(last).DayNumber;
            login.m_LoginDayRunning = login.m_LoginDayInterval == 1 ? login.m_LoginDayRunning + 1 : 1;
        }

        login.m_LastLoginDatetime = DateText.Write(now);
        Refresh(player);
    }

    public void Refresh(Player player)
    {
        player.LastSeen = AppDateTime.GetNowToString();
        Holdings.RecoverStars(player);
        player.Data.m_FRIEND_INFO = friends.InfoOf(player.ID);
        story.Refresh(player);
    }

    /// <summary>The day of the game's calendar, which begins at 4 in the morning.</summary>
    public static DateOnly GameDate(DateTime moment) => DateOnly.FromDateTime(moment.AddHours(-AppDateTime.DailyResetHours));
}
