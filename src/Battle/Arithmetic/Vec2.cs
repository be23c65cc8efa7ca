namespace Quillmoor.Battle;

/// <summary>
/// A point or direction on the field. Library vectors may add in a different order or normalise with an estimate, and then two machines
/// would no longer play the same battle.
/// </summary>
public readonly record struct Vec2(float X, float Y)
{
    private const float ShortestDirection = 0.00001f;

    public static Vec2 Zero => default;

    public float Length => MathF.Sqrt(X * X + Y * Y);

    /// <summary>The unit vector; zero for a vector too short to have a direction.</summary>
    public Vec2 Normalized
    {
        get
        {
            var length = Length;
            return length < ShortestDirection ? Zero : new Vec2(X / length, Y / length);
        }
    }

    /// <summary>The direction of a facing: 0 degrees is +y, 90 is +x.</summary>
    public static Vec2 Facing(float degrees) => new(BattleMath.SinEx(degrees), BattleMath.CosEx(degrees));

    public static float Distance(Vec2 from, Vec2 to) => (to - from).Length;

    public static float Dot(Vec2 a, Vec2 b) => a.X * b.X + a.Y * b.Y;

    /// <summary>Rotated counter-clockwise about the origin.</summary>
    public Vec2 Turned(float degrees)
    {
        var sin = BattleMath.SinEx(degrees);
        var cos = BattleMath.CosEx(degrees);
        return new Vec2(X * cos - Y * sin, X * sin + Y * cos);
    }

    /// <summary>Whether both coordinates agree within a hundredth.</summary>
    public bool IsAt(Vec2 other) => BattleMath.feq(X, other.X) && BattleMath.feq(Y, other.Y);

    public override string ToString() => $"({X}, {Y})";

    public static Vec2 operator +(Vec2 a, Vec2 b) => new(a.X + b.X, a.Y + b.Y);

    public static Vec2 operator -(Vec2 a, Vec2 b) => new(a.X - b.X, a.Y - b.Y);

    public static Vec2 operator -(Vec2 a) => new(-a.X, -a.Y);

    public static Vec2 operator *(Vec2 a, float factor) => new(a.X * factor, a.Y * factor);
}
