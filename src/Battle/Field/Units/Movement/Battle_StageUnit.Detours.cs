namespace Quillmoor.Battle;

/// <summary>
/// How the unit gets around obstacles: from waypoint to waypoint. A large unit can be sent to a waypoint from which it can't fit through to
/// the next, and some are sent back and forth between two. A unit that gets stuck like this then follows the obstacles' corners.
/// </summary>
public sealed partial class Battle_StageUnit
{
    private const int TicksPerRoute = 10;
    private const int TicksToGetOn = 30;

    /// <summary>A unit within this many steps of a place hasn't left it.</summary>
    private const int StepsToLeave = 6;

    private Vec2 _nextPosition;
    private int _nextPositionCounter;

    private Vec2 _placeToLeave;
    private int _ticksInPlace;
    private bool _wasBlockedInPlace;

    // The last two waypoints, each with the unit's position when it was sent there.
    private (Vec2 To, Vec2 From) _route;
    private (Vec2 To, Vec2 From) _routeBefore;
    private int _timesSentBack;

    private bool _keepsToCorners;

    /// <summary>Pathfinding is expensive, so its result is kept for some ticks.</summary>
    private Vec2 AimAround(Vec2 goal)
    {
        _wasBlockedInPlace = true;
        if (_nextPositionCounter >= 1)
        {
            _nextPositionCounter--;
            return _nextPosition;
        }

        var point = FindRoutePoint(goal);
        var size = m_CurrentUnitParam.m_CollisionSize;
        _nextPosition = _keepsToCorners ? Context.GetCornerWays(size).FindNext(m_Pos, goal) ?? point : point;
        _nextPositionCounter = TicksPerRoute;
        return _nextPosition;
    }

    private Vec2 FindRoutePoint(Vec2 goal)
    {
        var isBesideObstacles = MathF.Abs(goal.Y) < Context.Obstacles.HeightMax;
        var aim = new Vec2(isBesideObstacles ? goal.X : 0, goal.Y);
        var point = Context.Routes.GetNextPointPostion(m_Pos, aim, m_CurrentUnitParam.m_CollisionSize);
        if (point != _route.To)
        {
            var wayOfOneRoute = GetWalkingSpeed(canRush: true) * Measure.FixedDeltaTime * (TicksPerRoute + 1);
            _timesSentBack += point == _routeBefore.To && Vec2.Distance(m_Pos, _routeBefore.From) <= wayOfOneRoute ? 1 : 0;
            _keepsToCorners |= _timesSentBack >= 2;
            (_route, _routeBefore) = ((point, m_Pos), _route);
        }

        return point;
    }

    private void CheckWhetherStuck(float speed)
    {
        if (Vec2.Distance(_placeToLeave, m_Pos) >= speed * Measure.FixedDeltaTime * StepsToLeave)
        {
            _placeToLeave = m_Pos;
            (_ticksInPlace, _wasBlockedInPlace) = (0, false);
        }
        else if (++_ticksInPlace >= TicksToGetOn && _wasBlockedInPlace && !_keepsToCorners)
        {
            _keepsToCorners = true;
            _nextPositionCounter = 0;
        }
    }
}
