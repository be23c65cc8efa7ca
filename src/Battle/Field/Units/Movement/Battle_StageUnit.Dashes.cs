namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    public Vec2 m_DashStartPos;
    public Vec2 m_DashEndPos;
    public float m_DashTimeMax;
    public float m_DashTime;
    public Battle_StageSkill m_DashAura;
    public Battle_StageSkill m_TapSkillRushAura;

    partial void UnitDashExec();

    partial void UnitDashAndRushExec();
}
