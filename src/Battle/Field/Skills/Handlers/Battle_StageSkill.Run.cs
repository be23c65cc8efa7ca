using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Runs the operations that skill rows name. Each stands beside this file under its name with "SkillExec" before it.</summary>
public sealed partial class Battle_StageSkill
{
    private void RunAll(FuncInfo[] functions, Battle_StageUnit unit)
    {
        foreach (var function in functions)
        {
            if (unit != null || !function.Exec.ActsOnUnit())
            {
                Run(function.Exec, unit);
            }
        }
    }

    /// <param name="unit">Who was hit, or the caster; null while the skill is being aimed.</param>
    private void Run(SkillExec exec, Battle_StageUnit unit)
    {
        switch (exec)
        {
            case SkillExec.Damage:
                SkillExecDamage(unit);
                break;
            case SkillExec.DamageTapBomb:
                SkillExecDamageTapBomb(unit);
                break;
            case SkillExec.DamageNoWake:
                SkillExecDamageNoWake(unit);
                break;
            case SkillExec.DamageNoNockBack:
                SkillExecDamageNoNockBack(unit);
                break;
            case SkillExec.DeadDamage:
                SkillExecDeadDamage(unit);
                break;
            case SkillExec.TAP_ZANTETSU_KEN:
                SkillExecTAP_ZANTETSU_KEN(unit);
                break;
            case SkillExec.Drain:
                SkillExecDrain(unit);
                break;
            case SkillExec.SetItemConfusionTime:
                SkillExecSetItemConfusionTime(unit);
                break;

            case SkillExec.SetHeal:
                SkillExecSetHeal(unit);
                break;
            case SkillExec.SetSigaHeal:
                SkillExecSetSigaHeal(unit);
                break;
            case SkillExec.SetHealTime:
                SkillExecSetHealTime(unit);
                break;
            case SkillExec.SetContinuationHeal:
                SkillExecSetContinuationHeal(unit);
                break;
            case SkillExec.DRAIN:
                SkillExecDRAIN(unit);
                break;
            case SkillExec.HealTargetClear:
                SkillExecHealTargetClear();
                break;

            case SkillExec.SetPoisonTime:
                SkillExecSetPoisonTime(unit);
                break;
            case SkillExec.SetSleepTime:
                SkillExecSetSleepTime(unit);
                break;
            case SkillExec.SetParalysisTime:
                SkillExecSetParalysisTime(unit);
                break;
            case SkillExec.SetConfusionTime:
                SkillExecSetConfusionTime(unit);
                break;
            case SkillExec.SetSpeedDownTime:
                SkillExecSetSpeedDownTime(unit);
                break;
            case SkillExec.SetStunTime:
                SkillExecSetStunTime(unit);
                break;
            case SkillExec.SetStoneTime:
                SkillExecSetStoneTime(unit);
                break;
            case SkillExec.SetAttackPowerUpTime:
                SkillExecSetAttackPowerUpTime(unit);
                break;
            case SkillExec.SetAttackPowerUpTimeOneShot:
                SkillExecSetAttackPowerUpTimeOneShot(unit);
                break;
            case SkillExec.SetDefencePowerUpTime:
                SkillExecSetDefencePowerUpTime(unit);
                break;
            case SkillExec.SetAttackPowerDownTime:
                SkillExecSetAttackPowerDownTime(unit);
                break;
            case SkillExec.SetAttackSpeedUpTime:
                SkillExecSetAttackSpeedUpTime(unit);
                break;
            case SkillExec.SetTapAttackSpeedUpTime:
                SkillExecSetTapAttackSpeedUpTime(unit);
                break;
            case SkillExec.SetAttackSpeedDownTime:
                SkillExecSetAttackSpeedDownTime(unit);
                break;
            case SkillExec.SetTapAttackSpeedDownTime:
                SkillExecSetTapAttackSpeedDownTime(unit);
                break;
            case SkillExec.SetMoveSpeedUpTime:
                SkillExecSetMoveSpeedUpTime(unit);
                break;
            case SkillExec.SetContinuationDamageTime:
                SkillExecSetContinuationDamageTime(unit);
                break;
            case SkillExec.SetContinuationPoison:
                SkillExecSetContinuationPoison(unit);
                break;
            case SkillExec.SetContinuationSpeedUp:
                SkillExecSetContinuationSpeedUp(unit);
                break;
            case SkillExec.SetContinuationSpeedDown:
                SkillExecSetContinuationSpeedDown(unit);
                break;
            case SkillExec.SetContinuationAttackSpeedUp:
                SkillExecSetContinuationAttackSpeedUp(unit);
                break;
            case SkillExec.SetContinuationAttackSpeedDown:
                SkillExecSetContinuationAttackSpeedDown(unit);
                break;
            case SkillExec.SetContinuationAttackPowerUp:
                SkillExecSetContinuationAttackPowerUp(unit);
                break;
            case SkillExec.SetContinuationAttackPowerDown:
                SkillExecSetContinuationAttackPowerDown(unit);
                break;

            case SkillExec.MultipleBow:
                SkillExecMultipleBow();
                break;
            case SkillExec.ItemMultipleBow:
                SkillExecItemMultipleBow();
                break;
            case SkillExec.FiveDragon:
                SkillExecFiveDragon();
                break;
            case SkillExec.Reflection:
                SkillExecReflection(unit);
                break;
            case SkillExec.ResetTarget:
                SkillExecResetTarget();
                break;
            case SkillExec.BowAStart:
                SkillExecBowAStart();
                break;
            case SkillExec.BowAEnd:
                SkillExecBowAEnd();
                break;
            case SkillExec.DamageSpearB:
                SkillExecDamageSpearB();
                break;
            case SkillExec.DamageSpearBFinish:
                SkillExecDamageSpearBFinish();
                break;

            case SkillExec.SetContinuationCost:
                SkillExecSetContinuationCost(unit);
                break;
            case SkillExec.GUARD:
                SkillExecGUARD();
                break;

            case SkillExec.Hiding:
                SkillExecHiding();
                break;
            case SkillExec.APPEAR_ATTACK:
                SkillExecAPPEAR_ATTACK();
                break;
            case SkillExec.TAP_DIVE:
                SkillExecTAP_DIVE();
                break;

            case SkillExec.GimmickFloorDamageA:
                SkillExecGimmickFloorDamageA(unit);
                break;
            case SkillExec.GimmickFloorDamageB:
                SkillExecGimmickFloorDamageB(unit);
                break;
            case SkillExec.GimmickFloorDamageC:
                SkillExecGimmickFloorDamageC(unit);
                break;
            case SkillExec.GimmickFloorDamageD:
                SkillExecGimmickFloorDamageD(unit);
                break;
            case SkillExec.GimmickDamageA:
                SkillExecGimmickDamageA(unit);
                break;
            case SkillExec.GimmickDamageB:
                SkillExecGimmickDamageB(unit);
                break;
            case SkillExec.GimmickDamageC:
                SkillExecGimmickDamageC(unit);
                break;
            case SkillExec.GimmickDamageD:
                SkillExecGimmickDamageD(unit);
                break;
            case SkillExec.GimmickDamageE:
                SkillExecGimmickDamageE(unit);
                break;
            case SkillExec.IronExp:
                SkillExecIronExp();
                break;
            case SkillExec.IronExpA:
                SkillExecIronExpA();
                break;
            case SkillExec.IronExpB:
                SkillExecIronExpB();
                break;
            case SkillExec.IronExpC:
                SkillExecIronExpC();
                break;
            case SkillExec.IronExpD:
                SkillExecIronExpD();
                break;
            case SkillExec.IronExpE:
                SkillExecIronExpE();
                break;
        }
    }
}
