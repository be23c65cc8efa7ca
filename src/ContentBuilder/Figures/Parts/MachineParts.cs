/*
 * Builds the machine-like pieces of a figure, from wheels and kettles to a toothed chest.
 * PartLibrary joins the table of makers with its siblings and finds one by name; the maker reads
 * materials and numbers from the FigureBuilder and adds solids to its model. Nothing is kept
 * between calls: movement comes from the pose, where Phase drives what repeats with the walking
 * cycle and Act drives recoil and opening. Paint rules choose a material for each point, with own
 * for the solid's own material and null for a hole.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Wheels, boilers and barrels.</summary>
public static class MachineParts
{
    /// <summary>Distance that wheels roll in one walking cycle.</summary>
    public const float UsualTravel = 1.04f;

    /// <summary>
    /// Names must also differ from those in the other tables, since PartLibrary puts them all into
    /// one dictionary and a duplicate makes that throw.
    /// </summary>
    public static readonly Part[] All =
    [
        new("wheels", "ground", Wheels),
        new("boiler", "body", Boiler),
        new("spout", "body", Spout),
        new("lamps", "body", Lamps),
        new("barrel", "body", Barrel),
        new("gear", "body", Gear),
        new("mimic", "body", Mimic),
    ];

    /// <summary>Wheels turn as fast as they roll; "travel" is the distance per walking cycle.</summary>
    private static void Wheels(FigureBuilder b)
    {
        var model = b.Model;
        Material tyre = b.Material("color", "dark-wood"), spokes = b.Material("spokes", "light-wood"), hub = b.Material("hub", "brass");
        var (apart, along) = (b.Number("apart", .43f), b.Number("along", .34f));
        var radii = b.Numbers("radius", .21f, .27f);
        var travel = b.Number("travel", UsualTravel);
        // Each radius makes a pair of wheels: i of 0 and 1 use radii[0] in front, 2 and 3 use
        // radii[1] behind. A single radius gives one pair in the middle; pairs after the second
        // would share the rear row.
        for (var i = 0; i < radii.Length * 2; i++)
        {
            var side = i % 2 == 0 ? 1 : -1;
            var front = i < 2;
            var radius = radii[i / 2];
            var z = radii.Length == 1 ? 0 : front ? along : -along;

            // A whole number of spokes per cycle; otherwise the wheel would jump when the cycle restarts.
            const float spokeAngle = Curves.Turn / 6;
            // With travel 1.04 and radius .21 the wheel rolls 4.95 radians, or 4.73 spoke steps;
            // rounded to 5 steps it turns 5.24 radians per cycle. Less than half a step rounds to
            // a wheel that stands still.
            var turned = MathF.Round(travel / radius / spokeAngle) * spokeAngle * b.Pose.Phase;
            // The turn comes first, about the wheel's own centre, then the move; swapped, the
            // wheel would swing around the origin. Lifting the centre by the radius stands the
            // wheel on height 0.
            model.In(Place.Nod(turned) * Place.At(side * apart, radius, z), () =>
            {
                model.Separate();
                model.Ring(tyre, Vector3.Zero, Vector3.UnitX, radius - .05f, .055f);
                model.Separate();
                for (var spoke = 0; spoke < 3; spoke++)
                {
                    var (sin, cos) = MathF.SinCos(spoke * MathF.PI / 3);
                    var rim = new Vector3(0, sin, cos) * (radius - .05f);
                    model.Rod(spokes, -rim, rim, .03f);
                }

                model.Separate();
                model.Ball(hub, Vector3.Zero, .07f);
            });
        }
    }

    /// <summary>A riveted kettle with a dancing lid.</summary>
    private static void Boiler(FigureBuilder b)
    {
        var (model, act) = (b.Model, b.Pose.Act);
        Material metal = b.Material("color", "copper"), band = b.Material("band", "side"), edge = b.Material("edge", "cream"),
            brass = b.Material("brass");
        // The band runs from height .20 to .47, the edge fills .17 to .20 and .47 to .50, and the
        // rest stays metal.
        model.Turned(metal, Points(0, 0, .34f, .02f, .47f, .20f, .46f, .40f, .34f, .58f, .22f, .64f),
            (p, own) => p.Y is <= .17f or >= .50f ? own : MathF.Abs(p.Y - .335f) > .135f ? edge : band);
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * Curves.Turn / 10);
            model.Ball(b.Material("light-brass"), new Vector3(sin * .36f, .555f, cos * .36f), .028f);
        }

        model.Separate();
        model.Ring(brass, new Vector3(0, .63f, 0), Vector3.UnitY, .23f, .05f);
        model.Separate();
        // The absolute value folds two sine waves into four hops per cycle, from .03 to .08 high,
        // and ends at .03 where the next cycle starts.
        var dance = .03f + .05f * MathF.Abs(MathF.Sin(b.Pose.Phase * Curves.Turn * 2));
        model.In(Place.Nod(act * -.4f) * Place.At(0, .64f + dance + act * .22f, 0), () =>
        {
            model.Turned(metal, Points(.22f, 0, .21f, .05f, .12f, .12f, 0, .14f));
            model.Separate();
            model.Ball(b.Material("knob", "side"), new Vector3(0, .19f, 0), .075f);
        });
        if (b.Has("handle"))
        {
            model.Separate();
            model.Tube(b.Material("dark-wood"), Path(0, .52f, -.36f, 0, .66f, -.58f, 0, .48f, -.76f, 0, .22f, -.66f, 0, .14f, -.42f),
                [.05f, .06f, .065f, .06f, .05f]);
        }
    }

    /// <summary>A spout used as a gun barrel: it recoils while the pose acts.</summary>
    private static void Spout(FigureBuilder b)
    {
        var model = b.Model;
        Material brass = b.Material("rim", "brass"), bore = b.Material("ink");
        model.In(Place.At(0, 0, -b.Pose.Act * .10f), () =>
        {
            model.Tube(b.Material("color", "copper"), Path(0, .24f, .30f, 0, .30f, .56f, 0, .46f, .70f, 0, .60f, .80f),
                [.17f, .14f, .125f, .135f]);
            model.Separate();
            // Aim sets the rim on the tube's last point and turns the profile's y axis along the
            // given direction, so a changed path end must be changed here too. The bore lies
            // within about .112 of the axis and below .085, which leaves the lip at .09 brass.
            model.In(Place.Aim(new Vector3(0, .60f, .80f), new Vector3(0, .74f, .66f), Vector3.UnitZ), () => model.Turned(brass,
                Points(.12f, -.05f, .17f, -.02f, .19f, .05f, .17f, .09f, .11f, .09f, .10f, -.03f, 0, -.04f),
                (p, own) => p.X * p.X + p.Z * p.Z < .0125f && p.Y < .085f ? bore : own, sharp: true));
        });
    }

    /// <summary>Two lamps for eyes.</summary>
    private static void Lamps(FigureBuilder b)
    {
        var model = b.Model;
        var (apart, height, forward) = (b.Number("apart", .20f), b.Number("height", .49f), b.Number("forward", .345f));
        var size = b.Number("size", 1);
        var pupilSize = .075f * b.Number("pupil", .44f);
        Material light = b.Material("light", "glow"), pupil = b.Material("ink"), rim = b.Material("rim", "brass");
        foreach (var side in new[] { 1, -1 })
        {
            // Scaling before aiming resizes each lamp in its place; the other order would also
            // move the pair apart.
            model.In(Place.Scale(size) * Place.Aim(new Vector3(side * apart, height, forward),
                new Vector3(side * .45f, b.Number("up", .5f), 1), Vector3.UnitY), () =>
            {
                model.Separate();
                model.Turned(light, Points(.075f, 0, .06f, .03f, 0, .045f), (p, own) => p.X * p.X + p.Z * p.Z < pupilSize * pupilSize
                    ? pupil : own);
                model.Separate();
                model.Ring(rim, Vector3.Zero, Vector3.UnitY, .078f, .026f);
            });
        }
    }

    /// <summary>A wooden barrel with hoops; with "gun" a cannon's barrel.</summary>
    private static void Barrel(FigureBuilder b)
    {
        var model = b.Model;
        Material hoops = b.Material("hoops", "steel"), staves = b.Material("staves", "dark-wood"), bore = b.Material("ink");
        if (b.Has("gun"))
        {
            // The barrel lies along y, so it recoils down that axis. The height test keeps the ink
            // in the muzzle: the closed rear end also lies near the axis and would turn dark
            // without it.
            model.In(Place.At(0, -b.Pose.Act * .16f, 0), () =>
                model.Turned(b.Material("color", "dark-steel"), Points(0, -.30f, .14f, -.28f, .24f, -.16f, .22f, .20f,
                .17f, .58f, .21f, .62f, .21f, .72f, .13f, .72f, .12f, .60f, 0, .60f), (p, own) =>
                p.Y > .58f && p.X * p.X + p.Z * p.Z < .0182f ? bore : MathF.Abs(p.Y - .10f) < .05f || p.Y > .63f ? hoops : own));
            return;
        }

        // Hoops cover heights .125 to .195 on both halves. Elsewhere the angle is cut into ten
        // parts, and the first tenth of each is painted as a dark joint.
        model.Turned(b.Material("color", "light-wood"), Points(0, -.26f, .20f, -.26f, .27f, 0, .20f, .26f, 0, .26f), (p, own) =>
            MathF.Abs(MathF.Abs(p.Y) - .16f) < .035f ? hoops : Curves.Fraction(MathF.Atan2(p.X, p.Z) / Curves.Turn * 10) < .10f ? staves
                : own);
    }

    /// <summary>A treasure chest with teeth; its lid opens while the pose acts, and slightly with every step.</summary>
    private static void Mimic(FigureBuilder b)
    {
        var model = b.Model;
        Material wood = b.Material("color", "wood"), planks = b.Material("dark-wood"), iron = b.Material("bands", "brass"),
            cloth = b.Material("side");
        // Without an action the angle swings between .19 and .29 radians, twice per cycle. The
        // clamp limits what the action adds to .825, however far Act overshoots.
        var open = .24f + .05f * MathF.Sin(b.Pose.Phase * Curves.Turn * 2) + Math.Clamp(b.Pose.Act, 0, 1.1f) * .75f;
        // The rule sees an ellipsoid's points in units of its radii: bands at .59 to .85 lie about
        // .28 to .41 from the middle of this body, whose half width is .48.
        PaintRule boards = (p, own) => MathF.Abs(MathF.Abs(p.X) - .72f) < .13f ? iron : Curves.Fraction(p.Y * 2.2f) < .09f ? planks : own;
        model.Ellipsoid(wood, new Vector3(0, .20f, 0), new Vector3(.48f, .22f, .34f), boards, .35f);
        model.Separate();
        model.Ellipsoid(b.Material("mouth"), new Vector3(0, .40f, 0), new Vector3(.42f, .05f, .29f), square: .35f);
        model.Tube(b.Material("rose"), Path(.06f, .42f, -.05f, .08f, .47f, .24f, .10f, .36f, .42f, .10f, .20f, .44f),
            [.10f, .12f, .11f, .07f], .45f, null, Vector3.UnitY);
        Teeth(.40f, 1);
        // Read from the left: the rear edge at z -.32 moves to the origin, the lid turns there,
        // and the hinge goes to its place at height .42. Heights inside are therefore counted from
        // the hinge.
        model.In(Place.At(0, 0, .32f) * Place.Nod(-open) * Place.At(0, .42f, -.32f), () =>
        {
            model.Separate();
            // Null below -.1 cuts the lower part away. With centre .08 and radius .27 the lid
            // starts at .053, and its iron rim ends at .107.
            model.Ellipsoid(wood, new Vector3(0, .08f, 0), new Vector3(.49f, .27f, .35f), (p, own) => p.Y < -.1f ? null : p.Y < .1f ? iron
                : boards(p, own), .5f);
            model.Ellipsoid(b.Material("mouth"), new Vector3(0, .07f, 0), new Vector3(.45f, .03f, .31f), square: .4f);
            Teeth(.06f, -1);
            model.Separate();
            model.Ellipsoid(cloth, new Vector3(0, .12f, 0), new Vector3(.17f, .265f, .375f), (p, own) => p.Y < 0 ? null : own, .5f);
            foreach (var side in new[] { 1, -1 })
            {
                model.Separate();
                model.Ball(b.Material("eye-white"), new Vector3(side * .20f, .31f, .20f), .115f);
                model.Ball(b.Material("ink"), new Vector3(side * .195f, .32f, .275f), .06f);
            }
        });

        // Builds in whatever place is current, so the call inside the lid makes teeth that move
        // with it. With up at -1 the scale mirrors them to point down.
        void Teeth(float height, int up)
        {
            for (var i = -3; i <= 3; i++)
            {
                model.In(Place.Scale(1, up, 1) * Place.At(i * .125f, height, .30f - MathF.Abs(i) * .008f), () =>
                    model.Turned(b.Material("white"), Points(.055f, -.02f, .05f, .04f, 0, .12f), sides: 10));
            }
        }
    }

    /// <summary>A cogwheel that turns while walking.</summary>
    private static void Gear(FigureBuilder b)
    {
        var radius = b.Number("radius", .2f);
        var teeth = (int)b.Number("teeth", 8);
        // Four points per tooth, two on the full radius and two at .78 of it. A cycle turns the
        // wheel by one tooth, 45 degrees for eight teeth, so its end looks like its start.
        var outline = Enumerable.Range(0, teeth * 4).Select(i =>
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * Curves.Turn / (teeth * 4) + b.Pose.Phase * Curves.Turn / teeth);
            return new Vector2(sin, cos) * radius * (i % 4 < 2 ? 1 : .78f);
        }).ToArray();
        b.Model.Pillow(b.Material("color", "brass"), outline, .05f, 8);
        b.Model.Separate();
        b.Model.Ball(b.Material("hub", "dark-steel"), Vector3.Zero, radius * .32f);
    }
}
