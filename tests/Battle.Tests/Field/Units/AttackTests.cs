using Quillmoor.Records;
using static Quillmoor.Battle.Battle_StageUnit;

namespace Quillmoor.Battle.Tests;

public sealed class AttackTests
{
    private readonly SkillRecorder _log = new();
    private readonly TestBattle _battle;

    public AttackTests()
    {
        _battle = new TestBattle(show: _log);
    }

    [Fact]
    public void A_unit_attacks_at_its_own_pace()
    {
        Put(_battle.Front, new Vec2(0, -0.2f));
        PutTarget(new Vec2(0, 0.2f));
        _battle.Tick(100);

        var ticks = _log.TicksOf(SkillType.ATTACK_SWORD);
        Assert.Equal(3, ticks.Length);
        Assert.Equal([31, 31], ticks.Zip(ticks.Skip(1), (first, second) => second - first));
    }

    [Fact]
    public void A_frozen_attacker_waits_longer()
    {
        var unit = Put(_battle.Front, new Vec2(0, -0.2f));
        unit.m_AttackWaitTime = 1;
        unit.SetFreezeTime(9, 0.5f);
        _battle.Tick(10);
        Assert.Equal(1 - 10 * Measure.FixedDeltaTime * 0.5f, unit.m_AttackWaitTime, 0.0001f);
    }

    [Fact]
    public void An_attacker_without_target_cancels_and_walks_on()
    {
        var unit = Put(_battle.Front, new Vec2(0, -0.2f));
        var target = PutTarget(new Vec2(0, 0.2f));
        while (unit.m_State != eState.ATTACK)
        {
            _battle.Tick();
        }

        unit.m_AttackWaitTime = 1;
        unit.CreateSkillDelay(0.1f, SkillType.ATTACK_SWORD, unit, target, target.m_Pos, 1, 1, cancel: true);
        unit.CreateSkillDelay(0.1f, SkillType.ATTACK_FIST, unit, target, target.m_Pos, 1, 1, cancel: false);
        target.Kill();
        _battle.Tick(5);

        Assert.Equal(eState.MOVE, unit.m_State);
        Assert.Empty(_log.TicksOf(SkillType.ATTACK_SWORD));
        Assert.Single(_log.TicksOf(SkillType.ATTACK_FIST));
    }

    [Fact]
    public void Some_units_retarget_nearer_flyers()
    {
        var unit = Put(_battle.Front, Vec2.Zero, row => (row.m_AttackNearEnemyResearch, row.m_AttackRange) = (1, 5));
        unit.m_TargetUnit = PutTarget(new Vec2(0, 1));
        PutTarget(new Vec2(0.5f, 0));
        var flyer = PutTarget(new Vec2(0, 0.8f), row => row.m_MoveType = MoveType.SKY);

        _battle.Tick(5);

        Assert.Equal(flyer, unit.m_TargetUnit);
    }

    [Fact]
    public void A_spell_charges_half_a_second_before_it_hits()
    {
        var unit = PutTarget(Vec2.Zero);
        unit.CreateSkillDelay(1, SkillType.ATTACK_ICE, unit, null, Vec2.Zero, 1, 1, cancel: false);
        _battle.Tick(40);
        Assert.Equal(15, _log.TicksOf(SkillType.ATTACK_ICE).Single() - _log.TicksOf(SkillType.ATTACK_ACCUM_ICE).Single(), 1f);

        unit.CreateSkillDelay(0.3f, SkillType.ATTACK_DARK, unit, null, Vec2.Zero, 1, 1, cancel: false);
        Assert.Single(_log.TicksOf(SkillType.ATTACK_ACCUM_DARK));
    }

    [Fact]
    public void Mutual_counter_attacks_end()
    {
        var hits = new EveryBlowHits();
        var battle = new TestBattle(show: hits);
        Action<M_UNIT_PARAM> strikesBack = row =>
            (row.m_SubSkillType, row.m_AttackRange, row.m_AttackAnimTime) = (SubSkillType.EF_SUBATTACK_COUNTER, 5, 0);
        hits.One = TestBattle.Put(battle.Front, new Vec2(0, -0.2f), strikesBack);
        hits.Other = TestBattle.Put(battle.Back, new Vec2(0, 0.2f), strikesBack);

        hits.One.SetSubSkill(hits.Other);

        Assert.InRange(hits.Count, 1, 10);
    }

