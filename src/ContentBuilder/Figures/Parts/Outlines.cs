/*
 * Computes flat outlines and tests whether a point lies inside an emblem, without any shared
 * state. SolidParts picks outlines by name for its plates, while the paint rule from Patterns asks
 * In, which passes the point to the matching test. The two halves use separate formulas even where
 * their names agree, so a change to Heart leaves InHeart as it was. Points and Path pack plain
 * number lists into the profiles and paths that the part makers use.
 */
using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Flat shapes: as outlines for building solids, and as hit tests for paint rules.</summary>
public static class Outlines
{
    public static Vector2[] Star(int points, float outer, float inner) => Enumerable.Range(0, points * 2).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(i * MathF.PI / points);
        return new Vector2(sin, cos) * (i % 2 == 0 ? outer : inner);
    }).ToArray();

    /// <summary>
    /// Samples the well-known heart curve at 28 angles. At size 1 the notch lies at y 5/16, the tip
    /// at -17/16, and the cubed sine reaches 1 to each side.
    /// </summary>
    public static Vector2[] Heart(float size) => Enumerable.Range(0, 28).Select(i =>
    {
        var a = i / 28f * Curves.Turn;
        var y = 13 * MathF.Cos(a) - 5 * MathF.Cos(2 * a) - 2 * MathF.Cos(3 * a) - MathF.Cos(4 * a);
        return new Vector2(MathF.Pow(MathF.Sin(a), 3), y / 16) * size;
    }).ToArray();

    public static Vector2[] Leaf(float length, float halfWidth) => Points(
        0, 0, halfWidth * .8f, length * .25f, halfWidth, length * .6f, 0, length, -halfWidth, length * .6f, -halfWidth * .8f,
            length * .25f);

    /// <summary>
    /// Fourteen points follow the outer circle, then ten run back along a smaller circle shifted by
    /// .38, so the outline closes without crossing itself. The opening faces +x.
    /// </summary>
    public static Vector2[] Moon(float size) => Enumerable.Range(0, 24).Select(i =>
    {
        var outer = i < 14;
        var a = outer ? Curves.Mix(.5f, 5.78f, i / 13f) : Curves.Mix(5.4f, .88f, (i - 14) / 9f);
        var (sin, cos) = MathF.SinCos(a);
        return outer ? new Vector2(cos, sin) * size : new Vector2(cos * .72f + .38f, sin * .72f) * size;
    }).ToArray();

    /// <summary>A rectangle with round corners.</summary>
    public static Vector2[] Box(float halfWidth, float halfHeight, float corner) => Enumerable.Range(0, 20).Select(i =>
    {
        // i / 5 picks the corner and i % 5 walks its quarter circle in four steps. For i = 7 that
        // is corner 1 at half way, 135 degrees, on the lower right. The corner must not exceed
        // either half size, or the arc centres change sides.
        var (sin, cos) = MathF.SinCos((i / 5 + i % 5 / 4f) * MathF.PI / 2);
        var (right, up) = (i / 5 < 2 ? 1 : -1, i / 5 is 0 or 3 ? 1 : -1);
        return new Vector2(right * (halfWidth - corner) + sin * corner, up * (halfHeight - corner) + cos * corner);
    }).ToArray();

    /// <summary>
    /// Takes x and y in turn; a number left over at the end is dropped.
    /// </summary>
    public static Vector2[] Points(params ReadOnlySpan<float> numbers)
    {
        var points = new Vector2[numbers.Length / 2];
        for (var i = 0; i < points.Length; i++)
        {
            points[i] = new Vector2(numbers[i * 2], numbers[i * 2 + 1]);
        }

        return points;
    }

    /// <summary>The same for points in space.</summary>
    public static Vector3[] Path(params ReadOnlySpan<float> numbers)
    {
        var points = new Vector3[numbers.Length / 3];
        for (var i = 0; i < points.Length; i++)
        {
            points[i] = new Vector3(numbers[i * 3], numbers[i * 3 + 1], numbers[i * 3 + 2]);
        }

        return points;
    }

    /// <summary>
    /// Folds the angle onto the nearest of five points, so that one straight edge serves for all
    /// ten. The limit is .98 of the radius at a point and about .70 in a notch, 36 degrees away.
    /// </summary>
    public static bool InStar(float x, float y, float radius)
    {
        var part = Curves.Turn / 5;
        var angle = MathF.Atan2(x, y);
        angle = MathF.Abs(angle - MathF.Round(angle / part) * part);
        var (sin, cos) = MathF.SinCos(angle);
        return MathF.Sqrt(x * x + y * y) * (cos + sin * .99f) < radius * .98f;
    }

    /// <param name="size">Half the width of the heart.</param>
    public static bool InHeart(float x, float y, float size)
    {
        x /= size;
        y = y / size + .05f;
        var a = x * x + y * y - .5f;
        // The second term widens the shape where y is positive, giving the lobes, and narrows it
        // below, giving the tip. On the middle axis it vanishes and a < 0 alone decides.
        return a * a * a - x * x * y * y * y * 1.3f < 0;
    }

    public static bool InCross(float x, float y, float size) =>
        MathF.Abs(x) < size * .3f && MathF.Abs(y) < size || MathF.Abs(y) < size * .3f && MathF.Abs(x) < size;

    /// <summary>
    /// Inside the full circle but outside one shifted right by .45 with radius about .77. On the
    /// middle axis that leaves x from -1 to about -.32 times the size, so the centre itself is not
    /// in the moon.
    /// </summary>
    public static bool InMoon(float x, float y, float size) =>
        x * x + y * y < size * size && (x - size * .45f) * (x - size * .45f) + y * y > size * size * .6f;

    public static bool InDrop(float x, float y, float size)
    {
        // Above 0 the width shrinks evenly to nothing at y = size; below it follows a circle of
        // radius about .62 times the size. Both maxima stop at 0, which no |x| is below.
        var wide = y > 0 ? size * .62f * MathF.Max(0, 1 - y / size) : MathF.Sqrt(MathF.Max(0, size * size * .38f - y * y));
        return MathF.Abs(x) < wide && y > -size * .62f;
    }

    /// <summary>Any of the named emblems.</summary>
    public static bool In(string emblem, float x, float y, float size) => emblem switch
    {
        "none" => false,
        "star" => InStar(x, y, size),
        "heart" => InHeart(x, y, size),
        "cross" => InCross(x, y, size),
        "moon" => InMoon(x, y, size),
        "drop" => InDrop(x, y, size),
        "spot" => x * x + y * y < size * size,
        _ => throw new FormatException($"There is no emblem \"{emblem}\"."),
    };
}
