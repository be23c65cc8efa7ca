/*
 * Carries out damaging tap skills, or judges whether they are worth using. With exec true a method
 * performs its skill; with false it must change nothing and only answers whether this is a good
 * moment, which is what TapStatusCheck waits for. Most methods pass exec on to Burst, Throw,
 * ThrowAtTarget or Pierce and return their answer, while those with extra effects, later shots or
 * self-destruction guard these with exec. The bombs and the charged blow judge by the unit's own
 * hit points instead.
 */
using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that deal damage.</summary>
public sealed partial class Battle_StageUnit
{
    private const string CannonEffect = "tap_metal_attack_skill";
    private const float NextShotTime = 0.2f;
    private const float ChargedBlowAuraRange = 2;

    /// <summary>Called when the charged attack has hit.</summary>
    public void TapAttackAndNockBackClear()
    {
        // The flag and its aura end together; otherwise the aura would go on announcing a blow
        // that is already spent.
        m_TapAttackAndNockBackFlg = false;
        EndAura(ref _tapAttackAndNockBackAura);
    }

    private bool TapThunderDamageExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_THUNDER_DAMAGE);

    private bool TapNockBackMoveSpeedDownExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_NOCKBACK_MOVE_SPEED_DOWN);

    private bool TapSelfAroundAttack(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_SELFAROUND_ATTACK);

    private bool TapFlameVerticalDamageExec(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_FLAME_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapIceVerticalDamageExec(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_ICE_VERTICAL_DAMAGE, GetForwardEnd());

    private bool TapCircleAttack1(bool exec) => ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_CIRCLE_ATTACK1);

    private bool TapElectricRangeExec(bool exec) => ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_ELECTRIC_RANGE);

    private bool TapBowThrough2Exec(bool exec) => Throw(exec, SkillType.EF_TAP_SKILL_BOW_THROUGH2, GetLineEnd(ThrowRange));

    private bool TapBowThroughCBT1Exec(bool exec) =>
        Pierce(exec, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT1, GetLineEnd(ThrowRange), ThrowRange);

    private bool TapSkewer(bool exec) => Pierce(exec, SkillType.EF_TAP_SKILL_SKEWER, GetLineEnd(ThrowRange), SearchRange);

    private bool TapNeedleDamage(bool exec)
    {
        // Fixed before the first shot, so that the later ones, 0.2 and 0.4 seconds after it, land
        // at the same point even if the target has moved.
        var aim = GetAim();
        if (exec)
        {
            ShowAtBody(CannonEffect);
        }

        var isWorthIt = Throw(exec, SkillType.EF_TAP_SKILL_NEEDLE_DAMAGE, aim);
        if (exec)
        {
            ThrowLater(NextShotTime, SkillType.EF_TAP_SKILL_NEEDLE_DAMAGE_DUMMY, aim);
            ThrowLater(2 * NextShotTime, SkillType.EF_TAP_SKILL_NEEDLE_DAMAGE_DUMMY, aim);
        }

        return isWorthIt;
    }

    private bool TapDistantAttack(bool exec)
    {
        var aim = GetAim();
        if (exec)
        {
            ShowAtBody(CannonEffect);
        }

        var isWorthIt = ThrowAtTarget(exec, SkillType.EF_TAP_SKILL_DISTANT_ATTACK);
        if (exec)
        {
            // Only the first shot goes through ThrowAtTarget; these two use the point stored above
            // and don't look for a target again.
            ThrowLater(NextShotTime, SkillType.EF_TAP_SKILL_DISTANT_ATTACK, aim);
            ThrowLater(2 * NextShotTime, SkillType.EF_TAP_SKILL_DISTANT_ATTACK, aim);
        }

        return isWorthIt;
    }

    /// <summary>Throws a fan of bombs in the unit's direction.</summary>
    private bool TapBombExec(bool exec)
    {
        if (!exec)
        {
            return GetHPPer() < 0.4f;
        }

        _bombExecCount = 0;
        ShowAtBody("tap_zafitte_skill");
        var row = m_CurrentUnitParam;
        var count = row.m_TapSkillBombCount;
        for (var i = 0; i < count; i++)
        {
            // Spreads the bombs evenly from one edge of the angle to the other: 3 bombs over 90
            // degrees get 45, 0 and -45. A single bomb goes straight ahead, as count - 1 would be
            // a division by zero.
            var aside = count == 1 ? 0 : row.m_TapSkillBombAreaAng / 2 - row.m_TapSkillBombAreaAng / (count - 1) * i;
            var pos = m_Pos + Vec2.Facing(m_StageUnitAnimI.GetRotate() + aside) * row.m_TapSkillBombLength;
            CastSkill(SkillType.EF_TAP_SKILL_BOMB, this, null, pos, row.m_TapSkillBombRange, row.m_TapSkillBombThrowSpeed);
        }

        return false;
    }

    private bool TapAttackAndNockBack(bool exec)
    {
        if (!exec)
        {
            return GetHPPer() < 0.8f;
        }

        m_TapAttackAndNockBackFlg = true;
        // Using the skill again before the blow has hit keeps the living aura instead of creating
        // a second one, whose predecessor could no longer be ended through this field.
        if (!_tapAttackAndNockBackAura.IsAlive())
        {
            _tapAttackAndNockBackAura = CreateSkill(
                SkillType.EF_TAP_SKILL_ATTACK_AND_NOCKBACK, this, null, m_Pos, ChargedBlowAuraRange, 0);
        }

        return false;
    }

    private bool TapDrainExec(bool exec)
    {
        if (exec)
        {
            CreateEffectOneShot("tap_drain01a", m_Pos);
        }

        return Burst(exec, SkillType.EF_TAP_SKILL_DRAIN);
    }

    private bool TapSuicideExec(bool exec)
    {
        // The burst comes first because the unit is its source; only then is the unit removed. A
        // mere check with exec false must leave it alive.
        var isWorthIt = Burst(exec, SkillType.EF_TAP_SKILL_SUICIDE);
        if (exec)
        {
            SelfDelete();
        }

        return isWorthIt;
    }

    private void ThrowLater(float delay, SkillType type, Vec2 at) =>
        CreateSkillDelay(delay, type, this, null, at, TapRange, TapThrowSpeed, cancel: false);
}
