namespace Quillmoor.Records;

/// <summary>A rank of the arena.</summary>
public sealed class M_ARENA_BATTLE
{
    public int m_RankID;
    public int m_StageID;
    public string m_Name_JP = "****";
    public string m_Name_EN = "****";

    /// <summary>Percentage of the rank's players who are promoted at the end of the season; 0 = none.</summary>
    public int m_PromotedPer;

    /// <summary>Points that promote a player immediately.</summary>
    public int m_PromotedValue;

    public int m_DemotedPer;
    public int m_RewardMain;
    public int m_RewardCapsule;
    public float m_PointRate_Win;
    public float m_PointRate_Lose;

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);
}
