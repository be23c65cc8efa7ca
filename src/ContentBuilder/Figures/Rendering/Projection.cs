using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// An orthographic view along one direction: turns points into (right, up, nearness). Used for both the camera and the light.
/// </summary>
public readonly struct Projection(Vector3 right, Vector3 up, Vector3 near)
{
    public readonly Vector3 Near = near;

    public static Projection Camera(float tilt)
    {
        var (sin, cos) = MathF.SinCos(tilt);
        return new Projection(Vector3.UnitX, new Vector3(0, cos, -sin), new Vector3(0, sin, cos));
    }

    public static Projection Against(Vector3 direction)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, direction));
        return new Projection(right, Vector3.Cross(direction, right), direction);
    }

    public Vector3 See(Vector3 point) => new(Vector3.Dot(point, right), Vector3.Dot(point, up), Vector3.Dot(point, Near));

    public Vector3 Back(Vector3 seen) => right * seen.X + up * seen.Y + Near * seen.Z;
}
