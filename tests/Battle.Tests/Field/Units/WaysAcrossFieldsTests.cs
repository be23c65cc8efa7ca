using System.Xml.Linq;
using Quillmoor.ContentBuilder;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Moves units of every size across the game's own fields.</summary>
public sealed class WaysAcrossFieldsTests
{
    private const int LongestRest = 75;
    private const float LeastWay = 0.067f;
    private const float LongestWalk = 1800;

    public static TheoryData<string> Fields =>
        new(Directory.GetFiles(Path.Combine(ProjectFolder.Content, "stages"), "*.txt").Select(Path.GetFileNameWithoutExtension));

    /// <summary>Every boss, with the number of its field.</summary>
    public static TheoryData<int, int> Bosses
    {
        get
        {
            var data = new TheoryData<int, int>();
            OpponentLayout[] others = [M_TAG_MATCH_DATA_DICT.Instance.Find(1), M_EVENT_DURN_DICT.Instance.Find(0)];
            var bosses = M_STORY_BATTLE_STAGE_DICT.Instance.GetDictionary().Values.Concat(others)
                .SelectMany(opponent => opponent.BOSS.Select(boss => (opponent.StageID, boss.ID)));
            foreach (var (stageID, bossID) in bosses.Distinct())
            {
                data.Add(stageID, bossID);
            }

            return data;
        }
    }

    [Theory]
    [MemberData(nameof(Fields))]
    public void No_unit_gets_stuck_on_the_way_to_a_tower(string id)
    {
        var field = Read(id);
        var bodies = Walkers.Select(row => (row.m_CollisionSize, row.m_MoveSpeed)).Distinct();

        var standing = from body in bodies
                       from side in (eFieldSide[])[eFieldSide.FRONT, eFieldSide.BACK]
                       from tower in (eJobTitle[])[eJobTitle.KING, eJobTitle.HEALER, eJobTitle.GUARD]
                       from x in (float[])[-2.4f, -1.2f, 0, 1.2f, 2.4f]
                       from y in (float[])[-4.5f, -2.7f, -0.9f]
                       let start = side == eFieldSide.FRONT ? new Vec2(x, y) : new Vec2(-x, -y)
                       let place = FindStuckPosition(field, body, side, start, tower)
                       where place is not null
                       select $"{body} from {start} to the {tower} stands at {place}";
        Assert.Empty(standing);
    }

    [Theory]
    [MemberData(nameof(Bosses))]
    public void A_king_can_hide_from_nobody(int stageID, int bossID)
    {
        var field = Read($"{stageID:D3}");
        var hunters = Walkers.OrderBy(row => row.m_AttackRange).DistinctBy(row => row.m_CollisionSize).Select(row => row.m_UnitID);
        var hidden = from hunter in hunters.Prepend(bossID).Distinct()
                     from x in Enumerable.Range(-5, 11)
                     from y in Enumerable.Range(1, 8)
                     let place = FindHiddenKing(field, hunter, new Vec2(x, -y) * 0.55f)
                     where place is not null
                     select $"{hunter} doesn't reach the king at {place}";
        Assert.Empty(hidden);
    }

    [Theory]
    [MemberData(nameof(Fields))]
    public void Nobody_stands_before_an_obstacle_for_long(string id)
    {
        var field = Read(id);
        Assert.Empty(Enumerable.Range(1, 20).SelectMany(seed => FindStanding(field, seed)));
    }

    [Theory]
    [MemberData(nameof(Fields))]
    public void Archers_shoot_whoever_hovers_over_an_obstacle(string id)
    {
        var field = Read(id);
        foreach (var (x1, y1, x2, y2) in field.Obstacles)
        {
            var battle = new TestBattle(SettingsFor(field));
            var flyer = TestBattle.Put(battle.Back, new Vec2((x1 + x2) / 2, (y1 + y2) / 2), row =>
                (row.m_MoveType, row.m_MoveSpeed, row.m_AttackSearchRange, row.m_HPMaster) = (MoveType.SKY, 0, 0, 5000));
            TestBattle.Put(battle.Front, new Vec2(0, -3), row =>
                (row.m_AttackType, row.m_AttackSearchRange, row.m_AttackRange) = (AttackType.ALL, 12, 3));
            battle.Tick(600);
            Assert.True(flyer.m_HpNow < flyer.m_HpMax, $"nobody shot the flyer at {flyer.m_Pos}");
        }
    }

    private static IEnumerable<M_UNIT_PARAM> Walkers => M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
        .Where(row => row.m_MoveType != MoveType.SKY && row.m_TowerUnit == 0 && row.m_MoveSpeed > 0);

    private static StageLayout Read(string id)
    {
        var recipe = new StageRecipe(id, File.ReadAllText(Path.Combine(ProjectFolder.Content, $"stages/{id}.txt")));
        return StageLayout.Read(XElement.Parse(StageDocument.Write([recipe])).Element("BgData"));
    }

