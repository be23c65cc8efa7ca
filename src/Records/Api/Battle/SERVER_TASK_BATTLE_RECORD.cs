namespace Quillmoor.Records;

/// <summary>The player's last battles of one kind.</summary>
public sealed class SERVER_TASK_BATTLE_RECORD() : AnswerTask("Battle", "History")
{
    public List<BATTLE_RECORD> m_History = [];

    public bool Request_HistoryBattle(eBattleType type)
    {
        SetParam(AppConfigParam.ID, (int)type);
        return Request();
    }
}
