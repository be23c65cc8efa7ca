namespace Quillmoor.Records;

/// <summary>The end of the arena's season.</summary>
public sealed class SERVER_TASK_SEASON_TEXT() : AnswerTask("BattleSeasonTime")
{
    public string m_RewardDatetime = "2022-02-02:00:00";

    public bool RequestData() => Request();
}