    [Fact]
    public void A_leaders_blow_that_lands_at_once_may_end_the_attack()
    {
        var show = new EveryBlowEndsTheAttack();
        var battle = new TestBattle(show: show);
        TestBattle.Put(battle.Front, new Vec2(0, -0.2f), row => (row.m_UnitID, row.m_AttackAnimTime) = (5, 0));
        TestBattle.Put(battle.Back, new Vec2(0, 0.2f), row => row.m_AttackRange = 0);

        battle.Tick(30);

        Assert.True(show.Count > 0);
    }

    [Fact]
    public void A_confused_unit_hits_itself_but_does_not_strike_back()
    {
        var unit = PutTarget(Vec2.Zero, row => (row.m_SubSkillType, row.m_AttackRange) = (SubSkillType.EF_SUBATTACK_COUNTER, 1));
        _battle.Tick();
        unit.SetConfusionTime(5);
        unit.CreateSkillDelay(0, SkillType.ATTACK_SWORD_RANGE, unit, null, unit.m_Pos, 1, 1, cancel: false);
        _battle.CarryOut(10);

        Assert.True(unit.m_HpNow < unit.m_HpMax);
        Assert.Empty(_log.TicksOf(SkillType.ATTACK_SWORD));
    }

    [Fact]
    public void An_attack_can_poison_and_heal_friends()
    {
        var healer = Put(_battle.Front, new Vec2(0, -0.2f), row =>
            (row.m_SubSkillType, row.m_SubSkillRange, row.m_SubSkillReactionValue) = (SubSkillType.EF_SUBATTACK_HEAL_ONE, 5, 50));
        var weak = Put(_battle.Front, new Vec2(1, -0.2f));
        var weakest = Put(_battle.Front, new Vec2(-1, -0.2f));
        (weak.m_HpNow, weakest.m_HpNow) = (300, 200);
        var victim = PutTarget(new Vec2(0, 0.2f));
        var poisoner = Put(_battle.Front, new Vec2(0, -4), row =>
            (row.m_SubSkillType, row.m_SubSkillReactionTime) = (SubSkillType.EF_SUBATTACK_POISON, 3));

        victim.SetSubSkill(poisoner);
        _battle.CarryOut(10);

        Assert.True(victim.m_PoisonTime > 0);
        Assert.Equal(poisoner, victim.m_PoisonUnit);
        Assert.Equal([300, 250, 500], new[] { weak, weakest, healer }.Select(unit => unit.m_HpNow));
    }

