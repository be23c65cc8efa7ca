using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class DamageTests
{
    private readonly TestBattle _battle = new();

    public DamageTests()
    {
        _battle.Tick();
    }

    [Theory]
    [InlineData(0.9f, 10)]
    [InlineData(3, 7)]
    [InlineData(3.7f, 7)]
    public void A_hit_takes_whole_points_when_its_command_arrives(float damage, float left)
    {
        var unit = Put(_battle.Front, 0, hp: 10);

        Hit(unit, damage);
        _battle.Tick(InputDelay.Ticks);
        Assert.Equal(10, unit.m_HpNow);
        _battle.Tick();

        Assert.Equal(left, unit.m_HpNow);
    }

    [Fact]
    public void Hits_dont_change_how_long_a_unit_takes_to_die()
    {
        var attacker = Put(_battle.Back, 3);
        var unit = Put(_battle.Front, 0, hp: 10);

        unit.SetDamage(10.7f, HitFlags.Ordinary, attacker, 900001);
        Assert.True(unit.m_DeadNotice);
        Assert.Equal(11, attacker.m_BattleInfoUnit.m_DamagePoint);

        var ticks = 0;
        for (; unit.IsAlive() && ticks < 100; ticks++)
        {
            Hit(unit, 5);
            unit.SetForceDamage(5, HitFlags.Ordinary, force: false);
            _battle.Tick();
        }

        Assert.Equal(Battle_StageUnitAnim.DeathAnimTicks + 3 + InputDelay.Ticks, ticks);
        Assert.DoesNotContain(unit, _battle.Front.m_BattleUnitList);
        Assert.False(_battle.Context.EndOfTheMatch);
    }

    [Fact]
    public void Damage_counts_for_a_vanished_attacker()
    {
        var carrier = Put(_battle.Back, 3);
        carrier.Vanish();
        _battle.CarryOut(2);
        Assert.False(carrier.IsAlive());

        Put(_battle.Front, 0, hp: 100).SetDamage(30, HitFlags.Ordinary, carrier, 900001);

        Assert.Equal(30, carrier.m_BattleInfoUnit.m_DamagePoint);
    }

    [Fact]
    public void A_unit_about_to_be_healed_keeps_a_hit_point()
    {
        var unit = Put(_battle.Front, 0, hp: 10);
        unit.m_Healer = _battle.FrontKing;

        Hit(unit, 50);
        _battle.CarryOut();
        Assert.Equal(1, unit.m_HpNow);
        Assert.False(unit.m_DeadNotice);

        unit.SetHeal(100);
        _battle.CarryOut();
        Assert.Equal(10, unit.m_HpNow);
        Assert.False(unit.m_HealTargetFlg || unit.m_DeadNotice);
    }

    [Fact]
    public void Commands_lost_with_a_connection_expire_or_are_repeated()
    {
        var (hit, vanished, healed) = (Put(_battle.Front, 0, hp: 10), Put(_battle.Front, 1, hp: 10), Put(_battle.Front, 2, hp: 10));
        Hit(hit, 50);
        vanished.Vanish();
        healed.m_Healer = _battle.FrontKing;
        healed.SetSigaHeal(5);
        _battle.Front.m_SyncPlayer.m_CommandList.Clear();

        _battle.Tick(29);
        Assert.True(hit.m_DeadNotice && vanished.IsAlive() && healed.m_HealTargetFlg);
        _battle.CarryOut(5);

        Assert.False(hit.m_DeadNotice || healed.m_HealTargetFlg);
        Assert.Equal(10, hit.m_HpNow);
        Assert.False(vanished.IsAlive());
    }

    [Fact]
    public void A_unit_that_never_had_hit_points_leaves_after_a_second()
    {
        var unit = Put(_battle.Front, 0, hp: 0);
        _battle.Tick(30);
        Assert.True(unit.IsAlive());

        _battle.CarryOut(3);
        Assert.False(unit.IsAlive());
    }

    [Fact]
    public void The_first_substitute_in_range_takes_the_hit()
    {
        var victim = Put(_battle.Front, 0);
        Action<M_UNIT_PARAM> standsIn = row =>
            (row.m_SecondAttackType, row.m_SecondAttackRange) = (SecondAttackType.EF_SECOND_ATTACK_SUBSTITUTION, 5);
        var tooFar = TestBattle.Put(_battle.Front, new Vec2(2.5f, -2), standsIn);
        var first = TestBattle.Put(_battle.Front, new Vec2(1, -2), standsIn);
        var second = TestBattle.Put(_battle.Front, new Vec2(0.5f, -2), standsIn);

        Hit(victim, 7);
        _battle.CarryOut();

        Assert.Equal([0, 0, 7, 0], new[] { victim, tooFar, first, second }.Select(unit => unit.m_HpMax - unit.m_HpNow));
    }

    [Theory]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    [InlineData(false, false, true)]
    public void No_status_stops_a_unit_from_vanishing(bool isStone, bool isGhost, bool isHealTarget)
    {
        var unit = Put(_battle.Front, 0);
        unit.m_StoneTime = isStone ? 5 : 0;
        unit.m_GhostTime = isGhost ? 5 : 0;
        unit.m_Healer = isHealTarget ? _battle.FrontKing : null;

        unit.Vanish();
        _battle.CarryOut(2);

        Assert.False(unit.IsAlive());
    }

    [Theory]
    [InlineData(false, eFieldSide.BACK)]
    [InlineData(true, eFieldSide.NUM)]
    public void Only_the_fall_of_both_kings_is_a_draw(bool bothFall, eFieldSide winner)
    {
        var unit = Put(_battle.Front, 0, hp: 10);
        Hit(unit, 10);
        Hit(_battle.FrontKing, 4000);
        if (bothFall)
        {
            Hit(_battle.BackKing, 4000);
        }

        _battle.CarryOut(Battle_StageUnitAnim.DeathAnimTicks + InputDelay.Ticks + 5);

        Assert.True(_battle.Context.EndOfTheMatch);
        Assert.Equal(winner, _battle.Context.m_WinnerPlayerSide);
    }

    [Theory]
    [InlineData(true, 3, 2.75f)]
    [InlineData(true, 5, -2.75f)]
    [InlineData(false, 3, -2.75f)]
    [InlineData(false, 5, 2.75f)]
    public void A_fallen_tower_opens_the_lane_beside_it(bool isFront, int unitID, float laneX)
    {
        var player = isFront ? _battle.Front : _battle.Back;
        var lane = new Vec2(laneX, isFront ? -4.5f : 4.5f);
        var post = _battle.Context.GetPost(player.GetFieldSide(), unitID == 3 ? eJobTitle.HEALER : eJobTitle.GUARD);
        var tower = TestBattle.Put(player, post, row => (row.m_UnitID, row.m_TowerUnit) = (unitID, 1));
        Assert.True(IsClosed(lane));

        tower.Kill();
        _battle.Tick(Battle_StageUnitAnim.DeathAnimTicks + 2);

        Assert.False(IsClosed(lane));
        Assert.True(IsClosed(-lane));
    }

    [Fact]
    public void Units_deployed_together_stand_in_rows()
    {
        var front = new SubUnitGrid(5, 1, isFrontTeam: true);
        var back = new SubUnitGrid(5, 1, isFrontTeam: false);

        Assert.Equal(
            [new Vec2(-0.5f, 1), new Vec2(0.5f, 1), new Vec2(-1, 0), new Vec2(0, 0), new Vec2(1, 0)],
            Enumerable.Range(0, 5).Select(i => front[i]));
        Assert.All(Enumerable.Range(0, 5), i => Assert.Equal(-front[i], back[i]));
        Assert.Equal(new Vec2(-0.5f, 0.5f), new SubUnitGrid(4, 1, true)[0]);
        Assert.Equal(new Vec2(0.5f, 0.5f), new SubUnitGrid(4, 1, true, shiftsFullRow: true)[0]);
    }

    private static Battle_StageUnit Put(Battle_Player player, float x, int hp = 500) =>
        TestBattle.Put(player, new Vec2(x, player.GetFieldSide() == eFieldSide.FRONT ? -2 : 2), row => row.m_HPMaster = hp);

    private static void Hit(Battle_StageUnit unit, float damage) => unit.SetDamage(damage, HitFlags.Ordinary, null, 0);

    private bool IsClosed(Vec2 place)
    {
        var world = _battle.Context.GroundWorld;
        var probe = world.CreateObject(new zuP2DObjectDefine());
        var circle = probe.CreateFixture(new zuP2DCircleDef { m_Radius = 0.1f });
        probe.SetMass(1, false);
        probe.SetTransform(place);
        world.Update(1);
        var isPushed = probe.GetPosition() != place;
        probe.DestroyFixture(circle);
        world.DestroyBody(probe);
        return isPushed;
    }
}
