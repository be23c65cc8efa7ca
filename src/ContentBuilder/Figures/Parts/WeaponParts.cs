/*
 * Builds weapons and shields around a hand at the origin. All pairs each name with the hand that
 * holds it and a private method, so a weapon can be reached from outside only through its entry.
 * The methods read materials, numbers and switches from the builder and add their shapes to its
 * model; Spear and Dagger share the blade made by Point. Bow, Bomb and HandCannon also follow the
 * pose's Act. Shapes turned around y are aimed at z where they must face forward, and a scale in
 * front of a place enlarges a shape without shifting its anchor.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Held weapons. They stand upright in the hand, which is at their origin, with their front towards z.</summary>
public static class WeaponParts
{
    public static readonly Part[] All =
    [
        new("sword", "hand", Sword),
        new("spear", "off-hand", Spear),
        new("bow", "hand", Bow),
        new("shield", "hand", Shield),
        new("round-shield", "off-hand", RoundShield),
        new("trunk", "hand", Trunk),
        new("hammer", "hand", Hammer),
        new("axe", "hand", Axe),
        new("pick", "hand", Pick),
        new("mace", "hand", Mace),
        new("scythe", "hand", Scythe),
        new("dagger", "hand", Dagger),
        new("bomb", "hand", Bomb),
        new("hand-cannon", "hand", HandCannon),
    ];

    /// <summary>
    /// Grip and pommel have fixed measures, so they fit the hand whatever the blade. The guard
    /// follows the blade instead, reaching 1.9 times wide to each side.
    /// </summary>
    private static void Sword(FigureBuilder b)
    {
        var model = b.Model;
        var (length, wide) = (b.Number("length", .94f), b.Number("wide", .13f));
        var brass = b.Material("hilt", "brass");
        model.Rod(b.Material("grip", "dark-wood"), new Vector3(0, -.13f, 0), new Vector3(0, .1f, 0), .042f);
        model.Ball(brass, new Vector3(0, -.17f, 0), .062f);
        model.Separate();
        model.Tube(brass, Path(-wide * 1.9f, .16f, 0, 0, .115f, 0, wide * 1.9f, .16f, 0), [.055f, .05f, .055f]);
        model.Ball(b.Material("side"), new Vector3(0, .125f, .045f), .042f);
        model.Separate();
        // The width function runs from the hilt at 0 to the tip at 1. Both branches give 1.004 at
        // .72, so the edge has no step there; the root then rounds the tip, with about .71 left at
        // .86. Max keeps the root from becoming NaN should t pass 1.
        model.In(Place.At(0, .14f, 0), () => model.Blade(b.Material("blade", "light-steel"), b.Material("blade-shade", "steel"), length,
            wide, .045f,
            t => t < .72f ? .86f + .2f * t : 1.004f * MathF.Sqrt(MathF.Max(0, (1 - t) / .28f))));
    }

    private static void Spear(FigureBuilder b)
    {
        var model = b.Model;
        // Measures from the hand to the base of the head, which adds .34: the default .72 ends at
        // 1.06.
        var length = b.Number("length", .72f);
        model.Rod(b.Material("shaft", "wood"), new Vector3(0, -.42f, 0), new Vector3(0, length, 0), .035f);
        model.Separate();
        model.Ring(b.Material("band", "side"), new Vector3(0, length - .03f, 0), Vector3.UnitY, .03f, .035f);
        model.Separate();
        model.In(Place.At(0, length, 0),
            () => Point(model, b.Material("blade", "light-steel"), b.Material("blade-shade", "steel"), .34f, .10f));
    }

    /// <summary>
    /// A leaf-shaped head: half width at the base, about full width at .3 of the length, then
    /// straight to a point at 1. Length and width come from the caller, while the thickness of .045
    /// is the same for spear and dagger.
    /// </summary>
    private static void Point(Model model, Material lit, Material shaded, float length, float wide) =>
        model.Blade(lit, shaded, length, wide, .045f, t => t < .3f ? .5f + t * 1.7f : (1 - t) / .7f);

    /// <summary>The string is drawn while the pose acts, with the arrow on it.</summary>
    private static void Bow(FigureBuilder b)
    {
        var model = b.Model;
        // Clamped, because every offset below is a multiple of it and a larger Act would bend the
        // wood and pull the string too far.
        var drawn = Math.Clamp(b.Pose.Act, 0, 1);
        var size = b.Number("size", 1.18f);
        model.In(Place.Scale(size), () =>
        {
            // Runs from the upper tip to the lower one. The string uses entries 0 and 6, so these
            // must remain the tips. Only the outer two points at each end move with the draw; the
            // middle three stay, which keeps the grip in the hand and the bands on the wood.
            Vector3[] wood =
            [
                new(0, .52f, -.18f - .07f * drawn), new(0, .46f, -.06f - .05f * drawn), new(0, .24f, .06f), new(0, 0, .02f),
                new(0, -.24f, .06f), new(0, -.46f, -.06f - .05f * drawn), new(0, -.52f, -.18f - .07f * drawn),
            ];
            model.Tube(b.Material("color", "light-wood"), wood, [.02f, .035f, .048f, .045f, .048f, .035f, .02f]);
            model.Separate();
            foreach (var side in new[] { 1, -1 })
            {
                model.Ring(b.Material("bands", "brass"), new Vector3(0, side * .24f, .06f), Vector3.UnitY, .03f, .03f);
            }

            model.Separate();
            // At rest the nock is at -.16, next to the tips at -.18, so the string is almost
            // straight. Fully drawn it is at -.48 and the tips at -.25.
            var nock = new Vector3(0, 0, -.16f - .32f * drawn);
            model.Rod(b.Material("cream"), wood[0], nock, .010f);
            model.Rod(b.Material("cream"), nock, wood[6], .010f);
            if (drawn > .15f)
            {
                model.Separate();
                // The front end is fixed at .3 while the nock moves back, so the visible arrow
                // lengthens with the draw, up to .78. The head starts at .28 and overlaps the
                // shaft, leaving no gap.
                model.Rod(b.Material("wood"), nock, new Vector3(0, 0, .3f), .018f);
                model.In(Place.Aim(new Vector3(0, 0, .28f), Vector3.UnitZ, Vector3.UnitY), () =>
                    model.Blade(b.Material("light-steel"), b.Material("steel"), .15f, .06f, .04f, t => 1 - t));
            }
        });
    }

    /// <summary>Held in front of the fist and always upright; it faces the pose's front.</summary>
    private static void Shield(FigureBuilder b)
    {
        var model = b.Model;
        Material rim = b.Material("rim", "brass"), cross = b.Material("cross", "cream"), back = b.Material("wood");
        var size = b.Number("size", 1);
        // Scaling comes first, so a larger shield keeps its centre .11 in front of the hand.
        model.In(Place.Scale(size) * Place.At(.02f, .02f, .11f), () =>
        {
            model.Pillow(b.Material("color", "side"), Points(0, .40f, .20f, .37f, .34f, .30f, .34f, .05f, .24f, -.20f, 0, -.42f,
                -.24f, -.20f, -.34f, .05f, -.34f, .30f, -.20f, .37f), .09f, 5, (p, own) =>
            {
                // Below .05 the rim's inner edge moves inwards with the tapering outline: at -.20
                // it lies at .285 - .25 * .62 = .13, where the shield is .24 wide to each side.
                // The rim is tested before the back, so it shows on both faces.
                var x = MathF.Abs(p.X);
                return x > .285f - MathF.Max(0, .05f - p.Y) * .62f || p.Y > .315f ? rim
                    : p.Z < 0 ? back : x < .045f || MathF.Abs(p.Y - .06f) < .045f ? cross : own;
            });
            model.Separate();
            // The boss is centred at .06, the height where the arms of the painted cross meet.
            model.Ellipsoid(rim, new Vector3(0, .06f, .09f), new Vector3(.10f, .10f, .06f));
        });
    }

    private static void RoundShield(FigureBuilder b)
    {
        var model = b.Model;
        Material color = b.Material("color", "side"), second = b.Material("second", "cream"), back = b.Material("wood"),
            rim = b.Material("rim", "steel");
        var radius = b.Number("radius", .34f);
        model.In(Place.Aim(new Vector3(0, 0, .12f), Vector3.UnitZ, Vector3.UnitY), () =>
        {
            // The profile is turned around y and then aimed at z, so p.Y is depth here: below -.01
            // is the side towards the holder. The angle times 2 passes through two cycles per
            // turn, and half of each takes the second colour, which gives four alternating
            // quarters.
            model.Turned(color, Points(0, -.03f, radius * .96f, -.03f, radius, .0f, radius * .94f, .04f, radius * .5f, .08f, 0, .10f),
                (p, own) =>
                p.Y < -.01f ? back : MathF.Sqrt(p.X * p.X + p.Z * p.Z) > radius * .84f ? rim
                : Curves.Fraction(MathF.Atan2(p.X, p.Z) / Curves.Turn * 2) < .5f ? second : own);
            model.Separate();
            model.Ball(rim, new Vector3(0, .08f, 0), .09f);
        });
    }

    /// <summary>A whole tree trunk with a twig.</summary>
    private static void Trunk(FigureBuilder b)
    {
        var model = b.Model;
        Material dark = b.Material("dark-wood"), rings = b.Material("light-wood");
        // The sine makes the dark grain lines waver along the trunk; without it they would depend
        // on p.X alone.
        model.Tube(b.Material("color", "wood"), Path(0, -.22f, 0, .01f, .3f, 0, 0, .95f, 0), [.085f, .12f, .185f], 1,
            (p, own) => Curves.Fraction(p.X * 9 + MathF.Sin(p.Y * 9) * .3f) < .12f ? dark : own);
        model.Separate();
        // Distance from the axis, not height, chooses the colour, so the cut end shows concentric
        // growth rings.
        model.Ellipsoid(b.Material("sand"), new Vector3(0, 1.08f, 0), new Vector3(.165f, .075f, .165f),
            (p, own) => Curves.Fraction(MathF.Sqrt(p.X * p.X + p.Z * p.Z) * 3.2f) < .2f ? rings : own);
        model.Separate();
        model.Tube(b.Material("wood"), Path(.1f, .62f, 0, .26f, .74f, .03f), [.055f, .04f]);
        model.Ellipsoid(b.Material("leaf"), new Vector3(.31f, .82f, .03f), new Vector3(.06f, .10f, .035f));
        model.Ring(b.Material("steel"), new Vector3(0, .42f, 0), Vector3.UnitY, .135f, .035f, 1.4f);
    }

    private static void Hammer(FigureBuilder b)
    {
        var model = b.Model;
        var (length, size) = (b.Number("length", .62f), b.Number("size", 1));
        var bands = b.Material("bands", "brass");
        model.Rod(b.Material("shaft", "wood"), new Vector3(0, -.30f, 0), new Vector3(0, length, 0), .042f);
        model.Separate();
        // The head is scaled around its own centre and then moved to the end of the shaft, so size
        // does not detach it. The inner Abs folds both ends together, and one test paints a band
        // from .56 to .76 on each.
        model.In(Place.Scale(size) * Place.At(0, length, 0), () =>
            model.Ellipsoid(b.Material("color", "steel"), Vector3.Zero, new Vector3(.17f, .18f, .32f),
            (p, own) => MathF.Abs(MathF.Abs(p.Z) - .66f) < .10f ? bands : own, .35f));
    }

    private static void Axe(FigureBuilder b)
    {
        var model = b.Model;
        var (length, size) = (b.Number("length", .66f), b.Number("size", 1));
        var edge = b.Material("edge", "light-steel");
        model.Rod(b.Material("shaft", "wood"), new Vector3(0, -.32f, 0), new Vector3(0, length + .06f, 0), .04f);
        model.Separate();
        // A single blade unless "double" is set; then the second pass adds one on the opposite
        // side.
        foreach (var side in b.Has("double") ? new[] { 1, -1 } : [1])
        {
            // The outline is drawn along x, and the quarter turn swings it into the plane of y and
            // z. It begins at .02, inside the shaft's radius of .04, so blade and shaft touch.
            // Scaling comes before the move, so size leaves the blade's height alone.
            model.In(Place.Scale(size) * Place.Turn(side > 0 ? -MathF.PI / 2 : MathF.PI / 2) * Place.At(0, length - .12f, 0), () =>
                model.Pillow(b.Material("color", "steel"),
                    Points(.02f, -.07f, .02f, .09f, .20f, .20f, .34f, .24f, .40f, .02f, .34f, -.22f, .20f, -.17f),
                    .05f, 3, (p, own) => p.X > .29f ? edge : own, true));
        }
    }

    private static void Pick(FigureBuilder b)
    {
        var length = b.Number("length", .60f);
        b.Model.Rod(b.Material("shaft", "light-wood"), new Vector3(0, -.28f, 0), new Vector3(0, length + .06f, 0), .04f);
        b.Model.Separate();
        // The head is symmetric in z and falls .20 from its middle to both points. The radii
        // belong to the path points one by one, so both lists must keep the same length.
        b.Model.Tube(b.Material("color", "steel"),
            Path(0, length - .16f, -.40f, 0, length, -.18f, 0, length + .04f, 0, 0, length, .18f, 0, length - .16f, .40f),
                [.015f, .06f, .085f, .06f, .015f]);
    }

    private static void Mace(FigureBuilder b)
    {
        var model = b.Model;
        var length = b.Number("length", .46f);
        var color = b.Material("color", "steel");
        model.Rod(b.Material("shaft", "dark-wood"), new Vector3(0, -.20f, 0), new Vector3(0, length, 0), .04f);
        model.Separate();
        model.Ball(color, new Vector3(0, length + .12f, 0), .17f);
        for (var i = 0; i < 7; i++)
        {
            // Six spikes stand around the ball, raised slightly by .1, and the seventh points
            // straight up.
            var out1 = i == 6 ? Vector3.UnitY : new Vector3(MathF.Sin(i * Curves.Turn / 6), .1f, MathF.Cos(i * Curves.Turn / 6));
            // Each spike starts .13 from the centre, inside the ball's radius of .17, so its base
            // is hidden. It is .13 long and thus stands out by about .09.
            model.In(Place.Aim(new Vector3(0, length + .12f, 0) + out1 * .13f, out1, Vector3.UnitZ), () =>
                model.Turned(color, Points(.06f, 0, .05f, .04f, 0, .13f)));
        }
    }

    private static void Scythe(FigureBuilder b)
    {
        var model = b.Model;
        model.Tube(b.Material("shaft", "dark-wood"), Path(0, -.5f, 0, .03f, .1f, 0, 0, .78f, 0), [.035f, .035f, .035f]);
        model.Separate();
        var edge = b.Material("edge", "light-steel");
        // The blade is drawn along x and swung around the shaft by 1.25 radians, about 72 degrees,
        // just below the shaft's top at .78. The sloping limit paints only the lower, inner side
        // as the edge: at x .50 that is what lies below -.03.
        model.In(Place.Turn(-1.25f) * Place.At(0, .74f, 0), () => model.Pillow(b.Material("color", "steel"),
            Points(-.05f, -.03f, -.05f, .11f, .24f, .15f, .50f, .03f, .66f, -.22f, .44f, -.10f, .22f, -.02f), .03f, 3,
            (p, own) => p.Y < .02f - p.X * .10f && p.X > .08f ? edge : own, true));
    }

    private static void Dagger(FigureBuilder b)
    {
        var model = b.Model;
        var length = b.Number("length", .36f);
        model.Rod(b.Material("grip", "dark-wood"), new Vector3(0, -.08f, 0), new Vector3(0, .08f, 0), .035f);
        model.Rod(b.Material("brass"), new Vector3(-.10f, .10f, 0), new Vector3(.10f, .10f, 0), .035f);
        model.Separate();
        // Begins at .10, the height of the crossguard, so that the guard covers the blade's base.
        model.In(Place.At(0, .10f, 0), () => Point(model, b.Material("blade", "light-steel"), b.Material("blade-shade", "steel"), length,
            .085f));
    }

    /// <summary>Hidden while the pose acts, because it has been thrown.</summary>
    private static void Bomb(FigureBuilder b)
    {
        var size = b.Number("size", .20f);
        // Leaves before any shape is added, so nothing of the bomb remains in the hand. At exactly
        // .5 it is still there.
        if (b.Pose.Act > .5f)
        {
            return;
        }

        var band = b.Material("band", "side");
        // Raised by .9 of the radius, the ball reaches a tenth of its radius below the hand's
        // origin, so it sits in the palm.
        b.Model.In(Place.At(0, size * .9f, 0), () =>
        {
            b.Model.Ball(b.Material("color", "plum"), Vector3.Zero, size, (p, own) => MathF.Abs(p.Y) < .15f ? band : own);
            b.Model.Separate();
            // The heights follow size but the sideways offsets are fixed. The glow below repeats
            // the path's last point with a small shift, so both must be changed together.
            b.Model.Tube(b.Material("sand"), Path(0, size * .95f, 0, .04f, size * 1.3f, .02f, .10f, size * 1.45f, .04f),
                [.026f, .022f, .02f]);
            b.Model.Ball(b.Material("glow"), new Vector3(.11f, size * 1.5f, .04f), .05f);
        });
    }

    private static void HandCannon(FigureBuilder b)
    {
        var model = b.Model;
        var size = b.Number("size", 1);
        Material bore = b.Material("ink"), rim = b.Material("rim", "brass");
        // Acting pushes the gun back by up to .08 for an Act of 1. As the scale comes first, size
        // does not change this recoil.
        model.In(Place.Scale(size) * Place.Aim(new Vector3(0, .04f, -.10f - b.Pose.Act * .08f), Vector3.UnitZ, Vector3.UnitY), () =>
        {
            model.Turned(b.Material("color", "dark-steel"), Points(0, -.20f, .11f, -.18f, .13f, 0, .11f, .30f, .12f, .50f), sharp: false);
            model.Separate();
            // The outline folds over the muzzle and back inside, ending on the axis at .47, which
            // forms a shallow hollow. The limit .0125 is a squared radius of about .112: just
            // outside the lip's inner edge at .10, so the whole hollow is dark and the outer ring
            // keeps its colour.
            model.Turned(rim, Points(.12f, .46f, .17f, .48f, .18f, .56f, .15f, .60f, .10f, .60f, .09f, .48f, 0, .47f),
                (p, own) => p.X * p.X + p.Z * p.Z < .0125f ? bore : own, sharp: true);
            model.Separate();
            model.Ring(b.Material("band", "side"), new Vector3(0, .16f, 0), Vector3.UnitY, .12f, .035f);
        });
    }
}
