using System.Numerics;

namespace Quillmoor.Engine;

public sealed partial class Node
{
    private Vector3 _localPosition;
    private Vector3 _localScale = Vector3.One;
    private Vector3 _localAngles;
    private Matrix4x4 _toWorld = Matrix4x4.Identity;
    private bool _stale = true;

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            TransformChanged();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            TransformChanged();
        }
    }

    /// <summary>Rotation about the three axes in degrees; z rotates within the screen, counter-clockwise.</summary>
    public Vector3 LocalAngles
    {
        get => _localAngles;
        set
        {
            _localAngles = value;
            TransformChanged();
        }
    }

    /// <summary>Rotation within the screen, in degrees.</summary>
    public float LocalAngle
    {
        get => _localAngles.Z;
        set => LocalAngles = _localAngles with { Z = value };
    }

    /// <summary>Width and height in local units: the area that pictures fill, texts wrap in and taps hit.</summary>
    public Vector2 Size { get; set; }

    /// <summary>The point of the rectangle at the node's position, in fractions; (0, 0) is lower left.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    /// <summary>Position in the world.</summary>
    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Vector3 WorldScale
    {
        get
        {
            var m = ToWorld;
            return new Vector3(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
        }

        set
        {
            var above = Parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Divide(value.X, above.X), Divide(value.Y, above.Y), Divide(value.Z, above.Z));
        }
    }

    /// <summary>Rotation within the screen in world space, in degrees.</summary>
    public float WorldAngle
    {
        get => MathF.Atan2(ToWorld.M12, ToWorld.M11) * (180 / MathF.PI);
        set => LocalAngle = value - (Parent?.WorldAngle ?? 0);
    }

    public Matrix4x4 ToWorld
    {
        get
        {
            if (_stale)
            {
                var local = LocalMatrix();
                _toWorld = Parent is null ? local : local * Parent.ToWorld;
                _stale = false;
            }

            return _toWorld;
        }
    }

    /// <summary>The rectangle's lower left corner in local coordinates.</summary>
    public Vector2 RectMin => -Pivot * Size;

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, ToWorld);

    /// <summary>Converts a world point to local coordinates; returns the origin if the node has a scale of zero.</summary>
    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(ToWorld, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    private static float Divide(float a, float b) => b == 0 ? 0 : a / b;

    private Matrix4x4 LocalMatrix()
    {
        var m = Matrix4x4.CreateScale(_localScale);
        if (_localAngles != Vector3.Zero)
        {
            var radians = _localAngles * (MathF.PI / 180);
            m *= Matrix4x4.CreateRotationZ(radians.Z) * Matrix4x4.CreateRotationX(radians.X) * Matrix4x4.CreateRotationY(radians.Y);
        }

        m.Translation = _localPosition;
        return m;
    }

    /// <summary>Marks cached transforms as stale. Children of a stale node are stale already, so the recursion ends there.</summary>
    private void TransformChanged()
    {
        if (_stale)
        {
            return;
        }

        _stale = true;
        foreach (var child in _children)
        {
            child.TransformChanged();
        }
    }
}
