namespace Quillmoor.Battle;

/// <summary>Operations that heal.</summary>
public sealed partial class Battle_StageSkill
{
    /// <summary>What the skill carries home from the unit that it drained.</summary>
    private float _drainValue;

    /// <summary>Nobody waits for the caster's heal any more.</summary>
    private void ForgetHealTargets()
    {
        foreach (var unit in m_Player.GetMyTeam().GetBattleUnitList())
        {
            unit.m_Healer = unit.m_Healer == m_StageUnit ? null : unit.m_Healer;
        }
    }
}
