using Quillmoor.Records;
using static Quillmoor.Battle.Battle_StageUnit;

namespace Quillmoor.Battle.Tests;

public sealed class MovementTests
{
    private readonly TestBattle _battle = new();

    [Theory]
    [InlineData(0, 0, 1, 1)]
    [InlineData(1, 0, 1, 0.49f)]
    [InlineData(0, 0, 0.5f, 0.25f)]
    [InlineData(1, 0, 0.5f, 0.49f)]
    [InlineData(0, 1, 1, 0.6f)]
    [InlineData(1, 1, 1, 0.42f)]
    public void A_slowdown_counts_twice_unless_poisoned_and_overrides_an_aura(
        float slowTime, float poisonTime, float aura, float share)
    {
        var unit = Put(_battle.Front, new Vec2(0, -2));
        _battle.Tick(5);
        unit.SetSpeedDownTime(slowTime, 0.7f);
        unit.SetPoisonTime(poisonTime, 1, 0, null);
        unit.SetContinuationSpeedDown(aura);

        var before = unit.m_Pos;
        _battle.Tick();

        Assert.Equal(2 * Measure.OneGridSize * Measure.FixedDeltaTime * share, unit.m_Pos.Y - before.Y, 0.00001f);
    }

    [Fact]
    public void A_tower_slows_opponents_in_its_reach()
    {
        Put(_battle.Back, new Vec2(0, 1), row =>
        {
            row.m_SecondAttackType = SecondAttackType.EF_SECOND_ATTACK_SPEEDDOWN;
            (row.m_SecondAttackRange, row.m_SecondAttackReactionTime, row.m_SecondAttackReactionValue) = (20, 0.5f, 0.8f);
        });
        var unit = Put(_battle.Front, new Vec2(0, -2));
        _battle.Tick(5);

        var before = unit.m_Pos;
        _battle.Tick();

        Assert.Equal(2 * Measure.OneGridSize * Measure.FixedDeltaTime * 0.64f, unit.m_Pos.Y - before.Y, 0.00001f);
    }

    [Fact]
    public void Far_from_their_goal_only_ground_units_go_straight_ahead_first()
    {
        var walker = Put(_battle.Front, new Vec2(-2, -2));
        var flyer = Put(_battle.Front, new Vec2(2, -2), row => row.m_MoveType = MoveType.SKY);
        _battle.Tick(60);

        Assert.Equal(-2, walker.m_Pos.X);
        Assert.True(flyer.m_Pos.X < 2);
        Assert.True(walker.m_Pos.Y > -1);
    }

    [Fact]
    public void A_unit_walks_around_what_blocks_its_way()
    {
        var battle = new TestBattle(new BattleSettings
        {
            Obstacles = [new FieldBox(-1, -0.5f, 1, 0.5f)],
            RoutePoints = [new Vec2(1.6f, -1), new Vec2(1.6f, 1), new Vec2(-1.6f, -1), new Vec2(-1.6f, 1)]
        });
        var unit = Put(battle.Front, new Vec2(0.2f, -2), row => row.m_MoveSpeed = 6);

        battle.Tick(130);

        Assert.True(unit.m_Pos.Y > 1, $"still at {unit.m_Pos}");
    }

    [Fact]
    public void A_unit_returns_for_healing_and_advances_when_healed()
    {
        var friend = Put(_battle.Front, new Vec2(0, -4), row =>
        {
            row.m_MoveSpeed = 0;
            row.m_SecondAttackType = SecondAttackType.EF_SECOND_ATTACK_RETURN_HEAL;
            row.m_SecondAttackRange = 2;
            (row.m_SecondAttackReturnHealTime, row.m_SecondAttackReturnHealTiming, row.m_SecondAttackReturnHealValue) = (9, 0.5f, 20);
        });
        var unit = Put(_battle.Front, new Vec2(0, -2));
        _battle.Tick(5);
        (unit.m_HpNow, unit.m_TargetHealUnit, unit.m_TapFlag) = (450, friend, true);

        _battle.Tick(60);
        Assert.InRange(unit.DistanceFrom(friend.m_Pos), 0, 1.5f);

        _battle.Tick(200);
        Assert.Equal(unit.m_HpMax, unit.m_HpNow);
        Assert.Null(unit.m_TargetHealUnit);
        Assert.True(unit.m_Pos.Y > -2, $"still at {unit.m_Pos}");
    }

