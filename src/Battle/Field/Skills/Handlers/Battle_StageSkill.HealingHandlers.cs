namespace Quillmoor.Battle;

/// <summary>Operations that heal.</summary>
public sealed partial class Battle_StageSkill
{
    /// <summary>Hit points taken from a unit, which the skill carries back.</summary>
    private float _drainValue;

    /// <summary>No unit waits for the caster's heal any more.</summary>
    private void ForgetHealTargets()
    {
        foreach (var unit in m_Player.GetMyTeam().GetBattleUnitList())
        {
            unit.m_Healer = unit.m_Healer == m_StageUnit ? null : unit.m_Healer;
        }
    }
}
