namespace Quillmoor.Records;

/// <summary>A player's standing in the arena.</summary>
public sealed class T_ARENA_RANK
{
    public int m_UserID;
    public int m_RankID = 1;

    /// <summary>Place within the rank, 0 = none.</summary>
    public int m_Ranking;

    public int m_ProvisionalRankings;
    public int m_Point;
    public int m_PreRankID;
    public int m_PreRanking;
    public int m_PrePoint;
    public int m_MaxRankID;
    public int m_MaxRankID_Check;
    public int m_MaxRanking;
    public int m_MaxPoint;
    public string m_UpdateDatetime = "";
    public int m_LastSeasonRank;
    public int m_LastSeasonRanking;
    public int m_LastSeasonPoint;

    /// <summary>1 when the player was promoted within the season.</summary>
    public int m_ImmediatePromotedFlag;

    public int m_TacNameID;
    public eRankingRewardFlag m_RankingRewardFlag;

    /// <summary>Below this one players are beginners, and only their victories count.</summary>
    public const int FirstRankWithPoints = 2;

    /// <summary>Ranks below this one have no ranking.</summary>
    public const int FirstRankedID = 3;

    /// <summary>The rank that the player knows of: a new one shows once the player was told of it.</summary>
    public int GetKnownRankID() => m_RankingRewardFlag switch
    {
        eRankingRewardFlag.GaveReward => m_RankID,
        eRankingRewardFlag.Immediate => Math.Max(m_RankID - 1, 1),
        _ => m_LastSeasonRank > 0 ? m_LastSeasonRank : m_RankID,
    };

    public int GetMaxRankID() => Math.Max(m_MaxRankID, m_RankID);

    /// <summary>The title that the player bears.</summary>
    public string GetTacName(T_USER_PROFILE profile) => M_TAC_NAME_LIST.Instance.FindName(m_TacNameID, profile, m_RankID);

    public string Ranking_ToString() => PlaceText(m_Ranking);

    public string MaxRanking_ToString() => PlaceText(m_MaxRanking);

    private string PlaceText(int place) => place <= 0 || m_RankID < FirstRankedID ? "---" : M_MESSAGE_MULTI_DICT.GetRankingString(place);
}
