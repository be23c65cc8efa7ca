namespace Quillmoor.Battle;

/// <summary>
/// Finds shapes with overlapping bounding boxes by sweep and prune. Each axis has one sorted array with the lower and upper bounds of all
/// boxes. A moving box only passes the bounds on its way, and each of them may start or end an overlap.
/// </summary>
internal sealed class BroadPhase(float min, float max, PairManager pairManager)
{
    public const int NullProxy = -1;

    private const int Axes = 2;
    private const int ExpectedProxies = 512;

    /// <summary>Bounds are quantised to integers up to this one.</summary>
    private const int BroadphaseMax = 65535;

    private readonly float _quantizationFactor = BroadphaseMax / (max - min);
    private readonly Stack<int> _freeProxies = [];
    private readonly List<int> _queryResults = [];
    private readonly Bound[][] _bounds = [new Bound[2 * ExpectedProxies], new Bound[2 * ExpectedProxies]];

    // By proxy: the indices of its bounds on each axis.
    private readonly int[][] _lowerBounds = [new int[ExpectedProxies], new int[ExpectedProxies]];
    private readonly int[][] _upperBounds = [new int[ExpectedProxies], new int[ExpectedProxies]];

    // By proxy: its fixture, and the last query that found it on one axis.
    private zuP2DFixture[] _userData = new zuP2DFixture[ExpectedProxies];
    private int[] _timeStamps = new int[ExpectedProxies];

    private int _proxyCount;
    private int _timeStamp = 1;

    /// <summary>Whether the box overlaps the world.</summary>
    public bool InRange(zuP2DAABB box) =>
        MathF.Max(
            MathF.Max(box.m_LowerBound.X - max, min - box.m_UpperBound.X),
            MathF.Max(box.m_LowerBound.Y - max, min - box.m_UpperBound.Y)) < 0;

    public int CreateProxy(zuP2DAABB box, zuP2DFixture fixture)
    {
        var id = _freeProxies.TryPop(out var free) ? free : _proxyCount;
        if (id == _userData.Length)
        {
            Grow();
        }

        var values = BoundValuesOf(box);
        for (var axis = 0; axis < Axes; axis++)
        {
            Insert(axis, id, values[axis]);
        }

        _userData[id] = fixture;
        _proxyCount++;
        foreach (var other in _queryResults)
        {
            pairManager.AddBufferedPair(id, other);
        }

        EndQuery();
        return id;
    }

    public void DestroyProxy(int id)
    {
        for (var axis = 0; axis < Axes; axis++)
        {
            Remove(axis, id);
        }

        _proxyCount--;
        foreach (var other in _queryResults)
        {
            pairManager.RemoveBufferedPair(id, other);
        }

        EndQuery();
        _freeProxies.Push(id);
    }

    /// <summary>Changed pairs are reported at the next <see cref="Commit"/>.</summary>
    public void MoveProxy(int id, zuP2DAABB box)
    {
        var before = new BoundValues(ValuesOf(0, id), ValuesOf(1, id));
        var now = BoundValuesOf(box);
        for (var axis = 0; axis < Axes; axis++)
        {
            var bounds = _bounds[axis];
            var lower = _lowerBounds[axis][id];
            var upper = _upperBounds[axis][id];
            bounds[lower].Value = now[axis].Lower;
            bounds[upper].Value = now[axis].Upper;

            for (; lower > 0 && bounds[lower].Value < bounds[lower - 1].Value; lower--)
            {
                BeginOverlap(id, now, bounds[lower - 1], isBeginning: !bounds[lower - 1].IsLower);
                Swap(axis, lower - 1);
            }

            for (; upper < 2 * _proxyCount - 1 && bounds[upper + 1].Value <= bounds[upper].Value; upper++)
            {
                BeginOverlap(id, now, bounds[upper + 1], isBeginning: bounds[upper + 1].IsLower);
                Swap(axis, upper);
            }

            for (; lower < 2 * _proxyCount - 1 && bounds[lower + 1].Value <= bounds[lower].Value; lower++)
            {
                EndOverlap(id, before, bounds[lower + 1], isEnding: !bounds[lower + 1].IsLower);
                Swap(axis, lower);
            }

            for (; upper > 0 && bounds[upper].Value < bounds[upper - 1].Value; upper--)
            {
                EndOverlap(id, before, bounds[upper - 1], isEnding: bounds[upper - 1].IsLower);
                Swap(axis, upper - 1);
            }
        }
    }

    public void Commit() => pairManager.Commit(_userData);

    private void BeginOverlap(int id, BoundValues now, Bound passed, bool isBeginning)
    {
        if (isBeginning && TestOverlap(now, passed.ProxyId))
        {
            pairManager.AddBufferedPair(id, passed.ProxyId);
        }
    }

    private void EndOverlap(int id, BoundValues before, Bound passed, bool isEnding)
    {
        if (isEnding && TestOverlap(before, passed.ProxyId))
        {
            pairManager.RemoveBufferedPair(id, passed.ProxyId);
        }
    }

