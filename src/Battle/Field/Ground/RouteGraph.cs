namespace Quillmoor.Battle;

/// <summary>The waypoints on which ground units find their way around obstacles.</summary>
public sealed class RouteGraph
{
    private const int FarAway = 99999;

    private readonly Obstacles _obstacles;
    private readonly Vec2[] _points;
    private readonly int[][] _links;
    private readonly List<int> _goals = [];
    private readonly List<int> _visited = [];

    public RouteGraph(IReadOnlyList<Vec2> points, Obstacles obstacles)
    {
        _obstacles = obstacles;
        _points = [.. points];
        _links = new int[_points.Length][];
        for (var i = 0; i < _points.Length; i++)
        {
            var from = i;
            _links[i] =
            [
                .. Enumerable.Range(0, _points.Length).Where(to => to != from && !obstacles.Blocks(_points[from], _points[to]))
            ];
        }
    }

    /// <summary>The next waypoint for a unit whose straight way to the goal is blocked; its own position if there is no way.</summary>
    public Vec2 GetNextPointPostion(Vec2 walker, Vec2 goal, float size)
    {
        var start = NearestVisible(walker);
        FindNearestVisible(goal);
        if (start < 0 || _goals.Count == 0)
        {
            return walker;
        }

        if (_goals.Contains(start))
        {
            return _points[start];
        }

        var next = FirstStep(start);
        return next >= 0 && !_obstacles.Blocks(walker, _points[next], size) ? _points[next] : _points[start];
    }

    private int FirstStep(int start)
    {
        var best = FarAway;
        var next = -1;
        foreach (var goal in _goals)
        {
            foreach (var link in _links[start])
            {
                _visited.Clear();
                _visited.Add(start);
                var count = CountTo(link, goal);
                if (count >= 0 && count < best)
                {
                    best = count;
                    next = link;
                }
            }
        }

        return next;
    }

    /// <summary>
    /// The number of points visited on the search for the goal; -1 if it can't be reached. Visited points stay closed for the whole search.
    /// </summary>
    private int CountTo(int point, int goal)
    {
        if (point == goal)
        {
            return _visited.Count;
        }

        _visited.Add(point);
        var best = FarAway;
        foreach (var link in _links[point])
        {
            if (!_visited.Contains(link))
            {
                var count = CountTo(link, goal);
                best = count >= 0 && count < best ? count : best;
            }
        }

        return best == FarAway ? -1 : best;
    }

    private int NearestVisible(Vec2 from)
    {
        FindNearestVisible(from);
        return _goals.Count == 0 ? -1 : _goals[0];
    }

    /// <summary>Finds all visible points at the smallest distance, in their order.</summary>
    private void FindNearestVisible(Vec2 from)
    {
        _goals.Clear();
        var best = float.MaxValue;
        for (var i = 0; i < _points.Length; i++)
        {
            if (_points[i] == from || _obstacles.Blocks(from, _points[i]))
            {
                continue;
            }

            var distance = Vec2.Distance(from, _points[i]);
            if (distance < best)
            {
                best = distance;
                _goals.Clear();
            }

            if (distance == best)
            {
                _goals.Add(i);
            }
        }
    }
}
