using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Estimates what one card is worth on the field, at the unit's own class and level 1. Hit points and damage count equally, so the strength
/// is the square root of their product; other abilities enter as a factor, or as the hit points and damage they are worth.
/// </summary>
/// <param name="find">Finds the row of a unit that this one calls.</param>
public sealed class UnitStrength(M_UNIT_PARAM unit, Func<int, M_UNIT_PARAM> find)
{
    /// <summary>Typical time on the field of a unit with unlimited lifetime.</summary>
    private const float UsualLife = 40;

    private const float UsualHit = 110;
    private const float UsualDamage = 100;
    private const float FriendsNearby = 1.5f;
    private const float ArmsLength = 1.5f;
    private const float SteadySpeed = 1.45f;

    /// <summary>Healing finds fewer wounded friends than an attack finds enemies, and excess healing is lost.</summary>
    private const float HealedPoint = .15f;

    /// <summary>Total hit points of the card's units.</summary>
    public float HitPoints { get; } = unit.IsSkillUnit ? 0 : unit.m_HPMaster * unit.m_PutCount;

    /// <summary>Damage per second of the card's units; for a card without units, its total damage.</summary>
    public float Damage { get; } = unit.IsSkillUnit
        ? Math.Max(unit.m_AttackPower, unit.m_SkillReactionValue)
        : unit.m_AttackPower * unit.m_PutCount / unit.m_AttackSpeed;

    public float Value => unit.IsSkillUnit
        ? Damage * Crowd * (unit.IsMainTargetOpponentTeam ? .5f : HealedPoint)
        : MathF.Sqrt((HitPoints + WorthInHitPoints) * (Damage * Area + WorthInDamage)) * Reach * Mobility * Targets * Numbers * Life;

    public float ValueForCost => Value / unit.m_Cost;

    private float Reach => 1 + .07f * Math.Max(unit.m_AttackRange - ArmsLength, 0);

    /// <summary>A unit that can't move needs range; one that can be placed anywhere needs no speed.</summary>
    private float Mobility => unit.IsTowerUnit ? .5f + .03f * unit.m_AttackRange
        : MathF.Pow(unit.m_MoveSpeed / SteadySpeed, .2f) * (unit.m_SkillType == SkillType.SPECIAL_HIDING ? 1.25f : 1);

    private float Area => unit.m_SkillType == SkillType.ATTACK_BOMB || unit.m_SkillType.ToString().Contains("_RANGE") ? Crowd : 1;

    /// <summary>A falling star looks for its target within its range, and strikes only one.</summary>
    private float Crowd => unit.m_SkillType == SkillType.ITEM_DAMAGE_LIGHTNING_A ? 1 : 1 + .3f * unit.m_AttackDamageRange;

    private float Targets => (unit.IsFlyUnit ? 1.2f : 1) * unit.m_AttackType switch
    {
        AttackType.ALL => 1.1f,
        AttackType.KING => .85f,
        _ => 1
    };

    /// <summary>One hit can kill several small units.</summary>
    private float Numbers => unit.m_PutCount > 1 ? .85f : 1;

    private float Life => unit.m_LifeSub > 0 ? MathF.Sqrt(Math.Min(unit.m_LifeSub / UsualLife, 1)) : 1;

    private float WorthInHitPoints => CalledUnits(called => called.m_HPMaster) + unit.m_SubSkillType switch
    {
        SubSkillType.EF_SUBATTACK_INVINCIBLE => unit.m_SubSkillThreshold * UsualHit,
        _ => 0
    };

    private float WorthInDamage => CalledUnits(called => called.m_AttackPower / called.m_AttackSpeed)
        + unit.m_SubSkillType switch
        {
            SubSkillType.EF_NONE or SubSkillType.EF_SUBATTACK_INVINCIBLE => 0,
            SubSkillType.EF_SUBATTACK_HEAL_ALL => unit.m_SubSkillReactionValue / unit.m_AttackSpeed * FriendsNearby,
            SubSkillType.EF_SUBATTACK_COUNTER => Damage * .5f,
            _ => Damage * .2f
        }
        + unit.m_SecondAttackType switch
        {
            SecondAttackType.EF_SECOND_ATTACK_HEAL => unit.m_SecondAttackReactionValue * FriendsNearby,
            SecondAttackType.EF_SECOND_ATTACK_HEAL_ONE => unit.m_SecondAttackReactionValue,
            SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ALL => (unit.m_SecondAttackReactionValue - 1) * UsualDamage * FriendsNearby,
            SecondAttackType.SECOND_ATTACK_RUSH => Damage * .1f,
            _ => 0
        }
        + unit.m_DeadSkillDamageValue * 4 / UsualLife;

    /// <summary>Units called by this one, which fight beside it most of the time or replace it when it dies.</summary>
    private float CalledUnits(Func<M_UNIT_PARAM, float> value) =>
        (unit.m_SecondAttackSubUnitID == 0 ? 0 : value(find(unit.m_SecondAttackSubUnitID)) * unit.m_SecondAttackSubUnitCount)
        + (unit.m_DeadSkillSubUnitID == 0 ? 0 : value(find(unit.m_DeadSkillSubUnitID)) * unit.m_DeadSkillSubUnitCount * .5f);
}
