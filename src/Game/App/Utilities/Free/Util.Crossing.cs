using System.Numerics;

namespace Quillmoor.Game;

public static partial class Util
{
    /// <summary>Where the line from p1 to p2 crosses the one from p3 to p4; null when it doesn't, or when they are parallel.</summary>
    public static Vector2? Cross_LineVSLine(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
    {
        var (first, second, between) = (p2 - p1, p4 - p3, p3 - p1);
        var area = Area(first, second);
        var (onFirst, onSecond) = (Area(between, second) / area, Area(between, first) / area);
        return area != 0 && onFirst is >= 0 and <= 1 && onSecond is >= 0 and <= 1 ? p1 + (first * onFirst) : null;

        static float Area(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
    }
}
