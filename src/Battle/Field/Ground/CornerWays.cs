namespace Quillmoor.Battle;

/// <summary>The shortest ways around the corners of all obstacles, for a body of one size.</summary>
public sealed class CornerWays
{
    /// <summary>
    /// Distance kept between a body and the corners it passes. A body that leans on an obstacle is closer by the same amount.
    /// </summary>
    private const float Gap = 0.03f;

    private readonly Obstacles _obstacles;
    private readonly float _size;
    private readonly Vec2[] _corners;
    private readonly float[,] _lengths;

    /// <param name="onField">Moves a point to the nearest one where a body of that size is inside the field.</param>
    public CornerWays(Obstacles obstacles, float size, Func<Vec2, Vec2> onField)
    {
        _obstacles = obstacles;
        _size = size;
        _corners = [.. obstacles.CornersAround(size + Gap).Select(onField).Where(corner => !obstacles.Touches(corner, size))];
        _lengths = new float[_corners.Length, _corners.Length];
        MeasureWays();
    }

    /// <summary>
    /// The next corner on the shortest way to the goal, or the goal itself; null if there is no way. A unit that was pushed into a gap too
    /// narrow for it leaves as if it had no size.
    /// </summary>
    public Vec2? FindNext(Vec2 walker, Vec2 goal) => FindNext(walker, goal, _size - Gap) ?? FindNext(walker, goal, 0);

    private Vec2? FindNext(Vec2 walker, Vec2 goal, float size)
    {
        if (_obstacles.LetPass(walker, goal, size))
        {
            return goal;
        }

        var shortest = float.PositiveInfinity;
        Vec2? next = null;
        for (var last = 0; last < _corners.Length; last++)
        {
            if (!_obstacles.LetPass(_corners[last], goal, _size))
            {
                continue;
            }

            var rest = Vec2.Distance(_corners[last], goal);
            for (var i = 0; i < _corners.Length; i++)
            {
                var length = Vec2.Distance(walker, _corners[i]) + _lengths[i, last] + rest;
                if (length < shortest && !walker.IsAt(_corners[i]) && _obstacles.LetPass(walker, _corners[i], size))
                {
                    shortest = length;
                    next = _corners[i];
                }
            }
        }

        return next;
    }

    private void MeasureWays()
    {
        var count = _corners.Length;
        for (var from = 0; from < count; from++)
        {
            for (var to = 0; to < count; to++)
            {
                _lengths[from, to] = _obstacles.LetPass(_corners[from], _corners[to], _size)
                    ? Vec2.Distance(_corners[from], _corners[to])
                    : float.PositiveInfinity;
            }
        }

        for (var over = 0; over < count; over++)
        {
            for (var from = 0; from < count; from++)
            {
                for (var to = 0; to < count; to++)
                {
                    _lengths[from, to] = MathF.Min(_lengths[from, to], _lengths[from, over] + _lengths[over, to]);
                }
            }
        }
    }
}
