using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that replace the unit by others, or add some next to it.</summary>
public sealed partial class Battle_StageUnit
{
    private const string SmokeEffect = "division_smoke01a";
    private const string TransformEffect = "tap_transform_skill01a";

    private bool TapTowerTransformExec(bool exec)
    {
        if (exec)
        {
            CreateEffectOneShot(TransformEffect, m_Pos);
            SplitUp(m_Pos, GetHPPer());
            GiveWay();
            DeletePhysics();
        }

        return !exec && GetHPPer() < 0.8f;
    }

    private bool TapDoppelgangerExec(bool exec)
    {
        if (exec)
        {
            PlaySE("SE_BT_skill_728");
            var pos = m_Pos + Facing * ThrowRange * Measure.OneGridSize;
            CreateEffectOneShot(SmokeEffect, pos);
            SplitUp(pos, hpPer: 1);
        }

        return !exec && GetHPPer() < 0.8f;
    }

    /// <summary>Turns the unit into a bomb with a burning fuse.</summary>
    private bool TapUnitTransform3Exec(bool exec)
    {
        if (exec)
        {
            CreateEffectOneShot(SmokeEffect, m_Pos);
            SetState(eState.ROCKET_WAIT);
            _rocketWiatTime = TapReactionTime;
            SetFlare(TapReactionTime);
        }

        return !exec && GetHPPer() < 0.8f;
    }

    /// <summary>The unit dives here and resurfaces where its shadow arrives, but never behind the walls, where it would be lost.</summary>
    private bool TapDiveExec(bool exec)
    {
        var aim = Context.OnStageLocalPosCalc(GetAim(ThrowRange), 0);
        if (!exec)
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

    private void SplitUp(Vec2 pos, float hpPer, EXT_CREATE_INFO? ext = null)
    {
        if (m_UnitInfo.CreateSubUnitInfo(nameof(M_UNIT_PARAM.m_TapSkillSubUnitID)) is { } info)
        {
            AddUnitsAround(pos, info, m_CurrentUnitParam.m_TapSkillSubUnitCount, hpPer, ext);
        }
    }

    private void AddUnitsAround(Vec2 pos, UNIT_INFO info, int count, float hpPer, EXT_CREATE_INFO? ext)
    {
        var grid = new SubUnitGrid(count, SubUnitGrid.SpacingOf(TapReactionValue, info), IsFrontTeam);
        for (var i = 0; i < count; i++)
        {
            m_Player.SyncAddStageUnit(new AddUnitData(info, pos + grid[i]) { _se_flag = i == 0, _hp_per = hpPer, _ext_create_info = ext });
        }
    }
}
