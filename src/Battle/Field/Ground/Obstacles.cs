namespace Quillmoor.Battle;

/// <summary>The boxes that block ground units, and tests whether a straight line crosses one.</summary>
public sealed class Obstacles
{
    private readonly FieldBox[] _boxes;

    public Obstacles(IReadOnlyList<FieldBox> boxes)
    {
        _boxes = [.. boxes];
        foreach (var box in _boxes)
        {
            HeightMax = MathF.Max(HeightMax, MathF.Abs(box.Y1));
        }
    }

    public ReadOnlySpan<FieldBox> Boxes => _boxes;

    /// <summary>Half height of the band of the field in which obstacles stand.</summary>
    public float HeightMax { get; }

    public bool Blocks(Vec2 from, Vec2 to)
    {
        foreach (var box in _boxes)
        {
            if (CrossesSide(box, from, to))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The same for a body of that size: neither its left nor its right edge may cross a box.</summary>
    public bool Blocks(Vec2 from, Vec2 to, float size)
    {
        var side = new Vec2(size, 0);
        foreach (var box in _boxes)
        {
            if (CrossesSide(box, from - side, to - side) || CrossesSide(box, from + side, to + side))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether a round body of that size can pass, in any direction.</summary>
    public bool LetPass(Vec2 from, Vec2 to, float size)
    {
        if (Blocks(from, to))
        {
            return false;
        }

        foreach (var (x1, y1, x2, y2) in _boxes)
        {
            if (IsNear(new Vec2(x1, y1)) || IsNear(new Vec2(x2, y1)) || IsNear(new Vec2(x1, y2)) || IsNear(new Vec2(x2, y2)))
            {
                return false;
            }
        }

        return true;

        bool IsNear(Vec2 corner)
        {
            var way = to - from;
            var length = Vec2.Dot(way, way);
            var share = length > 0 ? MathF.Min(MathF.Max(Vec2.Dot(corner - from, way) / length, 0), 1) : 0;
            return Vec2.Distance(from + way * share, corner) < size;
        }
    }

    /// <summary>Whether a round body of that size would overlap a box there.</summary>
    public bool Touches(Vec2 place, float size)
    {
        foreach (var box in _boxes)
        {
            if (box.DistanceFrom(place) < size)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The points at that distance outside every corner.</summary>
    public IEnumerable<Vec2> CornersAround(float distance) => _boxes.SelectMany(box => (Vec2[])
    [
        new(box.X1 - distance, box.Y1 - distance), new(box.X2 + distance, box.Y1 - distance),
        new(box.X1 - distance, box.Y2 + distance), new(box.X2 + distance, box.Y2 + distance)
    ]);

    private static bool CrossesSide(FieldBox box, Vec2 from, Vec2 to)
    {
        var (x1, y1, x2, y2) = box;
        return Crosses(from, to, new Vec2(x1, y1), new Vec2(x2, y1))
            || Crosses(from, to, new Vec2(x1, y2), new Vec2(x2, y2))
            || Crosses(from, to, new Vec2(x1, y1), new Vec2(x1, y2))
            || Crosses(from, to, new Vec2(x2, y1), new Vec2(x2, y2));
    }

    /// <summary>Touching doesn't count as crossing.</summary>
    private static bool Crosses(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4) =>
        SideOf(p1, p2, p3) * SideOf(p1, p2, p4) < 0 && SideOf(p3, p4, p1) * SideOf(p3, p4, p2) < 0;

    private static float SideOf(Vec2 from, Vec2 to, Vec2 point) =>
        (from.X - to.X) * (point.Y - from.Y) + (from.Y - to.Y) * (from.X - point.X);
}
