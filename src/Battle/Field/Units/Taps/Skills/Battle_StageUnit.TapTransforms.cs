using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that put other units in the place of this one, or beside it.</summary>
public sealed partial class Battle_StageUnit
{
    private const string SmokeEffect = "division_smoke01a";
    private const string TransformEffect = "tap_transform_skill01a";

    private bool TapDivisionExec(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody(SmokeEffect);
            SplitUp(m_Pos, hpPer: 1);
            Vanish();
            CastSkill(SkillType.EF_TAP_SKILL_NOCKBACK_ATTACK, this, null, m_Pos, TapRange, 0);
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    private bool TapTowerTransformExec(bool _flg)
    {
        if (_flg)
        {
            CreateEffectOneShot(TransformEffect, m_Pos);
            SplitUp(m_Pos, GetHPPer());
            GiveWay();
            DeletePhysics();
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    private bool TapDivisionAndItemDamageDownExec(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody("tap_division_skill01a");
            var ext = new EXT_CREATE_INFO { m_FuncName = "ExtItemDamageDownExec", m_Param = [TapReactionTime, TapReactionValue] };
            SplitUp(m_Pos, hpPer: 0.5f, ext);
            GiveWay();
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    private bool TapEggToUnitExec(bool _flg)
    {
        if (_flg)
        {
            PlayTapSE(eSkillSE.ATTACK);
            CreateEffectOneShot(TransformEffect, m_Pos);
            SplitUp(m_Pos, hpPer: 1);
            m_NowDeadFlg = true;
            GiveWay();
        }

        return !_flg && GetHPPer() < 0.3f;
    }

    private bool TapTowerToUnitExec(bool _flg)
    {
        if (_flg)
        {
            PlayTapSE(eSkillSE.ATTACK);
            ShowAtBody("tap_division_skill01b");
            SplitUp(m_Pos, hpPer: 1);
            GiveWay();
        }

        return !_flg && GetHPPer() < 0.3f;
    }

    private bool TapDoppelgangerExec(bool _flg)
    {
        if (_flg)
        {
            PlaySE("SE_BT_skill_728");
            var pos = m_Pos + Facing * ThrowRange * Measure.OneGridSize;
            CreateEffectOneShot(SmokeEffect, pos);
            SplitUp(pos, hpPer: 1);
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    /// <summary>Another unit goes on with what this one was doing.</summary>
    private bool TapUnitTransformExec(bool _flg)
    {
        if (_flg)
        {
            CreateEffectOneShot(SmokeEffect, m_Pos);
            var successor = AddUnitHere(GetHPPer());
            successor.m_State = m_State;
            successor.m_TargetUnit = m_TargetUnit;
            successor.m_TargetPos = m_TargetPos;
            successor.m_ShinenFlyTime = successor.m_CurrentUnitParam.m_SecondAttackReactionTime;
            Vanish();
            ShowTransformation();
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    private bool TapUnitTransform2Exec(bool _flg) => LaunchMissile(_flg, SkillType.EF_ROOT_MISSILE_AURA);

    private bool TapIceRangeExec(bool _flg) => LaunchMissile(_flg, SkillType.EF_PIZFER_MISSILE_AURA);

    /// <summary>The unit becomes a bomb whose fuse burns.</summary>
    private bool TapUnitTransform3Exec(bool _flg)
    {
        if (_flg)
        {
            CreateEffectOneShot(SmokeEffect, m_Pos);
            SetState(eState.ROCKET_WAIT);
            m_RocketWiatTime = TapReactionTime;
            SetFlare(TapReactionTime);
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    /// <summary>Goes down here and surfaces where its shadow arrives.</summary>
    private bool TapDiveExec(bool _flg)
    {
        var aim = GetAim(ThrowRange);
        if (!_flg)
        {
            return m_TargetUnit.IsAlive() && CheckAreaUnit(aim, TapRange);
        }

        CreateEffectOneShot(WarpInEffect, m_Pos);
        var dive = m_Player.CreateSkill(SkillType.EF_TAP_SKILL_DIVE, this, aim, TapRange, seFlag: true);
        dive.m_HpRate = GetHPPer();
        dive.m_TapCount = m_TapCount;
        dive.SetTarget(null, aim, TapThrowSpeed);
        Vanish();
        return false;
    }

    /// <summary>At the nearest king, guard, healer or tower of the other side.</summary>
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
            missile.m_MissileAura = CreateSkill(aura, missile, null, goal.m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
            ShowTransformation();
        }

        return false;
    }

    private Battle_StageUnit FindMissileGoal()
    {
        Battle_StageUnit nearest = null;
        var best = FarAway;
        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
        {
            var distance = Vec2.Distance(m_Pos, unit.m_Pos);
            if ((unit.IsSpecialUnit || unit.IsTowerUnit) && !unit.IsFalling && distance < best)
            {
                best = distance;
                nearest = unit;
            }
        }

        return nearest;
    }

    private Battle_StageUnit AddUnitHere(float hpPer) =>
        m_Player.CmdAddStageUnit(CreateSubUnit(nameof(M_UNIT_PARAM.m_TapSkillSubUnitID)), m_Pos, hpPer: hpPer);

    private void ShowTransformation() => CastSkill(SkillType.EF_TAP_SKILL_UNIT_TRANSFORM, this, null, m_Pos, TapRange, 0);

    private void SplitUp(Vec2 pos, float hpPer, EXT_CREATE_INFO ext = null)
    {
        if (m_CurrentUnitParam.m_TapSkillSubUnitCount > 0)
        {
            var info = CreateSubUnit(nameof(M_UNIT_PARAM.m_TapSkillSubUnitID));
            AddUnitsAround(pos, info, m_CurrentUnitParam.m_TapSkillSubUnitCount, hpPer, ext);
        }
    }

    private void AddUnitsAround(Vec2 pos, UNIT_INFO info, int count, float hpPer, EXT_CREATE_INFO ext)
    {
        var grid = new SubUnitGrid(count, SubUnitGrid.SpacingOf(TapReactionValue, info), IsFrontTeam);
        for (var i = 0; i < count; i++)
        {
            m_Player.SyncAddStageUnit(info, pos + grid[i], se: i == 0, hpPer: hpPer, ext: ext);
        }
    }
}
