using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that give opponents a status, or draw them to the unit.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapParalysisExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_PARALYSIS);

    private bool TapPoisonExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_POISON);

    private bool TapStoneExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_STONE);

    private bool TapMoveSpeedDownExec(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody("tap_movespeed_down_skill");
        }

        return Burst(_flg, SkillType.EF_TAP_SKILL_MOVE_SPEEDDOWN);
    }

    private bool TapSleep2(bool _flg) => Throw(_flg, SkillType.EF_TAP_SKILL_SLEEP2, GetAim());

    private bool TapConfusion2(bool _flg) => Throw(_flg, SkillType.EF_TAP_SKILL_CONFUSION2, GetAim());

    private bool TapGhostExec(bool _flg)
    {
        if (_flg)
        {
            PlaySE("SE_BT_skill_719");
            SetGhostTime(m_CurrentUnitParam.m_SkillReactionTime);
        }

        return !_flg && GetHPPer() < 0.8f;
    }
}
