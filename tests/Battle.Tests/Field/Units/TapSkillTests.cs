using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class TapSkillTests
{
    private const float Grid = Measure.OneGridSize;

    private readonly SkillRecorder _recorder = new();
    private readonly TestBattle _battle;

    public TapSkillTests()
    {
        _battle = new TestBattle(show: _recorder);
        _battle.Tick();
    }

    /// <summary>And one that only a newer table knows.</summary>
    public static TheoryData<TapSkillType> AllKinds => new([.. Enum.GetValues<TapSkillType>(), (TapSkillType)300]);

    [Theory]
    [MemberData(nameof(AllKinds))]
    public void Every_tap_skill_works_with_and_without_a_target_or_units_to_call(TapSkillType tap)
    {
        var opponent = Put(_battle.Back, new Vec2(0, 1));
        foreach (var (target, callsUnits) in ((Battle_StageUnit, bool)[])[(null, true), (opponent, true), (opponent, false)])
        {
            var info = TestBattle.Card(M_UNIT_PARAM_DICT.Instance.GetDictionary().Keys.Last());
            info.ParamCalc.m_TapSkillType = tap;
            info.ParamCalc.m_TapSkillSubUnitID = callsUnits ? info.ID : 987654;
            info.ParamCalc.m_TapSkillSubUnitCount = 3;
            var unit = TestBattle.Put(_battle.Front, new Vec2(0, -1), info);
            unit.m_TargetUnit = target;

            Tap(unit);
            _battle.Tick(150);
        }

        Assert.All(
            _battle.Context.Players.SelectMany(player => player.m_BattleUnitList),
            unit => Assert.True(float.IsFinite(unit.m_Pos.X + unit.m_Pos.Y + unit.m_HpNow)));
    }

    /// <summary>The unit is at (0, -1) of its own half and has a range of 5 grid units, or 10 for throws.</summary>
    [Theory]
    [InlineData(TapSkillType.TAP_SKILL_FLAME_DAMAGE, SkillType.EF_TAP_SKILL_FLAME_DAMAGE, 0, -1)]
    [InlineData(TapSkillType.TAP_SKILL_ZANTETSU_KEN2, SkillType.EF_TAP_SKILL_ZANTETSU_KEN, 0, -1)]
    [InlineData(TapSkillType.TAP_SKILL_ICE_VERTICAL_DAMAGE, SkillType.EF_TAP_SKILL_ICE_VERTICAL_DAMAGE, 0, -1 + 10 * Grid)]
    [InlineData(TapSkillType.TAP_SKILL_BOW_THROUGH_CBT3, SkillType.EF_TAP_SKILL_BOW_THROUGH_CBT3, 0, -1 + 10 * Grid)]
    [InlineData(TapSkillType.TAP_SKILL_SLEEP3, SkillType.EF_TAP_SKILL_SLEEP3, 0, -1 + 10 * Grid)]
    [InlineData(TapSkillType.TAP_SKILL_FIREBALL, SkillType.EF_TAP_SKILL_FIREBALL, 1, -1)]
    [InlineData(TapSkillType.TAP_SKILL_CIRCLE_ATTACK1, SkillType.EF_TAP_SKILL_CIRCLE_ATTACK1, 1, -1)]
    [InlineData(TapSkillType.TAP_SKILL_POISON2, SkillType.EF_TAP_SKILL_POISON2, 1, -1)]
    [InlineData(TapSkillType.TAP_SKILL_SKEWER, SkillType.EF_TAP_SKILL_SKEWER, 10 * Grid, -1)]
    [InlineData(TapSkillType.TAP_SKILL_BOW_THROUGH2, SkillType.EF_TAP_SKILL_BOW_THROUGH2, 10 * Grid, -1)]
    [InlineData(TapSkillType.TAP_SKILL_DIE_DAR_WAVE2, SkillType.EF_TAP_SKILL_DIE_DAR_WAVE2_MASTER, 5 * Grid, -1)]
    [InlineData(TapSkillType.TAP_SKILL_DIVE, SkillType.EF_TAP_SKILL_DIVE, 1, -1)]
    public void A_tap_skill_aims_by_its_shape_on_both_sides(TapSkillType tap, SkillType made, float x, float y)
    {
        foreach (var (player, side) in ((Battle_Player, int)[])[(_battle.Front, 1), (_battle.Back, -1)])
        {
            _recorder.Clear();
            var target = Put(player == _battle.Front ? _battle.Back : _battle.Front, new Vec2(side, -side));
            var unit = Put(player, new Vec2(0, -side), tap);
            unit.m_TargetUnit = target;

            Tap(unit);

            var skill = Assert.Single(_recorder.Of(made));
            Assert.Equal(x * side, skill.m_LastTargetPos.X, 0.0001f);
            Assert.Equal(y * side, skill.m_LastTargetPos.Y, 0.0001f);
        }
    }

    [Fact]
    public void Without_a_target_a_skill_goes_straight_ahead()
    {
        var unit = Put(_battle.Front, new Vec2(0, -1), TapSkillType.TAP_SKILL_CIRCLE_ATTACK1);
        unit.m_StageUnitAnimI.SetRotateFix(90);

        Tap(unit);

        var skill = Assert.Single(_recorder.Of(SkillType.EF_TAP_SKILL_CIRCLE_ATTACK1));
        Assert.True(Vec2.Distance(skill.m_LastTargetPos, new Vec2(5 * Grid, -1)) < 0.0001f);
    }

    [Theory]
    [InlineData(0, new float[0])]
    [InlineData(1, new float[] { 0 })]
    [InlineData(2, new float[] { 22.5f, -22.5f })]
    [InlineData(3, new float[] { 22.5f, 0, -22.5f })]
    public void Bombs_fall_in_a_fan(int count, float[] angles)
    {
        var unit = Put(_battle.Front, new Vec2(0, -1), TapSkillType.TAP_SKILL_BOMB, row => row.m_TapSkillBombCount = count);

        Tap(unit);

        var bombs = _recorder.Of(SkillType.EF_TAP_SKILL_BOMB).Select(bomb => BattleMath.FacingOf(bomb.m_LastTargetPos - unit.m_Pos));
        Assert.Equal(angles, bombs.Select(angle => MathF.Round(angle, 2)));
    }

    [Fact]
    public void An_armed_bow_shoots_seven_arrows_at_a_time()
    {
        var target = Put(_battle.Back, new Vec2(0, -0.8f));
        var unit = Put(_battle.Front, new Vec2(0, -1), TapSkillType.TAP_SKILL_BOW_SHOTGUN, row => row.m_SkillReactionTime = 3);
        Tap(unit);

        unit.m_TargetUnit = target;
        unit.SetState(Battle_StageUnit.eState.ATTACK);
        _battle.Tick();

        var arrows = _recorder.Of(SkillType.EF_TAP_SKILL_BOW_SHOTGUN);
        Assert.Equal(
            [-45, -30, -15, 0, 15, 30, 45],
            arrows.Select(arrow => MathF.Round(BattleMath.FacingOf(arrow.m_LastTargetPos - unit.m_Pos))).Order());
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0.5f, 0, 4)]
    [InlineData(0.5f, 5, 3.3333332f)]
    public void A_slowed_unit_takes_longer_to_jump(float speedDown, float poison, float seconds)
    {
        var unit = Put(_battle.Front, new Vec2(0, -1), TapSkillType.TAP_SKILL_JUMP, row => row.m_TapSkillReactionTime = 1);
        unit.SetPoisonTime(poison, 1, 0, null);
        if (speedDown > 0)
        {
            unit.SetSpeedDownTime(5, speedDown);
        }

        Tap(unit);

        Assert.Equal(Battle_StageUnit.eState.JUMP, unit.m_State);
        Assert.Equal(seconds, unit.JumpTimeMax, 0.0001f);
    }

    [Theory]
    [InlineData(TapSkillType.TAP_SKILL_JUMP_ATTACK, false)]
    [InlineData(TapSkillType.TAP_SKILL_JUMP_ATTACK2, true)]
    public void A_jump_at_an_opponent_hurts_and_may_stun(TapSkillType tap, bool stuns)
    {
        var opponent = Put(_battle.Back, new Vec2(0, 1));
        var card = TestBattle.Card(M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.First(row => row.m_TapSkillType == tap).m_UnitID);
        var unit = TestBattle.Put(_battle.Front, new Vec2(0, -1), card);
        unit.m_TargetUnit = opponent;

        Tap(unit);
        var isStunned = false;
        for (var tick = 0; tick < 60; tick++)
        {
            _battle.Tick();
            isStunned |= opponent.m_StunTime > 0;
        }

        Assert.True(opponent.m_HpNow < opponent.m_HpMax);
        Assert.Equal(stuns, isStunned);
    }

    [Theory]
    [InlineData(TapSkillType.TAP_SKILL_DASHMOVE, SkillType.EF_DASH_AURA)]
    [InlineData(TapSkillType.TAP_SKILL_DASHMOVE_ATTACKRUSH, SkillType.EF_TAPSKILL_RUSH_AURA)]
    [InlineData(TapSkillType.TAP_SKILL_UNIT_TRANSFORM3, SkillType.EF_FLARE_AURA)]
    public void A_dash_or_fuse_that_is_interrupted_leaves_no_aura(TapSkillType tap, SkillType aura)
    {
        Put(_battle.Back, new Vec2(0, 3));
        var unit = Put(_battle.Front, new Vec2(0, -3), tap, row => row.m_TapSkillReactionTime = 3);
        Tap(unit);
        _battle.Tick(3);
        Assert.Contains(_battle.Front.m_BattleSkillList, skill => skill.m_SkillType == aura);

        unit.SetStunTime(1);
        _battle.Tick(80);

        Assert.DoesNotContain(_battle.Front.m_BattleSkillList, skill => skill.m_SkillType == aura);
    }

    [Fact]
    public void The_farthest_friend_gets_the_help()
    {
        var unit = Put(_battle.Front, new Vec2(0, -1), TapSkillType.TAP_SKILL_ATTACK_SPEEDUP_FAR);
        var near = Put(_battle.Front, new Vec2(1, -1));
        var far = Put(_battle.Front, new Vec2(-2, -1));

        Tap(unit);

        Assert.Equal([false, false, true], new[] { unit, near, far }.Select(friend => friend.m_AttackSpeedUpTime > 0));
    }

    [Theory]
    [InlineData(TapSkillType.TAP_SKILL_ATTACK_POWERUP_AREA)]
    [InlineData(TapSkillType.TAP_SKILL_MAGIC_ATTR_POWERUP)]
    public void A_boost_strengthens_nearby_friends(TapSkillType tap)
    {
        var unit = Put(
            _battle.Front,
            new Vec2(0, -1),
            tap,
            row =>
            {
                (row.m_TapSkillRange, row.m_TapSkillAttackDamageRange) = (5, 5);
                (row.m_TapSkillReactionTime, row.m_TapSkillReactionValue) = (4, 1.5f);
            });
        var friend = Put(_battle.Front, new Vec2(0.5f, -1));

        Tap(unit);
        _battle.Tick(3);

        Assert.Equal(1.5f, friend.AttackPowerUpFactor);
    }

    [Fact]
    public void A_provoking_unit_draws_nearby_opponents_then_walks_on()
    {
        var unit = Put(_battle.Front, new Vec2(0, -1), TapSkillType.TAP_SKILL_PROVOCATION);
        var near = Put(_battle.Back, new Vec2(1, -1));
        var far = Put(_battle.Back, new Vec2(0, 3));

        Tap(unit);

        Assert.Equal((unit, true), (near.m_TargetUnit, near.IsProvocation));
        Assert.False(far.IsProvocation);
        Assert.Equal(Battle_StageUnit.eState.STOP, unit.m_State);
        _battle.Tick(92);
        Assert.NotEqual(Battle_StageUnit.eState.STOP, unit.m_State);
    }

    [Fact]
    public void A_diving_unit_reappears_at_its_target()
    {
        var target = Put(_battle.Back, new Vec2(0, 2));
        var unit = PutDiver(new Vec2(0, -1));
        unit.m_TargetUnit = target;
        unit.m_HpNow = unit.m_HpMax / 2;

        Tap(unit);
        _battle.Tick(60);

        Assert.False(unit.IsAlive());
        var successor = Assert.Single(_battle.Front.m_BattleUnitList, other => other.m_UnitInfo.ID == unit.m_UnitInfo.ID);
        Assert.Equal(successor.m_PutPos, target.m_PutPos);
        Assert.Equal(1, successor.m_TapCount);
    }

    [Fact]
    public void A_unit_that_dives_towards_a_wall_stays_on_the_field()
    {
        var unit = PutDiver(new Vec2(2.7f, -1));
        unit.m_CurrentUnitParam.m_TapSkillAttackThrowRange = 10;
        unit.m_StageUnitAnimI.SetRotateFix(90);

        Tap(unit);
        _battle.Tick(90);

        Assert.False(unit.IsAlive());
        Assert.InRange(_battle.Front.m_BattleUnitList[^1].m_Pos.X, 2, 3);
    }

    [Theory]
    [InlineData(TapSkillType.TAP_SKILL_DIVISION, 1, false)]
    [InlineData(TapSkillType.TAP_SKILL_TOWER_TRANSFORM, 0.25f, false)]
    [InlineData(TapSkillType.TAP_SKILL_DIVISION_AND_ITEM_DAMAGE_DOWN, 0.5f, false)]
    [InlineData(TapSkillType.TAP_SKILL_DOPPELGAGER, 1, true)]
    public void Sub_units_replace_their_summoner_or_join_it(TapSkillType tap, float share, bool stays)
    {
        var part = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.First(row =>
            row is { m_PutCount: 1, IsNormalUnit: true, IsKing: false });
        var unit = Put(
            _battle.Front,
            new Vec2(0, -1),
            tap,
            row => (row.m_TapSkillSubUnitID, row.m_TapSkillSubUnitCount) = (part.m_UnitID, 3));
        unit.m_HpNow = unit.m_HpMax / 4;

        Tap(unit);
        _battle.CarryOut(3);

        var parts = _battle.Front.m_BattleUnitList.FindAll(other => other.m_UnitInfo.ID == part.m_UnitID);
        Assert.Equal([share, share, share], parts.Select(other => other.GetHPPer()));
        Assert.Equal(tap == TapSkillType.TAP_SKILL_DIVISION_AND_ITEM_DAMAGE_DOWN, parts[0].m_ItemAttackDownTime > 0);
        Assert.Equal(stays, unit.IsAlive());
    }

    [Fact]
    public void A_called_unit_splits_after_its_jump_although_no_card_calls_it()
    {
        var unit = Put(
            _battle.Front,
            new Vec2(0, -1),
            TapSkillType.TAP_SKILL_JUMP_DIVISION,
            row => (row.m_TapSkillSubUnitID, row.m_TapSkillSubUnitCount) = (GameTables.CalledUnit, 2));

        Tap(unit);
        _battle.CarryOut(100);

        Assert.Equal([1, GameTables.CalledUnit, GameTables.CalledUnit], _battle.Front.m_BattleUnitList.Select(other => other.m_UnitInfo.ID));
    }

    /// <summary>Their levels are all that grows with the skills of these cards. In the end they reach that of the card.</summary>
    [Theory]
    [InlineData(36, 12, 2, 8)]
    [InlineData(36, 20, 5, 20)]
    [InlineData(60, 12, 2, 8)]
    [InlineData(60, 20, 5, 20)]
    public void Units_called_by_a_tap_have_the_level_that_the_units_window_shows(int card, int level, int skill, int expected)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = card, m_ClassID = 3, m_Level = level, m_Skill = skill });
        var unit = TestBattle.Put(_battle.Front, new Vec2(0, -1), info);

        Tap(unit);
        _battle.Tick(60);

        var shown = info.CreateSubUnitInfo(nameof(M_UNIT_PARAM.m_TapSkillSubUnitID));
        var called = _battle.Front.m_BattleUnitList.FindAll(other => other.m_UnitInfo.ID == shown.ID);
        Assert.NotEmpty(called);
        Assert.All(called, other => Assert.Equal((expected, expected), (shown.Level, other.m_UnitInfo.Level)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(0, GameTables.CalledUnit)]
    public void A_party_scatters_whichever_of_its_units_is_tapped(int tapped, int companions = 0)
    {
        var others = _battle.Front.m_BattleUnitList.Count;
        var card = TestBattle.Card(23);
        (card.ParamCalc.m_TapSkillDelayTime, card.ParamCalc.m_SubUnitID) = (0, companions);
        _battle.Front.CmdPartyAddStageUnit(new AddUnitData(card, new Vec2(0, -1)));
        var party = _battle.Front.m_BattleUnitList[others..];
        var next = Put(_battle.Front, new Vec2(1, -1));

        Tap(party[tapped]);

        Assert.All(party, unit => Assert.Equal(unit != party[tapped], unit.m_State == Battle_StageUnit.eState.JUMP));
        Assert.All(party, unit => Assert.True(unit.m_SpeedUpTime > 0));
        Assert.NotEqual(Battle_StageUnit.eState.JUMP, next.m_State);
    }

    [Fact]
    public void A_black_hole_goes_on_swallowing_a_unit_that_transforms()
    {
        var unit = Put(
            _battle.Front, new Vec2(2, -2), TapSkillType.TAP_SKILL_UNIT_TRANSFORM, row => row.m_TapSkillSubUnitID = GameTables.CalledUnit);
        (unit.m_StartPos, unit.m_TargetPos) = (unit.m_Pos, new Vec2(2, -3));
        unit.SetState(Battle_StageUnit.eState.BLACKHOLE);
        _battle.Tick(45);

        Tap(unit);
        _battle.Tick();

        var successor = _battle.Front.m_BattleUnitList[^1];
        Assert.NotEqual(unit, successor);
        Assert.InRange(Vec2.Distance(unit.m_Pos, successor.m_Pos), 0, 0.05f);
    }

    private void Tap(Battle_StageUnit unit) => unit.TapSkillRegist();

    /// <summary>Puts one of the game's own units, as its double comes from the tables.</summary>
    private Battle_StageUnit PutDiver(Vec2 pos)
    {
        var info = TestBattle.Card(M_UNIT_PARAM_DICT.Instance.GetDictionary().Keys.Last());
        info.ParamCalc.m_TapSkillType = TapSkillType.TAP_SKILL_DIVE;
        return TestBattle.Put(_battle.Front, pos, info);
    }

    /// <summary>Puts a unit that waits and uses its tap skill immediately.</summary>
    private static Battle_StageUnit Put(
        Battle_Player player, Vec2 pos, TapSkillType tap = TapSkillType.TAP_SKILL_NONE, Action<M_UNIT_PARAM> change = null) =>
        TestBattle.Put(
            player,
            pos,
            row =>
            {
                (row.m_MoveWaitTime, row.m_HPMaster, row.m_AttackSearchRange, row.m_AttackRange) = (60, 1000, 5, 5);
                (row.m_TapSkillType, row.m_TapSkillDelayTime, row.m_TapSkillAttackThrowRange) = (tap, 0, 10);
                change?.Invoke(row);
            });
}
