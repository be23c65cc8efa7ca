namespace Quillmoor.Records;

/// <summary>
/// Operations of the skill object that a skill row can name. The row names the member, the battle runs the operation
/// "SkillExec" + member, so that tables can be loaded and checked where there is no battle.
/// </summary>
public enum SkillExec
{
    /// <summary>The row names no known operation; the entry is skipped.</summary>
    None,

    GimmickFloorDamageA,
    GimmickFloorDamageB,
    GimmickFloorDamageC,
    GimmickFloorDamageD,
    SetPoisonTime,
    MultipleBow,
    ItemMultipleBow,
    BowAStart,
    BowAEnd,
    FiveDragon,
    SetSleepTime,
    SetParalysisTime,
    SetConfusionTime,
    SetItemConfusionTime,
    SetSpeedDownTime,
    SetStunTime,
    DamageSpearB,
    DamageSpearBFinish,
    Damage,
    DamageTapBomb,
    DamageNoWake,
    DamageNoNockBack,
    DeadDamage,
    Reflection,
    Drain,
    ResetTarget,
    SetAttackPowerUpTime,
    SetDefencePowerUpTime,
    SetAttackPowerUpTimeOneShot,
    SetStoneTime,
    SetContinuationDamageTime,
    SetAttackPowerDownTime,
    SetTapAttackSpeedUpTime,
    SetTapAttackSpeedDownTime,
    SetContinuationSpeedUp,
    SetContinuationSpeedDown,
    SetContinuationAttackSpeedUp,
    SetContinuationAttackSpeedDown,
    SetContinuationAttackPowerUp,
    SetContinuationAttackPowerDown,
    SetAttackSpeedUpTime,
    SetAttackSpeedDownTime,
    SetMoveSpeedUpTime,
    Bomb,
    Hiding,
    BowThrough,
    SetContinuationHeal,
    SetContinuationCost,
    SetContinuationPoison,
    HealTargetClear,
    SetSigaHeal,
    SetHeal,
    SetHealTime,
    GUARD,
    TAP_ZANTETSU_KEN,
    TAP_DIVE,
    TAP_SPRINKLER,
    DRAIN,
    APPEAR_ATTACK,
    GIMMICK_BEAM,
    IronExp,
    GimmickDamageA,
    GimmickDamageB,
    GimmickDamageC,
    GimmickDamageD,
    GimmickDamageE,
    IronExpA,
    IronExpB,
    IronExpC,
    IronExpD,
    IronExpE,
}

public static class SkillExecExtensions
{
    /// <summary>The operation does something to a unit, so it needs one.</summary>
    public static bool ActsOnUnit(this SkillExec exec) => exec is not (SkillExec.None or SkillExec.HealTargetClear or SkillExec.MultipleBow
        or SkillExec.ItemMultipleBow or SkillExec.FiveDragon or SkillExec.ResetTarget or SkillExec.BowAStart or SkillExec.BowAEnd
        or SkillExec.DamageSpearB or SkillExec.DamageSpearBFinish or SkillExec.GUARD or SkillExec.Hiding or SkillExec.APPEAR_ATTACK
        or SkillExec.TAP_DIVE or SkillExec.Bomb or SkillExec.BowThrough or SkillExec.TAP_SPRINKLER or SkillExec.GIMMICK_BEAM
        or SkillExec.IronExp or SkillExec.IronExpA or SkillExec.IronExpB or SkillExec.IronExpC or SkillExec.IronExpD or SkillExec.IronExpE);
}
