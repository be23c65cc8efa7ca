using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Runs everything named in the game's own tables in a battle.</summary>
public sealed class ShippedSkillsTests
{
    private const int LongestSkill = 600;

    public static TheoryData<SkillType> Skills => new(M_SKILL_DATA_DICT.Instance.GetDictionary().Keys);

    public static TheoryData<int> Units => new(M_UNIT_PARAM_DICT.Instance.GetDictionary().Keys);

    [Theory]
    [MemberData(nameof(Skills))]
    public void Every_skill_acts_and_ends(SkillType type)
    {
        var battle = new TestBattle();
        var info = TestBattle.Card(M_UNIT_PARAM_DICT.Instance.GetDictionary().Keys.Last());
        var row = info.ParamCalc;
        row.m_AttackPower = 10;
        row.m_TapSkillAttackThrowSpeed = 1;
        row.m_TapSkillDamageValue = row.m_TapSkillBombDamage = row.m_DeadSkillDamageValue = 10;
        var caster = TestBattle.Put(battle.Front, new Vec2(0, -1), info);
        var friend = TestBattle.Put(battle.Front, new Vec2(1, -1), row => row.m_MoveWaitTime = 60);
        var target = TestBattle.Put(battle.Back, new Vec2(0, 1), row => row.m_MoveWaitTime = 60);
        battle.Tick();
        friend.m_HpNow = target.m_HpNow = 100;

        var skill = battle.Front.CreateSkill(type, caster, target.m_Pos, 3, seFlag: true);
        skill.SetGimmickInfo(caster, new GimmickInfo { Damage = 10, ReactionTime = 1, ReactionValue = 0.5f, DamageTiming = 1 });
        skill.m_IsFloorActive = true;
        skill.SetTarget(target, target.m_Pos, 20);
        battle.CarryOut(25);
        if (DealsDamage(skill.m_SkillData))
        {
            Assert.True(target.m_HpNow < 100);
        }

        skill.DelLoopEffect();
        battle.Tick(LongestSkill);
        Assert.False(skill.IsAlive());
        AssertSound(battle);
    }

    [Theory]
    [MemberData(nameof(Units))]
    public void Every_unit_fights_and_uses_its_tap_skill(int unitID)
    {
        var battle = new TestBattle();
        for (var i = 0; i < 4; i++)
        {
            TestBattle.Put(battle.Back, new Vec2(i - 1.5f, 1), row => (row.m_AttackType, row.m_HPMaster) = (AttackType.ALL, 2000));
        }

        var unit = TestBattle.Put(battle.Front, new Vec2(0, -1), TestBattle.Card(unitID));
        battle.Tick(200);
        unit.TapSkillRegist();
        battle.Tick(LongestSkill);

        AssertSound(battle);
    }

    /// <summary>A running slow-down blocks a new one, so the unit's normal attacks mustn't cause any.</summary>
    [Fact]
    public void Slowing_tap_skills_slow_the_current_opponent()
    {
        var rows = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(row => row.m_TapSkillType == TapSkillType.TAP_SKILL_MOVE_SPEEDDOWN);
        Assert.All(rows, row =>
        {
            var battle = new TestBattle();
            var unit = TestBattle.Put(battle.Front, new Vec2(0, -0.2f), TestBattle.Card(row.m_UnitID));
            var opponent = TestBattle.Put(battle.Back, new Vec2(0, 0.2f), target => (target.m_HPMaster, target.m_AttackPower) = (100000, 0));
            battle.Tick(100);
            Assert.True(opponent.m_HpNow < opponent.m_HpMax);

            unit.TapSkillRegist();
            var slowedFor = 0f;
            for (var tick = 0; tick < 30; tick++)
            {
                battle.Tick();
                slowedFor = MathF.Max(slowedFor, opponent.m_SpeedDownTime);
            }

            Assert.Equal(row.m_TapSkillReactionTime, slowedFor, 0.1f);
        });
    }

    /// <summary>The slow-down is renewed whenever it ends.</summary>
    [Fact]
    public void A_mill_slows_opponents_without_a_break_in_signs_and_sound()
    {
        var recorder = new SkillRecorder();
        var battle = new TestBattle(show: recorder);
        TestBattle.Put(battle.Front, new Vec2(0, -1), TestBattle.Card(52));
        TestBattle.Put(battle.Back, Vec2.Zero, row => (row.m_HPMaster, row.m_MoveSpeed) = (100000, 0));

        battle.Tick(150);

        Assert.Single(recorder.Of(SkillType.EF_STATE_SPEEDDOWN));
        Assert.Single(recorder.Sounds, nameof(eBTSEID.SE_BT_skill_116_damage_L).Equals);
    }

    /// <summary>Russet's dive, and the Cap Brothers' poison.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(45)]
    public void A_dive_and_the_poison_of_the_fallen_are_heard(int unitID)
    {
        var recorder = new SkillRecorder();
        var battle = new TestBattle(show: recorder);
        var unit = TestBattle.Put(battle.Front, new Vec2(0, -1), TestBattle.Card(unitID));
        var row = unit.m_StageUnitAnimI.m_UnitAnim;
        battle.Tick(5);

        unit.TapSkillRegist();
        battle.Tick(60);
        Assert.Empty(row.m_TapSkillSE.Except([.. recorder.Sounds, ""]));

        recorder.Sounds.Clear();
        battle.Front.m_BattleUnitList[^1].Kill();
        battle.Tick(60);
        Assert.Empty(row.m_DeadSkillSE.Except([.. recorder.Sounds, ""]));
    }

    private static bool DealsDamage(M_SKILL_DATA row) =>
        row.m_FinishExecFunc.Concat(row.m_ContinuationExecFunc).Any(
            function => function.name.Contains("Damage") && function.Exec != SkillExec.GimmickFloorDamageC);

    private static void AssertSound(TestBattle battle)
    {
        foreach (var unit in battle.Context.Players.SelectMany(player => player.m_BattleUnitList))
        {
            Assert.True(float.IsFinite(unit.m_Pos.X + unit.m_Pos.Y + unit.m_HpNow), $"{unit.m_CurrentUnitParam.m_UnitID} at {unit.m_Pos}");
        }
    }
}