    [Theory]
    [InlineData(AttackType.GROUND, false, "walker")]
    [InlineData(AttackType.ALL, false, "flyer")]
    [InlineData(AttackType.KING, false, "guard")]
    [InlineData(AttackType.ALL, true, "friend")]
    public void The_attack_type_and_confusion_decide_whom_a_unit_attacks(AttackType type, bool isConfused, string expected)
    {
        var unit = Put(_battle.Front, Vec2.Zero, row => (row.m_AttackType, row.m_AttackSearchRange) = (type, 9));
        var others = new Dictionary<string, Battle_StageUnit>
        {
            ["flyer"] = Put(_battle.Back, new Vec2(0, 1), row => row.m_MoveType = MoveType.SKY),
            ["walker"] = Put(_battle.Back, new Vec2(0, 1.5f)),
            ["twin"] = Put(_battle.Back, new Vec2(0, -1.5f)),
            ["guard"] = Put(_battle.Back, new Vec2(0, 2), row => row.m_UnitID = 5),
            ["friend"] = Put(_battle.Front, new Vec2(1, 0))
        };
        unit.m_ConfusionTime = isConfused ? 5 : 0;

        _battle.Tick(3);

        Assert.Equal(expected, others.FirstOrDefault(pair => pair.Value == unit.m_TargetUnit).Key);
        Assert.Equal(eState.MOVE, unit.m_State);
    }

    [Fact]
    public void Without_towers_units_only_advance_on_a_storys_boss()
    {
        foreach (var type in (eBattleType[])[eBattleType.PRACTICE, eBattleType.STORY])
        {
            var battle = new TestBattle(new BattleSettings { BattleType = type });
            var unit = Put(battle.Front, new Vec2(0, -1));
            Put(battle.Back, new Vec2(0, 2), row => row.m_BossUnit = 1);
            battle.BackKing.m_StoneTime = 9;
            battle.Tick(30);
            Assert.Equal(type == eBattleType.STORY, unit.m_Pos.Y > -0.9f);
        }
    }

    [Fact]
    public void A_king_walks_where_it_is_sent_and_then_fights_on()
    {
        var goal = new Vec2(1, -3.5f);
        _battle.Tick(5);
        _battle.Front.SyncSetTargetPos(_battle.FrontKing, goal);

        _battle.CarryOut(2);
        Assert.Equal(eState.MOVE, _battle.FrontKing.m_State);
        _battle.Tick(200);

        Assert.True(_battle.FrontKing.m_Pos.IsAt(goal));
        Assert.Equal(eState.ATTACK, _battle.FrontKing.m_State);
        Assert.False(_battle.FrontKing.m_MoveControlExecFlag);
    }

    [Fact]
    public void A_knock_back_throws_a_unit_away_for_a_third_of_a_second()
    {
        var unit = Put(_battle.Front, Vec2.Zero, row => row.m_MoveSpeed = 0);
        var resistant = Put(_battle.Front, new Vec2(2, 0), row => (row.m_MoveSpeed, row.m_ResistanceAttr) = (0, ResistanceAttr.NOCKBACK));
        _battle.Tick(5);
        unit.SetNockBack(new Vec2(0, 1), 5);
        resistant.SetNockBack(new Vec2(2, 1), 5);

        _battle.Tick(12);
        var end = unit.m_Pos;
        _battle.Tick(5);

        Assert.Equal(0, end.X);
        Assert.InRange(end.Y, -0.8f, -0.3f);
        Assert.Equal(end, unit.m_Pos);
        Assert.Equal(new Vec2(2, 0), resistant.m_Pos);
    }