    private static BattleSettings SettingsFor(StageLayout field, int seed = 1) =>
        new() { Seed = (uint)seed, Obstacles = field.Obstacles, RoutePoints = field.RoutePoints };

    /// <summary>
    /// Lets the computer play, and finds walkers that hardly leave a place at an obstacle. Slow ones take longer to squeeze past others, and
    /// whoever is paralysed or asleep isn't stuck.
    /// </summary>
    private static IEnumerable<string> FindStanding(StageLayout field, int seed)
    {
        const float longestStay = 5;
        const float leastWay = 0.12f;
        const float beside = 0.12f;
        var battle = new ComputerBattle(SettingsFor(field, seed), 1, RandomDecks.Of(seed));
        var places = new Dictionary<Battle_StageUnit, (Vec2 Place, float Since)>();
        while (!battle.Context.EndOfTheMatch)
        {
            battle.Tick();
            var now = battle.Context.SyncGetTimer();
            foreach (var unit in battle.Context.Players.SelectMany(player => player.m_BattleUnitList))
            {
                var row = unit.m_CurrentUnitParam;
                var walks = unit is { m_State: Battle_StageUnit.eState.MOVE, IsFlyUnit: false, IsSpecialUnit: false, IsTowerUnit: false }
                    and { m_ParalysisTime: 0, m_StunTime: 0, m_SleepTime: 0, m_StoneTime: 0 }
                    && battle.Context.Obstacles.Touches(unit.m_Pos, row.m_CollisionSize + beside);
                if (!walks || !places.TryGetValue(unit, out var stay) || Vec2.Distance(stay.Place, unit.m_Pos) > leastWay * row.m_MoveSpeed)
                {
                    places[unit] = (unit.m_Pos, now);
                }
                else if (now - stay.Since > longestStay)
                {
                    places[unit] = (unit.m_Pos, now);
                    yield return $"seed {seed}: {row.m_Name_EN} stood at {stay.Place} from {stay.Since} to {now}";
                }
            }
        }
    }

    /// <summary>Null if the hunter reached the king there, or the king has no room.</summary>
    private static Vec2? FindHiddenKing(StageLayout field, int hunter, Vec2 place)
    {
        var battle = new TestBattle(SettingsFor(field));
        var king = battle.FrontKing;
        place = battle.Context.OnStageMyFieldLocalPosCalc(eFieldSide.FRONT, place, king.BodyRadius);
        if (battle.Context.Obstacles.Touches(place, king.BodyRadius))
        {
            return null;
        }

        king.OutPosChangeDirect(place);
        king.m_CurrentUnitParam.m_AttackPower = 0;
        var unit = TestBattle.Put(battle.Back, new Vec2(0, 3), TestBattle.Card(hunter));
        for (var tick = 0; tick < LongestWalk / unit.m_CurrentUnitParam.m_MoveSpeed; tick++)
        {
            battle.Tick();
            if (unit.m_State == Battle_StageUnit.eState.ATTACK)
            {
                return null;
            }
        }

        return place;
    }

    /// <summary>Null if it reached the tower.</summary>
    private static Vec2? FindStuckPosition(StageLayout field, (float Size, float Speed) body, eFieldSide side, Vec2 start, eJobTitle tower)
    {
        var battle = new TestBattle(SettingsFor(field));
        var (own, other) = side == eFieldSide.FRONT ? (battle.Front, battle.Back) : (battle.Back, battle.Front);
        var goal = tower == eJobTitle.KING ? other.GetKing() : PutTower(battle, other, tower);
        var unit = TestBattle.Put(own, start, row =>
            (row.m_CollisionSize, row.m_MoveSpeed, row.m_AttackRange, row.m_HPMaster) = (body.Size, body.Speed, 3, 1000000));

        var (left, rest) = (start, 0);
        for (var tick = 0; tick < LongestWalk / body.Speed && rest <= LongestRest; tick++)
        {
            unit.m_TargetUnit = goal;
            battle.Tick();
            if (unit.m_State == Battle_StageUnit.eState.ATTACK)
            {
                return null;
            }

            (left, rest) = Vec2.Distance(left, unit.m_Pos) > LeastWay * body.Speed ? (unit.m_Pos, 0) : (left, rest + 1);
        }

        return unit.m_Pos;
    }

    private static Battle_StageUnit PutTower(TestBattle battle, Battle_Player player, eJobTitle title) =>
        TestBattle.Put(player, battle.Context.GetPost(player.GetFieldSide(), title), row =>
            (row.m_UnitID, row.m_TowerUnit, row.m_MoveSpeed, row.m_AttackSearchRange) = (title == eJobTitle.HEALER ? 3 : 5, 1, 0, 0));
}
