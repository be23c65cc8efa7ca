using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that give opponents a status or provoke them.</summary>
public sealed partial class Battle_StageUnit
{
    private const float ProvocationStandTime = 3;

    private bool TapSleepExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_SLEEP);

    private bool TapConfusionExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_CONFUSION);

    private bool TapParalysis2(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_PARALYSIS2, GetAim());

    private bool TapPoison2(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_POISON2, GetAim());

    private bool TapSleep3(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_SLEEP3, GetForwardEnd());

    /// <summary>All opponents around attack the unit, which stands still and waits for them.</summary>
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
        if (_provocationAuraTime > 0)
        {
            // Stones and ghosts get no provocation time, and without one nothing would end this state.
            SetState(eState.STOP);
        }

        return false;
    }
}
