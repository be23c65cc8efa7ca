using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that replace the unit by others, or add some next to it.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapDivisionExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody(SmokeEffect);
            SplitUp(m_Pos, hpPer: 1);
            Vanish();
            CastSkill(SkillType.EF_TAP_SKILL_NOCKBACK_ATTACK, this, null, m_Pos, TapRange, 0);
        }

        return !exec && GetHPPer() < 0.8f;
    }

    private bool TapDivisionAndItemDamageDownExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody("tap_division_skill01a");
            var ext = new EXT_CREATE_INFO { m_FuncName = "ExtItemDamageDownExec", m_Param = [TapReactionTime, TapReactionValue] };
            SplitUp(m_Pos, hpPer: 0.5f, ext);
            GiveWay();
        }

        return !exec && GetHPPer() < 0.8f;
    }

    private bool TapEggToUnitExec(bool exec)
    {
        if (exec)
        {
            PlayTapSE(eSkillSE.ATTACK);
            CreateEffectOneShot(TransformEffect, m_Pos);
            SplitUp(m_Pos, hpPer: 1);
            _nowDeadFlg = true;
            GiveWay();
        }

        return !exec && GetHPPer() < 0.3f;
    }

    private bool TapTowerToUnitExec(bool exec)
    {
        if (exec)
        {
            PlayTapSE(eSkillSE.ATTACK);
            ShowAtBody("tap_division_skill01b");
            SplitUp(m_Pos, hpPer: 1);
            GiveWay();
        }

        return !exec && GetHPPer() < 0.3f;
    }

    /// <summary>Replaces the unit by another one that continues its action.</summary>
    private bool TapUnitTransformExec(bool exec)
    {
        if (exec)
        {
            CreateEffectOneShot(SmokeEffect, m_Pos);
            var successor = AddUnitHere(GetHPPer());
            ContinueAs(successor);
            successor._shinenFlyTime = successor.m_CurrentUnitParam.m_SecondAttackReactionTime;
            Vanish();
            ShowTransformation();
        }

        return !exec && GetHPPer() < 0.8f;
    }

    private bool TapUnitTransform2Exec(bool exec) => LaunchMissile(exec, SkillType.EF_ROOT_MISSILE_AURA);

    private bool TapIceRangeExec(bool exec) => LaunchMissile(exec, SkillType.EF_PIZFER_MISSILE_AURA);

    /// <summary>Launches a missile at the nearest king, guard, healer or tower of the other side.</summary>
    private bool LaunchMissile(bool exec, SkillType aura)
    {
        if (!exec)
        {
            return GetHPPer() < 0.8f;
        }

        CreateEffectOneShot(SmokeEffect, m_Pos);
        if (FindMissileGoal() is { } goal)
        {
            var missile = AddUnitHere(hpPer: 1);
            missile.m_State = eState.MOVE_TARGET;
            missile.m_StartPos = missile.m_MoveTargetNowPos = m_Pos;
            missile.m_TargetPos = goal.m_Pos;
            var row = m_CurrentUnitParam;
            missile._missileAura = CreateSkill(aura, missile, null, goal.m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
            ShowTransformation();
        }

        return false;
    }

    private Battle_StageUnit? FindMissileGoal()
    {
        Battle_StageUnit? nearest = null;
        var best = FarAway;
        foreach (var unit in m_Player.GetOpponentTeam().GetStandingUnits())
        {
            var distance = Vec2.Distance(m_Pos, unit.m_Pos);
            if ((unit.IsSpecialUnit || unit.IsTowerUnit) && distance < best)
            {
                best = distance;
                nearest = unit;
            }
        }

        return nearest;
    }

    private Battle_StageUnit AddUnitHere(float hpPer) =>
        m_Player.CmdAddStageUnit(m_UnitInfo.CreateSubUnitInfo(nameof(M_UNIT_PARAM.m_TapSkillSubUnitID))!, m_Pos, hpPer: hpPer);

    private void ShowTransformation() => CastSkill(SkillType.EF_TAP_SKILL_UNIT_TRANSFORM, this, null, m_Pos, TapRange, 0);
}