    private bool TestOverlap(BoundValues values, int other)
    {
        for (var axis = 0; axis < Axes; axis++)
        {
            var (lower, upper) = ValuesOf(axis, other);
            if (values[axis].Lower > upper || values[axis].Upper < lower)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Inserts a new proxy's bounds and counts the proxies they overlap.</summary>
    private void Insert(int axis, int id, Interval values)
    {
        var bounds = _bounds[axis];
        var count = 2 * _proxyCount;
        var (lower, upper) = Query(axis, count, values);
        Array.Copy(bounds, upper, bounds, upper + 2, count - upper);
        Array.Copy(bounds, lower, bounds, lower + 1, upper - lower);
        upper++;
        bounds[lower] = new Bound { Value = values.Lower, ProxyId = id, StabbingCount = StabbingCountBefore(bounds, lower) };
        bounds[upper] = new Bound { Value = values.Upper, ProxyId = id, StabbingCount = StabbingCountBefore(bounds, upper) };
        for (var i = lower; i < upper; i++)
        {
            bounds[i].StabbingCount++;
        }

        for (var i = lower; i < count + 2; i++)
        {
            Reindex(axis, i);
        }
    }

    /// <summary>Removes a proxy's bounds and counts the proxies they overlapped.</summary>
    private void Remove(int axis, int id)
    {
        var bounds = _bounds[axis];
        var values = ValuesOf(axis, id);
        var lower = _lowerBounds[axis][id];
        var upper = _upperBounds[axis][id];
        var count = 2 * _proxyCount - 2;
        Array.Copy(bounds, lower + 1, bounds, lower, upper - lower - 1);
        Array.Copy(bounds, upper + 1, bounds, upper - 1, count + 1 - upper);
        for (var i = lower; i < upper - 1; i++)
        {
            bounds[i].StabbingCount--;
        }

        for (var i = lower; i < count; i++)
        {
            Reindex(axis, i);
        }

        Query(axis, count, values);
    }

    /// <summary>
    /// Counts an overlap for each proxy whose interval on the axis overlaps this one, and returns the indices for its bounds.
    /// </summary>
    private Interval Query(int axis, int count, Interval values)
    {
        var bounds = _bounds[axis];
        var lower = BinarySearch(bounds, count, values.Lower);
        var upper = BinarySearch(bounds, count, values.Upper);
        for (var i = lower; i < upper; i++)
        {
            if (bounds[i].IsLower)
            {
                IncrementOverlapCount(bounds[i].ProxyId);
            }
        }

        var open = StabbingCountBefore(bounds, lower);
        for (var i = lower - 1; open > 0; i--)
        {
            if (bounds[i].IsLower && _upperBounds[axis][bounds[i].ProxyId] >= lower)
            {
                IncrementOverlapCount(bounds[i].ProxyId);
                open--;
            }
        }

        return new Interval(lower, upper);
    }

    /// <summary>A proxy found twice in one query overlaps on both axes.</summary>
    private void IncrementOverlapCount(int id)
    {
        if (_timeStamps[id] == _timeStamp)
        {
            _queryResults.Add(id);
        }
        else
        {
            _timeStamps[id] = _timeStamp;
        }
    }

    private void EndQuery()
    {
        Commit();
        _queryResults.Clear();
        _timeStamp++;
    }

    private void Swap(int axis, int first)
    {
        var bounds = _bounds[axis];
        var countAfterBoth = bounds[first + 1].StabbingCount;
        (bounds[first], bounds[first + 1]) = (bounds[first + 1], bounds[first]);
        bounds[first].StabbingCount = StabbingCountBefore(bounds, first) + (bounds[first].IsLower ? 1 : -1);
        bounds[first + 1].StabbingCount = countAfterBoth;
        Reindex(axis, first);
        Reindex(axis, first + 1);
    }

    private void Reindex(int axis, int index)
    {
        ref readonly var bound = ref _bounds[axis][index];
        (bound.IsLower ? _lowerBounds : _upperBounds)[axis][bound.ProxyId] = index;
    }

    private Interval ValuesOf(int axis, int id) =>
        new(_bounds[axis][_lowerBounds[axis][id]].Value, _bounds[axis][_upperBounds[axis][id]].Value);

    private BoundValues BoundValuesOf(zuP2DAABB box) =>
        new(
            new Interval(Quantize(box.m_LowerBound.X) & ~1, Quantize(box.m_UpperBound.X) | 1),
            new Interval(Quantize(box.m_LowerBound.Y) & ~1, Quantize(box.m_UpperBound.Y) | 1));

    private int Quantize(float value) => BattleMath.ToInt(_quantizationFactor * (MathF.Max(min, MathF.Min(value, max)) - min));

    /// <summary>The index of any equal bound, or else of the first larger one.</summary>
    private static int BinarySearch(Bound[] bounds, int count, int value)
    {
        var low = 0;
        var high = count - 1;
        while (low <= high)
        {
            var mid = (low + high) / 2;
            if (bounds[mid].Value == value)
            {
                return mid;
            }

            if (bounds[mid].Value > value)
            {
                high = mid - 1;
            }
            else
            {
                low = mid + 1;
            }
        }

        return low;
    }

    private static int StabbingCountBefore(Bound[] bounds, int index) => index == 0 ? 0 : bounds[index - 1].StabbingCount;

    private void Grow()
    {
        var size = 2 * _userData.Length;
        Array.Resize(ref _userData, size);
        Array.Resize(ref _timeStamps, size);
        for (var axis = 0; axis < Axes; axis++)
        {
            Array.Resize(ref _bounds[axis], 2 * size);
            Array.Resize(ref _lowerBounds[axis], size);
            Array.Resize(ref _upperBounds[axis], size);
        }
    }

    /// <summary>One end of a box on one axis.</summary>
    private struct Bound
    {
        /// <summary>Even for a lower bound, odd for an upper one.</summary>
        public int Value;

        public int ProxyId;

        /// <summary>Number of boxes open just after this bound.</summary>
        public int StabbingCount;

        public readonly bool IsLower => (Value & 1) == 0;
    }

    private readonly record struct Interval(int Lower, int Upper);

    private readonly record struct BoundValues(Interval X, Interval Y)
    {
        public Interval this[int axis] => axis == 0 ? X : Y;
    }
}
