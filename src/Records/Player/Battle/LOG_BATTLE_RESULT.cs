namespace Quillmoor.Records;

/// <summary>The result of a recorded battle for one player.</summary>
public sealed class LOG_BATTLE_RESULT
{
    public string m_Datetime = "";
    public int m_UserID;
    public eBattleType m_BattleType;
    public string m_RoomName = "";
    public int m_Result;
    public int m_Score;

    /// <summary>Only replays of the current version can be watched. 0 without a recording.</summary>
    public int m_ReplayVer;
}