    [Fact]
    public void Three_bombs_fly_ahead_and_to_both_sides_every_two_seconds()
    {
        var unit = PutTarget(Vec2.Zero, row =>
        {
            row.m_SecondAttackType = SecondAttackType.EF_SECOND_ATTACK_BOMB;
            (row.m_SecondAttackBombCount, row.m_SecondAttackBombAreaAng, row.m_SecondAttackBombLength) = (3, 90, 1);
        });
        _battle.Tick(69);
        var places = _log.Of(SkillType.EF_TAP_SKILL_BOMB)
            .Select(skill => BattleMath.AngleSub(BattleMath.FacingOf(skill.m_NowPos), unit.m_StageUnitAnimI.m_rotate));
        Assert.Equal([45, 0, -45], places.Select(angle => (int)MathF.Round(angle)));

        _battle.Tick(61);
        var ticks = _log.TicksOf(SkillType.EF_TAP_SKILL_BOMB);
        Assert.Equal(6, ticks.Length);
        Assert.Equal(61, ticks[3] - ticks[0]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_summons_brings_all_its_units_at_the_level_of_the_summoner(bool inSandbox)
    {
        var summoner = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .First(row => row.m_SecondAttackType == SecondAttackType.SECOND_ATTACK_SUBUNIT_HISO);
        var card = TestBattle.Card(summoner.m_UnitID);
        card.BattleCalcSetupLevel(unitClass: 3, level: 12, skill: 4);
        if (inSandbox)
        {
            _battle.Front.RenewEntryUnit(card);
        }
        else
        {
            _battle.Front.AddEntryUnits([card]);
        }

        var unit = TestBattle.Put(_battle.Front, new Vec2(0, -1), card);
        unit.m_SubUnitTimming = 0.1f;
        _battle.Tick(40);

        var summoned = _battle.Front.m_BattleUnitList.FindAll(other => other.m_UnitInfo.ID == summoner.m_SecondAttackSubUnitID);
        Assert.Equal(summoner.m_SecondAttackSubUnitCount, summoned.Count);
        Assert.All(summoned, other => Assert.Equal(12, other.m_UnitInfo.Level));
    }

    [Fact]
    public void A_summoner_that_another_unit_turned_into_summons_too()
    {
        var summoner = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .First(row => row.m_SecondAttackType == SecondAttackType.SECOND_ATTACK_SUBUNIT_HISO);
        var card = TestBattle.Card(row => row.m_TapSkillSubUnitID = summoner.m_UnitID);
        _battle.Front.AddEntryUnits([card]);

        var unit = TestBattle.Put(_battle.Front, new Vec2(0, -1), card.CreateSubUnitInfo(nameof(M_UNIT_PARAM.m_TapSkillSubUnitID)));
        unit.m_SubUnitTimming = 0.1f;
        _battle.Tick(40);

        Assert.Contains(_battle.Front.m_BattleUnitList, other => other.m_UnitInfo.ID == summoner.m_SecondAttackSubUnitID);
    }

    [Fact]
    public void A_summoner_whose_row_names_nobody_fights_and_falls_like_others()
    {
        var unit = Put(_battle.Front, new Vec2(0, -0.2f), row =>
        {
            (row.m_SecondAttackType, row.m_SecondAttackTiming) = (SecondAttackType.SECOND_ATTACK_SUBUNIT_HISO, 0.1f);
            row.m_DeadSkillType = DeadSkillType.DEADATTACK_SUBUNIT_HISO;
            row.m_SecondAttackSubUnitCount = row.m_DeadSkillSubUnitCount = 2;
        });
        _battle.Tick(10);
        unit.Kill();
        _battle.Tick(50);

        Assert.Equal([_battle.FrontKing], _battle.Front.m_BattleUnitList);
    }

    [Fact]
    public void A_drummer_strengthens_friends_but_leaves_them_what_is_stronger()
    {
        Put(_battle.Front, new Vec2(0, -1), row =>
        {
            row.m_SecondAttackType = SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ALL;
            (row.m_SecondAttackRange, row.m_SecondAttackReactionTime, row.m_SecondAttackReactionValue) = (5, 0.5f, 1.2f);
        });
        var friend = Put(_battle.Front, new Vec2(0.5f, -1));
        var roaring = Put(_battle.Front, new Vec2(-0.5f, -1));
        roaring.SetAttackPowerUpTime(6, 1.8f);
        _battle.Tick(5);

        Assert.Equal([1.2f, 1.8f], new[] { friend, roaring }.Select(unit => unit.AttackPowerUpFactor));
    }

    [Fact]
    public void A_diver_vanishes_on_its_attack()
    {
        var unit = Put(_battle.Front, new Vec2(0, -0.5f), row => (row.m_SkillType, row.m_AttackRange) = (SkillType.SPECIAL_DIVE, 5));
        PutTarget(new Vec2(0, 0.5f));
        _battle.Tick(30);

        Assert.False(unit.IsAlive());
        Assert.NotEmpty(_log.TicksOf(SkillType.ATTACK_FIST));
    }

    [Fact]
    public void Cards_that_are_no_units_act_once_and_are_gone()
    {
        var cards = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(row => row.IsSkillUnit).ToList();
        cards.ForEach(row => TestBattle.Put(_battle.Front, Vec2.Zero, TestBattle.Card(row.m_UnitID)));
        _battle.Tick(100);

        Assert.All(cards, row => Assert.Single(_log.TicksOf(row.m_SkillType)));
        Assert.Equal([_battle.FrontKing], _battle.Front.m_BattleUnitList);
    }

    private static Battle_StageUnit Put(Battle_Player player, Vec2 pos, Action<M_UNIT_PARAM> change = null) =>
        TestBattle.Put(
            player,
            pos,
            row =>
            {
                row.m_AttackType = AttackType.ALL;
                change?.Invoke(row);
            });

    /// <summary>Puts an opponent that stands still and does nothing.</summary>
    private Battle_StageUnit PutTarget(Vec2 pos, Action<M_UNIT_PARAM> change = null) =>
        Put(
            _battle.Back,
            pos,
            row =>
            {
                (row.m_MoveSpeed, row.m_AttackSearchRange, row.m_AttackRange) = (0, 0, 0);
                change?.Invoke(row);
            });

    private sealed class EveryBlowEndsTheAttack : IBattleShow
    {
        public int Count { get; private set; }

        public void SkillAdded(Battle_StageSkill skill)
        {
            Count++;
            skill.m_StageUnit.m_TargetUnit = null;
        }
    }

    private sealed class EveryBlowHits : IBattleShow
    {
        public Battle_StageUnit One { get; set; }

        public Battle_StageUnit Other { get; set; }

        public int Count { get; private set; }

        public void SkillAdded(Battle_StageSkill skill)
        {
            Count++;
            Assert.True(Count < 100);
            (skill.m_StageUnit == One ? Other : One).SetSubSkill(skill.m_StageUnit);
        }
    }
}
