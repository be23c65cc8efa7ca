using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class DamageFormulaTests
{
    private const int Attack = 50;

    private static readonly Dictionary<string, (Action<Battle_StageUnit, Battle_StageUnit> Prepare, float Damage)> Cases = new()
    {
        ["plain"] = ((_, _) => { }, Attack),
        ["every factor cuts off its fraction"] = (
            (attacker, target) =>
            {
                attacker.m_UnitInfo.ParamCalc.m_AttackPower = 10;
                attacker.SetAttackPowerUpTime(5, 1.15f);
                target.SetGuardDefenceUpTime(5, 0.5f, effectFlag: false);
            },
            5),
        ["a fighter against an archer"] = ((attacker, target) => SetFeatures(attacker, FeatureType.SHORT_RANGE, target, FeatureType.LONG_RANGE), 62),
        ["an archer against a fighter"] = ((attacker, target) => SetFeatures(attacker, FeatureType.LONG_RANGE, target, FeatureType.SHORT_RANGE), 40),
        ["confused, both"] = ((attacker, target) => attacker.m_ConfusionTime = target.m_ConfusionTime = 5, Attack / 2),
        ["weakened"] = ((attacker, _) => attacker.SetAttackPowerDownTime(5, 0.7f), 35),
        ["defended twice"] = (
            (_, target) =>
            {
                target.SetGuardDefenceUpTime(5, 0.5f, effectFlag: false);
                target.SetDefenceUpTime(5, 0.5f);
            },
            12),
        ["dodged"] = ((_, target) => target.SetAvoidanceTime(5), 0),
        ["against cards only"] = ((_, target) => target.SetItemAttackDownTime(5, -20), Attack),
        ["eighth attack on the same target counts as the fifth"] = (
            (attacker, _) =>
            {
                var row = attacker.m_CurrentUnitParam;
                (row.m_SubSkillType, row.m_SubSkillReactionValue, row.m_SubSkillThreshold) = (SubSkillType.EF_SUBATTACK_ADDDAMAGE, 0.1f, 5);
                attacker.m_OldAttackCount = 8;
            },
            75),
        ["end of a rush"] = (
            (attacker, _) =>
            {
                attacker.m_RushAttackFlag = true;
                attacker.m_CurrentUnitParam.m_SecondAttackReactionValue = 3;
            },
            150),
        ["charged"] = ((attacker, _) => attacker.m_AttackInvinciblePower = 2.5f, 125)
    };

    private readonly TestBattle _battle = new();

    public static TheoryData<string> Names => new(Cases.Keys);

    [Theory]
    [MemberData(nameof(Names))]
    public void Damage_depends_on_attacker_and_target(string name)
    {
        var (attacker, target) = PutPair();
        Cases[name].Prepare(attacker, target);

        Assert.Equal(Cases[name].Damage, Strike(attacker, target, SkillType.ATTACK_SWORD));
    }

    [Fact]
    public void A_charge_and_a_rush_are_used_up_by_one_hit()
    {
        var (attacker, target) = PutPair();
        attacker.m_AttackInvinciblePower = 2;
        attacker.m_RushAttackFlag = true;
        attacker.m_CurrentUnitParam.m_SecondAttackReactionValue = 2;

        Assert.Equal(4 * Attack, Strike(attacker, target, SkillType.ATTACK_SWORD));
        Assert.Equal(Attack, Strike(attacker, target, SkillType.ATTACK_SWORD));
    }

    [Fact]
    public void Reduced_spell_damage_can_heal_up_to_the_maximum()
    {
        var (attacker, target) = PutPair();
        target.SetItemAttackDownTime(5, -60);
        target.m_HpNow -= 4;

        Assert.Equal(-4, Strike(attacker, target, SkillType.ITEM_DAMAGE_FIRE_A, ticks: 20));
        Assert.Equal(target.m_HpMax, target.m_HpNow);
    }

    private static void SetFeatures(Battle_StageUnit attacker, FeatureType attacking, Battle_StageUnit target, FeatureType attacked) =>
        (attacker.m_CurrentUnitParam.m_Feature, target.m_CurrentUnitParam.m_Feature) = (attacking, attacked);

    private (Battle_StageUnit Attacker, Battle_StageUnit Target) PutPair()
    {
        Action<M_UNIT_PARAM> stands = row => (row.m_MoveWaitTime, row.m_HPMaster, row.m_AttackPower) = (60, 1000, Attack);
        return (TestBattle.Put(_battle.Front, new Vec2(0, -1), stands), TestBattle.Put(_battle.Back, new Vec2(0, 1), stands));
    }

    /// <summary>Returns the hit points lost.</summary>
    private float Strike(Battle_StageUnit attacker, Battle_StageUnit target, SkillType type, int ticks = 3)
    {
        var before = target.m_HpNow;
        attacker.CreateSkill(type, attacker, target, target.m_Pos, 1, 20);
        _battle.CarryOut(ticks);
        return before - target.m_HpNow;
    }
}
