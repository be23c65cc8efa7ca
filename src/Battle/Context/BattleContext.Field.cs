using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The battlefield: its walls, obstacles and posts, and the shrinking of units in a crowd.</summary>
public sealed partial class BattleContext
{
    private const float StageWidth = 6;
    private const float StageHeight = 10.5f;
    private const float WorldSize = 10;
    private const float KingRow = StageHeight / 2 - 0.55f;

    private const float CrowdFactor = 1.2f;
    private const float ShrinkFactor = 0.9f;
    private const float GrowthFactor = 1.05f;
    private const float SmallestShrunkenScale = 0.1f;
    private const float ScaleToGrowFrom = 0.001f;

    private static readonly FieldBox[] Walls =
    [
        new(-3.5f, -10.5f, 3.5f, -5.5f), new(-3.5f, 5.5f, 3.5f, 10.5f), new(-8, -10.5f, -3, 10.5f), new(3, -10.5f, 8, 10.5f)
    ];

    /// <summary>The strips beside the healer and guard of the front, then of the back; closed while the tower stands.</summary>
    private static readonly FieldBox[] Lanes =
    [
        new(2.5f, -10.5f, 3.5f, -3.7f), new(-3.5f, -10.5f, -2.5f, -3.7f), new(-3.5f, 3.7f, -2.5f, 10.5f), new(2.5f, 3.7f, 3.5f, 10.5f)
    ];

    private readonly zuP2DObject?[] _laneBodies = new zuP2DObject?[Lanes.Length];
    private readonly Dictionary<float, CornerWays> _cornerWays = [];

    public zuP2DWorld GroundWorld { get; } = new(-WorldSize, WorldSize);

    public zuP2DWorld SkyWorld { get; } = new(-WorldSize, WorldSize);

    public Obstacles Obstacles { get; }

    public RouteGraph Routes { get; }

    /// <summary>Computed on first use for each size.</summary>
    public CornerWays GetCornerWays(float size)
    {
        if (!_cornerWays.TryGetValue(size, out var ways))
        {
            ways = MakeCornerWays(size);
            _cornerWays.Add(size, ways);
        }

        return ways;
    }

    private CornerWays MakeCornerWays(float size) => new(Obstacles, size, place => OnStageLocalPosCalc(place, size));

    /// <summary>Opens the lane beside a fallen healer or guard.</summary>
    public void DeleteEdgeCollision(Battle_StageUnit tower)
    {
        var lane = (tower.IsHealer ? 0 : 1) + (tower.IsFrontTeam ? 0 : 2);
        if (_laneBodies[lane] is { } body && body.GetFixtureList() is { } fixture)
        {
            body.DestroyFixture(fixture);
            GroundWorld.DestroyBody(body);
            _laneBodies[lane] = null;
        }
    }

    /// <summary>Where the king, healer and guard of a side stand at the start.</summary>
    public Vec2 GetPost(eFieldSide side, eJobTitle title)
    {
        var post = title switch
        {
            eJobTitle.HEALER => new Vec2(Tuning.m_HealerGuardOffsetX, -KingRow + Tuning.m_HealerGuardOffsetY),
            eJobTitle.GUARD => new Vec2(-Tuning.m_HealerGuardOffsetX, -KingRow + Tuning.m_HealerGuardOffsetY),
            _ => new Vec2(0, -KingRow)
        };
        return side == eFieldSide.FRONT ? post : -post;
    }

    /// <summary>The nearest point where a body of that size fits.</summary>
    public Vec2 OnStageLocalPosCalc(Vec2 pos, float size)
    {
        var x = StageWidth / 2 - size;
        var y = StageHeight / 2 - size;
        return new Vec2(MathF.Min(MathF.Max(pos.X, -x), x), MathF.Min(MathF.Max(pos.Y, -y), y));
    }

    /// <summary>The same, within the half of that side.</summary>
    public Vec2 OnStageMyFieldLocalPosCalc(eFieldSide side, Vec2 pos, float size)
    {
        var line = 2.5f * size;
        var y = side == eFieldSide.FRONT ? MathF.Min(pos.Y, -line) : MathF.Max(pos.Y, line);
        return OnStageLocalPosCalc(new Vec2(pos.X, y), size);
    }

    private void BuildWalls()
    {
        AddStaticBody(GroundWorld, Walls);
        AddStaticBody(SkyWorld, Walls);
        for (var i = 0; i < Lanes.Length; i++)
        {
            _laneBodies[i] = AddStaticBody(GroundWorld, Lanes[i]);
        }

        foreach (var obstacle in Settings.Obstacles)
        {
            AddStaticBody(GroundWorld, obstacle);
        }
    }

    private static zuP2DObject AddStaticBody(zuP2DWorld world, params ReadOnlySpan<FieldBox> boxes)
    {
        var body = world.CreateObject(new zuP2DObjectDefine());
        foreach (var (x1, y1, x2, y2) in boxes)
        {
            var shape = new zuP2DPolygonDef();
            shape.SetAsBox(x1, y1, x2, y2);
            body.CreateFixture(shape);
        }

        return body;
    }

    /// <summary>Moving units shrink while they squeeze past a standing one, and grow back afterwards.</summary>
    private void UpdateCollisionScale()
    {
        if (!Tuning.m_EnableCollisionScale)
        {
            return;
        }

        foreach (var team in (ReadOnlySpan<Battle_PlayerTeam>)[FrontTeam, BackTeam])
        {
            var units = team.GetBattleUnitList();
            foreach (var unit in units)
            {
                if (!unit.IsKing)
                {
                    unit.m_CollisionScale = NextCollisionScale(unit, units);
                }
            }
        }
    }

    private static float NextCollisionScale(Battle_StageUnit unit, ReadOnlySpan<Battle_StageUnit> team)
    {
        var scale = unit.m_CollisionScale;
        if (unit.IsWedged || IsCrowded(unit, team))
        {
            scale *= ShrinkFactor;
            return scale < SmallestShrunkenScale ? 0 : scale;
        }

        return scale < 1 ? MathF.Min((scale == 0 ? ScaleToGrowFrom : scale) * GrowthFactor, 1) : scale;
    }

    private static bool IsCrowded(Battle_StageUnit unit, ReadOnlySpan<Battle_StageUnit> team)
    {
        if (unit.m_State != Battle_StageUnit.eState.MOVE)
        {
            return false;
        }

        foreach (var other in team)
        {
            var stands = other.m_State != Battle_StageUnit.eState.MOVE || other.IsTowerUnit || other.IsGuard || other.IsHealer;
            if (other != unit && stands
                && Vec2.Distance(unit.m_Pos, other.m_Pos) - CrowdFactor * unit.BodyRadius - CrowdFactor * other.BodyRadius <= 0)
            {
                return true;
            }
        }

        return false;
    }
}
