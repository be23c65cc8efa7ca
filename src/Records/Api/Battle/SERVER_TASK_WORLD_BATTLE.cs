namespace Quillmoor.Records;

/// <summary>Replays of ranked battles from all over the world.</summary>
public sealed class SERVER_TASK_WORLD_BATTLE() : AnswerTask("WorldBattle")
{
    public List<BATTLE_RECORD> m_RecordList = [];

    public bool RequestData() => Request();
}
