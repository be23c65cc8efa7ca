namespace Quillmoor.Battle;

/// <summary>The shortest ways around the corners of all obstacles, for a body of one size.</summary>
public sealed class CornerWays
{
    /// <summary>Distance kept between a body and the obstacles that it passes.</summary>
    private const float Gap = 0.03f;

    private readonly Obstacles _obstacles;
    private readonly float _size;
    private readonly Func<Vec2, Vec2> _onField;
    private readonly Vec2[] _corners;
    private readonly float[][] _lengths;

    /// <param name="onField">Moves a point to the nearest one where a body of that size is inside the field.</param>
    public CornerWays(Obstacles obstacles, float size, Func<Vec2, Vec2> onField)
    {
        _obstacles = obstacles;
        _size = size;
        _onField = onField;
        _corners = [.. obstacles.CornersAround(size + Gap).Select(onField).Where(corner => !obstacles.Touches(corner, size))];
        _lengths = MeasureWays();
    }

    /// <summary>Whether a body can walk there in a straight line, once it has stepped away from an obstacle that it leans on.</summary>
    public bool LetPass(Vec2 walker, Vec2 goal) => _obstacles.LetPass(FindPlaceNear(walker), goal, _size);

    /// <summary>The next corner on the shortest way to the goal, or to the place nearest to it where the body fits.</summary>
    public Vec2 FindNext(Vec2 walker, Vec2 goal)
    {
        var start = FindPlaceNear(walker);
        var next = FindNextCorner(start, FindPlaceNear(goal)) ?? goal;
        return _obstacles.Blocks(walker, next) ? start : next;
    }

    /// <summary>The place itself, or the nearest one beside an obstacle if the body doesn't fit there.</summary>
    private Vec2 FindPlaceNear(Vec2 place)
    {
        if (!_obstacles.Touches(place, _size))
        {
            return place;
        }

        var (nearest, shortest) = (place, float.PositiveInfinity);
        var gap = _size + Gap;
        foreach (var (x1, y1, x2, y2) in _obstacles.Boxes)
        {
            ReadOnlySpan<Vec2> besides = [new(x1 - gap, place.Y), new(x2 + gap, place.Y), new(place.X, y1 - gap), new(place.X, y2 + gap)];
            foreach (var beside in besides)
            {
                var spot = _onField(beside);
                var distance = Vec2.Distance(place, spot);
                if (distance < shortest && !_obstacles.Touches(spot, _size))
                {
                    (nearest, shortest) = (spot, distance);
                }
            }
        }

        return nearest;
    }

    private Vec2? FindNextCorner(Vec2 walker, Vec2 goal)
    {
        if (_obstacles.LetPass(walker, goal, _size))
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
                var length = Vec2.Distance(walker, _corners[i]) + _lengths[i][last] + rest;
                if (length < shortest && !walker.IsAt(_corners[i]) && _obstacles.LetPass(walker, _corners[i], _size))
                {
                    shortest = length;
                    next = _corners[i];
                }
            }
        }

        return next;
    }

    private float[][] MeasureWays()
    {
        var lengths = Array.ConvertAll(_corners, from => Array.ConvertAll(
            _corners, to => _obstacles.LetPass(from, to, _size) ? Vec2.Distance(from, to) : float.PositiveInfinity));
        for (var over = 0; over < lengths.Length; over++)
        {
            foreach (var from in lengths)
            {
                for (var to = 0; to < from.Length; to++)
                {
                    from[to] = MathF.Min(from[to], from[over] + lengths[over][to]);
                }
            }
        }

        return lengths;
    }
}
