namespace Quillmoor.Battle;

/// <summary>Statistics of one unit. The battle log lists the fields in this order.</summary>
public sealed class BattleInfoUnit
{
    public int m_ID = -1;
    public int m_UniqNo = -1;
    public float m_AliveTime;
    public float m_DamagePoint;
    public float m_DamageCount;
    public float m_MoveLength;
    public float m_MoveTime;
    public float m_DeadTime;
    public int m_LastAttackPlayerID = -1;
    public int m_LastAttackUnitUniqNo = -1;

    /// <summary>Battle time of each tap.</summary>
    public List<float> m_TapTime = [];
}
