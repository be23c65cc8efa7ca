/*
 * Builds hats, helmets and other things worn on the head. All ties each part name to a method that
 * reads its options and materials from the FigureBuilder and then adds shapes to b.Model, often
 * with a paint rule that picks a material per point and cuts a hole by returning null. The shells
 * of Hood, KnightHelm and Cap scale with Build.Head; the other shapes use fixed sizes. Pose.Flow
 * moves the trailing ends of WizardHat, Hood, KnightHelm and Cap, and whatever sits on such an end
 * repeats the same flow terms to stay attached.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Hats and helmets: the largest part in the side colour for many figures, and their silhouette.</summary>
public static class HatParts
{
    public static readonly Part[] All =
    [
        new("crown", "head", Crown),
        new("wizard-hat", "head", WizardHat),
        new("hood", "head", Hood),
        new("kettle-helm", "head", KettleHelm),
        new("knight-helm", "head", KnightHelm),
        new("cap", "head", Cap),
        new("brim-hat", "head", BrimHat),
        new("cook-hat", "head", CookHat),
        new("mushroom", "head", Mushroom),
        new("acorn-cap", "head", AcornCap),
        new("wreath", "head", Wreath),
        new("feather", "head", Feather),
        new("moss", "head", Moss),
    ];

    /// <summary>A crown of brass with jewels round a cloth cap.</summary>
    private static void Crown(FigureBuilder b)
    {
        var model = b.Model;
        var metal = b.Material("color", "brass");
        var points = (int)b.Number("points", 6);
        var tall = b.Number("tall", 1);
        model.Ellipsoid(b.Material("cap", "side"), new Vector3(0, .30f, 0), new Vector3(.33f, .30f * tall, .33f));
        model.Separate();
        // The wall of the crown as a closed grid: u runs once round, v from the lower edge up.
        // Twelve columns for each point keep every point the same shape, whatever their number.
        model.Grid(metal, points * 12, 5, true, (u, v) =>
        {
            var between = u * points;
            // Turns the position into 0 at a point of the crown and 1 halfway between two. The
            // height therefore goes from .32 * tall down to .15 * tall. The value cannot exceed 1,
            // which keeps the base of the power below from turning negative.
            between = MathF.Abs(between - MathF.Round(between)) * 2;
            var height = (.15f + .17f * MathF.Pow(1 - between, 1.1f)) * tall;
            // Dividing by tall takes it out of the height again, so a taller crown flares no
            // wider: the tips end at .375 + .25 * .32 = .455 for any tall.
            var radius = .375f + .25f * v * height / tall;
            var (sin, cos) = MathF.SinCos(u * Curves.Turn);
            return new Vector3(sin * radius, .20f + height * v, cos * radius);
        });
        model.Separate();
        model.Ring(metal, new Vector3(0, .215f, 0), Vector3.UnitY, .375f, .042f);
        for (var i = 0; i < points; i++)
        {
            // The angles match those of the points in the grid, so each ball sits over a tip, at
            // radius .452 and just above the tip's height. Materials alternate by parity, so an
            // odd number of points gives the first and last jewel, which are neighbours, the same
            // pair.
            var (sin, cos) = MathF.SinCos(i * Curves.Turn / points);
            model.Separate();
            model.Ball(b.Material(i % 2 == 0 ? "crystal" : "light-brass"), new Vector3(sin * .452f, .20f + .35f * tall, cos * .452f), .05f);
            model.Separate();
            model.Ellipsoid(i % 2 == 0 ? b.Material("side") : b.Material("rose"), new Vector3(sin * .405f, .31f, cos * .405f),
                new Vector3(.04f, .05f, .04f));
        }
    }

    private static void WizardHat(FigureBuilder b)
    {
        var model = b.Model;
        var cloth = b.Material("color", "side");
        var rim = b.Material("rim", "light-side");
        var band = b.Material("band", "brass");
        var wide = b.Number("wide", 1);
        var tall = b.Number("tall", 1);
        var flow = b.Pose.Flow * .12f;
        // Brim, cone, band, emblem and bobble are all added inside one placement, so the hat tilts
        // as a whole.
        model.In(Place.Nod(-.10f) * Place.At(0, .17f, -.02f), () =>
        {
            // The outline goes out along the underside of the brim, round its edge and back up
            // into the cone. The rim colour starts where the squared radius passes .46 * wide *
            // wide, at about .68 * wide, close to the edge at .74 * wide.
            model.Turned(cloth, Points(.34f, 0, .72f * wide, -.03f, .74f * wide, 0, .68f * wide, .035f, .44f, .08f, .385f, .16f,
                .33f, .34f),
                (p, own) => p.X * p.X + p.Z * p.Z > .46f * wide * wide ? rim : own, (angle, p) =>
                {
                    // Measures how far a point lies outside radius .42. Within that it is 0, so
                    // the part round the head keeps its shape; at the edge, .74 for a wide of 1,
                    // the brim rises and falls by .32 * .22 = .07, twice in a turn.
                    var outwards = Math.Clamp(MathF.Sqrt(p.X * p.X + p.Z * p.Z) - .42f, 0, 1);
                    return p with { Y = p.Y + outwards * MathF.Cos(angle * 2 + .3f) * .22f };
                });
            // Stretches heights only. The cone and its bobble both go through it, so the bobble
            // stays on the tip for any tall.
            Vector3 At(float x, float y, float z) => new(x, y * tall, z);
            model.Tube(cloth, [At(0, .12f, 0), At(0, .40f, -.03f), At(.06f, .62f, -.10f), At(.20f, .76f, -.20f - flow),
                At(.34f, .70f, -.30f - flow)],
                [.385f, .27f, .17f, .10f, .03f]);
            model.Separate();
            model.Turned(band, Points(.40f, .07f, .415f, .10f, .395f, .17f, .36f, .19f));
            model.Separate();
            // Any word other than "star" leaves the emblem off without an error, unlike the kinds
            // elsewhere, which throw.
            if (b.Word("emblem", "star") == "star")
            {
                model.In(Place.Nod(-.2f) * Place.At(0, .16f, .405f), () =>
                    model.Pillow(b.Material("light-brass"), Star(5, .08f, .05f), .04f, 2));
            }

            model.Separate();
            model.Ball(b.Material("light-brass"), At(.36f, .67f, -.32f - flow), .055f);
        });
    }

    /// <summary>A hood with the face cut out and a tip that trails behind.</summary>
    private static void Hood(FigureBuilder b)
    {
        var (model, radius, flow) = (b.Model, b.Build.Head, b.Pose.Flow);
        var cloth = b.Material("color", "side");
        var rim = b.Material("rim", "cream");
        var (wide, high) = (b.Number("open-wide", .62f), b.Number("open-high", .60f));
        model.Ellipsoid(cloth, new Vector3(0, .05f, -.05f), new Vector3(1.20f, 1.14f, 1.16f) * radius, (p, own) =>
        {
            // An ellipse centred at y = -.18, whose options are squares of half-axes: .62 opens
            // about .79 to each side. At that height x = .5 gives .40 and is cut, x = .85 gives
            // 1.17 and becomes rim, and x = .95 gives 1.46 and stays cloth.
            var opening = p.X * p.X / wide + (p.Y + .18f) * (p.Y + .18f) / high;
            // The hem at the back of the neck is tested first, as the next test would give all
            // points behind the face the plain cloth.
            return p.Z < -.2f && p.Y < -.42f ? rim : p.Z <= 0 || opening >= 1.32f ? own : opening < 1 ? null : rim;
        });
        var tip = b.Number("tip", 1);
        // With a tip of zero or less the hood ends here, with neither tail nor bobble.
        if (tip <= 0)
        {
            return;
        }

        // Tip stretches only the reach backwards, not the rise. The bobble below uses the same
        // terms with .63 in place of .60, which keeps it just past the end of the tail.
        model.Tube(cloth, Path(0, .26f, -.14f, 0, .52f, -.34f, .02f, .58f - flow * .02f, -.34f - (.32f + flow * .1f) * tip,
            .05f, .38f + flow * .14f, -.34f - (.60f + flow * .1f) * tip), [.36f, .23f, .13f, .035f], 1,
            (p, own) => p.Y is > .50f and < .60f ? rim : own);
        model.Separate();
        model.Ball(b.Material("bobble", "light-brass"), new Vector3(.05f, .36f + flow * .14f, -.34f - (.63f + flow * .1f) * tip), .07f);
    }

    /// <summary>
    /// A turned profile from the brim up to the axis at radius 0, painted by position. The order of
    /// the tests decides the overlap: above y = .24 the brass ridge from front to back crosses the
    /// cloth band, and the limit of radius .5 keeps the band's colour off the slope of the brim.
    /// </summary>
    private static void KettleHelm(FigureBuilder b)
    {
        Material metal = b.Material("color", "steel"), trim = b.Material("trim", "brass"), band = b.Material("band", "side");
        b.Model.Turned(metal, Points(.60f, .12f, .58f, .17f, .47f, .22f, .45f, .36f, .34f, .52f, .14f, .60f, 0, .61f), (p, own) =>
        {
            var radius = MathF.Sqrt(p.X * p.X + p.Z * p.Z);
            return radius > .555f || MathF.Abs(p.X) < .055f && p.Y > .24f ? trim
                : p.Y is > .20f and < .29f && radius < .5f ? band : own;
        });
        b.Model.Separate();
        b.Model.Ball(trim, new Vector3(0, .63f, 0), .06f);
    }

    /// <summary>A closed helmet with a slit, or an open one with "open", and a plume.</summary>
    private static void KnightHelm(FigureBuilder b)
    {
        var (model, radius, flow) = (b.Model, b.Build.Head, b.Pose.Flow);
        Material metal = b.Material("color", "steel"), trim = b.Material("trim", "brass"), dark = b.Material("ink");
        var open = b.Has("open");
        model.Ellipsoid(metal, new Vector3(0, .04f, 0), new Vector3(1.10f, 1.10f, 1.10f) * radius, (p, own) =>
        {
            if (open)
            {
                // The opening of the visor as an ellipse about y = -.22. Values below 1 are cut
                // out and those from 1 to 1.3 form a trim round the hole; the test on p.Z keeps
                // the back of the helmet closed.
                var face = p.X * p.X / .52f + (p.Y + .22f) * (p.Y + .22f) / .42f;
                return p.Z > 0 && face < 1 ? null : p.Z > 0 && face < 1.3f ? trim : own;
            }

            // The first match wins, so the order matters. The slit comes before its frame, whose
            // limits enclose it, and the breathing holes come before the ridge down the middle.
            // The holes are stripes in x: x = .1 gives a fraction of .5 and is dark, while x = 0
            // gives 0 and falls through to the ridge.
            return p.Z > 0 && MathF.Abs(p.Y - .06f) < .10f && MathF.Abs(p.X) < .72f ? dark
                : p.Z > 0 && MathF.Abs(p.Y - .06f) < .17f && MathF.Abs(p.X) < .80f ? trim
                : p.Z > 0 && p.Y < -.2f && MathF.Abs(p.X) < .42f && MathF.Abs(Curves.Fraction(p.X * 5) - .5f) < .16f && p.Y > -.6f ? dark
                : MathF.Abs(p.X) < .06f ? trim : own;
        });
        if (b.Optional("plume") is { } plume)
        {
            var tall = b.Number("plume-size", 1);
            model.Separate();
            // Plume-size scales the rise, the reach and the two middle thicknesses, but not the
            // ends. The double minus in the last point adds up: flow lifts the tip by .1 of its
            // value as it carries it back by .12.
            model.Tube(plume, Path(0, .46f, .10f, 0, .46f + .34f * tall, .02f, 0, .46f + .38f * tall, -.30f - flow * .1f,
                0, .46f - flow * -.1f, -.62f * tall - flow * .12f), [.06f, .16f * tall, .18f * tall, .03f], .7f);
            model.Separate();
            model.Ball(trim, new Vector3(0, .52f, .10f), .07f);
        }
    }

    /// <summary>A soft cap with a hanging tip and a bobble; two tips with bells make a jester of it.</summary>
    private static void Cap(FigureBuilder b)
    {
        var (model, radius, flow) = (b.Model, b.Build.Head, b.Pose.Flow);
        var cloth = b.Material("color", "side");
        var second = b.Material("second", "side");
        var rim = b.Material("rim", "cream");
        var jester = b.Has("jester");
        // The cut is at y = .22 + .12 * p.Z, so the edge stands higher in front: .34 at z = 1 and
        // .10 at z = -1. The ring below leans by the same .12 to follow that edge, so the two
        // belong together.
        model.Ellipsoid(cloth, new Vector3(0, .06f, -.02f), new Vector3(1.12f, 1.08f, 1.10f) * radius,
            (p, own) => p.Y < .22f - p.Z * -.12f ? null : jester && p.X > 0 ? second : own);
        model.Separate();
        model.Ring(rim, new Vector3(0, .17f, -.02f), new Vector3(0, 1, -.12f), radius * 1.04f, .06f);
        foreach (var side in jester ? new[] { 1, -1 } : [1])
        {
            model.Separate();
            // The last point of the tip is kept in a variable because the bobble hangs from it. A
            // jester's tips reach .70 to the side instead of .62.
            var end = new Vector3(side * (.62f + (jester ? .08f : 0)), .34f + flow * .1f, -.10f - flow * .2f);
            model.Tube(side > 0 ? second : cloth,
                [new Vector3(side * .06f, .36f, 0), new Vector3(side * .28f, .64f, -.02f),
                    new Vector3(side * .54f, .60f, -.06f - flow * .1f),
                end], [.30f, .20f, .12f, .04f]);
            model.Separate();
            model.Ball(b.Material("bobble", "light-brass"), end + new Vector3(side * .03f, -.05f, 0), .075f);
        }
    }

    /// <summary>A round hat with a brim: kind=straw, top, tricorn or bowler.</summary>
    private static void BrimHat(FigureBuilder b)
    {
        var model = b.Model;
        Material color = b.Material("color", "sand"), band = b.Material("band", "side"), rim = b.Material("rim", "cream");
        var kind = b.Word("kind", "straw");
        // Each kind gives an outline, the strength of the brim's curl and the radius beyond which
        // the rim colour starts, a little inside the outline's widest point. That radius has to
        // change along with the outline. An unknown kind throws before any shape is added.
        var (profile, curl, brimRadius) = kind switch
        {
            "straw" => (Points(.36f, .16f, .76f, .08f, .76f, .12f, .42f, .22f, .39f, .38f, .24f, .50f, 0, .52f), 0f, .70f),
            "top" => (Points(.36f, .20f, .60f, .20f, .60f, .25f, .36f, .27f, .35f, .50f, .40f, .82f, .36f, .85f, 0, .85f), .10f, .555f),
            "tricorn" => (Points(.36f, .20f, .66f, .20f, .68f, .25f, .42f, .27f, .38f, .42f, .22f, .52f, 0, .53f), .5f, .62f),
            "bowler" => (Points(.36f, .18f, .56f, .18f, .56f, .22f, .41f, .24f, .40f, .42f, .25f, .56f, 0, .58f), .10f, .52f),
            _ => throw new FormatException($"There is no brim-hat \"{kind}\"."),
        };
        var waves = kind == "tricorn" ? 3 : 2;
        model.In(Place.Nod(-.08f), () => model.Turned(color, profile, (p, own) =>
        {
            var radius = MathF.Sqrt(p.X * p.X + p.Z * p.Z);
            return radius > brimRadius ? rim : radius < .46f && p.Y is > .25f and < .34f ? band : own;
        }, (angle, p) =>
        {
            // Zero inside radius .40, so the bending leaves the crown of the hat alone and grows
            // towards the edge.
            var outwards = Math.Clamp(MathF.Sqrt(p.X * p.X + p.Z * p.Z) - .40f, 0, 1);
            // A tricorn's lift goes from 0 at its three corners to 1 midway between them, where
            // the brim is also pulled inwards. With radius .68 and lift 1, outwards is .28: the
            // edge rises by .28 * .5 * 1.7 = .24 and moves in to .68 * .776 = .53. The other kinds
            // dip at angle 0 and half a turn and rise at the quarters; straw has a curl of 0 and
            // stays flat.
            var lift = waves == 3 ? .5f - .5f * MathF.Cos(angle * 3) : MathF.Cos(angle * 2 + MathF.PI);
            var pull = waves == 3 ? 1 - outwards * lift * .8f : 1;
            return new Vector3(p.X * pull, p.Y + outwards * lift * curl * 1.7f, p.Z * pull);
        }));
    }

    /// <summary>
    /// A band with a puffed top made of balls. The five in the ring have centres .26 apart and a
    /// radius of .27, so they overlap each other and reach past the middle; the sixth rounds off
    /// the top.
    /// </summary>
    private static void CookHat(FigureBuilder b)
    {
        var model = b.Model;
        var cloth = b.Material("color", "white");
        model.Turned(b.Material("band", "side"), Points(.40f, .16f, .42f, .18f, .41f, .36f, .38f, .38f));
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * Curves.Turn / 5);
            model.Ball(cloth, new Vector3(sin * .22f, .54f, cos * .22f), .27f);
        }

        model.Ball(cloth, new Vector3(0, .66f, 0), .28f);
    }

    private static void Mushroom(FigureBuilder b)
    {
        Material spots = b.Material("spots", "cream"), gills = b.Material("gills", "parchment");
        var wide = b.Number("wide", 1);
        // The centres of the spots are worked out once, as the paint rule below goes through them
        // for each point. Seven lie on a lower ring and five on an upper one, which is shifted by
        // half a step. Wide moves them outwards with the cap but changes neither their height nor
        // their size.
        var dots = Enumerable.Range(0, 12).Select(i =>
        {
            var (radius, height, angle) = i < 7 ? (.64f, .26f, i / 7f) : (.36f, .49f, (i - 7 + .5f) / 5f);
            var (sin, cos) = MathF.SinCos((angle + .05f) * Curves.Turn);
            return new Vector3(sin * radius * wide, height, cos * radius * wide);
        }).ToArray();
        b.Model.Turned(b.Material("color", "side"),
            Points(.25f, .10f, .60f * wide, .04f, .70f * wide, .12f, .62f * wide, .34f, .36f * wide, .54f,
            0, .60f), (p, own) =>
        {
            // The underside is decided before the spots, so a spot can never spill onto the gills.
            if (p.Y < .07f)
            {
                return gills;
            }

            foreach (var dot in dots)
            {
                // Compares squared distances, which saves a root; .0095 means a spot radius of
                // about .097.
                if (Vector3.DistanceSquared(p, dot) < .0095f)
                {
                    return spots;
                }
            }

            return own;
        });
    }

    private static void AcornCap(FigureBuilder b)
    {
        var model = b.Model;
        Material rim = b.Material("rim", "cream"), lines = b.Material("lines", "deep-side");
        model.Turned(b.Material("color", "side"),
            Points(.36f, .06f, .455f, .08f, .465f, .14f, .40f, .27f, .25f, .38f, .07f, .43f, 0, .435f), (p, own) =>
        {
            // Twelve units make one turn. Lines of constant around + up and around - up wind in
            // opposite directions and cross as a lattice. The count has to be whole, or the lines
            // would not meet where Atan2 jumps from half a turn to minus half a turn.
            var around = MathF.Atan2(p.X, p.Z) / Curves.Turn * 12;
            var up = p.Y * 4.5f;
            return p.Y < .13f ? rim : Curves.Fraction(around + up) < .14f || Curves.Fraction(around - up) < .14f ? lines : own;
        });
        model.Separate();
        model.Tube(b.Material("dark-wood"), Path(0, .42f, 0, .01f, .54f, -.01f, .07f, .62f, -.04f), [.045f, .035f, .04f]);
        model.Separate();
        var light = b.Material("light-leaf");
        model.In(Place.Nod(.75f) * Place.At(.17f, .60f, -.02f), () =>
            model.Ellipsoid(b.Material("leaf"), Vector3.Zero, new Vector3(.17f, .045f, .10f), (p, own) => MathF.Abs(p.Z) < .10f ? light
                : own));
    }

    /// <summary>
    /// Five flowers on an arc over the front, not a closed ring: the angles go from -1 to 1 radian
    /// in steps of .5. The first colour takes flowers 0, 2 and 4, the second takes 1 and 3.
    /// </summary>
    private static void Wreath(FigureBuilder b)
    {
        string[] colors = [b.Word("color", "white"), b.Word("second", "rose")];
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(-1 + i * .5f);
            b.Model.Separate();
            b.Model.Ball(b.Material(colors[i % 2]), new Vector3(sin * .49f, .30f + .02f * cos, cos * .45f), .07f);
        }
    }

    private static void Feather(FigureBuilder b)
    {
        var tip = b.Material("tip", "light-side");
        var size = b.Number("size", 1);
        // The outline is .56 long and the tip colour starts at .33, so it covers about the upper
        // two fifths of the feather.
        b.Model.In(Place.Scale(size) * Place.Aim(new Vector3(.44f, .30f, .12f), new Vector3(.55f, 1, -.55f), new Vector3(.7f, 0, 1)), () =>
            b.Model.Pillow(b.Material("color", "cream"), Points(0, 0, .09f, .14f, .11f, .34f, 0, .56f, -.09f, .34f, -.07f, .14f), .02f, 2,
                (p, own) => p.Y > .33f ? tip : own, true));
    }

    /// <summary>A mossy pate with a sprout.</summary>
    private static void Moss(FigureBuilder b)
    {
        var model = b.Model;
        var color = b.Material("color", "moss");
        // Five overlapping balls make one uneven cushion; the first two centres are about .14
        // apart, with radii of .17 and .14.
        foreach (var (x, y, z, size) in new[] { (0, .27f, 0, .17f), (.13f, .24f, -.05f, .14f), (-.13f, .24f, -.05f, .14f),
            (0, .22f, -.16f, .17f), (.04f, .30f, .10f, .10f) })
        {
            model.Ball(color, new Vector3(x, y, z), size);
        }

        model.Separate();
        model.Rod(b.Material("leaf"), new Vector3(0, .38f, 0), new Vector3(.03f, .52f, 0), .02f);
        model.Ellipsoid(b.Material("light-leaf"), new Vector3(.10f, .56f, 0), new Vector3(.10f, .045f, .06f));
        model.Ellipsoid(b.Material("light-leaf"), new Vector3(-.05f, .54f, 0), new Vector3(.08f, .04f, .05f));
    }
}
