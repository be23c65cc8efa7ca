namespace Quillmoor.Battle;

/// <summary>Consequences of a unit's removal for the battle.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Called in the tick after the removal was requested.</summary>
    protected override void DestroyObject()
    {
        m_BattleInfoUnit.m_DeadTime = Context.Info.m_BattleTime;
        if (IsKing)
        {
            m_Player.m_BattleInfoPlayer.m_DeadKingTime = Context.Info.m_BattleTime;
        }

        EndAuras();
        DeadSubSkill();
        if (IsSpecialUnit)
        {
            Context.Show.SetTremor(IsKing ? Context.Tuning.m_KingTremorValue : Context.Tuning.m_GuardHealTremorValue);
        }

        if (IsHealer || IsGuard)
        {
            Context.Show.CreateSideEffect(this, "unit_daiza_koware01a", "unit_daiza_koware01b", m_Pos);
            Context.DeleteEdgeCollision(this);
        }

        m_Player.ClearTargetUnit(this);
        m_Player.RemoveUnit(this);
        DeletePhysics();
        Context.Show.UnitRemoved(this);
        JudgeSide();
    }

    /// <summary>A side without a king has lost, except in a boss battle with a boss left.</summary>
    private void JudgeSide()
    {
        var hasBoss = false;
        var team = m_Player.GetMyTeam();
        foreach (var unit in team.GetBattleUnitList())
        {
            if (unit.IsKing)
            {
                return;
            }

            hasBoss |= unit.IsBoss;
        }

        if (!hasBoss || !Context.IsBossBattle)
        {
            Context.SetResultWinner(team.GetOpponentTeam().m_FieldSide);
            return;
        }

        foreach (var unit in team.GetBattleUnitList())
        {
            if (unit.IsGuard || unit.IsHealer)
            {
                unit.SetForceDamage(unit.m_UnitInfo.HpMax + 1, HitFlags.Ordinary, force: false);
            }
        }
    }
}
