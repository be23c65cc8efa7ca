using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Traps and forces of nature on a story's battlefield.</summary>
public sealed class GimmickTests
{
    private static readonly GimmickPos[] Middle = [new GimmickPos { X = 0, Y = 0 }];

    [Fact]
    public void A_damage_floor_warns_hurts_and_pauses()
    {
        var battle = Battle(new GimmickInfo
        {
            GimmickType = eGimmickType.FLOOR_DAMAGE, POS = Middle, Range = 2, Damage = 10,
            StartTimming = 5, StandByTimming = 10, Notice = 2, ExecTimming = 3
        });
        var unit = TestBattle.Put(battle.Front, Vec2.Zero, row => (row.m_MoveSpeed, row.m_AttackSearchRange) = (0, 0));
        var floor = battle.Back.m_BattleSkillList.Find(skill => skill.m_SkillType == SkillType.EF_GIMMICK_FLOOR_DAMAGE_A);
        Assert.Null(floor);

        var changes = new List<(int Second, bool Omen, bool IsActive)> { (0, false, false) };
        for (var tick = 1; tick < 40 * 30; tick++)
        {
            battle.Tick();
            floor ??= battle.Back.m_BattleSkillList.Find(skill => skill.m_SkillType == SkillType.EF_GIMMICK_FLOOR_DAMAGE_A);
            var now = (floor.GetEffect(0).m_Omen, floor.m_IsFloorActive);
            if (now != (changes[^1].Omen, changes[^1].IsActive))
            {
                changes.Add(((int)(tick * Measure.FixedDeltaTime), now.Item1, now.Item2));
            }
        }

        Assert.Equal(
            [(0, false, false), (13, true, false), (15, false, true), (18, false, false), (36, true, false), (38, false, true)], changes);
        Assert.InRange(unit.m_HpMax - unit.m_HpNow, 20, 70);
    }

    [Fact]
    public void Balls_fall_on_alternate_diagonals_and_hit_units_there()
    {
        var battle = Battle(new GimmickInfo
        {
            GimmickType = eGimmickType.IRON_BALL, POS = [new GimmickPos { X = 1.5f, Y = 2 }], Range = 2, Damage = 100,
            StandByTimming = 5, Notice = 1
        });
        Vec2[] spots = [new(1.5f, 2), new(-1.5f, -2), new(-1.5f, 2), new(1.5f, -2)];
        var units = Array.ConvertAll(
            spots, spot => TestBattle.Put(battle.Front, spot, row => (row.m_MoveSpeed, row.m_AttackSearchRange) = (0, 0)));

        battle.Tick(4 * 30);
        Assert.False(battle.Context.GimmickList[0].IsFirstExec);
        battle.Tick(3 * 30);
        Assert.True(battle.Context.GimmickList[0].IsFirstExec);
        Assert.Equal([400, 400, 500, 500], units.Select(unit => unit.m_HpNow));
        battle.Tick(5 * 30);
        Assert.Equal([400, 400, 400, 400], units.Select(unit => unit.m_HpNow));
    }

    [Theory]
    [InlineData(1, -1, -1)]
    [InlineData(2, -1, 0)]
    [InlineData(3, 0, -1)]
    [InlineData(4, 1, 0)]
    [InlineData(5, 0, 1)]
    public void Wind_pushes_walkers_along_the_lanes(int pattern, int left, int right)
    {
        var pictures = new SkillRecorder();
        var battle = Battle(
            pictures, new GimmickInfo { GimmickType = eGimmickType.WIND, GimmickSubNo = pattern, StandByTimming = 1, Power = 0.05f });
        battle.Front.m_MoveStop = battle.Back.m_MoveStop = true;
        var units = Array.ConvertAll(
            new[] { -2, 2 },
            x => TestBattle.Put(battle.Front, new Vec2(x, 0), row => (row.m_WindSensitive, row.m_AttackSearchRange) = (1, 0)));
        var tower = TestBattle.Put(battle.Front, new Vec2(-1, 0), row => (row.m_MoveSpeed, row.m_WindSensitive) = (0, 1));

        battle.Tick(4 * 30);

        Assert.Equal([left, right], units.Select(unit => MathF.Sign(unit.m_Pos.Y)));
        Assert.Equal(0, tower.m_Pos.Y);
        Assert.Equal([left, right], new[] { -1, 1 }.Select(ShownAt));

        int ShownAt(int side) => IsAt(side, SkillType.EF_GIMMICK_WIND_UP) ? 1 : IsAt(side, SkillType.EF_GIMMICK_WIND_DOWN) ? -1 : 0;

        bool IsAt(int side, SkillType wind) => pictures.Of(wind).Any(picture => MathF.Sign(picture.m_NowPos.X) == side);
    }

    [Fact]
    public void Wind_without_a_pause_blows_at_full_strength()
    {
        var battle = Battle(new GimmickInfo { GimmickType = eGimmickType.WIND, GimmickSubNo = 1, Power = 0.01f });
        var unit = TestBattle.Put(battle.Front, Vec2.Zero, row => row.m_WindSensitive = 1);

        battle.Tick(100);

        Assert.True(float.IsFinite(unit.m_Pos.Y));
    }

    [Fact]
    public void A_story_can_stop_the_king_and_resize_its_area()
    {
        var battle = Battle(
            new GimmickInfo { GimmickType = eGimmickType.KING_DONT_MOVE },
            new GimmickInfo { GimmickType = eGimmickType.KING_AREA_SCALE, Range = 1.5f });

        battle.Tick(2);

        Assert.True(battle.Context.m_KingMoveFirstMoveFlg);
        Assert.Equal((1.5f, 1), (battle.Front.m_KingAreaRangeScale, battle.Back.m_KingAreaRangeScale));
    }

    private static TestBattle Battle(params GimmickInfo[] gimmicks) => Battle(null, gimmicks);

    private static TestBattle Battle(IBattleShow show, params GimmickInfo[] gimmicks) =>
        new(new BattleSettings { BattleType = eBattleType.STORY, Gimmicks = gimmicks }, show);
}
