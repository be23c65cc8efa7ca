namespace Quillmoor.Records;

/// <summary>Reports the opponent; without one (0) the answer contains a computer player.</summary>
public sealed class SERVER_TASK_BATTLE_MATCHING : AnswerTask
{
    public CHANCE_DATA m_CHANCE_DATA = new();
    public T_NPC_DATA m_NPCData = new();

    public SERVER_TASK_BATTLE_MATCHING(eBattleType type, string roomName, int opponentID, bool serving) : base("Battle", "Matching")
    {
        SetParam(AppConfigParam.ID, (int)type);
        SetParam(AppConfigParam.TYPE, serving);
        SetParam(AppConfigParam.BTL_ROOM, roomName);
        SetParam(AppConfigParam.BTL_OPPID, opponentID);
    }
}
