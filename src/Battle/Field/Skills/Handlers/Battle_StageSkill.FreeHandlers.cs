using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations that no skill of the game uses yet, for use by new ones. <c>./dev balance</c> lists them.</summary>
public sealed partial class Battle_StageSkill
{
    private const float OneShotTime = 0.2f;

    private void RunFree(SkillExec exec, Battle_StageUnit unit)
    {
        var (time, value) = (_commonReactionTime, _commonReactionValue);
        switch (exec)
        {
            case SkillExec.DamageNoWake: Hit(unit, m_StageUnit.m_UnitInfo.Attack, flags: HitFlags.Ordinary & ~HitFlags.Wake); break;
            case SkillExec.DamageNoNockBack: Hit(unit, m_StageUnit.m_UnitInfo.Attack, throwsBack: false); break;
            case SkillExec.TAP_ZANTETSU_KEN: Halve(unit); break;

            case SkillExec.SetHealTime: unit.SetHealTime(time, _commonDamageTiming, value); break;
            case SkillExec.SetContinuationHeal: unit.SetContinuationHeal(_commonDamageTiming, value); break;

            case SkillExec.SetAttackPowerUpTimeOneShot: unit.SetAttackPowerUpTime(OneShotTime, value); break;
            case SkillExec.SetAttackPowerDownTime: unit.SetAttackPowerDownTime(time, value); break;
            case SkillExec.SetTapAttackSpeedUpTime: unit.SetAttackSpeedUpTime(time, value); break;
            case SkillExec.SetTapAttackSpeedDownTime: unit.SetAttackSpeedDownTime(time, value); break;
            case SkillExec.SetContinuationDamageTime:
                unit.SetContinuationDamageTime(time, _commonDamageTiming, _commonDamageValue, m_StageUnit);
                break;
            case SkillExec.SetContinuationPoison: unit.SetContinuationPoison(_commonDamageTiming, _commonDamageValue, m_StageUnit); break;
            case SkillExec.SetContinuationSpeedUp: unit.SetContinuationSpeedUp(value); break;
            case SkillExec.SetContinuationSpeedDown: unit.SetContinuationSpeedDown(value); break;
            case SkillExec.SetContinuationAttackSpeedUp: unit.SetContinuationAttackSpeedUp(value); break;
            case SkillExec.SetContinuationAttackSpeedDown: unit.SetContinuationAttackSpeedDown(value); break;
            case SkillExec.SetContinuationAttackPowerUp: unit.SetContinuationAttackPowerUp(value); break;
            case SkillExec.SetContinuationAttackPowerDown: unit.SetContinuationAttackPowerDown(value); break;

            case SkillExec.FiveDragon: ScatterAllLinkSkills(); break;
            case SkillExec.Reflection: ThrowBack(unit); break;
            case SkillExec.ResetTarget: m_StageUnit.m_TargetUnit = null; break;
            case SkillExec.BowAStart: Context.Show.PlaySE("SE_BT_attack_020009"); break;
            case SkillExec.BowAEnd: Context.Show.PlaySE("SE_BT_attack_020009_damage"); break;
            case SkillExec.DamageSpearB: AwaitSpear(); break;
            case SkillExec.DamageSpearBFinish: Context.Show.PlaySE(nameof(eBTSEID.SE_BT_death_unit)); break;
            case SkillExec.Hiding when SubUnitHere() is { } called: FadeInto(called); break;
            case SkillExec.APPEAR_ATTACK when SubUnitHere() is { } called: m_StageUnit.m_Player.SyncAddStageUnit(called); break;
            case SkillExec.Hiding or SkillExec.APPEAR_ATTACK: break;
            case SkillExec.IronExp: ExplodeAsBall(); break;
            default:
                if (exec.DoesSomething())
                {
                    throw new NotImplementedException($"SkillExec.{exec} has no line in Battle_StageSkill.Run.");
                }

                break;
        }
    }

    private void Halve(Battle_StageUnit unit)
    {
        if (unit.m_HpNow >= 2)
        {
            unit.SetDamage(unit.m_HpNow / 2, HitFlags.Ordinary, m_StageUnit, m_StageUnitID);
        }
    }

    private void ScatterAllLinkSkills()
    {
        if (HasLinkSkills(1, "FiveDragon define Error"))
        {
            for (var i = 0; i < Math.Min(m_SkillData.m_LinkSkill.Length, 5); i++)
            {
                ScatterLinkSkill(m_StageUnit, i, 1, 0.01f, 0.1f);
            }
        }
    }

    /// <summary>A mirror reflects the projectile back at its own side.</summary>
    private void ThrowBack(Battle_StageUnit unit)
    {
        if (_isReflected || !(unit.Resists(ResistanceAttr.REFLECTION) || unit.m_ReflectionTime > 0))
        {
            return;
        }

        if (m_SkillData.m_ExtEffect.Length > 0)
        {
            CreateEffect(m_SkillData.m_ExtEffect[0], unit.GetPosBody(), unit.m_Pos);
        }

        _isReflected = true;
        var way = m_LastTargetPos - m_NowPos;
        m_Pos_Start = m_NowPos;
        m_LastTargetPos = m_NowPos + way with { Y = -way.Y };
        m_MoveVec = (m_LastTargetPos - m_Pos_Start).Normalized;
        _wayLength = Vec2.Distance(m_Pos_Start, m_LastTargetPos);
        _wayFlown = 0;
    }

    /// <summary>The hit waits until the spear has landed.</summary>
    private void AwaitSpear()
    {
        if (GetEffect(0) is { m_IsStarted: false } spear)
        {
            spear.m_IsStarted = true;
            var timing = EffectTiming.GetDamageTiming(spear.m_Info.name);
            _aliveTime = timing > 0 ? timing : _aliveTime;
        }
    }

    private void FadeInto(AddUnitData called)
    {
        StartFading();
        m_StageUnit.CreateEffectOneShot("warp_out01a", m_NowPos);
        m_StageUnit.m_Player.SyncAddStageUnit(called, Battle_Player.NotFromHand);
    }

    private AddUnitData? SubUnitHere() =>
        m_StageUnit.m_UnitInfo.CreateSubUnitInfo() is { } info ? new AddUnitData(info, m_NowPos) { _se_flag = true } : null;

    /// <summary>The ball itself determines its kind.</summary>
    private void ExplodeAsBall() =>
        Explode(
            GetEffect(0)?.m_State switch
            {
                2 => SkillType.GIMMICK_IRON_BALL_B_EXP,
                3 => SkillType.GIMMICK_IRON_BALL_C_EXP,
                4 => SkillType.GIMMICK_IRON_BALL_D_EXP,
                5 => SkillType.GIMMICK_IRON_BALL_E_EXP,
                _ => SkillType.GIMMICK_IRON_BALL_A_EXP
            });
}
