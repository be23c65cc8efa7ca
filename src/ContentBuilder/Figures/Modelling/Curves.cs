using System.Numerics;
using System.Runtime.CompilerServices;

namespace Quillmoor.ContentBuilder;

/// <summary>Maths shared by models, poses and shading.</summary>
public static class Curves
{
    public const float Turn = MathF.PI * 2;

    public static float Mix(float a, float b, float part) => a + (b - a) * part;

    /// <summary>0 up to <paramref name="from"/>, 1 from <paramref name="to"/> on, and a smooth transition in between.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Step(float from, float to, float x)
    {
        x = Math.Clamp((x - from) * (1 / (to - from)), 0, 1);
        return x * x * (3 - 2 * x);
    }

    /// <summary>A smooth curve through all points; <paramref name="part"/> runs from 0 to 1.</summary>
    public static Vector3 Through(ReadOnlySpan<Vector3> points, float part)
    {
        var last = points.Length - 1;
        var at = Math.Clamp(part, 0, 1) * last;
        var i = Math.Min((int)at, last - 1);
        return Between(points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, last)], at - i);
    }

    /// <summary>The same curve for single numbers.</summary>
    public static float Through(ReadOnlySpan<float> values, float part)
    {
        var last = values.Length - 1;
        var at = Math.Clamp(part, 0, 1) * last;
        var i = Math.Min((int)at, last - 1);
        var t = at - i;
        float a = values[Math.Max(i - 1, 0)], b = values[i], c = values[i + 1], d = values[Math.Min(i + 2, last)];
        return .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    }

    /// <summary>The smooth curve from <paramref name="b"/> to <paramref name="c"/>, bent by the points around them.</summary>
    public static Vector3 Between(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);

    /// <summary>Distance of a point from the line between two others, in a plane.</summary>
    public static float DistanceToLine(float x, float y, float fromX, float fromY, float toX, float toY)
    {
        var from = new Vector2(fromX, fromY);
        var along = new Vector2(toX, toY) - from;
        var point = new Vector2(x, y) - from;
        var part = Math.Clamp(Vector2.Dot(point, along) / (along.LengthSquared() + 1e-9f), 0, 1);
        return (point - along * part).Length();
    }

    public static float Fraction(float x) => x - MathF.Floor(x);
}
