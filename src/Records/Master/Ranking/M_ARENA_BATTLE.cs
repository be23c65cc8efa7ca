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

    /// <summary>How many players go up at the end of the season; at least the first.</summary>
    public int CountPromoted(int members) => m_PromotedPer <= 0 ? 0 : Math.Max(1, ((members * m_PromotedPer) + 99) / 100);

    /// <summary>How many go down; at least the last, unless that is the only one.</summary>
    public int CountDemoted(int members) =>
        m_DemotedPer <= 0 ? 0 : Math.Min(Math.Max(1, members * m_DemotedPer / 100), Math.Max(0, members - CountPromoted(members)));

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);
}
