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

    [Theory]
    [MemberData(nameof(Fields))]
    public void No_unit_gets_stuck_on_the_way_to_a_tower(string id)
    {
        var recipe = new StageRecipe(id, File.ReadAllText(Path.Combine(ProjectFolder.Content, $"stages/{id}.txt")));
        var field = StageLayout.Read(XElement.Parse(StageDocument.Write([recipe])).Element("BgData"));
        var bodies = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .Where(row => row.m_MoveType != MoveType.SKY && row.m_TowerUnit == 0 && row.m_MoveSpeed > 0)
            .Select(row => (Size: row.m_CollisionSize, Speed: row.m_MoveSpeed))
            .Distinct();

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

    /// <summary>Null if it reached the tower.</summary>
    private static Vec2? FindStuckPosition(StageLayout field, (float Size, float Speed) body, eFieldSide side, Vec2 start, eJobTitle tower)
    {
        var battle = new TestBattle(new BattleSettings { Obstacles = field.Obstacles, RoutePoints = field.RoutePoints });
        var (own, other) = side == eFieldSide.FRONT ? (battle.Front, battle.Back) : (battle.Back, battle.Front);
        var goal = tower == eJobTitle.KING ? other.m_Player_UnitKing : PutTower(battle, other, tower);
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
