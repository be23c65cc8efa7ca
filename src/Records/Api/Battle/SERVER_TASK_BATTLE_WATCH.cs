namespace Quillmoor.Records;

/// <summary>Reports the end of a battle that the player has watched.</summary>
public sealed class SERVER_TASK_BATTLE_WATCH : AnswerTask
{
    public List<M_REWARD_APPLY> m_mainRewardData = [];

    public SERVER_TASK_BATTLE_WATCH(int userID, eBattleType type, string roomName, int result) : base("Battle", "Watch")
    {
        SetParam(AppConfigParam.USER_ID, userID);
        SetParam(AppConfigParam.ID, (int)type);
        SetParam(AppConfigParam.BTL_ROOM, roomName);
        SetParam(AppConfigParam.BTL_RESLUT, result);
    }
}
