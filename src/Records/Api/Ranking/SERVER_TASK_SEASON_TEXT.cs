namespace Quillmoor.Records;

/// <summary>When the arena's season ends.</summary>
public sealed class SERVER_TASK_SEASON_TEXT() : AnswerTask("BattleSeasonTime")
{
    public string m_RewardDatetime = "2022-02-02:00:00";

    public bool RequestData() => Request();
}
