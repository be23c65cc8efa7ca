using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that hurt.</summary>
public sealed partial class Battle_StageUnit
{
    private const int FollowingWaves = 4;
    private const int FastAttacks = 4;

    private bool TapFlameDamageExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_FLAME_DAMAGE);

    private bool TapIceDamageExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_ICE_DAMAGE);

    private bool TapDarknessDamageExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_DARKNESS_DAMAGE);

    private bool TapAchroDamageExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_ACHRO_DAMAGE);

    private bool TapFlareExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_FLARE);

    private bool TapDieDarWaveExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_DIE_DAR_WAVE);

    private bool TapZantetsuKenExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_ZANTETSU_KEN);

    private bool TapKamaitachiExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_KAMAITACHI);

    private bool TapDarknessVerticalDamageExec(bool _flg) =>
        Throw(_flg, SkillType.EF_TAP_SKILL_DARKNESS_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapThunderVerticalDamageExec(bool _flg) =>
        Throw(_flg, SkillType.EF_TAP_SKILL_THUNDER_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapAchroVerticalDamageExec(bool _flg) => Throw(_flg, SkillType.EF_TAP_SKILL_ACHRO_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapNockBackAttackSpeedDownExec(bool _flg) => ThrowAtTarget(_flg, SkillType.EF_TAP_SKILL_NOCKBACK_ATTACK_SPEED_DOWN);

    private bool TapCircleAttack2(bool _flg) => ThrowAtTarget(_flg, SkillType.EF_TAP_SKILL_CIRCLE_ATTACK2);

    private bool TapCircleAttack3(bool _flg) => ThrowAtTarget(_flg, SkillType.EF_TAP_SKILL_CIRCLE_ATTACK3);

    private bool TapDarkRangeExec(bool _flg) => ThrowAtTarget(_flg, SkillType.EF_TAP_SKILL_DARK_RANGE);

    private bool TapBowRangeExec(bool _flg) => ThrowAtTarget(_flg, SkillType.EF_TAP_SKILL_BOW_RANGE);

    private bool TapBowThroughCBT2Exec(bool _flg) =>
        Pierce(_flg, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT2, GetLineEnd(ThrowRange), ThrowRange);

    private bool TapBowThroughCBT3Exec(bool _flg) =>
        Pierce(_flg, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT3, GetForwardEnd(), ThrowRange);

    private bool TapBowThroughCBT4Exec(bool _flg) =>
        Pierce(_flg, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT4, GetForwardEnd(), ThrowRange);

    private bool TapFireballExec(bool _flg)
    {
        var aim = GetAim();
        if (_flg)
        {
            ThrowLater(0, SkillType.EF_TAP_SKILL_FIREBALL, aim);
        }

        return !_flg && CheckAreaUnit(aim, TapRange);
    }

    private bool TapAchroDamage2Exec(bool _flg)
    {
        var aim = GetAim();
        if (_flg)
        {
            CastSkill(SkillType.EF_TAP_SKILL_ACHRO_DAMAGE2, this, m_TargetUnit, aim, TapRange, TapThrowSpeed);
        }

        return !_flg && CheckAreaUnit(aim, TapRange);
    }

    private bool TapZeroDarkRangeExec(bool _flg)
    {
        var aim = GetLeapEnd();
        if (_flg)
        {
            CastSkill(SkillType.EF_TAP_SKILL_ZERO_DARK_RANGE, this, m_TargetUnit, aim, TapRange, TapThrowSpeed);
        }

        return !_flg && m_TargetUnit.IsAlive() && CheckAreaUnit(aim, TapRange);
    }

    private bool TapFiveDragonAttack(bool _flg)
    {
        if (_flg)
        {
            ShowAtBody("tap_tiamat_bress_skill");
        }

        return ThrowAtTarget(_flg, SkillType.EF_TAP_SKILL_FIVE_DRAGON_ATTACK);
    }

    private bool TapDieDarWave2Exec(bool _flg)
    {
        var end = GetLineEnd(SearchRange);
        if (!_flg)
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

    private bool TapAttackRush(bool _flg)
    {
        m_FastAttack = _flg ? FastAttacks : m_FastAttack;
        return true;
    }

    private bool TapBowAndSpeedDownExec(bool _flg) => ChangeAttacks(_flg, TapSkillType.TAP_SKILL_BOW_AND_SPEEDDOWN, SearchRange);

    private bool TapBoomerangExec(bool _flg) => ChangeAttacks(_flg, TapSkillType.TAP_SKILL_BOOMERANG, SearchRange);

    private bool TapBowThroughExec(bool _flg) => ChangeAttacks(_flg, TapSkillType.TAP_SKILL_BOW_THROUGH, SearchRange);

    private bool TapConfusionAttackExec(bool _flg) => ChangeAttacks(_flg, TapSkillType.TAP_SKILL_CONFUSION_ATTACK, TapRange);
}
