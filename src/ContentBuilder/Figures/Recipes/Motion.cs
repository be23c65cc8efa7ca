using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// How a figure walks and attacks: four key poses and the dimensions of its step. Named motions are in content/figures/motions; a recipe
/// picks one and may change single numbers.
/// </summary>
public sealed record Motion
{
    public const int Frames = 8;

    /// <summary>The frame on which damage lands, counted from 1 as the tables do.</summary>
    public const int HitFrame = 5;

    /// <summary>How long each frame of the attack is shown, in hundredths of a second.</summary>
    public static readonly int[] AttackTimes = [7, 7, 11, 4, 7, 8, 8, 8];

    public Pose Rest { get; init; } = new();

    public Pose WindUp { get; init; } = new();

    public Pose Strike { get; init; } = new();

    public Pose Follow { get; init; } = new();

    /// <summary>How far a standing foot slides from the middle.</summary>
    public float Stride { get; init; } = .26f;

    public float Bounce { get; init; } = .07f;

    public float Swing { get; init; } = .16f;

    /// <summary>
    /// Values that a pose doesn't set come from the rest pose, for the follow-through from the strike. Later lines win, so a recipe's own
    /// lines come after those of its motion.
    /// </summary>
    public static Motion Read(IReadOnlyCollection<RecipeLine> lines)
    {
        Pose Change(Pose pose, string name) => lines.Where(l => l.Part == name).Aggregate(pose, (changed, line) => changed.With(line));
        var rest = Change(new Pose(), "rest");
        var strike = Change(rest, "strike");
        var motion = new Motion { Rest = rest, WindUp = Change(rest, "wind-up"), Strike = strike, Follow = Change(strike, "follow") };
        return lines.Where(l => l.Part == "walk").Aggregate(motion, (changed, walk) => changed with
        {
            Stride = walk.Number("stride", changed.Stride),
            Bounce = walk.Number("bounce", changed.Bounce),
            Swing = walk.Number("swing", changed.Swing),
        });
    }

    public Pose Walk(int frame)
    {
        var time = frame / (float)Frames;
        var (sin, cos) = MathF.SinCos(time * Curves.Turn);
        var up = -MathF.Cos(2 * time * Curves.Turn + .5f);
        var pose = Rest;
        (pose.Foot, pose.FootPitch) = Step(Rest.Foot.X, time);
        (pose.OffFoot, pose.OffFootPitch) = Step(Rest.OffFoot.X, time + .5f);
        pose.Hip += new Vector3(sin * .03f, (up * .5f + .3f) * Bounce, 0);
        pose.Squash *= 1 + up * .035f;
        pose.Roll += sin * .06f;
        pose.Twist -= cos * .16f;
        pose.HeadRoll -= sin * .07f;
        pose.HeadTurn += cos * .10f;
        pose.HeadNod += MathF.Sin(2 * time * Curves.Turn + 1.2f) * .05f;
        pose.Lean += .09f;
        pose.Hand += new Vector3(0, MathF.Abs(cos) * .03f, -cos * Swing);
        pose.OffHand += new Vector3(0, MathF.Abs(cos) * .03f, cos * Swing);
        pose.Flow += .45f + .1f * MathF.Sin(2 * time * Curves.Turn);
        pose.Phase = time;
        pose.Stride = 1;
        return pose;
    }

    /// <summary>Rest, wind-up, strike with a little overshoot, follow-through and back.</summary>
    public Pose Attack(int frame) => frame switch
    {
        0 => Pose.Mix(Rest, WindUp, .35f),
        1 => Pose.Mix(Rest, WindUp, .85f),
        2 => Pose.Mix(Rest, WindUp, 1.08f),
        3 => Pose.Mix(WindUp, Strike, .72f),
        4 => Pose.Mix(Rest, Strike, 1.1f),
        5 => Pose.Mix(Strike, Follow, .7f),
        6 => Pose.Mix(Follow, Rest, .35f),
        _ => Pose.Mix(Follow, Rest, .82f),
    };

    /// <summary>A foot slides back at a constant speed, so that it stands still on the ground, then swings forward in the air.</summary>
    private (Vector3 Place, float Pitch) Step(float x, float time)
    {
        time = Curves.Fraction(time);
        if (time < .5f)
        {
            var rolling = time > .38f ? (time - .38f) * 3.5f : time < .06f ? -.3f : 0;
            return (new Vector3(x * .85f, MathF.Max(rolling, 0) * .1f, Curves.Mix(Stride, -Stride, time * 2)), rolling);
        }

        var swing = (time - .5f) * 2;
        var lift = MathF.Sin(swing * MathF.PI) * .20f;
        return (new Vector3(x * .85f, lift, Curves.Mix(-Stride, Stride, Curves.Step(0, 1, swing))), Curves.Mix(.7f, -.35f, swing));
    }
}
