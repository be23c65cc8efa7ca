/*
 * Builds staffs, instruments and other carried things from rods, tubes, turned profiles and flat
 * outlines. PartLibrary finds a maker through the table here and the maker fills the builder's
 * model, in coordinates around the origin of its place; shafts therefore run both below and above
 * height 0. Shaft is the one helper, shared by the crystal staff and the broom. Pieces that belong
 * together are built inside one model.In, so a single scale or tilt moves them all. The flower,
 * crystal and umbrella follow the pose's Act, and the trumpet's cloth follows Phase.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Held things that heal, charm or only make noise.</summary>
public static class ToolParts
{
    public static readonly Part[] All =
    [
        new("sceptre", "hand", Sceptre),
        new("flower-staff", "hand", FlowerStaff),
        new("crystal-staff", "hand", CrystalStaff),
        new("crook", "hand", Crook),
        new("quill", "hand", Quill),
        new("ladle", "hand", Ladle),
        new("lantern", "hand", Lantern),
        new("umbrella", "hand", Umbrella),
        new("lute", "hand", Lute),
        new("drum", "body", Drum),
        new("trumpet", "hand", Trumpet),
        new("book", "off-hand", Book),
        new("broom", "hand", Broom),
    ];

    /// <summary>
    /// The middle point lies .015 off the axis, which bends the shaft slightly at height 0. The
    /// given color is only the fallback for the recipe's shaft.
    /// </summary>
    private static void Shaft(FigureBuilder b, string color, float bottom, float top, float radius = .036f) =>
        b.Model.Tube(b.Material("shaft", color), Path(0, bottom, 0, .015f, 0, 0, 0, top, 0), [radius, radius, radius]);

    private static void Sceptre(FigureBuilder b)
    {
        var model = b.Model;
        var brass = b.Material("color", "brass");
        model.Rod(brass, new Vector3(0, -.26f, 0), new Vector3(0, .40f, 0), .035f);
        model.Separate();
        model.Turned(brass, Points(.03f, .36f, .10f, .42f, .05f, .46f));
        model.Separate();
        model.Ball(b.Material("orb", "crystal"), new Vector3(0, .57f, 0), .14f);
        model.Separate();
        model.Ring(brass, new Vector3(0, .57f, 0), Vector3.UnitX, .15f, .022f);
        // The lower point of the star reaches down to .68, inside the orb whose top is at .71, so
        // the star does not float.
        model.In(Place.At(0, .76f, 0), () => model.Pillow(brass, Star(4, .08f, .03f), .03f, 2));
    }

    private static void FlowerStaff(FigureBuilder b)
    {
        var model = b.Model;
        model.Tube(b.Material("shaft", "light-wood"), Path(0, -.48f, 0, .02f, 0, 0, 0, .42f, 0, .04f, .62f, .05f, 0, .72f, .16f),
            [.035f, .035f, .034f, .03f, .025f]);
        model.Separate();
        model.Ellipsoid(b.Material("leaf"), new Vector3(.09f, .44f, .02f), new Vector3(.10f, .035f, .05f));
        model.Ellipsoid(b.Material("leaf"), new Vector3(-.08f, .33f, .02f), new Vector3(.09f, .035f, .05f));
        // Scale and tilt act about the flower's own origin, and the move then sets it near the
        // shaft's last point at .72, .16. A changed shaft end needs a changed move.
        model.In(Place.Scale(1.22f) * Place.Nod(.5f) * Place.At(0, .70f, .20f), () =>
        {
            for (var i = 0; i < 6; i++)
            {
                model.Separate();
                // Each petal first leans out from the flower's axis and is then turned to its
                // sixth of the circle; the other order would lean them all the same way. At Act 1
                // the lean falls from .75 to .35 radians and the flower closes to a cup.
                model.In(Place.Nod(.75f - b.Pose.Act * .4f) * Place.Turn(i * Curves.Turn / 6), () =>
                    model.Ellipsoid(b.Material("petals", "petal"), new Vector3(0, .13f, 0), new Vector3(.085f, .16f, .035f)));
            }

            model.Separate();
            model.Ball(b.Material("heart", "glow"), new Vector3(0, .13f, 0), .085f);
        });
    }

    private static void CrystalStaff(FigureBuilder b)
    {
        var model = b.Model;
        // Reads the same recipe entry and fallback as Shaft does, so that the two prongs match the
        // staff.
        var wood = b.Material("shaft", "dark-wood");
        Shaft(b, "dark-wood", -.50f, .50f);
        model.Separate();
        model.Tube(wood, Path(0, .48f, 0, .17f, .58f, 0, .19f, .76f, 0, .10f, .88f, 0), [.04f, .035f, .03f, .012f]);
        model.Tube(wood, Path(0, .48f, 0, -.17f, .56f, 0, -.18f, .72f, 0), [.04f, .035f, .012f]);
        model.Separate();
        var size = 1 + b.Pose.Act * .25f;
        // The move cancels what scaling does at height .74, so the crystal grows about its middle.
        // At Act 1 the size is 1.25 and the shift -.185: .74 becomes .925 and returns to .74.
        model.In(Place.Scale(size) * Place.At(0, .74f * (1 - size), 0), () =>
            model.Turned(b.Material("crystal", "crystal"), Points(0, .54f, .115f, .70f, .115f, .76f, 0, .96f), sharp: true, sides: 6));
    }

    /// <summary>A shepherd's crook; hang=lantern, moon or bell.</summary>
    private static void Crook(FigureBuilder b)
    {
        var model = b.Model;
        model.Tube(b.Material("shaft", "wood"), Path(0, -.50f, 0, 0, .50f, 0, .02f, .74f, 0, .16f, .88f, 0, .32f, .80f, 0, .32f, .66f, 0),
            [.036f, .038f, .038f, .036f, .032f, .028f]);
        model.Separate();
        // Below the hook's open end at .32, .66. The moon and the bell are built around their own
        // origin and moved here, while the lantern's pieces carry these coordinates in their own
        // numbers, so both must change together.
        var at = Place.At(.32f, .52f, 0);
        switch (b.Word("hang", "lantern"))
        {
            case "lantern":
                model.Ellipsoid(b.Material("light", "glow"), new Vector3(.32f, .50f, 0), new Vector3(.09f, .11f, .09f));
                model.Ring(b.Material("brass"), new Vector3(.32f, .60f, 0), Vector3.UnitY, .06f, .03f);
                model.Ring(b.Material("brass"), new Vector3(.32f, .40f, 0), Vector3.UnitY, .06f, .03f);
                break;
            case "moon":
                model.In(at, () => model.Pillow(b.Material("light", "glow"), Moon(.16f), .04f, 2));
                break;
            case "bell":
                model.In(at, () => model.Turned(b.Material("light", "brass"),
                    Points(0, -.14f, .14f, -.12f, .10f, .02f, .05f, .10f, 0, .12f)));
                break;
            default:
                throw new FormatException("A crook hangs a lantern, moon or bell.");
        }
    }

    /// <summary>A giant writing feather, nib down.</summary>
    private static void Quill(FigureBuilder b)
    {
        var model = b.Model;
        Material tip = b.Material("tip", "side"), ink = b.Material("ink");
        var size = b.Number("size", 1);
        model.In(Place.Scale(size), () =>
        {
            model.Tube(b.Material("shaft", "cream"), Path(0, -.42f, 0, 0, .1f, 0, .03f, .95f, 0), [.012f, .035f, .015f], 1,
                (p, own) => p.Y < .16f ? ink : own);
            model.Separate();
            // Above .60 the feather takes the tip's material. Below, subtracting .9 of |x| slants
            // the thin lines upwards to both sides: one that passes .05 from the middle at height
            // .26 is at .30 when .1 away. Seven lines fit into one unit of height, and the test on
            // |x| keeps them off the middle.
            model.In(Place.Turn(b.Number("show", .35f)) * Place.At(0, .12f, 0), () => model.Pillow(b.Material("color", "white"), Points(
                0, 0, .14f, .10f, .20f, .34f, .17f, .62f, .04f, .98f, -.08f, .80f, -.17f, .52f, -.16f, .22f, -.09f, .06f), .035f, 2,
                    (p, own) =>
                p.Y > .60f ? tip : MathF.Abs(Curves.Fraction((p.Y - MathF.Abs(p.X) * .9f) * 7) - .5f) < .07f && MathF.Abs(p.X) > .05f
                    ? b.Material("sand") : own, true));
        });
    }

    private static void Ladle(FigureBuilder b)
    {
        var model = b.Model;
        var metal = b.Material("color", "steel");
        model.Rod(b.Material("shaft", "wood"), new Vector3(0, -.26f, 0), new Vector3(0, .16f, 0), .042f);
        model.Rod(metal, new Vector3(0, .14f, 0), new Vector3(0, .62f, 0), .028f);
        model.Separate();
        // The profile runs up the outside to the lip at .19 and back down the inside, which makes
        // a hollow bowl with a floor .04 thick. The nod tips it forward by about 63 degrees.
        model.In(Place.Nod(1.1f) * Place.At(0, .70f, .08f), () =>
            model.Turned(metal, Points(0, -.13f, .14f, -.09f, .19f, .02f, .17f, .03f, .11f, -.05f, 0, -.09f)));
    }

    private static void Lantern(FigureBuilder b)
    {
        var model = b.Model;
        Material brass = b.Material("color", "brass"), light = b.Material("light", "glow");
        var size = b.Number("size", 1);
        // The shift grows with the size, so the point at height .32, within the carrying ring,
        // stays at the origin. With a fixed shift a larger lantern would climb above the hand.
        model.In(Place.Scale(size) * Place.At(0, -.32f * size, 0), () =>
        {
            model.Turned(light, Points(0, -.14f, .13f, -.13f, .15f, 0, .12f, .14f, 0, .15f));
            model.Separate();
            model.Turned(brass, Points(.17f, .12f, .16f, .17f, .07f, .24f, 0, .25f));
            model.Turned(brass, Points(0, -.20f, .16f, -.19f, .16f, -.13f, .10f, -.12f));
            model.Ring(brass, new Vector3(0, .28f, 0), Vector3.UnitZ, .07f, .02f);
            for (var i = 0; i < 4; i++)
            {
                // The .78 is about an eighth of a turn; it puts the four bars on the diagonals and
                // leaves the front of the light free.
                var (sin, cos) = MathF.SinCos(i * Curves.Turn / 4 + .78f);
                model.Rod(brass, new Vector3(sin * .145f, -.14f, cos * .145f), new Vector3(sin * .145f, .14f, cos * .145f), .018f);
            }
        });
    }

    /// <summary>Opens while the pose acts.</summary>
    private static void Umbrella(FigureBuilder b)
    {
        var model = b.Model;
        Material second = b.Material("second", "cream");
        // Closed is .22 rather than 0, which keeps some width in the canopy. The clamp holds the
        // result at 1 when Act overshoots.
        var open = b.Has("open") ? 1 : .22f + .78f * Math.Clamp(b.Pose.Act, 0, 1);
        model.Rod(b.Material("shaft", "dark-wood"), new Vector3(0, -.30f, 0), new Vector3(0, .86f, 0), .028f);
        model.Tube(b.Material("shaft", "dark-wood"), Path(0, -.28f, 0, .03f, -.40f, 0, .12f, -.40f, 0, .14f, -.32f, 0),
            [.03f, .03f, .03f, .028f]);
        model.Separate();
        // Closing pulls the rim in and down: from radius .62 at height .42 to about .14 at .26.
        // Four repeats split in halves give eight panels of alternating material. The last
        // function lifts the rim in eight arches, as many as there are panels, and fades out
        // between heights .4 and .6 so that the top stays round.
        model.Turned(b.Material("color", "side"),
            Points(.62f * open, .42f - .20f * (1 - open), .56f * open, .56f, .34f * open, .72f, .05f, .82f, 0, .83f), (p, own) =>
            Curves.Fraction(MathF.Atan2(p.X, p.Z) / Curves.Turn * 4) < .5f ? second : own,
            (angle, p) => p with { Y = p.Y + .07f * MathF.Abs(MathF.Sin(angle * 4)) * Math.Clamp((.6f - p.Y) * 5, 0, 1) });
    }

    private static void Lute(FigureBuilder b)
    {
        var model = b.Model;
        Material hole = b.Material("ink"), rim = b.Material("dark-wood");
        model.In(Place.Scale(b.Number("size", 1)), () =>
        {
            model.Ellipsoid(b.Material("color", "light-wood"), new Vector3(0, -.10f, 0), new Vector3(.24f, .28f, .12f), (p, own) =>
            {
                // These are units of the ellipsoid's radii, so the hole is centred .2 * .28 above
                // the body's middle, at height -.044. The test on Z keeps hole and rim off the
                // back.
                var radius = MathF.Sqrt(p.X * p.X + (p.Y - .2f) * (p.Y - .2f));
                return p.Z > .4f && radius < .24f ? hole : p.Z > .4f && radius < .34f ? rim : own;
            });
            model.Separate();
            model.Rod(rim, new Vector3(0, .12f, .05f), new Vector3(0, .62f, .03f), .04f);
            model.Ellipsoid(b.Material("head", "side"), new Vector3(0, .68f, 0), new Vector3(.07f, .10f, .04f), square: .6f);
        });
    }

    private static void Drum(FigureBuilder b)
    {
        var (radius, model) = (b.Number("radius", .26f), b.Model);
        Material skin = b.Material("skin", "cream"), rim = b.Material("rim", "brass"), zigzag = b.Material("second", "cream");
        // The skin is tested first and covers both ends out to about .93 of the radius, which the
        // side wall never comes within. On the wall, the folded fraction runs from 1 to 0 and back
        // six times around, so the line zigzags between heights -.09 and .09.
        model.In(Place.Nod(.35f) * Place.At(0, .06f, .38f), () => model.Turned(b.Material("color", "side"),
            Points(0, -.18f, radius, -.18f, radius * 1.03f, -.12f, radius, -.11f, radius, .11f, radius * 1.03f, .12f, radius, .18f,
                0, .18f), (p, own) =>
            p.X * p.X + p.Z * p.Z < radius * radius * .86f ? skin : MathF.Abs(p.Y) > .11f ? rim
            : MathF.Abs(p.Y - .09f + .18f * MathF.Abs(Curves.Fraction(MathF.Atan2(p.X, p.Z) / Curves.Turn * 6) * 2 - 1)) < .022f ? zigzag
                : own, sharp: true));
    }

    /// <summary>Held to the mouth, with the bell towards the pose's front.</summary>
    private static void Trumpet(FigureBuilder b)
    {
        var model = b.Model;
        var brass = b.Material("color", "brass");
        var cloth = b.Material("cloth", "side");
        // Turns the profile's y axis to the front, so inside this block y runs along the trumpet
        // and -z is down. The profile goes around the bell's edge and back inside, which makes the
        // bell hollow.
        model.In(Place.Aim(Vector3.Zero, Vector3.UnitZ, Vector3.UnitY), () =>
        {
            model.Turned(brass, Points(.05f, -.26f, .03f, -.20f, .03f, .30f, .07f, .46f, .19f, .60f, .17f, .60f, .04f, .44f));
            model.Separate();
            // The sway is multiplied by v, so the cloth stays fixed along the tube and moves up to
            // .03 at its lower edge. Two whole waves per cycle let it repeat without a jump.
            model.Grid(cloth, 6, 6, false, (u, v) => new Vector3(MathF.Sin(v * 4 - b.Pose.Phase * Curves.Turn * 2) * .03f * v,
                -.08f + u * .34f, -.03f - v * .30f));
        });
    }

    private static void Book(FigureBuilder b)
    {
        var model = b.Model;
        var size = b.Number("size", 1);
        var pages = b.Material("pages", "cream");
        model.In(Place.Scale(size) * Place.Nod(-.5f) * Place.At(0, .06f, .10f), () =>
        {
            foreach (var side in new[] { 1, -1 })
            {
                // Both halves turn about the spine at x = 0, in opposite directions, which opens
                // the book as a shallow V.
                model.In(Place.Turn(side * -.35f) * Place.At(0, 0, 0), () =>
                {
                    model.Ellipsoid(b.Material("color", "side"), new Vector3(side * .15f, 0, -.03f), new Vector3(.16f, .20f, .03f),
                        square: .25f);
                    model.Separate();
                    // Slightly smaller than the cover and set in front of it, so that .02 of cover
                    // shows above and below and .03 at the outer edge.
                    model.Ellipsoid(pages, new Vector3(side * .14f, 0, .01f), new Vector3(.14f, .18f, .035f), square: .3f);
                });
            }
        });
    }

    private static void Broom(FigureBuilder b)
    {
        var model = b.Model;
        Shaft(b, "light-wood", -.45f, .50f, .034f);
        model.Separate();
        var dark = b.Material("wood");
        // The bristles begin at .46, below the shaft's top at .50, which hides the joint. Twelve
        // thin dark lines run up them. The last function flattens the broom to .7 of its depth and
        // makes the end ragged, with waves that begin at height .8 and leave the lower part even.
        model.Turned(b.Material("color", "sand"), Points(.05f, .46f, .10f, .56f, .17f, .76f, .20f, .94f, .16f, .98f, 0, .95f),
            (p, own) => MathF.Abs(Curves.Fraction(MathF.Atan2(p.X, p.Z) / Curves.Turn * 12) - .5f) < .07f ? dark : own,
            (angle, p) => new Vector3(p.X, p.Y + .03f * MathF.Cos(angle * 9) * Math.Clamp((p.Y - .8f) * 6, 0, 1), p.Z * .7f));
        model.Separate();
        model.Ring(b.Material("band", "side"), new Vector3(0, .56f, 0), Vector3.UnitY, .085f, .035f);
    }
}
