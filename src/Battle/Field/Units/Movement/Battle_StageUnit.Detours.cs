namespace Quillmoor.Battle;

/// <summary>
/// How the unit gets around obstacles: from waypoint to waypoint. A unit that doesn't fit through to the next one, is sent back or gets stuck
/// follows the obstacles' corners from then on.
/// </summary>
public sealed partial class Battle_StageUnit
{
    private const int TicksPerRoute = 10;

    /// <summary>Progress is measured over a whole period of swaying, so that a unit that only rocks to and fro makes none.</summary>
    private const int TicksToGetOn = (int)(Measure.TicksPerSecond / FlickSpeed);

    /// <summary>A unit is stuck if it covers less than this share of the way that it could have walked.</summary>
    private const float LeastProgress = 0.3f;

    /// <summary>Periods in which a wedged unit squeezes past others: enough to leave them behind.</summary>
    private const int PeriodsToSqueeze = 2;

    private const float SqueezedSize = 0.1f;

    private Vec2 _nextPosition;
    private int _nextPositionCounter;

    private Vec2? _lastPoint;
    private Vec2? _pointBeforeLast;

    private Vec2 _placeToLeave;
    private int _ticksInPlace;

    private bool _keepsToCorners;
    private int _squeezesFor;

    /// <summary>Whether others block the way along the corners. The unit then squeezes past them, and they can't push it.</summary>
    public bool IsWedged => _squeezesFor > 0 && m_State == eState.MOVE;

    private bool IsBlocked(Vec2 goal) => Context.Obstacles.Blocks(m_Pos, goal, m_CurrentUnitParam.m_CollisionSize);

    /// <summary>Pathfinding is expensive, so its result is kept for some ticks.</summary>
    private Vec2 AimAround(Vec2 goal)
    {
        if (_nextPositionCounter >= 1)
        {
            _nextPositionCounter--;
            return _nextPosition;
        }

        var ways = Context.GetCornerWays(_squeezesFor > 0 ? SqueezedSize : m_CurrentUnitParam.m_CollisionSize);
        _nextPosition = _keepsToCorners ? m_Pos : FindRoutePoint(goal);
        if (_nextPosition == m_Pos || !ways.LetPass(m_Pos, _nextPosition))
        {
            _keepsToCorners = true;
            _nextPosition = ways.FindNext(m_Pos, goal);
        }

        _nextPositionCounter = TicksPerRoute;
        return _nextPosition;
    }

    private Vec2 FindRoutePoint(Vec2 goal)
    {
        var isBesideObstacles = MathF.Abs(goal.Y) < Context.Obstacles.HeightMax;
        var aim = new Vec2(isBesideObstacles ? goal.X : 0, goal.Y);
        var point = Context.Routes.GetNextPointPostion(m_Pos, aim, m_CurrentUnitParam.m_CollisionSize);
        if (point != _lastPoint)
        {
            _keepsToCorners |= point == _pointBeforeLast;
            (_lastPoint, _pointBeforeLast) = (point, _lastPoint);
        }

        return point;
    }

    private void CheckWhetherStuck()
    {
        if (++_ticksInPlace < TicksToGetOn)
        {
            return;
        }

        var way = GetWalkingSpeed(canRush: true) * Measure.FixedDeltaTime * TicksToGetOn;
        var isStuck = !IsFlyUnit && !IsRooted && Vec2.Distance(_placeToLeave, m_Pos) < way * LeastProgress;
        _squeezesFor = isStuck && _keepsToCorners ? PeriodsToSqueeze : Math.Max(_squeezesFor - 1, 0);
        _keepsToCorners |= isStuck;
        (_placeToLeave, _ticksInPlace) = (m_Pos, 0);
    }

    private void LeavePlace() => (_placeToLeave, _ticksInPlace, _squeezesFor) = (m_Pos, 0, 0);
}
