using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Short names for the translations and rotations that models use. They are applied from left to right.</summary>
public static class Place
{
    public static Matrix4x4 At(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);

    public static Matrix4x4 At(Vector3 point) => Matrix4x4.CreateTranslation(point);

    /// <summary>Nods forward by an angle in radians.</summary>
    public static Matrix4x4 Nod(float angle) => Matrix4x4.CreateRotationX(angle);

    public static Matrix4x4 Turn(float angle) => Matrix4x4.CreateRotationY(angle);

    public static Matrix4x4 Roll(float angle) => Matrix4x4.CreateRotationZ(angle);

    public static Matrix4x4 Scale(float factor) => Matrix4x4.CreateScale(factor);

    public static Matrix4x4 Scale(float x, float y, float z) => Matrix4x4.CreateScale(x, y, z);

    public static Matrix4x4 Scale(Vector3 factors) => Matrix4x4.CreateScale(factors);

    /// <summary>Squashes (below 1) or stretches (above 1) vertically and preserves the volume.</summary>
    public static Matrix4x4 Squash(float factor)
    {
        var wide = 1 / MathF.Sqrt(factor);
        return Scale(wide, factor, wide);
    }

    /// <summary>Moves the origin to a point, with up along one direction and the front as close as possible to another.</summary>
    public static Matrix4x4 Aim(Vector3 point, Vector3 up, Vector3 front)
    {
        var y = Vector3.Normalize(up);
        var x = Vector3.Cross(y, front);
        if (x.Length() < 1e-3f)
        {
            x = Vector3.Cross(y, new Vector3(1, 0, .01f));
        }

        x = Vector3.Normalize(x);
        var z = Vector3.Cross(x, y);
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, point.X, point.Y, point.Z, 1);
    }
}
