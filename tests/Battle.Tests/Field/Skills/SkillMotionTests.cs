using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class SkillMotionTests
{
    private const float TicksPerSecond = 1 / Measure.FixedDeltaTime;

    private readonly TestBattle _battle = new();
    private readonly Battle_StageUnit _caster;

    public SkillMotionTests()
    {
        _caster = TestBattle.Put(_battle.Front, new Vec2(0, -2), row => (row.m_MoveSpeed, row.m_AttackSearchRange) = (0, 12));
        _battle.Tick();
    }

    [Theory]
    [InlineData(AliveType.MOVE, 0, 1.5f)]
    [InlineData(AliveType.HOMING, 0, 1.5f)]
    [InlineData(AliveType.MOVE, 2, 1.5f)]
    public void A_projectile_hits_where_it_lands_however_high_it_flies(AliveType kind, float arc, float seconds)
    {
        var target = PutTarget(new Vec2(0, 1));
        var speed = 2 / Measure.OneGridSize;
        var skill = Cast(target, target.m_Pos, speed, row => (row.m_AliveType, row.m_Parabora) = (kind.ToString(), arc));

        var ticks = 1;
        for (; skill.IsAlive(); ticks++)
        {
            Assert.Equal(0, skill.m_NowPos.X);
            Assert.InRange(skill.m_NowPos.Y, -2, 1);
            _battle.Tick();
        }

        Assert.InRange(ticks, seconds * TicksPerSecond - 1, seconds * TicksPerSecond + 2);
        Assert.Equal(1, skill.m_NowPos.Y, 0.001f);
        _battle.CarryOut();
        Assert.True(target.m_HpNow < target.m_HpMax);
    }

    [Fact]
    public void A_homing_skill_follows_walks_but_not_jumps()
    {
        var target = PutTarget(new Vec2(0, 1));
        var skill = Cast(target, target.m_Pos, 5, row => row.m_AliveType = nameof(AliveType.HOMING));
        target.OutPosChangeDirect(new Vec2(1, 1));
        _battle.Tick();
        Assert.Equal(new Vec2(1, 1), skill.m_LastTargetPos);

        target.OutPosChangeDirect(new Vec2(-2.5f, 1));
        _battle.Tick(100);

        Assert.False(skill.IsAlive());
        Assert.Equal(1, skill.m_NowPos.X, 0.001f);
        Assert.Equal(target.m_HpMax, target.m_HpNow);
    }

    [Fact]
    public void A_boomerang_flies_round_its_target_and_comes_back()
    {
        _caster.m_CurrentUnitParam.m_TapSkillAttackThrowSpeed = 1;
        var skill = _caster.CreateSkill(SkillType.EF_TAP_SKILL_BOOMERANG, _caster, null, new Vec2(0, 1), 1, 1);
        var way = new List<Vec2>();
        while (skill.IsAlive())
        {
            way.Add(skill.m_NowPos);
            _battle.Tick();
        }

        Assert.InRange(way.Count, 29, 31);
        Assert.Equal(1, way.Max(pos => pos.Y), 0.02f);
        Assert.True(way[way.Count / 4].X * way[way.Count * 3 / 4].X < 0);
        Assert.True(Vec2.Distance(skill.m_NowPos, _caster.m_Pos) < 0.01f);
    }

    [Fact]
    public void A_beam_hurts_more_every_second_until_its_target_escapes()
    {
        var target = PutTarget(new Vec2(0, 1));
        _caster.m_TargetUnit = target;
        var skill = Cast(
            target,
            target.m_Pos,
            500,
            row => (row.m_AliveType, row.m_ExtEffect) = (nameof(AliveType.BEAM), [new EffectInfo { name = "hit_fire01a" }]));
        var losses = new List<float>();
        foreach (var ticks in (int[])[InputDelay.Ticks + 1, 31, 31])
        {
            var before = target.m_HpNow;
            _battle.Tick(ticks);
            losses.Add(before - target.m_HpNow);
        }

        Assert.Equal([50, 60, 70], losses);
        target.m_CurrentUnitParam.m_Size = 10;
        target.OutPosChangeDirect(new Vec2(0, 4));
        _battle.Tick(2);
        Assert.False(skill.IsAlive());
        Assert.Null(_caster.m_TargetUnit);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.5f, 15)]
    public void A_stationary_skill_ends_after_its_time(float seconds, int ticks)
    {
        var skill = Cast(null, Vec2.Zero, 0, row => (row.m_AliveTimeType, row.m_AliveTime) = (seconds == 0 ? 0 : 1, seconds));

        _battle.Tick(ticks - 1);
        Assert.True(skill.IsAlive());
        _battle.Tick();
        Assert.False(skill.IsAlive());
    }

    [Fact]
    public void A_stationary_skill_with_a_lasting_effect_hits_every_three_seconds()
    {
        var target = PutTarget(new Vec2(0, 3));
        TestSkill.Cast(_caster, target.m_Pos, target, target.m_Pos, 1, 0, row =>
        {
            (row.m_AliveTimeType, row.m_AliveTime, row.m_ContinuationExec) = (1, 0.5f, true);
            row.m_HitEffect = [new EffectInfo { name = "hit_fire01a", finish_stop = false }];
        });

        _battle.CarryOut(20);
        Assert.Equal(50, target.m_HpMax - target.m_HpNow);
        _battle.Tick((int)(6 * TicksPerSecond));
        Assert.Equal(150, target.m_HpMax - target.m_HpNow);
    }

    [Fact]
    public void An_effect_can_follow_its_skill()
    {
        var skill = Cast(null, new Vec2(0, 2), 5, row =>
        {
            (row.m_AliveType, row.m_TargetTeam, row.m_ContinuationExec) = (nameof(AliveType.MOVE), nameof(eTeamType.MY), true);
            row.m_HitEffect = [new EffectInfo { name = "hit_fire01a", continuationPos = EffectInfo.FollowsSkill }];
        });
        var effect = Enumerable.Range(0, 9).Select(skill.GetEffect).Last(effect => effect is not null);

        _battle.Tick(10);

        Assert.NotEqual(_caster.m_Pos, skill.m_NowPos);
        Assert.Equal(skill.m_NowPos, effect.m_Pos.Ground);
    }

    private Battle_StageUnit PutTarget(Vec2 pos) =>
        TestBattle.Put(_battle.Back, pos, row => (row.m_MoveSpeed, row.m_HPMaster, row.m_AttackSearchRange) = (0, 1000, 0));

    private Battle_StageSkill Cast(Battle_StageUnit target, Vec2 at, float speed, Action<M_SKILL_DATA> change) =>
        TestSkill.Cast(_caster, _caster.m_Pos, target, at, 1, speed, change);
}
