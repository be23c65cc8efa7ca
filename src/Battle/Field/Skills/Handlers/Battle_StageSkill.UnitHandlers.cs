namespace Quillmoor.Battle;

/// <summary>Operations that create a unit at the skill's position.</summary>
public sealed partial class Battle_StageSkill
{
    /// <summary>The caster resurfaces, stronger than before.</summary>
    private void Surface()
    {
        if (m_StageUnit.m_Player.GetMyTeam().IsBeaten)
        {
            return;
        }

        var unit = m_StageUnit.m_Player.CmdAddStageUnit(new AddUnitData(m_StageUnit.m_UnitInfo.CreateCloneUnitInfo(), m_NowPos)
        {
            _warp_flag = true, _hp_per = m_HpRate, _hop_count = m_TapCount
        });
        m_StageUnit.CreateEffectOneShot("attack_up01a", unit.GetPosBody());
        unit.SetAttackPowerUpTime(_commonReactionTime, _commonReactionValue);
    }
}
