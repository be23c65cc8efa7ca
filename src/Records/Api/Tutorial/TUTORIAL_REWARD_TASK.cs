namespace Quillmoor.Records;

/// <summary>Reports the player's progress in the tutorial; some steps bring rewards.</summary>
public sealed class TUTORIAL_REWARD_TASK(T_USER_DATA userData, string api) : AnswerTask(api)
{
    public List<M_REWARD_APPLY> m_RewardList = [];

    public override void ResponseJson(string json)
    {
        userData.ResponseJson(json);
        base.ResponseJson(json);
    }
}
