using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Maps tap skills to their handlers, which are in this folder, grouped by effect.</summary>
public sealed partial class Battle_StageUnit
{
    /// <param name="exec">Whether to use the skill. Otherwise nothing changes.</param>
    /// <returns>Without the flag: whether the skill would have an effect now.</returns>
    private bool TapSkillExec(bool exec) =>
        m_CurrentUnitParam.m_TapSkillType switch
        {
            // Without the units that it calls it doesn't make way for them either.
            TapSkillType.TAP_SKILL_DIVISION or TapSkillType.TAP_SKILL_DIVISION_AND_ITEM_DAMAGE_DOWN or TapSkillType.TAP_SKILL_DOPPELGAGER
                or TapSkillType.TAP_SKILL_EGG_TO_UNIT or TapSkillType.TAP_SKILL_ICE_RANGE or TapSkillType.TAP_SKILL_NOCKBACK_ATTACK_POWER_DOWN
                or TapSkillType.TAP_SKILL_TOWER_TO_UNIT or TapSkillType.TAP_SKILL_TOWER_TRANSFORM or TapSkillType.TAP_SKILL_UNIT_TRANSFORM
                or TapSkillType.TAP_SKILL_UNIT_TRANSFORM2
                when !m_UnitInfo.Calls(nameof(M_UNIT_PARAM.m_TapSkillSubUnitID)) => false,

            TapSkillType.TAP_SKILL_THUNDER_DAMAGE => TapThunderDamageExec(exec),
            TapSkillType.TAP_SKILL_BOMB => TapBombExec(exec),
            TapSkillType.TAP_SKILL_FLAME_VERTICAL_DAMAGE => TapFlameVerticalDamageExec(exec),
            TapSkillType.TAP_SKILL_ICE_VERTICAL_DAMAGE => TapIceVerticalDamageExec(exec),
            TapSkillType.TAP_SKILL_BOW_SHOTGUN => TapBowShotgunExec(exec),
            TapSkillType.TAP_SKILL_ELECTRIC_RANGE => TapElectricRangeExec(exec),
            TapSkillType.TAP_SKILL_NOCKBACK_MOVE_SPEED_DOWN => TapNockBackMoveSpeedDownExec(exec),
            TapSkillType.TAP_SKILL_BOW_THROUGH2 => TapBowThrough2Exec(exec),
            TapSkillType.TAP_SKILL_NEEDLE_DAMAGE => TapNeedleDamage(exec),
            TapSkillType.TAP_SKILL_BOW_THROUGH_CBT1 => TapBowThroughCBT1Exec(exec),
            TapSkillType.TAP_SKILL_CIRCLE_ATTACK1 => TapCircleAttack1(exec),
            TapSkillType.TAP_SKILL_DISTANT_ATTACK => TapDistantAttack(exec),
            TapSkillType.TAP_SKILL_SELFAROUND_ATTACK => TapSelfAroundAttack(exec),
            TapSkillType.TAP_SKILL_ATTACK_AND_NOCKBACK => TapAttackAndNockBack(exec),
            TapSkillType.TAP_SKILL_DASHMOVE => TapDashMove(exec),
            TapSkillType.TAP_SKILL_SKEWER => TapSkewer(exec),
            TapSkillType.TAP_SKILL_DASHMOVE_ATTACKRUSH => TapDashMoveAttackRush(exec),

            TapSkillType.TAP_SKILL_ATTACK_POWERUP => TapAttackPowerUpExec(exec),
            TapSkillType.TAP_SKILL_INVINCIBLE => TapInvincibleExec(exec),
            TapSkillType.TAP_SKILL_DEFENSE_POWERUP => TapDefensePowerUpExec(exec),
            TapSkillType.TAP_SKILL_AVOIDANCE => TapAvoidanceExec(exec),
            TapSkillType.TAP_SKILL_ATTACK_SPEEDUP => TapAttackSpeedUpExec(exec),
            TapSkillType.TAP_SKILL_ATTACK_SPEEDUP_RANGE => TapAttackSpeedUpRangeExec(exec),
            TapSkillType.TAP_SKILL_MOVE_SPEEDUP_RANGE => TapMoveSpeedUpRangeExec(exec),

            TapSkillType.TAP_SKILL_PARALYSIS => TapParalysisExec(exec),
            TapSkillType.TAP_SKILL_POISON => TapPoisonExec(exec),
            TapSkillType.TAP_SKILL_MOVE_SPEEDDOWN => TapMoveSpeedDownExec(exec),
            TapSkillType.TAP_SKILL_STONE => TapStoneExec(exec),
            TapSkillType.TAP_SKILL_MY_HEAL => TapMyHealExec(exec),
            TapSkillType.TAP_SKILL_MY_AND_FAR_HEAL => TapMyAndFarHeal(exec),
            TapSkillType.TAP_SKILL_MY_AND_RANGE_HEAL => TapMyAndRangeHeal(exec),
            TapSkillType.TAP_SKILL_SLEEP2 => TapSleep2(exec),
            TapSkillType.TAP_SKILL_CONFUSION2 => TapConfusion2(exec),

            TapSkillType.TAP_SKILL_DRAIN => TapDrainExec(exec),
            TapSkillType.TAP_SKILL_SUICIDE => TapSuicideExec(exec),
            TapSkillType.TAP_SKILL_DIVE => TapDiveExec(exec),
            TapSkillType.TAP_SKILL_TOWER_TRANSFORM => TapTowerTransformExec(exec),
            TapSkillType.TAP_SKILL_JUMP_ATTACK => TapJumpAttackExec(exec),
            TapSkillType.TAP_SKILL_GHOST => TapGhostExec(exec),
            TapSkillType.TAP_SKILL_JUMP_ATTACK2 => TapJumpAttack2Exec(exec),
            TapSkillType.TAP_SKILL_KING_FOLLOW_ATTACK => TapKingFollowAttackExec(exec),
            TapSkillType.TAP_SKILL_SPREAD => TapSpread(exec),
            TapSkillType.TAP_SKILL_DOPPELGAGER => TapDoppelgangerExec(exec),
            TapSkillType.TAP_SKILL_RAT_PROTECT => TapDefencePowerUp2Exec(exec),
            TapSkillType.TAP_SKILL_COST => TapCostExec(exec),
            TapSkillType.TAP_SKILL_UNIT_TRANSFORM3 => TapUnitTransform3Exec(exec),

            _ => FreeTapSkillExec(exec)
        };
}
