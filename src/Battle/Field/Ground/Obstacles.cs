namespace Quillmoor.Battle;

/// <summary>The boxes that block the way of ground units, and whether a straight way crosses one.</summary>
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

    /// <summary>The same for a body of that size, whose left and right edge both need a free way.</summary>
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

    private static bool CrossesSide(FieldBox box, Vec2 from, Vec2 to)
    {
        var (x1, y1, x2, y2) = box;
        return Crosses(from, to, new Vec2(x1, y1), new Vec2(x2, y1))
            || Crosses(from, to, new Vec2(x1, y2), new Vec2(x2, y2))
            || Crosses(from, to, new Vec2(x1, y1), new Vec2(x1, y2))
            || Crosses(from, to, new Vec2(x2, y1), new Vec2(x2, y2));
    }

    /// <summary>Touching is no crossing.</summary>
    private static bool Crosses(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4) =>
        SideOf(p1, p2, p3) * SideOf(p1, p2, p4) < 0 && SideOf(p3, p4, p1) * SideOf(p3, p4, p2) < 0;

    private static float SideOf(Vec2 from, Vec2 to, Vec2 point) =>
        (from.X - to.X) * (point.Y - from.Y) + (from.Y - to.Y) * (from.X - point.X);
}
