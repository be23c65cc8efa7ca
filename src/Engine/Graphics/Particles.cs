using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Emits sprites that fly, turn, grow and fade: sparks, dust, stars. All lengths are in local units, all times in seconds. Values with a
/// "Spread" vary randomly by up to that fraction.
/// </summary>
public sealed partial class Particles : Visual
{
    private const int Most = 1000;

    private static int _made;

    private readonly Random _random = new(_made++);
    private Particle[] _living = new Particle[16];
    private int _count;
    private float _owed;

    public Sprite? Sprite { get; set; }

    /// <summary>Sprites shown in turn over a particle's life, instead of a single one.</summary>
    public List<Sprite> Frames { get; set; } = [];

    /// <summary>Number of particles emitted at the start, and at each start of a loop.</summary>
    public int Burst { get; set; }

    /// <summary>Number of particles emitted per second.</summary>
    public float Rate { get; set; }

    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    public float Delay { get; set; }

    public float Life { get; set; } = 1;

    public float LifeSpread { get; set; }

    public float Speed { get; set; }

    public float SpeedSpread { get; set; }

    /// <summary>In degrees; 0 is to the right, 90 up.</summary>
    public float Direction { get; set; } = 90;

    /// <summary>Range of directions in degrees; 360 is all around.</summary>
    public float Fan { get; set; } = 360;

    /// <summary>Size of the ellipse around the node in which particles start.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Starts particles only on the ellipse's edge.</summary>
    public bool FromRim { get; set; }

    /// <summary>Added to the speed each second.</summary>
    public Vector2 Gravity { get; set; }

    /// <summary>Approximate fraction of the speed lost per second; 0 never slows down.</summary>
    public float Drag { get; set; }

    /// <summary>Heights at evenly spaced moments of a particle's life.</summary>
    public List<float> Sizes { get; set; } = [1];

    public float SizeSpread { get; set; }

    /// <summary>Colours at evenly spaced moments of a particle's life.</summary>
    public List<Rgba> Tints { get; set; } = [Rgba.White, Rgba.Clear];

    /// <summary>Largest initial angle in either direction.</summary>
    public float AngleSpread { get; set; }

    /// <summary>Largest rotation in degrees per second, in either direction.</summary>
    public float Turn { get; set; }

    /// <summary>Turns each particle in the direction it flies.</summary>
    public bool FollowsSpeed { get; set; }

    /// <inheritdoc cref="Looks.Glow"/>
    public float Glow { get; set; }

    /// <summary>Keeps particles at their place in the world when the node moves.</summary>
    public bool StaysBehind { get; set; }

    /// <summary>Starts whenever it is shown.</summary>
    public bool PlaysWhenShown { get; set; } = true;

    protected internal override void Draw(Painter painter)
    {
        var looks = new Looks { Glow = Glow };
        var toNode = StaysBehind ? FromWorld() : Matrix3x2.Identity;
        Span<Corner> corners = stackalloc Corner[4];
        foreach (ref readonly var particle in Living)
        {
            var part = particle.Age / particle.Life;
            var sprite = Frames.Count > 0 ? Frames[(int)(Math.Min(part, 0.999f) * Frames.Count)] : Sprite;
            var aspect = sprite is null ? 1 : (float)sprite.Entry.Width / sprite.Entry.Height;
            var height = Between(Sizes, part, 1, float.Lerp) * particle.Size / 2;
            var tint = Tint * particle.Tint * Between(Tints, part, Rgba.White, Rgba.Mix);
            var (sin, cos) = MathF.SinCos(particle.Angle * (MathF.PI / 180));
            var (right, up) = (new Vector2(cos, sin) * height * aspect, new Vector2(-sin, cos) * height);
            var middle = Vector2.Transform(particle.Place, toNode);
            corners[0] = new Corner(middle - right - up, Vector2.Zero, tint);
            corners[1] = new Corner(middle + right - up, Vector2.UnitX, tint);
            corners[2] = new Corner(middle + right + up, Vector2.One, tint);
            corners[3] = new Corner(middle - right + up, Vector2.UnitY, tint);
            painter.Draw(sprite, corners, looks);
        }
    }

    private static T Between<T>(List<T> stops, float part, T none, Func<T, T, float, T> mix)
    {
        if (stops.Count == 0)
        {
            return none;
        }

        var place = Math.Clamp(part, 0, 1) * (stops.Count - 1);
        var first = Math.Min((int)place, stops.Count - 1);
        return first + 1 < stops.Count ? mix(stops[first], stops[first + 1], place - first) : stops[first];
    }

    private Matrix3x2 FromWorld()
    {
        var m = Node.ToWorld;
        Matrix3x2.Invert(new Matrix3x2(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42), out var back);
        return back;
    }
}
