namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    public Vec2 m_JumpStartPos;
    public Vec2 m_JumpEndPos;
    public float m_JumpTimeMax;
    public float m_JumpTime;
    public float m_JumpHeight;

    /// <summary>What happens on landing: 0 nothing, 1 an attack, 2 a division, 3 the other attack.</summary>
    public int m_JumpNextSkill;

    partial void UnitJumpExec();
}
