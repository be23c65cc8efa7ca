namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    private const float MiddleOfHalf = 2.8f;

    /// <summary>Clears the unit's own half of the field of all opponents.</summary>
    public void StageUnitDeath()
    {
        var side = IsFrontTeam ? -1 : 1;
        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
        {
            if (unit.m_Pos.Y * side > 0)
            {
                unit.SetDamage(unit.m_UnitInfo.HpMax + 1, HitFlags.Ordinary | HitFlags.Suicide, this, m_CurrentUnitParam.m_UnitID);
                CreateEffectOneShot("range_guard_appear01a", new Vec2(0, MiddleOfHalf * side));
            }
        }
    }
}