    [Theory]
    [InlineData(1, SkillType.EF_TAP_SKILL_JUMP_ATTACK)]
    [InlineData(3, SkillType.EF_TAP_SKILL_JUMP_ATTACK2)]
    public void A_jump_passes_over_others_and_ends_in_its_attack(int nextSkill, SkillType attack)
    {
        var log = new SkillRecorder();
        var battle = new TestBattle(show: log);
        var unit = Put(battle.Front, new Vec2(0, -2), row => row.m_MoveSpeed = 0);
        Put(battle.Back, new Vec2(0, -1), row => (row.m_MoveSpeed, row.m_CollisionSize) = (0, 0.5f));
        battle.Tick(5);
        unit.StartJump(new Vec2(0, 0.5f), 1, nextSkill);
        unit.SetPhysicsObject(unit.m_CurrentUnitParam, MoveType.SKY);

        battle.Tick(15);
        Assert.True(unit.m_Height > 0.1f);
        battle.Tick(17);

        Assert.Equal(0, unit.m_Height);
        Assert.Equal(0.5f, unit.m_Pos.Y, 0.1f);
        Assert.Single(log.TicksOf(attack));
    }

    [Fact]
    public void Repeated_rushes_leave_one_aura()
    {
        var battle = new TestBattle();
        var unit = Put(
            battle.Front,
            new Vec2(0, -2),
            row => (row.m_MoveSpeed, row.m_SecondAttackType, row.m_SecondAttackTiming) = (0.1f, SecondAttackType.SECOND_ATTACK_RUSH, 1));
        for (var i = 0; i < 3; i++)
        {
            unit.m_RushTimming = 0.1f;
            battle.Tick(10);
        }

        Assert.Single(battle.Front.m_BattleSkillList, skill => skill.m_SkillType == SkillType.EF_RUSH_AURA);
    }

    [Fact]
    public void A_tap_skill_that_uses_up_the_force_of_a_rush_also_ends_its_aura()
    {
        var unit = Put(
            _battle.Front,
            new Vec2(0, -2),
            row => (row.m_MoveSpeed, row.m_SecondAttackType, row.m_SecondAttackTiming) = (0.1f, SecondAttackType.SECOND_ATTACK_RUSH, 1));
        Put(_battle.Back, new Vec2(0, -1.5f), row => row.m_MoveSpeed = 0);
        _battle.Tick(40);
        Assert.Contains(_battle.Front.m_BattleSkillList, IsRushAura);

        unit.CastSkill(SkillType.EF_TAP_SKILL_DASH_ATTACK, unit, null, unit.m_Pos, 3, 0);
        _battle.Tick(5);

        Assert.DoesNotContain(_battle.Front.m_BattleSkillList, IsRushAura);

        static bool IsRushAura(Battle_StageSkill skill) => skill.m_SkillType == SkillType.EF_RUSH_AURA;
    }

    [Fact]
    public void A_rush_ends_in_three_blows()
    {
        var log = new SkillRecorder();
        var battle = new TestBattle(show: log);
        var unit = Put(battle.Front, new Vec2(0, -2), row => (row.m_MoveSpeed, row.m_AttackAnimTime) = (0, 1));
        var target = Put(battle.Back, new Vec2(0, 1), row => row.m_MoveSpeed = 0);
        battle.Tick(5);
        unit.m_TargetUnit = target;
        unit.StartDash(eState.DASHMOVE_ATTACKRUSH, target.m_Pos, 0.5f);

        battle.Tick(80);

        Assert.Equal(
            [SkillType.ATTACK_TAP_FIST_BIG, SkillType.ATTACK_TAP_FIST, SkillType.ATTACK_TAP_FIST_NOCKBACK],
            log.Types.Where(type => type.ToString().StartsWith("ATTACK_TAP_FIST")));
        Assert.Equal(eState.MOVE, unit.m_State);
    }

