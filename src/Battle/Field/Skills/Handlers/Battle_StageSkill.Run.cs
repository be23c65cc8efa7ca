using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Runs the operations named in skill rows. Longer ones have their own files in this folder.</summary>
public sealed partial class Battle_StageSkill
{
    private void RunAll(FuncInfo[] functions, Battle_StageUnit? unit)
    {
        foreach (var function in functions)
        {
            if (unit != null || !function.Exec.ActsOnUnit())
            {
                Run(function.Exec, unit ?? m_StageUnit);
            }
        }
    }

    /// <param name="unit">The unit that was hit, or the caster.</param>
    private void Run(SkillExec exec, Battle_StageUnit unit)
    {
        var (time, value) = (_commonReactionTime, _commonReactionValue);
        switch (exec)
        {
            case SkillExec.Damage: Hit(unit, GetAttackPower()); break;
            case SkillExec.DamageTapBomb: Hit(unit, BattleMath.ToInt(CasterRow.m_TapSkillBombDamage)); break;
            case SkillExec.DeadDamage: Hit(unit, BattleMath.ToInt(CasterRow.m_DeadSkillDamageValue)); break;
            case SkillExec.Drain: Drain(unit); break;
            case SkillExec.SetItemConfusionTime: HurtAndConfuse(unit); break;

            case SkillExec.SetHeal: unit.SetHeal(value); break;
            case SkillExec.SetSigaHeal: unit.SetSigaHeal(value); break;
            case SkillExec.DRAIN: unit.SetHeal(_drainValue); break;
            case SkillExec.HealTargetClear: ForgetHealTargets(); break;

            case SkillExec.SetPoisonTime: unit.SetPoisonTime(time, _commonDamageTiming, _commonDamageValue, m_StageUnit); break;
            case SkillExec.SetSleepTime: unit.SetSleepTime(time); break;
            case SkillExec.SetParalysisTime: unit.SetParalysisTime(time); break;
            case SkillExec.SetConfusionTime: unit.SetConfusionTime(time); break;
            case SkillExec.SetSpeedDownTime: unit.SetSpeedDownTime(time, value); break;
            case SkillExec.SetStunTime: unit.SetStunTime(time); break;
            case SkillExec.SetStoneTime: unit.SetStoneTime(time); break;
            case SkillExec.SetAttackPowerUpTime: unit.SetAttackPowerUpTime(time, value); break;
            case SkillExec.SetDefencePowerUpTime: unit.SetDefenceUpTime(time, value); break;
            case SkillExec.SetAttackSpeedUpTime: unit.SetAttackSpeedUpTime(time, value); break;
            case SkillExec.SetAttackSpeedDownTime: unit.SetAttackSpeedDownTime(time, value); break;
            case SkillExec.SetMoveSpeedUpTime: unit.SetSpeedUpTime(time, value); break;

            case SkillExec.MultipleBow: ShootArrows(); break;
            case SkillExec.ItemMultipleBow: ShootArrowsFromKing(); break;
            case SkillExec.SetContinuationCost: SendActionPower(unit); break;
            case SkillExec.GUARD: _costPlusPlayer?.PushMessage_PlusCost(m_StageUnit.m_Pos, _costPlusValue); break;
            case SkillExec.TAP_DIVE: Surface(); break;

            case >= SkillExec.GimmickFloorDamageA and <= SkillExec.GimmickFloorDamageD when !m_IsFloorActive: break;
            case SkillExec.GimmickFloorDamageA: HurtByFloor(unit); break;
            case SkillExec.GimmickFloorDamageB: PoisonByGimmick(unit); HurtByFloor(unit); break;
            case SkillExec.GimmickFloorDamageC: Swallow(unit); break;
            case SkillExec.GimmickFloorDamageD: SlowDownByGimmick(unit); HurtByFloor(unit); break;
            case SkillExec.GimmickDamageA: HurtByGimmick(unit); break;
            case SkillExec.GimmickDamageB: HurtByGimmick(unit); unit.SetNockBack(m_NowPos, _gimmick.NockBack); break;
            case SkillExec.GimmickDamageC: HurtByGimmick(unit); SlowDownByGimmick(unit); break;
            case SkillExec.GimmickDamageD: HurtByGimmick(unit); unit.SetStunTime(_gimmick.ReactionTime); break;
            case SkillExec.GimmickDamageE: HurtByGimmick(unit); PoisonByGimmick(unit); break;
            case SkillExec.IronExpA: Explode(SkillType.GIMMICK_IRON_BALL_A_EXP, eBTSEID.SE_GMK_ironball_iron_dmg); break;
            case SkillExec.IronExpB: Explode(SkillType.GIMMICK_IRON_BALL_B_EXP, eBTSEID.SE_GMK_ironball_bomb_dmg); break;
            case SkillExec.IronExpC: Explode(SkillType.GIMMICK_IRON_BALL_C_EXP, eBTSEID.SE_GMK_ironball_blizzard_dmg); break;
            case SkillExec.IronExpD: Explode(SkillType.GIMMICK_IRON_BALL_D_EXP, eBTSEID.SE_GMK_ironball_thunder_dmg); break;
            case SkillExec.IronExpE: Explode(SkillType.GIMMICK_IRON_BALL_E_EXP, eBTSEID.SE_GMK_ironball_poison_dmg); break;

            default: RunFree(exec, unit); break;
        }
    }
}
