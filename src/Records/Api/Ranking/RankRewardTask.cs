namespace Quillmoor.Records;

/// <summary>Rewards of an arena rank.</summary>
public abstract class RankRewardTask(string mode) : AnswerTask("UserRanking", mode)
{
    public List<M_ARENA_RANK_REWARD> m_M_ARENA_RANK_REWARD_LIST = [];

    public bool RequestData(int rankID)
    {
        SetParam(AppConfigParam.ID, rankID);
        return Request();
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_M_ARENA_RANK_REWARD_LIST.ForEach(reward => reward.JsonToArray());
    }
}