    [Fact]
    public void A_dash_runs_past_the_dying_to_the_first_who_stands()
    {
        var unit = Put(_battle.Front, new Vec2(0, -2), row => (row.m_MoveSpeed, row.m_AttackRange) = (0, 1));
        var dying = Put(_battle.Back, new Vec2(0, -1));
        Put(_battle.Back, new Vec2(0, 1), row => row.m_MoveSpeed = 0);
        _battle.Tick(5);
        dying.Kill();
        unit.StartDash(eState.DASHMOVE, new Vec2(0, 3), 1);

        _battle.Tick(30);

        Assert.InRange(unit.m_Pos.Y, 0.3f, 0.7f);
    }

    [Fact]
    public void A_missile_goes_off_once_at_its_target()
    {
        var log = new SkillRecorder();
        var battle = new TestBattle(show: log);
        var unit = Put(battle.Front, new Vec2(0, -2), row => (row.m_UnitID, row.m_MoveSpeed, row.m_MoveType) = (110001, 9, MoveType.SKY));
        battle.Tick(5);
        (unit.m_StartPos, unit.m_MoveTargetNowPos, unit.m_TargetPos) = (unit.m_Pos, unit.m_Pos, new Vec2(1, 1));
        unit.m_State = eState.MOVE_TARGET;

        battle.Tick(80);

        Assert.False(unit.IsAlive());
        Assert.Equal(new Vec2(1, 1), unit.m_Pos);
        Assert.Single(log.TicksOf(SkillType.EF_ROOT_MISSILE_DAMAGE));
    }

    [Fact]
    public void A_black_hole_swallows_a_unit_in_three_seconds()
    {
        var unit = Put(_battle.Front, new Vec2(0, -2));
        _battle.Tick(5);
        (unit.m_StartPos, unit.m_TargetPos) = (unit.m_Pos, new Vec2(1, -2));
        unit.SetState(eState.BLACKHOLE);

        _battle.Tick(45);
        Assert.InRange(unit.m_Pos.X, 0.4f, 0.6f);
        _battle.CarryOut(50);
        Assert.False(unit.IsAlive());
    }

    [Fact]
    public void A_unit_that_a_developer_makes_stand_keeps_its_place_and_its_body()
    {
        var battle = new TestBattle(new BattleSettings { UnitDebugMode = true });
        var place = new Vec2(1, -2);
        var unit = Put(battle.Front, place);
        unit.SetupDebugInfo(eDebugWalk.Stand, attack: false, invincible: false, place, place);
        battle.Tick(300);
        Assert.Equal((place, 1), (unit.m_Pos, unit.m_CollisionScale));
    }

    [Theory]
    [InlineData(2, 1, false)]
    [InlineData(3, 1, true)]
    [InlineData(1, 0.29f, true)]
    public void Provocation_needs_many_attackers_or_low_health(int attackers, float healerShare, bool isWorthIt)
    {
        var healer = Put(_battle.Front, new Vec2(0, -3), row => (row.m_UnitID, row.m_TowerUnit) = (3, 1));
        healer.m_HpNow = healer.m_HpMax * healerShare;
        for (var i = 0; i < attackers; i++)
        {
            var attacker = Put(_battle.Back, new Vec2(i, -2));
            (attacker.m_State, attacker.m_TargetUnit) = (eState.ATTACK, healer);
        }

        Assert.Equal(isWorthIt, healer.CheckProvocation());
    }

    /// <summary>Puts a unit that attacks nothing unless the change makes it.</summary>
    private static Battle_StageUnit Put(Battle_Player player, Vec2 pos, Action<M_UNIT_PARAM> change = null) =>
        TestBattle.Put(
            player,
            pos,
            row =>
            {
                (row.m_AttackType, row.m_AttackSearchRange, row.m_AttackRange) = (AttackType.ALL, 0, 0);
                change?.Invoke(row);
            });
}
