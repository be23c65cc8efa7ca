/*
 * Adds hair to a figure's head: a cut shell, loose strands, buns, braids, spikes or a tuft. Each
 * private method is reached through its entry in All, reads its options from the FigureBuilder and
 * adds shapes to b.Model. A paint rule gets a surface point and the shape's own material, and
 * returns the material to use or null to leave a hole. Hair, Spikes and Tuft scale their positions
 * by Build.Head, while Locks, Buns and Braids use fixed numbers.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Hair is a shell slightly larger than the head, with the face cut out.</summary>
public static class HairParts
{
    public static readonly Part[] All =
    [
        new("hair", "head", Hair),
        new("locks", "head", Locks),
        new("buns", "head", Buns),
        new("braids", "head", Braids),
        new("spikes", "head", Spikes),
        new("tuft", "head", Tuft),
    ];

    /// <summary>line=parted, fringe, swept, bald or high: where the hair ends above the face.</summary>
    private static void Hair(FigureBuilder b)
    {
        var radius = b.Build.Head;
        var line = b.Word("line", "parted");
        var low = b.Number("low", -2);
        // Each function gives the hairline's height at x. For "swept" the peak is .56 at x = .25;
        // a distance of .25 further it has dropped to .245 towards larger x but only to .42
        // towards smaller x, because the two slopes differ. An unknown word throws before any
        // shape is added.
        Func<float, float> height = line switch
        {
            "parted" => x => .50f - .28f * MathF.Pow(MathF.Abs(x - .12f), 1.1f) + .05f * MathF.Abs(MathF.Sin(x * 9)),
            "swept" => x => .56f - .9f * MathF.Abs(x - .25f) * (x > .25f ? 1.4f : .62f),
            "fringe" => x => .34f + .06f * MathF.Abs(MathF.Sin(x * 10)),
            "high" => _ => .62f,
            "bald" => x => x * x < .5f ? 2 : .30f,
            _ => throw new FormatException($"There is no hairline \"{line}\"."),
        };
        var bald = line == "bald";
        // Three cuts are joined by ||: the face opening, everything below low, and for "bald" the
        // crown above .30. The default low of -2 lies beneath the shell and cuts nothing, just as
        // a height of 2 lies above it and opens the bald front to the top.
        b.Model.Ellipsoid(b.Material("color", "brown"), new Vector3(0, .03f, -.05f) * radius, new Vector3(1.11f, 1.06f, 1.08f) * radius,
            (p, own) =>
            p.Z > -.05f && p.Y < height(p.X) && MathF.Abs(p.X) < .82f || p.Y < low || bald && p.Y > .30f ? null : own);
    }

    /// <summary>Strands beside the face and down the back.</summary>
    private static void Locks(FigureBuilder b)
    {
        var color = b.Material("color", "lilac");
        var length = b.Number("length", 1);
        foreach (var side in new[] { 1, -1 })
        {
            // Only the points below the root are multiplied by length, so a longer strand still
            // starts at the same height.
            b.Model.Tube(color, Path(side * .40f, 0, .10f, side * .47f, -.26f * length, .14f, side * .40f, -.46f * length, .20f,
                side * .46f, -.58f * length, .22f), [.10f, .12f, .09f, .02f]);
        }

        b.Model.Tube(color, Path(0, -.1f, -.3f, 0, -.40f * length, -.42f, 0, -.66f * length, -.42f - b.Pose.Flow * .15f),
            [.28f, .25f, .04f]);
    }

    private static void Buns(FigureBuilder b)
    {
        foreach (var side in new[] { 1, -1 })
        {
            b.Model.Separate();
            b.Model.Ball(b.Material("color", "brown"), new Vector3(side * .40f, .34f, -.08f), b.Number("size", .20f));
            b.Model.Separate();
            b.Model.Ring(b.Material("band", "side"), new Vector3(side * .34f, .27f, -.06f), new Vector3(side * .7f, .6f, 0), .11f, .045f);
        }
    }

    private static void Braids(FigureBuilder b)
    {
        var band = b.Material("band", "side");
        var only = b.Has("one") ? new[] { -1 } : [1, -1];
        var flow = b.Pose.Flow;
        foreach (var side in only)
        {
            b.Model.Separate();
            // In a tube's rule p.Y is the way along the tube, not a height, so the band covers .67
            // to .77 of the braid. Flow pushes each lower point further back and leaves the root
            // in place.
            b.Model.Tube(b.Material("color", "brown"),
                Path(side * .40f, -.10f, .18f, side * .46f, -.30f, .22f - flow * .05f, side * .42f, -.48f, .24f - flow * .12f,
                    side * .43f, -.64f, .25f - flow * .2f),
                [.08f, .095f, .085f, .03f], 1, (p, own) => MathF.Abs(p.Y - .72f) < .05f ? band : own);
        }
    }

    /// <summary>A crest of spikes: hair, a hedgehog's quills or a dragon's comb.</summary>
    private static void Spikes(FigureBuilder b)
    {
        var radius = b.Build.Head;
        var color = b.Material("color", "blond");
        var tip = b.Optional("tip") ?? color;
        var (length, thick) = (b.Number("length", .26f), b.Number("thick", .12f));
        var rows = (int)b.Number("rows", 3);
        var lean = b.Pose.Flow * .4f + b.Number("lean", .4f);
        for (var row = 0; row < rows; row++)
        {
            // Centres the rows on the head: 3 rows give -1, 0 and 1, and 2 rows give -.5 and .5.
            var side = row - (rows - 1) / 2f;
            for (var i = 0; i < 4; i++)
            {
                // Angles in radians from the top of the head: -.30 lies a little to the front, and
                // the last, 1.26, far down the back.
                var back = -.30f + i * .52f;
                var outwards = Vector3.Normalize(new Vector3(side * .62f, MathF.Cos(back), -MathF.Sin(back)));
                b.Model.Separate();
                // The root sits at .92 of the radius, so the base is sunk into the head. Lean
                // changes the direction only and leaves the roots where they are.
                b.Model.In(Place.Aim(outwards * radius * .92f, outwards + new Vector3(0, 0, -lean), Vector3.UnitZ), () =>
                    b.Model.Turned(color, Points(thick, -.05f, thick * 1.05f, .02f, thick * .6f, length * .55f, 0, length),
                        (p, own) => p.Y > length * .62f ? tip : own));
            }
        }
    }

    /// <summary>A few strands above the brow.</summary>
    private static void Tuft(FigureBuilder b)
    {
        var radius = b.Build.Head;
        var color = b.Material("color", "fur");
        b.Model.Tube(color, [new Vector3(0, .80f, .36f) * radius, new Vector3(.11f, 1.11f, .62f) * radius,
            new Vector3(.33f, 1.11f, .84f) * radius],
            [.12f, .09f, .015f]);
        b.Model.Tube(color, [new Vector3(0, .80f, .31f) * radius, new Vector3(-.16f, 1.11f, .53f) * radius,
            new Vector3(-.36f, 1.07f, .76f) * radius],
            [.12f, .08f, .015f]);
    }
}
