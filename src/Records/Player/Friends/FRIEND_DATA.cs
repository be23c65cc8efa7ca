namespace Quillmoor.Records;

/// <summary>A friend, or the other side of a friend request, and their current activity.</summary>
public sealed class FRIEND_DATA
{
    public T_FRIEND m_T_FRIEND = new();
    public T_USER_PROFILE m_T_USER_PROFILE = new();
    public int m_ArenaRank = 1;

    /// <summary>1 while the friend is playing, in a battle or not; 2 in a battle that can't be watched.</summary>
    public int m_GameState;

    /// <summary>Time of the last game; empty if the friend hasn't played yet.</summary>
    public string m_GameDatetime = "";

    /// <summary>Start of the battle.</summary>
    public string m_BattleDatetime = "";

    public string m_BattleRoom = "";
    public eBattleType m_BattleType;

    /// <summary>On how many days the friend has played since the last long absence. Enough, if the server doesn't count them.</summary>
    public int m_LoginDayNum = DaysToBeMissed;

    /// <summary><see cref="m_GameDatetime"/> as a number, for sorting.</summary>
    public uint m_UnitTimeStamp;

    /// <summary>The competition that the friend takes part in.</summary>
    public T_COMPETITIONS? m_TournamentData;

    /// <summary>Only friends who have played on so many days can be asked to come back, because their return is rewarded.</summary>
    public const int DaysToBeMissed = 7;

    private const int ComebackDays = 30;
    private const int WatchMinutes = 2;

    /// <summary>Inactive for so long that the player can ask the friend to come back.</summary>
    public bool IsComebackTime =>
        m_GameDatetime != "" && m_LoginDayNum >= DaysToBeMissed && AppDateTime.GetTimeSpan_FromString(m_GameDatetime).Days >= ComebackDays;

    /// <summary>In a battle that has just started.</summary>
    public bool IsBattle =>
        m_GameState == 1 && m_BattleRoom != "" && (int)AppDateTime.GetTimeSpan_FromString(m_BattleDatetime).TotalMinutes < WatchMinutes;

    /// <summary>In a battle that others can still join as spectators.</summary>
    public bool IsWatch =>
        IsBattle
        && m_BattleType is eBattleType.ARENA or eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI or eBattleType.TOURNAMENT;

    public void CalcUnixTime() => m_UnitTimeStamp = AppDateTime.GetUnixTime_FromString(m_GameDatetime);
}
