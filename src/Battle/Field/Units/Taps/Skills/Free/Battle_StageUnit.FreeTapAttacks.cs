using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that deal damage.</summary>
public sealed partial class Battle_StageUnit
{
    private const int FollowingWaves = 4;
    private const int FastAttacks = 4;

    private bool TapFlameDamageExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_FLAME_DAMAGE);

    private bool TapIceDamageExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_ICE_DAMAGE);

    private bool TapDarknessDamageExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_DARKNESS_DAMAGE);

    private bool TapAchroDamageExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_ACHRO_DAMAGE);

    private bool TapFlareExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_FLARE);

    private bool TapDieDarWaveExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_DIE_DAR_WAVE);

    private bool TapZantetsuKenExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_ZANTETSU_KEN);

    private bool TapKamaitachiExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_KAMAITACHI);

    private bool TapDarknessVerticalDamageExec(bool exec) =>
        Throw(exec, SkillType.EF_TAP_SKILL_DARKNESS_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapThunderVerticalDamageExec(bool exec) =>
        Throw(exec, SkillType.EF_TAP_SKILL_THUNDER_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapAchroVerticalDamageExec(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_ACHRO_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapNockBackAttackSpeedDownExec(bool exec) => ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_NOCKBACK_ATTACK_SPEED_DOWN);

    private bool TapCircleAttack2(bool exec) => ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_CIRCLE_ATTACK2);

    private bool TapCircleAttack3(bool exec) => ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_CIRCLE_ATTACK3);

    private bool TapDarkRangeExec(bool exec) => ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_DARK_RANGE);

    private bool TapBowRangeExec(bool exec) => ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_BOW_RANGE);

    private bool TapBowThroughCBT2Exec(bool exec) =>
        Pierce(exec, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT2, GetLineEnd(ThrowRange), ThrowRange);

    private bool TapBowThroughCBT3Exec(bool exec) =>
        Pierce(exec, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT3, GetForwardEnd(), ThrowRange);

    private bool TapBowThroughCBT4Exec(bool exec) =>
        Pierce(exec, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT4, GetForwardEnd(), ThrowRange);

    private bool TapFireballExec(bool exec)
    {
        var aim = GetAim();
        if (exec)
        {
            ThrowLater(0, SkillType.EF_TAP_SKILL_FIREBALL, aim);
        }

        return !exec && CheckAreaUnit(aim, TapRange);
    }

    private bool TapAchroDamage2Exec(bool exec)
    {
        var aim = GetAim();
        if (exec)
        {
            CastSkill(SkillType.EF_TAP_SKILL_ACHRO_DAMAGE2, this, m_TargetUnit, aim, TapRange, TapThrowSpeed);
        }

        return !exec && CheckAreaUnit(aim, TapRange);
    }

    private bool TapZeroDarkRangeExec(bool exec)
    {
        var aim = GetLeapEnd();
        if (exec)
        {
            CastSkill(SkillType.EF_TAP_SKILL_ZERO_DARK_RANGE, this, m_TargetUnit, aim, TapRange, TapThrowSpeed);
        }

        return !exec && m_TargetUnit.IsAlive() && CheckAreaUnit(aim, TapRange);
    }

    private bool TapFiveDragonAttack(bool exec)
    {
        if (exec)
        {
            ShowAtBody("tap_tiamat_bress_skill");
        }

        return ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_FIVE_DRAGON_ATTACK);
    }

    private bool TapDieDarWave2Exec(bool exec)
    {
        var end = GetLineEnd(SearchRange);
        if (!exec)
        {
            return CheckAreaUnit(end, TapRange);
        }

        CreateEffectOneShot("tap_tidalwave_shot", GetPosBody(), m_StageUnitAnimI.GetRotate());
        CastSkill(SkillType.EF_TAP_SKILL_DIE_DAR_WAVE2_MASTER, this, null, end, TapRange, TapThrowSpeed);
        for (var i = 1; i <= FollowingWaves; i++)
        {
            ThrowLater(NextShotTime * i, SkillType.EF_TAP_SKILL_DIE_DAR_WAVE2_SUB, end);
        }

        return false;
    }

    private bool TapAttackRush(bool exec)
    {
        _fastAttack = exec ? FastAttacks : _fastAttack;
        return true;
    }

    private bool TapBowAndSpeedDownExec(bool exec) => ChangeAttacks(exec, TapSkillType.TAP_SKILL_BOW_AND_SPEEDDOWN, SearchRange);

    private bool TapBoomerangExec(bool exec) => ChangeAttacks(exec, TapSkillType.TAP_SKILL_BOOMERANG, SearchRange);

    private bool TapBowThroughExec(bool exec) => ChangeAttacks(exec, TapSkillType.TAP_SKILL_BOW_THROUGH, SearchRange);

    private bool TapConfusionAttackExec(bool exec) => ChangeAttacks(exec, TapSkillType.TAP_SKILL_CONFUSION_ATTACK, TapRange);
}
