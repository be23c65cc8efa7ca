using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Which handler serves which tap skill. They stand beside this file, sorted by what they do.</summary>
public sealed partial class Battle_StageUnit
{
    /// <param name="_exec_flg">Uses the skill. Otherwise nothing happens.</param>
    /// <returns>Without the flag: whether there is anything to use the skill on now.</returns>
    private bool TapSkillExec(bool _exec_flg) =>
        m_CurrentUnitParam.m_TapSkillType switch
        {
            TapSkillType.TAP_SKILL_THUNDER_DAMAGE => TapThunderDamageExec(_exec_flg),
            TapSkillType.TAP_SKILL_BOMB => TapBombExec(_exec_flg),
            TapSkillType.TAP_SKILL_FLAME_VERTICAL_DAMAGE => TapFlameVerticalDamageExec(_exec_flg),
            TapSkillType.TAP_SKILL_ICE_VERTICAL_DAMAGE => TapIceVerticalDamageExec(_exec_flg),
            TapSkillType.TAP_SKILL_BOW_SHOTGUN => TapBowShotgunExec(_exec_flg),
            TapSkillType.TAP_SKILL_ELECTRIC_RANGE => TapElectricRangeExec(_exec_flg),
            TapSkillType.TAP_SKILL_NOCKBACK_MOVE_SPEED_DOWN => TapNockBackMoveSpeedDownExec(_exec_flg),
            TapSkillType.TAP_SKILL_BOW_THROUGH2 => TapBowThrough2Exec(_exec_flg),
            TapSkillType.TAP_SKILL_NEEDLE_DAMAGE => TapNeedleDamage(_exec_flg),
            TapSkillType.TAP_SKILL_BOW_THROUGH_CBT1 => TapBowThroughCBT1Exec(_exec_flg),
            TapSkillType.TAP_SKILL_CIRCLE_ATTACK1 => TapCircleAttack1(_exec_flg),
            TapSkillType.TAP_SKILL_DISTANT_ATTACK => TapDistantAttck(_exec_flg),
            TapSkillType.TAP_SKILL_SELFAROUND_ATTACK => TapSelfAroundAttack(_exec_flg),
            TapSkillType.TAP_SKILL_ATTACK_AND_NOCKBACK => TapAttackAndNockBack(_exec_flg),
            TapSkillType.TAP_SKILL_DASHMOVE => TapDashMove(_exec_flg),
            TapSkillType.TAP_SKILL_SKEWER => TapSkewer(_exec_flg),
            TapSkillType.TAP_SKILL_DASHMOVE_ATTACKRUSH => TapDashMoveAttackRush(_exec_flg),

            TapSkillType.TAP_SKILL_ATTACK_POWERUP => TapAttackPowerUpExec(_exec_flg),
            TapSkillType.TAP_SKILL_INVINCIBLE => TapInvincibleExec(_exec_flg),
            TapSkillType.TAP_SKILL_DEFENSE_POWERUP => TapDefensePowerUpExec(_exec_flg),
            TapSkillType.TAP_SKILL_AVOIDANCE => TapAvoidanceExec(_exec_flg),
            TapSkillType.TAP_SKILL_ATTACK_SPEEDUP => TapAttackSpeedUpExec(_exec_flg),
            TapSkillType.TAP_SKILL_ATTACK_SPEEDUP_RANGE => TapAttackSpeedUpRangeExec(_exec_flg),
            TapSkillType.TAP_SKILL_MOVE_SPEEDUP_RANGE => TapMoveSpeedUpRangeExec(_exec_flg),

            TapSkillType.TAP_SKILL_PARALYSIS => TapParalysisExec(_exec_flg),
            TapSkillType.TAP_SKILL_POISON => TapPoisonExec(_exec_flg),
            TapSkillType.TAP_SKILL_MOVE_SPEEDDOWN => TapMoveSpeedDownExec(_exec_flg),
            TapSkillType.TAP_SKILL_STONE => TapStoneExec(_exec_flg),
            TapSkillType.TAP_SKILL_MY_HEAL => TapMyHealExec(_exec_flg),
            TapSkillType.TAP_SKILL_MY_AND_FAR_HEAL => TapMyAndFarHeal(_exec_flg),
            TapSkillType.TAP_SKILL_MY_AND_RANGE_HEAL => TapMyAndRangeHeal(_exec_flg),
            TapSkillType.TAP_SKILL_SLEEP2 => TapSleep2(_exec_flg),
            TapSkillType.TAP_SKILL_CONFUSION2 => TapConfusion2(_exec_flg),

            TapSkillType.TAP_SKILL_DRAIN => TapDrainExec(_exec_flg),
            TapSkillType.TAP_SKILL_SUICIDE => TapSuicodeExec(_exec_flg),
            TapSkillType.TAP_SKILL_DIVE => TapDiveExec(_exec_flg),
            TapSkillType.TAP_SKILL_TOWER_TRANSFORM => TapTowerTransformExec(_exec_flg),
            TapSkillType.TAP_SKILL_JUMP_ATTACK => TapJumpAttackExec(_exec_flg),
            TapSkillType.TAP_SKILL_GHOST => TapGhostExec(_exec_flg),
            TapSkillType.TAP_SKILL_JUMP_ATTACK2 => TapJumpAttack2Exec(_exec_flg),
            TapSkillType.TAP_SKILL_KING_FOLLOW_ATTACK => TapKingFollowAttackExec(_exec_flg),
            TapSkillType.TAP_SKILL_SPREAD => TapSpread(_exec_flg),
            TapSkillType.TAP_SKILL_DOPPELGAGER => TapDoppelgangerExec(_exec_flg),
            TapSkillType.TAP_SKILL_RAT_PROTECT => TapDefencePowerUp2Exec(_exec_flg),
            TapSkillType.TAP_SKILL_COST => TapCostExec(_exec_flg),
            TapSkillType.TAP_SKILL_UNIT_TRANSFORM3 => TapUnitTransform3Exec(_exec_flg),

            _ => FreeTapSkillExec(_exec_flg)
        };
}
