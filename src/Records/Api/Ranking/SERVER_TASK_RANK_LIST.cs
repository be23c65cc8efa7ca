namespace Quillmoor.Records;

/// <summary>
/// The ranking of an arena rank: its top, or the places around the player. Rank -1 is the player's own. The first call after a season also
/// returns its reward.
/// </summary>
public sealed class SERVER_TASK_RANK_LIST() : PlayerTask("UserRanking")
{
    /// <summary>Tab 0 is the current season.</summary>
    public const int LastSeasonTab = 1;

    public T_ARENA_RANK m_T_ARENA_RANK = new();
    public int m_DefaultTab;
    public List<RANK_DATA> m_RankingList = [];
    public int m_RankingRewardFlag;
    public List<M_REWARD_APPLY> m_RewardList = [];
    public int m_PromotedValue;

    public bool RequestDataTop(int rankID, int tab) => Request("Top", rankID, tab);

    public bool RequestDataUser(int rankID, int tab) => Request("User", rankID, tab);

    private bool Request(string mode, int rankID, int tab)
    {
        ClearParam();
        SetParam(AppConfigParam.MODE, mode);
        if (rankID != -1)
        {
            SetParam(AppConfigParam.ID, rankID);
        }

        SetParam(AppConfigParam.TYPE, tab);
        return Request();
    }
}
