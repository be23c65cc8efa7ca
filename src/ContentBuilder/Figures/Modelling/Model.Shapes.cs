using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>The basic shapes of all models.</summary>
public sealed partial class Model
{
    /// <summary>An ellipsoid. Paint rules get points on the unit sphere.</summary>
    /// <param name="square">Below 1 it turns into a rounded box.</param>
    public void Ellipsoid(Material material, Vector3 centre, Vector3 radii, PaintRule? paint = null, float square = 1)
    {
        var size = MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z));
        var columns = Steps(size < .1f ? 16 : size < .2f ? 26 : 36);
        Grid(material, columns, columns * 2 / 3, closed: true, (u, v) => centre + OnBall(u, v) * radii, paint, OnBall, true);

        Vector3 OnBall(float u, float v)
        {
            var (sinU, cosU) = MathF.SinCos(u * Curves.Turn);
            var (sinV, cosV) = MathF.SinCos((v - .5f) * MathF.PI);
            return square == 1
                ? new Vector3(cosV * sinU, sinV, cosV * cosU)
                : new Vector3(Power(cosV) * Power(sinU), Power(sinV), Power(cosV) * Power(cosU));
        }

        float Power(float x) => MathF.CopySign(MathF.Pow(MathF.Abs(x), square), x);
    }

    public void Ball(Material material, Vector3 centre, float radius, PaintRule? paint = null) =>
        Ellipsoid(material, centre, new Vector3(radius), paint);

    /// <summary>A solid of revolution through (radius, height) points from the bottom to the top.</summary>
    /// <param name="reshape">Moves a point by its angle around the axis: waves, flat sides.</param>
    /// <param name="sharp">Connects the points by straight lines instead of a curve.</param>
    public void Turned(Material material, ReadOnlySpan<Vector2> profile, PaintRule? paint = null,
        Func<float, Vector3, Vector3>? reshape = null, bool sharp = false, int sides = 36)
    {
        var corners = new Vector3[profile.Length];
        for (var i = 0; i < profile.Length; i++)
        {
            corners[i] = new Vector3(profile[i], 0);
        }

        var spans = corners.Length - 1;
        var rows = sharp ? spans : spans * (Detail < .8f ? 3 : 5);
        Grid(material, sides > 12 ? Steps(sides) : sides, rows, true, (u, v) =>
        {
            var corner = sharp ? corners[(int)MathF.Round(v * spans)] : Curves.Through(corners, v);
            var radius = MathF.Max(0, corner.X);
            var (sin, cos) = MathF.SinCos(u * Curves.Turn);
            var point = new Vector3(sin * radius, corner.Y, cos * radius);
            return reshape == null ? point : reshape(u * Curves.Turn, point);
        }, paint, solid: corners[0].X == 0 && corners[spans].X == 0);
    }

    /// <summary>A round-ended tube along a curve. Paint rules get (around, along), each from 0 to 1.</summary>
    /// <param name="flat">Below 1 the section is squashed across <paramref name="side"/>.</param>
    public void Tube(Material material, Vector3[] path, float[] radii, float flat = 1, PaintRule? paint = null, Vector3? side = null)
    {
        const int cap = 3;
        var thick = radii.Max();
        var steps = Math.Max(4, (path.Length - 1) * (Detail < .8f ? 4 : 6));
        var rings = new (Vector3 Centre, Vector3 Right, Vector3 Up)[steps + 1 + 2 * cap];
        var right = side ?? new Vector3(.13f, .21f, 1);
        var count = 0;
        for (var i = 0; i <= steps; i++)
        {
            var part = i / (float)steps;
            var centre = Curves.Through(path, part);
            var along = Unit(Curves.Through(path, MathF.Min(1, part + .02f)) - Curves.Through(path, MathF.Max(0, part - .02f)));
            right -= along * Vector3.Dot(right, along);
            right = Unit(right.Length() < 1e-4f ? Vector3.Cross(along, Vector3.UnitX) : right);
            var up = Vector3.Cross(along, right);
            var radius = MathF.Max(.001f, Curves.Through(radii, part));
            for (var k = 0; i == 0 && k < cap; k++)
            {
                AddRing(-MathF.Cos(k * MathF.PI / 2 / cap), MathF.Sin(k * MathF.PI / 2 / cap));
            }

            AddRing(0, 1);
            for (var k = cap - 1; i == steps && k >= 0; k--)
            {
                AddRing(MathF.Cos(k * MathF.PI / 2 / cap), MathF.Sin(k * MathF.PI / 2 / cap));
            }

            void AddRing(float forward, float wide) =>
                rings[count++] = (centre + along * radius * forward, right * radius * wide * flat, up * radius * wide);
        }

        Grid(material, Steps(thick < .03f ? 8 : thick < .08f ? 14 : 20), count - 1, true, (u, v) =>
        {
            var ring = rings[(int)MathF.Round(v * (count - 1))];
            var (sin, cos) = MathF.SinCos(u * Curves.Turn);
            return ring.Centre + ring.Right * cos + ring.Up * sin;
        }, paint, (u, v) => new Vector3(u, v, 0), true);
    }

    /// <summary>A straight tube of one thickness.</summary>
    public void Rod(Material material, Vector3 from, Vector3 to, float radius) => Tube(material, [from, to], [radius, radius]);

    /// <summary>A pillow from a closed outline, bulging towards the viewer. A higher <paramref name="edge"/> makes it flatter.</summary>
    public void Pillow(Material material, Vector2[] outline, float depth, float edge = 4, PaintRule? paint = null, bool smooth = false)
    {
        var middle = outline.Aggregate(Vector2.Zero, (sum, corner) => sum + corner) / outline.Length;
        Grid(material, outline.Length * (Detail < .8f ? 2 : 4), Detail < .8f ? 12 : 16, true, (u, v) =>
        {
            var wide = MathF.Pow(MathF.Max(0, MathF.Sin(v * MathF.PI)), .55f);
            var rim = middle + (OnOutline(u) - middle) * wide;
            var thick = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(wide, edge))) * depth;
            return new Vector3(rim, v < .5f ? thick : -thick);
        }, paint);

        Vector2 OnOutline(float u)
        {
            var at = u >= 1 ? 0 : u * outline.Length;
            var i = (int)at;
            Vector2 Corner(int k) => outline[(i + k + outline.Length) % outline.Length];
            if (!smooth)
            {
                return Vector2.Lerp(Corner(0), Corner(1), at - i);
            }

            Vector3 Flat(int k) => new(Corner(k), 0);
            var point = Curves.Between(Flat(-1), Flat(0), Flat(1), Flat(2), at - i);
            return new Vector2(point.X, point.Y);
        }
    }

    /// <summary>A blade up from the origin, with a ridge along its middle, so that one half is lit and the other in shade.</summary>
    /// <param name="outline">Half the width, from 0 to 1, at a fraction of the length.</param>
    public void Blade(Material lit, Material shaded, float length, float halfWidth, float thickness, Func<float, float> outline)
    {
        foreach (var (x, z) in new[] { (1, 1), (-1, 1), (1, -1), (-1, -1) })
        {
            Grid(x > 0 ? lit : shaded, 1, Detail < .8f ? 8 : 14, false, (u, v) =>
            {
                var ridge = x * z > 0 ? u : 1 - u;
                var wide = outline(v);
                return new Vector3(x * wide * halfWidth * (1 - ridge), v * length, z * thickness * ridge * MathF.Min(1, wide + .1f));
            });
        }
    }

    /// <summary>A ring around the axis <paramref name="up"/>.</summary>
    /// <param name="height">Stretches the section along the axis.</param>
    public void Ring(Material material, Vector3 centre, Vector3 up, float radius, float thickness, float height = 1,
        PaintRule? paint = null) =>
        In(Place.Aim(centre, up, new Vector3(0, .1f, 1)), () => Grid(material, Steps(radius < .12f ? 20 : 34), 10, true, (u, v) =>
        {
            var (sinU, cosU) = MathF.SinCos(u * Curves.Turn);
            var (sinV, cosV) = MathF.SinCos(v * Curves.Turn);
            var wide = radius + thickness * cosV;
            return new Vector3(sinU * wide, sinV * thickness * height, cosU * wide);
        }, paint, solid: true));
}
