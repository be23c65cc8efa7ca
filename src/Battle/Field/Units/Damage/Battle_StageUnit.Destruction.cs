namespace Quillmoor.Battle;

/// <summary>What the end of a unit does to the battle.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>The unit leaves the field, in the tick after its removal was asked for.</summary>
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

    private void EndAuras()
    {
        foreach (var aura in (ReadOnlySpan<Battle_StageSkill>)
            [
                m_MirrorAura, m_BossAura, m_MissileAura, m_FlareAura, m_RushAura, m_DashAura, m_TapAttackAndNockBackAura, m_HateLine,
                m_StateInvincibleSkill, _stateConfusionSkill, _statePoisonSkill, m_StateContinuationPoisonAura,
                _cost.Aura, _reflection.Aura, _defenceUp.Aura, _dyingAttackPowerUp.Aura, _paralysis.Aura, _stun.Aura, _sleep.Aura,
                _freeze.Aura, _speedUp.Aura, _speedDown.Aura, _attackSpeedUp.Aura, _attackSpeedDown.Aura,
                _attackPowerUp.Aura, _attackPowerDown.Aura,
                m_StateContinuationSpeedUp.m_Aura, m_StateContinuationSpeedDown.m_Aura,
                m_StateContinuationAttackSpeedUp.m_Aura, m_StateContinuationAttackSpeedDown.m_Aura,
                m_StateContinuationAttackPowerUp.m_Aura, m_StateContinuationAttackPowerDown.m_Aura
            ])
        {
            if (aura.IsAlive())
            {
                aura.DelLoopEffect();
            }
        }

        FadeRushAura();
    }

    /// <summary>A side without a king has lost, unless the battle is fought against bosses and one is left.</summary>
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
