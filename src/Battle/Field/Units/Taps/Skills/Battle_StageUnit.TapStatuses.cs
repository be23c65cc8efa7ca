using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that give opponents a status or provoke them.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapParalysisExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_PARALYSIS);

    private bool TapPoisonExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_POISON);

    private bool TapStoneExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_STONE);

    private bool TapMoveSpeedDownExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody("tap_movespeed_down_skill");
        }

        return Burst(exec, SkillType.EF_TAP_SKILL_MOVE_SPEEDDOWN);
    }

    private bool TapSleep2(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_SLEEP2, GetAim());

    private bool TapConfusion2(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_CONFUSION2, GetAim());

    private bool TapGhostExec(bool exec)
    {
        if (exec)
        {
            PlaySE("SE_BT_skill_719");
            SetGhostTime(m_CurrentUnitParam.m_SkillReactionTime);
        }

        return !exec && GetHPPer() < 0.8f;
    }
}
