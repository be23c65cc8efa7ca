namespace Quillmoor.Battle;

/// <summary>A unit that a skill has hit, and how many seconds it is safe from it.</summary>
public struct DamageUnitBuf
{
    public Battle_StageUnit m_Unit;
    public float m_Time;
}
