using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Tap skills that no unit of the game uses yet, for use by new ones. <c>./dev balance</c> lists them, and those that first need a row in
/// the skill table.
/// </summary>
public sealed partial class Battle_StageUnit
{
    private bool FreeTapSkillExec(bool exec) =>
        m_CurrentUnitParam.m_TapSkillType switch
        {
            TapSkillType.TAP_SKILL_FLAME_DAMAGE => TapFlameDamageExec(exec),
            TapSkillType.TAP_SKILL_ICE_DAMAGE => TapIceDamageExec(exec),
            TapSkillType.TAP_SKILL_DARKNESS_DAMAGE => TapDarknessDamageExec(exec),
            TapSkillType.TAP_SKILL_ACHRO_DAMAGE => TapAchroDamageExec(exec),
            TapSkillType.TAP_SKILL_FLARE => TapFlareExec(exec),
            TapSkillType.TAP_SKILL_DIE_DAR_WAVE => TapDieDarWaveExec(exec),
            TapSkillType.TAP_SKILL_ZANTETSU_KEN or TapSkillType.TAP_SKILL_ZANTETSU_KEN2 => TapZantetsuKenExec(exec),
            TapSkillType.TAP_SKILL_KAMAITACHI => TapKamaitachiExec(exec),
            TapSkillType.TAP_SKILL_DARKNESS_VERTICAL_DAMAGE => TapDarknessVerticalDamageExec(exec),
            TapSkillType.TAP_SKILL_THUNDER_VERTICAL_DAMAGE => TapThunderVerticalDamageExec(exec),
            TapSkillType.TAP_SKILL_ACHRO_VERTICAL_DAMAGE => TapAchroVerticalDamageExec(exec),
            TapSkillType.TAP_SKILL_FIREBALL => TapFireballExec(exec),
            TapSkillType.TAP_SKILL_BOW_AND_SPEEDDOWN => TapBowAndSpeedDownExec(exec),
            TapSkillType.TAP_SKILL_BOOMERANG => TapBoomerangExec(exec),
            TapSkillType.TAP_SKILL_BOW_THROUGH => TapBowThroughExec(exec),
            TapSkillType.TAP_SKILL_ICE_RANGE => TapIceRangeExec(exec),
            TapSkillType.TAP_SKILL_DARK_RANGE => TapDarkRangeExec(exec),
            TapSkillType.TAP_SKILL_BOW_RANGE => TapBowRangeExec(exec),
            TapSkillType.TAP_SKILL_ZERO_DARK_RANGE => TapZeroDarkRangeExec(exec),
            TapSkillType.TAP_SKILL_NOCKBACK_ATTACK_SPEED_DOWN => TapNockBackAttackSpeedDownExec(exec),
            TapSkillType.TAP_SKILL_FIVE_DRAGON_ATTACK => TapFiveDragonAttack(exec),
            TapSkillType.TAP_SKILL_DIE_DAR_WAVE2 => TapDieDarWave2Exec(exec),
            TapSkillType.TAP_SKILL_ACHRO_DAMAGE2 => TapAchroDamage2Exec(exec),
            TapSkillType.TAP_SKILL_BOW_THROUGH_CBT2 => TapBowThroughCBT2Exec(exec),
            TapSkillType.TAP_SKILL_BOW_THROUGH_CBT3 => TapBowThroughCBT3Exec(exec),
            TapSkillType.TAP_SKILL_BOW_THROUGH_CBT4 => TapBowThroughCBT4Exec(exec),
            TapSkillType.TAP_SKILL_CIRCLE_ATTACK2 => TapCircleAttack2(exec),
            TapSkillType.TAP_SKILL_CIRCLE_ATTACK3 => TapCircleAttack3(exec),
            TapSkillType.TAP_SKILL_ATTACKRUSH => TapAttackRush(exec),
            TapSkillType.TAP_SKILL_ATTACK_POWERUP_AREA => TapAttackPowerUpAreaExec(exec),
            TapSkillType.TAP_SKILL_MAGIC_ATTR_POWERUP => TapMagicAttrPowerUpExec(exec),
            TapSkillType.TAP_SKILL_MOVE_SPEEDUP => TapMoveSpeedUpExec(exec),
            TapSkillType.TAP_SKILL_SUBSTITUTION => TapSubstitutionExec(exec),
            TapSkillType.TAP_SKILL_ITEM_DAMAGE_DOWN => TapItemDamageDownExec(exec),
            TapSkillType.TAP_SKILL_MAN_DAMAGE => TapManDamageExec(exec),
            TapSkillType.TAP_SKILL_WOMAN_DAMAGE => TapWomanDamageExec(exec),
            TapSkillType.TAP_SKILL_HUMAN_DAMAGE => TapHumanDamageExec(exec),
            TapSkillType.TAP_SKILL_DRAGON_DAMAGE => TapDragonDamageExec(exec),
            TapSkillType.TAP_SKILL_FURRY_DAMMAGE => TapFurryDamageExec(exec),
            TapSkillType.TAP_SKILL_BEAST_DAMMAGE => TapBeastDamageExec(exec),
            TapSkillType.TAP_SKILL_ROCK_DAMMAGE => TapRockDamageExec(exec),
            TapSkillType.TAP_SKILL_LIZARD_DAMMAGE => TapLizardDamageExec(exec),
            TapSkillType.TAP_SKILL_ALIEN_DAMMAGE => TapAlienDamageExec(exec),
            TapSkillType.TAP_SKILL_ATTACK_SPEEDUP_FAR => TapAttackSpeedUpFarExec(exec),
            TapSkillType.TAP_SKILL_SLEEP => TapSleepExec(exec),
            TapSkillType.TAP_SKILL_CONFUSION => TapConfusionExec(exec),
            TapSkillType.TAP_SKILL_CONFUSION_ATTACK => TapConfusionAttackExec(exec),
            TapSkillType.TAP_SKILL_HEAL => TapHealExec(exec),
            TapSkillType.TAP_SKILL_PARALYSIS2 => TapParalysis2(exec),
            TapSkillType.TAP_SKILL_POISON2 => TapPoison2(exec),
            TapSkillType.TAP_SKILL_SLEEP3 => TapSleep3(exec),
            TapSkillType.TAP_SKILL_FLAME_GRANT => TapFlameGrantExec(exec),
            TapSkillType.TAP_SKILL_ICE_GRANT => TapIceGrantExec(exec),
            TapSkillType.TAP_SKILL_DARKNESS_GRANT => TapDarknessGrantExec(exec),
            TapSkillType.TAP_SKILL_THUNDER_GRANT => TapThunderGrantExec(exec),
            TapSkillType.TAP_SKILL_POISON_CLEAR => TapPoisonClearExec(exec),
            TapSkillType.TAP_SKILL_CONFUSION_CLEAR => TapConfusionClearExec(exec),
            TapSkillType.TAP_SKILL_SLEEP_CLEAR => TapSleepClearExec(exec),
            TapSkillType.TAP_SKILL_PARALYSIS_CLEAR => TapParalysisClearExec(exec),
            TapSkillType.TAP_SKILL_DIVISION or TapSkillType.TAP_SKILL_NOCKBACK_ATTACK_POWER_DOWN => TapDivisionExec(exec),
            TapSkillType.TAP_SKILL_ADDDAMAGE => TapAddDamageExec(exec),
            TapSkillType.TAP_SKILL_MIRROR => TapDefencePowerUpExec(exec),
            TapSkillType.TAP_SKILL_UNIT_TRANSFORM => TapUnitTransformExec(exec),
            TapSkillType.TAP_SKILL_JUMP => TapJumpExec(exec),
            TapSkillType.TAP_SKILL_RETURN_ATTACK_POWER_UP => TapReturnAttackPowerUpExec(exec),
            TapSkillType.TAP_SKILL_RETURN_FOLLOW_ATTACK => TapReturnFollowAttackExec(exec),
            TapSkillType.TAP_SKILL_DIVISION_AND_ITEM_DAMAGE_DOWN => TapDivisionAndItemDamageDownExec(exec),
            TapSkillType.TAP_SKILL_EGG_TO_UNIT => TapEggToUnitExec(exec),
            TapSkillType.TAP_SKILL_JUMP_DIVISION => TapJumpDivisionExec(exec),
            TapSkillType.TAP_SKILL_TOWER_TO_UNIT => TapTowerToUnitExec(exec),
            TapSkillType.TAP_SKILL_PROVOCATION => TapProvocation(exec),
            TapSkillType.TAP_SKILL_UNIT_TRANSFORM2 => TapUnitTransform2Exec(exec),

            // Healers and guards have their own handling of taps.
            TapSkillType.TAP_SKILL_HEALER or TapSkillType.TAP_SKILL_GUARD => false,
            var other when other.DoesSomething() =>
                throw new NotImplementedException($"TapSkillType.{other} has no line in Battle_StageUnit.TapSkillExec."),
            _ => false
        };
}
