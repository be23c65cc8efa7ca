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

    /// <summary>Best place at the end of a season in the highest rank, 0 = none.</summary>
    public int m_MaxRanking;

    public int m_MaxPoint;
    public string m_UpdateDatetime = "";
    public int m_LastSeasonRank;
    public int m_LastSeasonRanking;
    public int m_LastSeasonPoint;

    /// <summary>1 when the player was promoted during the season.</summary>
    public int m_ImmediatePromotedFlag;

    public int m_TacNameID;
    public eRankingRewardFlag m_RankingRewardFlag;

    /// <summary>In lower ranks players are beginners, and only their wins count.</summary>
    public const int FirstRankWithPoints = 2;

    /// <summary>Lower ranks have no ranking.</summary>
    public const int FirstRankedID = 3;

    /// <summary>The rank to show to the player: a new rank only counts once the player has been told about it.</summary>
    public int GetKnownRankID() => m_RankingRewardFlag switch
    {
        eRankingRewardFlag.GaveReward => m_RankID,
        eRankingRewardFlag.Immediate => Math.Max(m_RankID - 1, 1),
        _ => m_LastSeasonRank > 0 ? m_LastSeasonRank : m_RankID,
    };

    public int GetMaxRankID() => Math.Max(m_MaxRankID, m_RankID);

    public string GetTacName(T_USER_PROFILE profile) => M_TAC_NAME_LIST.Instance.FindName(m_TacNameID, profile, m_RankID);

    public string Ranking_ToString() => PlaceText(m_Ranking);

    public string MaxRanking_ToString() => PlaceText(m_MaxRanking);

    private string PlaceText(int place) => place <= 0 || m_RankID < FirstRankedID ? "---" : M_MESSAGE_MULTI_DICT.GetRankingString(place);
}
