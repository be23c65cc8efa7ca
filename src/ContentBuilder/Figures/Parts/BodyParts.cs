/*
 * Builds the parts of a two-legged figure by adding tubes, balls, rings and turned profiles to the
 * builder's model. The table gives a name and an anchor to a function, which reads its options
 * with their defaults and then places its shapes. Legs, arms and pauldrons hang on joints taken
 * from the build and the pose, while the rest are placed by numbers in body space, with y up and z
 * forward. Nothing is kept here between calls, so the result follows from the builder alone.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>The parts of a two-legged body.</summary>
public static class BodyParts
{
    /// <summary>
    /// Legs use the ground anchor because their heights already include build.Hip and the pose's
    /// feet. The others measure from the body's own origin, where a tunic spans -.13 to .47, so
    /// changing an anchor means changing the numbers as well.
    /// </summary>
    public static readonly Part[] All =
    [
        new("legs", "ground", Legs),
        new("torso", "body", Torso),
        new("bulk", "body", Bulk),
        new("arms", "body", Arms),
        new("breastplate", "body", Breastplate),
        new("pauldrons", "body", Pauldrons),
        new("belt", "body", Belt),
        new("tail", "body", Tail),
    ];

    private static void Legs(FigureBuilder b)
    {
        var (build, pose, model) = (b.Build, b.Pose, b.Model);
        var trousers = b.Material("trousers", "sand");
        var boots = b.Material("boots", "wood");
        var cuff = b.Optional("cuff");
        var apart = b.Number("apart", .13f);
        foreach (var side in new[] { 1, -1 })
        {
            var foot = side > 0 ? pose.Foot : pose.OffFoot;
            var hip = pose.Hip + new Vector3(side * apart, build.Hip, 0);
            var ankle = foot + new Vector3(0, .13f, -.02f) * build.Foot;
            // The knee is not solved from a leg length: it is the midpoint of hip and ankle,
            // pushed .07 forward and a little up and outwards. The leg therefore stretches with
            // the step, but keeps a forward bend.
            var knee = (hip + ankle) / 2 + new Vector3(side * .02f, .02f, .07f);
            model.Separate();
            model.Tube(trousers, [hip, knee, ankle], [build.LegThickness * 1.1f, build.LegThickness, build.LegThickness * .92f]);
            model.Separate();
            // The boot is made around the origin and pitched there before it moves to the foot. At
            // scale 1 its underside is at .095 - .10 = -.005, so it tilts about the ground and not
            // about the ankle.
            model.In(Place.Nod(side > 0 ? pose.FootPitch : pose.OffFootPitch) * Place.At(foot), () =>
            {
                model.Ellipsoid(boots, new Vector3(0, .095f * build.Foot, .055f), new Vector3(.118f, .10f, .185f) * build.Foot,
                    square: .8f);
                if (cuff != null)
                {
                    model.Ring(cuff, new Vector3(0, .185f * build.Foot, -.02f), Vector3.UnitY, .095f, .045f);
                }
            });
        }
    }

    private static void Torso(FigureBuilder b)
    {
        var cut = b.Word("cut", "tunic");
        // The points are pairs of radius and height from bottom to top, and a radius of 0 at both
        // ends closes the body. The second value flattens it from front to back, the third counts
        // the folds. Folds must be whole, or the cosine below would not meet itself after a full
        // turn.
        var (profile, depth, folds) = cut switch
        {
            "tunic" => (Points(0, -.10f, .275f, -.13f, .255f, 0, .22f, .14f, .26f, .32f, .16f, .44f, 0, .47f), .86f, 0),
            "jerkin" => (Points(0, -.12f, .28f, -.15f, .24f, 0, .185f, .14f, .215f, .30f, .14f, .42f, 0, .46f), .90f, 6),
            "gown" => (Points(0, -.20f, .38f, -.22f, .35f, -.10f, .27f, .08f, .20f, .26f, .15f, .44f, 0, .47f), 1, 8),
            "robe" => (Points(0, -.22f, .36f, -.24f, .33f, -.10f, .25f, .10f, .20f, .30f, .13f, .44f, 0, .47f), 1, 7),
            "royal" => (Points(0, -.14f, .40f, -.14f, .455f, 0, .44f, .18f, .36f, .36f, .22f, .50f, 0, .54f), .92f, 0),
            "round" => (Points(0, -.12f, .30f, -.10f, .38f, .06f, .36f, .22f, .27f, .36f, .15f, .45f, 0, .47f), .95f, 0),
            _ => throw new FormatException($"There is no cut \"{cut}\"."),
        };
        var wide = b.Number("wide", 1);
        var flow = b.Pose.Flow;
        b.Model.Turned(b.Material("color", "side"), profile, Patterns.Read(b, profile[1].Y + .065f), (angle, p) =>
        {
            // Grows from 0 at height .1 to 1 at -.15, so folds and trailing affect the skirt and
            // leave the chest smooth.
            var low = Math.Clamp((.1f - p.Y) * 4, 0, 1);
            // Without the test for folds, a cut with 0 folds would get cos(0) = 1 and swell by 5%
            // at the hem.
            var fold = 1 + .05f * MathF.Cos(angle * folds) * (folds > 0 ? low : 0);
            // More than 6 folds marks the long cuts, gown and robe, whose hems trail backwards
            // with the flow; a jerkin with 6 stays put.
            return new Vector3(p.X * fold * wide, p.Y, p.Z * fold * depth * wide - (folds > 6 ? flow * .15f * low : 0));
        });
    }

    /// <summary>The huge trunk of a giant, with a paler belly.</summary>
    private static void Bulk(FigureBuilder b)
    {
        var skin = b.Material("skin", "troll");
        var belly = b.Material("belly", "stone");
        b.Model.Ellipsoid(skin, new Vector3(0, .42f, -.02f), new Vector3(.56f, .38f, .42f), square: .9f);
        // The painter sees the ellipsoid scaled to a unit ball. The belly is an oval on its front,
        // about .55 to each side (the root of .3) and .65 up and down (the root of .42) around y =
        // .1.
        b.Model.Ellipsoid(skin, new Vector3(0, .12f, .03f), new Vector3(.42f, .32f, .38f), (p, own) =>
            p.Z > .3f && p.X * p.X / .3f + (p.Y - .1f) * (p.Y - .1f) / .42f < 1 ? belly : own);
    }

    private static void Arms(FigureBuilder b)
    {
        var only = b.Word("only", "both");
        foreach (var side in new[] { 1, -1 })
        {
            // The near arm is the one at +x, the far arm the one at -x.
            if (only == "both" || only == (side > 0 ? "near" : "far"))
            {
                Arm(b, side);
            }
        }
    }

    private static void Arm(FigureBuilder b, int side)
    {
        var (build, model) = (b.Build, b.Model);
        var skin = b.Material("hands", "pale-skin");
        var puff = b.Number("puff", 0);
        var shoulder = b.ShoulderPoint(side);
        var hand = b.HandPoint(side);
        // Needs the hand apart from the shoulder, since a zero vector has no direction.
        var along = Vector3.Normalize(hand - shoulder);
        var half = Vector3.Distance(hand, shoulder) / 2;
        var outwards = new Vector3(side * .9f, -.35f, -.5f);
        // Taking out the share along the arm leaves a direction at right angles to it, so the
        // elbow moves sideways off the line and not towards either end.
        outwards = Vector3.Normalize(outwards - along * Vector3.Dot(outwards, along));
        // Pythagoras on half the arm: with build.Arm .25 and half .15 the elbow could stand .20
        // off the line, and .8 softens that to .16. If the hand is out of reach, Max gives 0 and
        // the arm is drawn straight and stretched.
        var elbow = (shoulder + hand) / 2 + outwards * MathF.Sqrt(MathF.Max(0, build.Arm * build.Arm - half * half)) * .8f;

        model.Separate();
        model.Tube(b.Material("sleeves", "cream"), [shoulder, elbow, hand],
            [build.ArmThickness * (1.15f + puff), build.ArmThickness * (1 + puff), build.ArmThickness * (.85f + puff * .6f)]);
        if (b.Optional("cuffs") is { } cuff)
        {
            var forearm = Vector3.Normalize(hand - elbow);
            model.Separate();
            // Set back from the middle of the hand by .72 of its radius, so the cuff sits at the
            // wrist whichever way the forearm points.
            model.Ring(cuff, hand - forearm * build.Hand * .72f, forearm, build.ArmThickness * .85f, .042f);
        }

        model.Separate();
        model.Ball(skin, hand, build.Hand);
        // The thumb lies towards the body's middle. Its offset is written for a hand of .125 and
        // scaled from there.
        model.Ball(skin, hand + new Vector3(-side * .07f, .05f, .06f) * (build.Hand / .125f), build.Hand * .48f);
        // Large hands get three finger balls, placed in units of the hand's radius so that they
        // keep their spacing.
        if (build.Hand > .18f)
        {
            for (var finger = -1; finger <= 1; finger++)
            {
                model.Separate();
                model.Ball(skin, hand + new Vector3(finger * .52f, -.22f, .80f) * build.Hand, build.Hand * .40f);
            }
        }
    }

    private static void Breastplate(FigureBuilder b)
    {
        var size = b.Point("size", .375f, .24f, .315f);
        // Returning null leaves that piece of surface out. The lower edge runs from -.35 in the
        // middle up to -.10 at the sides, which gives the plate a point in front and behind.
        b.Model.Ellipsoid(b.Material("color", "steel"), new Vector3(0, .25f, 0), size,
            (p, own) => p.Y < -.35f + .25f * MathF.Abs(p.X) ? null : own, .85f);
    }

    private static void Pauldrons(FigureBuilder b)
    {
        var rim = b.Material("rim", "brass");
        var size = b.Number("size", 1);
        foreach (var side in b.Has("one") ? new[] { 1 } : [1, -1])
        {
            b.Model.Separate();
            b.Model.Ellipsoid(b.Material("color", "steel"), b.ShoulderPoint(side) + new Vector3(side * .05f, .01f, 0),
                new Vector3(.17f, .13f, .17f) * size,
                (p, own) => p.Y < -.35f ? null : p.Y < -.1f ? rim : own);
        }
    }

    private static void Belt(FigureBuilder b)
    {
        var height = b.Number("height", .08f);
        var radius = b.Number("radius", .215f);
        // The default 9 lies far behind the ring, so nothing is cut; a value smaller than the
        // ring's reach opens it at the back.
        var openBack = b.Number("open-back", 9);
        b.Model.Ring(b.Material("color", "dark-wood"), new Vector3(0, height, 0), Vector3.UnitY, radius, b.Number("thick", .042f),
            paint: (p, own) => p.Z < -openBack ? null : own);
        b.Model.Separate();
        b.Model.Ellipsoid(b.Material("buckle", "brass"), new Vector3(0, height, radius + .01f),
            new Vector3(.06f, .055f, .04f) * b.Number("buckle-size", 1),
            square: .5f);
    }

    /// <summary>A tail that swings while walking: kind=puff, brush, cat, lizard or curl.</summary>
    private static void Tail(FigureBuilder b)
    {
        var color = b.Material("color", "fur");
        var tip = b.Material("tip", "white");
        var kind = b.Word("kind", "puff");
        var size = b.Number("size", 1);
        var root = b.Point("root", 0, -.02f, -.24f);
        if (kind == "puff")
        {
            b.Model.Ball(color, root, .11f * size);
            return;
        }

        // The path below adds this once, twice and three times towards the end, so the tail whips
        // while its root stays fixed. A stride of 0 stops it.
        var swing = MathF.Sin(b.Pose.Phase * Curves.Turn) * .10f * b.Pose.Stride;
        var flow = b.Pose.Flow * .12f;
        Vector3 At(float x, float y, float z) => root + new Vector3(x, y, z) * size;
        // Path and radii run from root to tip and need the same count. The last value is where the
        // tip colour starts along the tube; 2 lies beyond the end, so lizard and curl have none.
        var (path, radii, tipFrom) = kind switch
        {
            "brush" => (new[] { At(0, 0, 0), At(swing, .02f, -.22f), At(.08f + swing * 2, .16f + flow, -.42f),
                At(.10f + swing * 3, .42f + flow, -.50f) },
                new[] { .06f, .14f, .17f, .02f }, .70f),
            "cat" => ([At(0, 0, 0), At(.06f + swing, -.04f, -.2f), At(.16f + swing * 2, .14f + flow, -.34f),
                At(.10f + swing * 3, .38f + flow, -.34f)],
                [.05f, .045f, .045f, .035f], .82f),
            "lizard" => ([At(0, 0, .05f), At(swing, -.06f, -.20f), At(.06f + swing * 2, -.12f, -.48f),
                At(.16f + swing * 3, -.04f + flow, -.72f)],
                [.19f, .14f, .08f, .015f], 2),
            "curl" => ([At(0, 0, 0), At(.05f, .08f, -.12f), At(-.02f, .16f, -.14f), At(0, .14f, -.06f)], [.04f, .035f, .03f, .025f], 2),
            _ => throw new FormatException($"There is no tail \"{kind}\"."),
        };
        b.Model.Tube(color, path, radii.Select(r => r * size).ToArray(), 1, (p, own) => p.Y > tipFrom ? tip : own);
    }
}
