namespace Quillmoor.Records;

/// <summary>
/// Operations of the skill object that a skill row can name. They are defined here so that tables can be loaded and checked without a
/// battle. What each does is in the battle's <c>Battle_StageSkill.Run</c>.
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
    Hiding,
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
    DRAIN,
    APPEAR_ATTACK,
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

    // Tables may contain these, but they do nothing.
    Bomb,
    BowThrough,
    TAP_SPRINKLER,
    GIMMICK_BEAM,
}

public static class SkillExecExtensions
{
    /// <summary>Whether the operation affects a unit and therefore needs one.</summary>
    public static bool ActsOnUnit(this SkillExec exec) => exec is not (SkillExec.None or SkillExec.HealTargetClear or SkillExec.MultipleBow
        or SkillExec.ItemMultipleBow or SkillExec.FiveDragon or SkillExec.ResetTarget or SkillExec.BowAStart or SkillExec.BowAEnd
        or SkillExec.DamageSpearB or SkillExec.DamageSpearBFinish or SkillExec.GUARD or SkillExec.Hiding or SkillExec.APPEAR_ATTACK
        or SkillExec.TAP_DIVE or SkillExec.IronExp or SkillExec.IronExpA or SkillExec.IronExpB or SkillExec.IronExpC or SkillExec.IronExpD
        or SkillExec.IronExpE);

    public static bool DoesSomething(this SkillExec exec) => exec is > SkillExec.None and < SkillExec.Bomb;
}
