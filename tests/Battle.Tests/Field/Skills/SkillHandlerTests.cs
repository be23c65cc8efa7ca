using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class SkillHandlerTests
{
    private static readonly Dictionary<SkillExec, Func<Battle_StageUnit, float>> Statuses = new()
    {
        [SkillExec.SetPoisonTime] = unit => unit.m_PoisonTime,
        [SkillExec.SetSleepTime] = unit => unit.m_SleepTime,
        [SkillExec.SetParalysisTime] = unit => unit.m_ParalysisTime,
        [SkillExec.SetConfusionTime] = unit => unit.m_ConfusionTime,
        [SkillExec.SetItemConfusionTime] = unit => unit.m_ConfusionTime,
        [SkillExec.SetSpeedDownTime] = unit => unit.m_SpeedDownTime,
        [SkillExec.SetStunTime] = unit => unit.m_StunTime,
        [SkillExec.SetStoneTime] = unit => unit.m_StoneTime,
        [SkillExec.SetAttackPowerUpTime] = unit => unit.m_AttackPowerUpTime,
        [SkillExec.SetDefencePowerUpTime] = unit => unit.m_DefenceUpTime,
        [SkillExec.SetAttackPowerDownTime] = unit => unit.m_AttackPowerDownTime,
        [SkillExec.SetAttackSpeedUpTime] = unit => unit.m_AttackSpeedUpTime,
        [SkillExec.SetTapAttackSpeedUpTime] = unit => unit.m_AttackSpeedUpTime,
        [SkillExec.SetAttackSpeedDownTime] = unit => unit.m_AttackSpeedDownTime,
        [SkillExec.SetTapAttackSpeedDownTime] = unit => unit.m_AttackSpeedDownTime,
        [SkillExec.SetMoveSpeedUpTime] = unit => unit.m_SpeedUpTime,
        [SkillExec.SetContinuationDamageTime] = unit => unit.m_ContinuationDamageTime,
        [SkillExec.SetHealTime] = unit => unit.m_HealTime
    };

    private readonly SkillRecorder _recorder = new();
    private readonly TestBattle _battle;
    private readonly Battle_StageUnit _caster;
    private readonly Battle_StageUnit _target;

    public SkillHandlerTests()
    {
        _battle = new TestBattle(show: _recorder);
        _caster = Put(_battle.Front, -1);
        _target = Put(_battle.Back, 1);
        _battle.Tick();
    }

    public static TheoryData<SkillExec> StatusNames => new(Statuses.Keys);

    public static TheoryData<SkillExec> AllNames => new(Enum.GetValues<SkillExec>());

    [Theory]
    [MemberData(nameof(StatusNames))]
    public void A_status_lasts_as_long_as_its_caster_defines(SkillExec exec)
    {
        Cast(row => row.m_FinishExecFunc = [TestSkill.Func(exec)]);
        _battle.Tick();

        Assert.Equal(5, Statuses[exec](_target), 0.05f);
    }

    [Theory]
    [MemberData(nameof(AllNames))]
    public void Every_skill_function_runs_in_every_phase(SkillExec exec)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = M_UNIT_PARAM_DICT.Instance.GetDictionary().Keys.Last() });
        info.ParamCalc.m_SubUnitID = info.ID;
        var caster = TestBattle.Put(_battle.Front, new Vec2(0, -1), info);
        FuncInfo[] functions = [TestSkill.Func(exec)];

        TestSkill.Cast(
            caster,
            _target.m_Pos,
            _target,
            _target.m_Pos,
            1,
            0,
            row =>
            {
                row.m_LinkSkill = [.. Enumerable.Repeat(new LinkSkillInfo { name = nameof(SkillType.ATTACK_BOW) }, 2)];
                row.m_StartEffect = row.m_ExtEffect = [new EffectInfo { name = "burst_fire01a" }];
                row.m_ContinuationExec = true;
                row.m_ContinuationExecFunc = row.m_FinishExecFunc = row.m_LastExecFunc = functions;
            });
        _battle.Tick(30);

        Assert.All(
            _battle.Context.Players.SelectMany(player => player.m_BattleUnitList),
            unit => Assert.True(float.IsFinite(unit.m_Pos.X + unit.m_Pos.Y + unit.m_HpNow)));
    }

    [Theory]
    [InlineData(SkillExec.Hiding)]
    [InlineData(SkillExec.APPEAR_ATTACK)]
    public void A_skill_that_calls_a_unit_ends_like_others_if_its_caster_has_none(SkillExec exec)
    {
        var skill = Cast(row => row.m_FinishExecFunc = [TestSkill.Func(exec)]);
        _battle.Tick(5);

        Assert.False(skill.IsAlive());
        Assert.Equal([_battle.FrontKing, _caster], _battle.Front.m_BattleUnitList);
    }

    [Theory]
    [InlineData(SkillExec.TAP_ZANTETSU_KEN, 1000, 500)]
    [InlineData(SkillExec.TAP_ZANTETSU_KEN, 1, 1)]
    [InlineData(SkillExec.SetItemConfusionTime, 1000, 500)]
    [InlineData(SkillExec.SetItemConfusionTime, 1, 1)]
    [InlineData(SkillExec.Drain, 1000, 500)]
    public void Some_skills_take_half_of_the_health_left(SkillExec exec, float before, float after)
    {
        _target.m_HpNow = before;

        Cast(row => row.m_FinishExecFunc = [TestSkill.Func(exec)]);
        _battle.CarryOut(3);

        Assert.Equal(after, _target.m_HpNow);
    }

    [Fact]
    public void Drained_life_flies_to_the_caster()
    {
        _caster.m_HpNow = 100;

        Cast(row => row.m_FinishExecFunc = [TestSkill.Func(SkillExec.Drain)]);
        _battle.Tick(3);
        Assert.Equal(100, _caster.m_HpNow);
        _battle.CarryOut(30);

        Assert.Equal(600, _caster.m_HpNow);
    }

    [Fact]
    public void Each_arrow_draws_three_random_numbers()
    {
        SkillType[] arrows = [SkillType.ATTACK_BOW_RANGE_MASTER, SkillType.ATTACK_BOW_RANGE_SUB];
        Cast(
            row =>
            {
                row.m_FinishExecFunc = [];
                row.m_LastExecFunc = [TestSkill.Func(SkillExec.MultipleBow)];
                row.m_LinkSkill = [.. arrows.Select(arrow => new LinkSkillInfo { name = arrow.ToString() })];
            });
        _battle.Tick();
        var dice = _battle.Context.Random.State;

        var other = new TestBattle();
        for (var i = 0; i < 12; i++)
        {
            other.Context.Random.Rand();
        }

        Assert.Equal(other.Context.Random.State, dice);
        Assert.Single(_recorder.Of(SkillType.ATTACK_BOW_RANGE_MASTER));
        Assert.Empty(_recorder.Of(SkillType.ATTACK_BOW_RANGE_SUB));
        _battle.Tick(22);
        Assert.Equal(4, _recorder.Of(SkillType.ATTACK_BOW_RANGE_SUB).Count());
    }

    [Fact]
    public void A_mirror_reflects_projectiles_with_more_damage()
    {
        _target.SetReflectionTime(10);
        TestSkill.Cast(
            _caster,
            _caster.m_Pos,
            _target,
            _target.m_Pos,
            2.5f,
            10,
            row =>
            {
                row.m_AliveType = nameof(AliveType.MOVE);
                row.m_ContinuationExec = true;
                row.m_ContinuationExecFunc = [TestSkill.Func(SkillExec.Reflection)];
            });
        _battle.Tick(60);

        Assert.Equal(_target.m_HpMax, _target.m_HpNow);
        Assert.Equal(75, _caster.m_HpMax - _caster.m_HpNow);
    }

    [Fact]
    public void Effects_of_first_and_last_hits_play_on_without_the_skill()
    {
        Cast(row =>
        {
            row.m_StartHitEffect = [new EffectInfo { name = "start" }];
            row.m_LandingEffect = [new EffectInfo { name = "landing" }];
            row.m_HitEffect = [new EffectInfo { name = "hit" }];
        });
        _battle.Tick();

        Assert.Equal(["start", "landing", "hit"], _recorder.FreeEffects);
    }

    private Battle_StageSkill Cast(Action<M_SKILL_DATA> change) =>
        TestSkill.Cast(_caster, _target.m_Pos, _target, _target.m_Pos, 1, 0, change);

    private static Battle_StageUnit Put(Battle_Player player, float y) =>
        TestBattle.Put(
            player,
            new Vec2(0, y),
            row =>
            {
                (row.m_MoveWaitTime, row.m_HPMaster) = (60, 1000);
                (row.m_SkillReactionTime, row.m_SkillReactionValue, row.m_SkillDamageTiming, row.m_SkillDamageValue) = (5, 0.5f, 1, 10);
            });
}
