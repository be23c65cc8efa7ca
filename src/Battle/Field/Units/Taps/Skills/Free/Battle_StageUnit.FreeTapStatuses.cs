using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that give opponents a status, or draw them to the unit.</summary>
public sealed partial class Battle_StageUnit
{
    private const float ProvocationStandTime = 3;

    private bool TapSleepExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_SLEEP);

    private bool TapConfusionExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_CONFUSION);

    private bool TapParalysis2(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_PARALYSIS2, GetAim());

    private bool TapPoison2(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_POISON2, GetAim());

    private bool TapSleep3(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_SLEEP3, GetForwardEnd());

    /// <summary>Everybody around attacks the unit, which stands and waits for them.</summary>
    private bool TapProvocation(bool exec)
    {
        if (!exec)
        {
            return CheckAreaUnit(m_Pos, TapRange);
        }

        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
        {
            if (!unit.IsSpecialUnit && !unit.IsMissile && unit.DistanceFrom(m_Pos) < TapRange * Measure.OneGridSize)
            {
                unit.m_TargetUnit = this;
                unit.SetMoveState();
                unit.SetProvocationTime(TapReactionTime);
            }
        }

        SetProvocationAuraTime(ProvocationStandTime);
        CastSkill(SkillType.EF_STATE_RANGE_PROVOCATION, this, this, m_Pos, TapRange, 0);
        if (m_ProvocationAuraTime > 0)
        {
            // A stone or a ghost has none, and nothing would let it go on.
            SetState(eState.STOP);
        }

        return false;
    }
}
