namespace Quillmoor.Battle;

/// <summary>Operations that bring a unit to where the skill is.</summary>
public sealed partial class Battle_StageSkill
{
    private void SkillExecHiding()
    {
        StartFading();
        m_StageUnit.CreateEffectOneShot("warp_out01a", m_NowPos);
        var info = m_StageUnit.m_UnitInfo.CreateSubUnitInfo();
        m_StageUnit.m_Player.SyncAddStageUnit(info.ID, m_NowPos, se: true);
    }

    private void SkillExecAPPEAR_ATTACK() =>
        m_StageUnit.m_Player.SyncAddStageUnit(m_StageUnit.m_UnitInfo.CreateSubUnitInfo(), m_NowPos, se: true);

    /// <summary>The caster surfaces again, stronger than it went down.</summary>
    private void SkillExecTAP_DIVE()
    {
        var unit = m_StageUnit.m_Player.CmdAddStageUnit(
            m_StageUnit.m_UnitInfo.CreateCloneUnitInfo(), m_NowPos, effect: false, hpPer: m_HpRate, hopCount: m_TapCount);
        m_StageUnit.CreateEffectOneShot("attack_up01a", unit.GetPosBody());
        SkillExecSetAttackPowerUpTime(unit);
    }
}
