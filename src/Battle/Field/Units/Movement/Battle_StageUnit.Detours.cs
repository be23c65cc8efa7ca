namespace Quillmoor.Battle;

/// <summary>
/// How the unit gets around obstacles: from waypoint to waypoint. A unit that doesn't fit through to the next one, or that gets stuck,
/// follows the obstacles' corners from then on.
/// </summary>
public sealed partial class Battle_StageUnit
{
    private const int TicksPerRoute = 10;

    /// <summary>Progress is measured over a whole period of swaying, so that a unit that only rocks to and fro makes none.</summary>
    private const int TicksToGetOn = (int)(Measure.TicksPerSecond / FlickSpeed);

    /// <summary>A unit is stuck if it covers less than this share of the way that it could have walked.</summary>
    private const float LeastProgress = 0.3f;

    private Vec2 _nextPosition;
    private int _nextPositionCounter;

    private Vec2 _placeToLeave;
    private int _ticksInPlace;

    private bool _keepsToCorners;
    private bool _isWedged;

    /// <summary>Whether others block the way along the corners. The unit then shrinks to squeeze past them.</summary>
    public bool IsWedged => _isWedged && m_State == eState.MOVE;

    private bool IsBlocked(Vec2 goal) => Context.Obstacles.Blocks(m_Pos, goal, m_CurrentUnitParam.m_CollisionSize);

    /// <summary>Pathfinding is expensive, so its result is kept for some ticks.</summary>
    private Vec2 AimAround(Vec2 goal)
    {
        if (_nextPositionCounter >= 1)
        {
            _nextPositionCounter--;
            return _nextPosition;
        }

        var ways = Context.GetCornerWays(_isWedged ? 0 : m_CurrentUnitParam.m_CollisionSize);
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
        return Context.Routes.GetNextPointPostion(m_Pos, aim, m_CurrentUnitParam.m_CollisionSize);
    }

    private void CheckWhetherStuck()
    {
        if (++_ticksInPlace < TicksToGetOn)
        {
            return;
        }

        var way = GetWalkingSpeed(canRush: true) * Measure.FixedDeltaTime * TicksToGetOn;
        var isStuck = !IsFlyUnit && Vec2.Distance(_placeToLeave, m_Pos) < way * LeastProgress;
        LeavePlace();
        _isWedged = isStuck && _keepsToCorners;
        _keepsToCorners |= isStuck;
    }

    private void LeavePlace() => (_placeToLeave, _ticksInPlace, _isWedged) = (m_Pos, 0, false);
}
