namespace Quillmoor.Battle;

/// <summary>A unit that a skill has hit, and the seconds until the skill can hit it again.</summary>
public struct DamageUnitBuf
{
    public Battle_StageUnit m_Unit;
    public float m_Time;
}
