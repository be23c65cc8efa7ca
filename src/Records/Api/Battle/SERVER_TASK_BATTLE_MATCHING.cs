namespace Quillmoor.Records;

/// <summary>Tells who meets whom; without an opponent (0) the answer brings a computer player.</summary>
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
