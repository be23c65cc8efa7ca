using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Everything that defines a key frame. Hands and held things are in the body's space, feet on the ground. The weapon hand is on the right
/// of the picture when the figure faces the viewer, and nearest to the viewer in all painted facings; "off" means the other one.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Pose()
{
    public Vector3 Hip;
    public Vector3 Hand = new(.47f, .06f, .12f);
    public Vector3 OffHand = new(-.47f, .06f, .12f);

    /// <summary>The direction in which a held thing points.</summary>
    public Vector3 Aim = new(.1f, 1, .25f);
    public Vector3 OffAim = new(-.1f, 1, .25f);

    /// <summary>The direction that the front of a held thing faces.</summary>
    public Vector3 Front = Vector3.UnitZ;
    public Vector3 OffFront = Vector3.UnitZ;
    public Vector3 Foot = new(.17f, 0, .02f);
    public Vector3 OffFoot = new(-.17f, 0, .02f);
    public float FootPitch;
    public float OffFootPitch;
    public float Lean;
    public float Roll;
    public float Twist;
    public float HeadNod;
    public float HeadTurn;
    public float HeadRoll;
    public float Squash = 1;

    /// <summary>How far cloth, hair and ears trail behind.</summary>
    public float Flow;

    /// <summary>Position in the walking cycle, from 0 to 1, for wheels, wings and waves.</summary>
    public float Phase;

    /// <summary>1 while the weapon is in action: bow drawn, orb lit, jaws open.</summary>
    public float Act;

    /// <summary>How far the legs are walking; animals and machines use it instead of the feet.</summary>
    public float Stride;

    public static Pose Mix(Pose from, Pose to, float part)
    {
        var mixed = from;
        var numbers = Numbers(ref mixed);
        var target = Numbers(ref to);
        for (var i = 0; i < numbers.Length; i++)
        {
            numbers[i] = Curves.Mix(numbers[i], target[i], part);
        }

        return mixed;
    }

    public readonly Pose WithLongerStep(float factor) => this with
    {
        Foot = Foot with { Z = Foot.Z * factor }, OffFoot = OffFoot with { Z = OffFoot.Z * factor }, Stride = Stride * factor,
    };

    /// <summary>Returns the pose with the values of a recipe's line, such as "hand=.5,.1,.2 lean=.3".</summary>
    public Pose With(RecipeLine line)
    {
        object changed = this;
        foreach (var key in line.Keys)
        {
            var name = string.Concat(key.Split('-').Select(word => char.ToUpperInvariant(word[0]) + word[1..]));
            var field = typeof(Pose).GetField(name, BindingFlags.Public | BindingFlags.Instance)
                ?? throw new FormatException($"A pose has no {key}.");
            field.SetValue(changed, field.FieldType == typeof(float) ? line.Number(key, 0) : line.Point(key, default));
        }

        return (Pose)changed;
    }

    private static Span<float> Numbers(ref Pose pose) =>
        MemoryMarshal.Cast<Pose, float>(MemoryMarshal.CreateSpan(ref pose, 1));
}
