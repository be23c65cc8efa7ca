namespace Quillmoor.Battle;

/// <summary>Operations that heal.</summary>
public sealed partial class Battle_StageSkill
{
    /// <summary>What the skill carries home from the unit that it drained.</summary>
    private float m_DrainValue;

    private void SkillExecSetHeal(Battle_StageUnit unit) => unit.SetHeal(m_CommonReactionValue);

    private void SkillExecSetSigaHeal(Battle_StageUnit unit) => unit.SetSigaHeal(m_CommonReactionValue);

    private void SkillExecSetHealTime(Battle_StageUnit unit) =>
        unit.SetHealTime(m_CommonReactionTime, m_CommonDamageTiming, m_CommonReactionValue);

    private void SkillExecSetContinuationHeal(Battle_StageUnit unit) =>
        unit.SetContinuationHeal(m_CommonDamageTiming, m_CommonReactionValue);

    private void SkillExecDRAIN(Battle_StageUnit unit) => unit.SetHeal(m_DrainValue);

    /// <summary>Nobody waits for the caster's heal any more.</summary>
    private void SkillExecHealTargetClear()
    {
        foreach (var unit in m_Player.GetMyTeam().GetBattleUnitList())
        {
            unit.m_Healer = unit.m_Healer == m_StageUnit ? null : unit.m_Healer;
        }
    }
}
