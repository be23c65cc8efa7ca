namespace Quillmoor.Records;

/// <summary>Requests computer opponents; with "serving" they are weaker.</summary>
public sealed class SERVER_TASK_AI_USER : AnswerTask
{
    public List<T_NPC_DATA> m_NPCData = [];

    public SERVER_TASK_AI_USER(int count, bool serving) : base("NPC")
    {
        SetParam(AppConfigParam.NUM, count);
        SetParam(AppConfigParam.TYPE, serving);
    }
}
