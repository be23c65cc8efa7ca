namespace Quillmoor.Records;

/// <summary>Settings of matchmaking and battles that can be tuned on the server.</summary>
public sealed class M_SYSTEM_SETTING
{
    [Unread] public float m_TimeOut = 15.0f;
    [Unread] public int m_RetryCount = 3;

    /// <summary>Action power is gained 1.5 times as fast from two minutes before the end, and twice as fast in the last minute.</summary>
    public bool m_DoubleTimeEvent = true;

    /// <summary>Arena matchmaking accepts all rooms, no matter who owns them.</summary>
    public bool MATCHING_FREE;

    /// <summary>Skips the rooms of players from whom one is protected.</summary>
    public bool MATCHING_PROTECT_USER = true;

    /// <summary>0: all battles count against <see cref="BEGINNER_SERVING_COUNT"/>, otherwise wins only.</summary>
    public int BEGINNER_SERVING_MODE;

    /// <summary>Players with fewer battles get an easy one in the arena; 0 = never.</summary>
    public int BEGINNER_SERVING_COUNT = 3;

    /// <summary>Number of losses in a row after which a player gets an easy battle; -1 = never.</summary>
    public int SERVING_BATTLE_COUNT = 2;

    /// <summary>Number of last opponents whose rooms are skipped.</summary>
    public int SAME_USER_COUNT = 3;

    /// <summary>Duration of one search in seconds, and its random extra.</summary>
    public float MATCH_TIMEOUT_BASETIME = 2.0f;

    public float MATCH_TIMEOUT_RANDTIME = 3.0f;

    /// <summary>Searches before a computer player steps in; -1 = never.</summary>
    public int MATCH_TIMEOUT_MAX_COUNT = 60;

    /// <summary>Sorted by descending retry count.</summary>
    public PointLimitInfo[] LIMIT_TABLE = [];
}
