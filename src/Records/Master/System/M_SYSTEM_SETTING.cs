namespace Quillmoor.Records;

/// <summary>Settings of matchmaking and battle that the server can tune.</summary>
public sealed class M_SYSTEM_SETTING
{
    [Unread] public float m_TimeOut = 15.0f;
    [Unread] public int m_RetryCount = 3;

    /// <summary>Action power comes 1.5 times as fast from two minutes before the end on; the last minute doubles it.</summary>
    public bool m_DoubleTimeEvent = true;

    /// <summary>Arena rooms are taken whoever owns them.</summary>
    public bool MATCHING_FREE;

    /// <summary>Rooms of players one is protected from are skipped.</summary>
    public bool MATCHING_PROTECT_USER = true;

    /// <summary>0: all battles count against <see cref="BEGINNER_SERVING_COUNT"/>, otherwise wins only.</summary>
    public int BEGINNER_SERVING_MODE;

    /// <summary>Players below this count get an easy battle in the arena; 0 = never.</summary>
    public int BEGINNER_SERVING_COUNT = 3;

    /// <summary>That many losses in a row give an easy battle; -1 = never.</summary>
    public int SERVING_BATTLE_COUNT = 2;

    /// <summary>Rooms of that many last opponents are skipped.</summary>
    public int SAME_USER_COUNT = 3;

    /// <summary>Seconds that one search waits, and their random extra.</summary>
    public float MATCH_TIMEOUT_BASETIME = 2.0f;

    public float MATCH_TIMEOUT_RANDTIME = 3.0f;

    /// <summary>Searches before the computer steps in; -1 = never.</summary>
    public int MATCH_TIMEOUT_MAX_COUNT = 60;

    /// <summary>Held with the largest retry count first.</summary>
    public PointLimitInfo[] LIMIT_TABLE = [];
}
