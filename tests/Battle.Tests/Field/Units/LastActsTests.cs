using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Effects of falling units, and how bosses leave and return.</summary>
public sealed class LastActsTests
{
    private const int DeathTicks = Battle_StageUnitAnim.DeathAnimTicks + 3;

    private readonly TestBattle _battle = new(new BattleSettings { BattleType = eBattleType.STORY });

    public LastActsTests()
    {
        _battle.Tick();
    }

    [Theory]
    [InlineData(DeadSkillType.DEADATTACK_FREEZE, true, true)]
    [InlineData(DeadSkillType.DEADATTACK_POISON, true, true)]
    [InlineData(DeadSkillType.DEADATTACK_STONE, true, false)]
    public void A_death_skill_hits_the_opponents_nearby(DeadSkillType type, bool hitsWalker, bool hitsFlyer)
    {
        var unit = Put(_battle.Front, Vec2.Zero, row =>
        {
            row.m_DeadSkillType = type;
            (row.m_DeadSkillRange, row.m_DeadSkillReactionTime, row.m_DeadSkillReactionValue) = (4, 9, 0.5f);
        });
        var walker = Put(_battle.Back, new Vec2(0, 1));
        var flyer = Put(_battle.Back, new Vec2(1, 0), row => row.m_MoveType = MoveType.SKY);
        var distant = Put(_battle.Back, new Vec2(0, 3));

        unit.Kill();
        _battle.Tick(DeathTicks);

        Assert.Equal(hitsWalker, IsStruck(walker));
        Assert.Equal(hitsFlyer, IsStruck(flyer));
        Assert.False(IsStruck(distant));
    }

    [Fact]
    public void A_curse_pauses_while_no_boss_is_alive()
    {
        var cursed = Put(_battle.Front, new Vec2(0, -2));
        var boss = PutBoss(900002, new Vec2(0, 3));
        cursed.SetDeathPronouncement(1);
        _battle.Tick(10);
        var left = cursed.m_DeathPronouncementTime;
        Assert.InRange(left, 0.6f, 0.7f);

        boss.Kill();
        _battle.CarryOut(60);
        Assert.False(cursed.IsFalling);

        PutBoss(900003, new Vec2(0, 3));
        _battle.CarryOut(2 * DeathTicks);
        Assert.False(cursed.IsAlive());
    }

    /// <summary>Only the first five have a place in the list of fallen leaders.</summary>
    [Fact]
    public void The_sixth_boss_of_a_stage_falls_too()
    {
        _battle.Back.PutBoss(5, new BossInfo { ID = GameTables.CalledUnit, Y = 3 });
        var boss = _battle.Back.m_BattleUnitList[^1];

        boss.Kill();
        _battle.Tick(DeathTicks);

        Assert.False(boss.IsAlive());
    }

    [Fact]
    public void The_guards_of_a_fallen_king_fall_too_but_its_boss_fights_on()
    {
        var guard = Put(_battle.Back, new Vec2(2, 4), row => (row.m_UnitID, row.m_TowerUnit) = (5, 1));
        var boss = PutBoss(900002, new Vec2(0, 3));
        _battle.BackKing.Kill();
        _battle.CarryOut(2 * DeathTicks);

        Assert.False(guard.IsAlive());
        Assert.False(_battle.Context.EndOfTheMatch);

        boss.Kill();
        _battle.Tick(DeathTicks + 1);
        Assert.Equal(eFieldSide.FRONT, _battle.Context.m_WinnerPlayerSide);
    }

    [Fact]
    public void A_wounded_boss_flees_off_the_far_end()
    {
        var boss = PutBoss(900002, new Vec2(1, 3));
        (boss.m_Boss.EscapeFlg, boss.m_Boss.EscapeSpeed) = (true, 3);

        boss.SetDamage(360, HitFlags.Ordinary, null, 0);
        _battle.CarryOut(10);
        Assert.Equal(Battle_StageUnit.eState.ESCAPE, boss.m_State);
        _battle.Tick(250);

        Assert.False(boss.IsAlive());
        Assert.True(boss.m_Pos.Y > 6);
    }

    [Fact]
    public void A_boss_revives_its_partner_where_it_fell()
    {
        var survivor = PutBoss(10010008, new Vec2(-1, 3));
        survivor.m_Boss.AI = 3;
        var fallen = PutBoss(10010021, new Vec2(1, 3));
        _battle.Back.m_EntryUnitList.Add(fallen.m_UnitInfo);

        fallen.Kill();
        _battle.Tick(DeathTicks + 145);
        Assert.DoesNotContain(_battle.Back.m_BattleUnitList, unit => unit.m_UnitInfo.ID == 10010021);
        _battle.Tick(20);

        var revived = Assert.Single(_battle.Back.m_BattleUnitList, unit => unit.m_UnitInfo.ID == 10010021);
        Assert.Equal(fallen.m_Pos, revived.m_PutPos);
        Assert.Equal(2, revived.m_Boss.AI);
    }

    private static bool IsStruck(Battle_StageUnit unit) => unit.m_FreezeTime > 0 || unit.m_PoisonTime > 0 || unit.m_StoneTime > 0;

    private static Battle_StageUnit Put(Battle_Player player, Vec2 pos, Action<M_UNIT_PARAM> change = null) =>
        TestBattle.Put(
            player,
            pos,
            row =>
            {
                (row.m_MoveSpeed, row.m_AttackSearchRange, row.m_AttackRange) = (0, 0, 0);
                change?.Invoke(row);
            });

    private Battle_StageUnit PutBoss(int unitID, Vec2 pos) =>
        Put(_battle.Back, pos, row => (row.m_UnitID, row.m_BossUnit, row.m_MoveSpeed) = (unitID, 1, 0.5f));
}
