namespace Quillmoor.Records;

/// <summary>Statistics of one kind of battle.</summary>
public sealed class T_BATTLE
{
    public int m_UserID;
    public eBattleType m_BattleType;
    public int m_DataType;
    public int m_WeeklyCount;
    public int m_Win;
    public int m_Lose;
    public int m_Draw;
    public int m_WinningStreak;
    public int m_LossingStreak;
    public int m_MaxWinPoint;
    public string m_UpdateDatetime = "";
}
