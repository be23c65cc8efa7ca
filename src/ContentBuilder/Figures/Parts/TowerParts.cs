/*
 * Builds the storeys and fittings of towers by adding solids to the model of a FigureBuilder. All
 * pairs names with private methods that work independently: each reads its materials, numbers and
 * switches from the builder, then adds its shapes, and none calls another or keeps state. Roof,
 * Sails and Ballista also read the pose, so they change from frame to frame. Products of places
 * apply from left to right, so the order of their factors decides whether a shape turns on the
 * spot or around the tower.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Storeys to stack: each part of a tower stands on the ground at its default height and is moved by "at".</summary>
public static class TowerParts
{
    public static readonly Part[] All =
    [
        new("stone-base", "body", StoneBase),
        new("gallery", "body", Gallery),
        new("roof", "body", Roof),
        new("ballista", "body", Ballista),
        new("sails", "body", Sails),
    ];

    /// <summary>
    /// The masonry is painted by the colour function, not modelled, so the wall remains a single
    /// turned solid whatever its height.
    /// </summary>
    private static void StoneBase(FigureBuilder b)
    {
        var model = b.Model;
        Material joint = b.Material("joint", "dark-stone"), pale = b.Material("pale", "parchment"), boards = b.Material("ink");
        var height = b.Number("height", .86f);
        model.Turned(b.Material("color", "stone"), Points(.54f, 0, .52f, .10f, .44f, .20f, .40f, height * .64f, .41f, height), (p, own) =>
        {
            // Courses are .155 high, so the default height of .86 gives rows 0 to 5. The lowest
            // tenth of a course becomes mortar.
            var up = p.Y / .155f;
            var row = (int)MathF.Floor(up);
            // Ten stones to a turn: a whole number, so that joints meet where the angle jumps from
            // half a turn to minus half a turn. Odd rows shift by half a stone.
            var around = MathF.Atan2(p.X, p.Z) / Curves.Turn * 10 + (row & 1) * .5f;
            // Mixes row and column into 0 to 7, also for negative columns. Row 2, column -1 gives
            // 14 - 13 = 1, a pale stone; row 1, column 1 gives 20 & 7 = 4, a stone as dark as the
            // joints.
            var stone = (row * 7 + (int)MathF.Floor(around) * 13) & 7;
            return Curves.Fraction(around) < .06f || up - row < .10f || stone == 4 ? joint : stone == 1 ? pale : own;
        });
        if (!b.Has("closed"))
        {
            model.Separate();
            model.Ellipsoid(b.Material("dark-wood"), new Vector3(0, .20f, .43f), new Vector3(.15f, .26f, .09f),
                (p, own) => MathF.Abs(p.X * 3 - MathF.Round(p.X * 3)) < .08f ? boards : own, .8f);
            model.Ball(b.Material("brass"), new Vector3(.07f, .2f, .52f), .025f);
        }
    }

    /// <summary>A wooden platform with four banners and posts that carry a roof.</summary>
    private static void Gallery(FigureBuilder b)
    {
        var model = b.Model;
        Material dark = b.Material("dark-wood"), light = b.Material("light-wood"), star = b.Material("light-brass"),
            edge = b.Material("cream");
        // The outline climbs the outside, crosses the rim at .16 and drops to a floor near 0. The
        // underside reaches .20 below the origin.
        model.Turned(b.Material("color", "wood"), Points(.40f, -.20f, .56f, -.10f, .57f, -.05f, .57f, .14f, .53f, .16f, .50f, 0, 0, -.02f),
            (p, own) =>
            p.Y > .10f ? light : p.Y < -.05f || Curves.Fraction(MathF.Atan2(p.X, p.Z) / Curves.Turn * 18) < .09f ? dark : own, sharp: true);
        for (var i = 0; i < 4; i++)
        {
            if (!b.Has("open"))
            {
                // .78 is about an eighth of a turn, which puts the posts midway between the
                // banners. Their radius of .46 lies within the rim's inner edge at .50.
                var (sin, cos) = MathF.SinCos(i * Curves.Turn / 4 + .78f);
                model.Separate();
                model.Rod(light, new Vector3(sin * .46f, .05f, cos * .46f), new Vector3(sin * .45f, .52f, cos * .45f), .045f);
            }

            model.Separate();
            // The banner moves out to .58, just clear of the wall's .57, before it turns. The
            // other order would turn all four on the same spot.
            model.In(Place.At(0, .03f, .58f) * Place.Turn(i * Curves.Turn / 4), () => model.Pillow(b.Material("banner", "side"),
                Points(-.13f, .12f, .13f, .12f, .12f, -.14f, 0, -.24f, -.12f, -.14f), .02f, 8,
                (p, own) => p.Z < 0 ? own : Outlines.InStar(p.X, p.Y, .075f) ? star : MathF.Abs(p.X) > .095f ? edge : own));
        }
    }

    /// <summary>A pointed roof of round tiles. leap: how high it is thrown when the tower shoots, visible from all sides.</summary>
    private static void Roof(FigureBuilder b)
    {
        var model = b.Model;
        Material gaps = b.Material("gaps", "deep-side"), pale = b.Material("pale", "light-side"), brass = b.Material("brass");
        var (wide, tall) = (b.Number("wide", .60f), b.Number("tall", .86f));
        model.In(Place.At(0, b.Number("leap", 0) * b.Pose.Act, 0), () =>
        {
            model.Turned(b.Material("color", "side"),
                Points(.10f, 0, wide, .01f, wide + .01f, .05f, wide * .71f, tall * .28f, wide * .38f, tall * .63f, 0, tall), (p, own) =>
            {
                var up = (p.Y - .02f) / .13f;
                var row = (int)MathF.Floor(up);
                var around = MathF.Atan2(p.X, p.Z) / Curves.Turn * 14 + (row & 1) * .5f;
                // Runs from -.5 to .5 over a tile. The gap therefore takes .16 of the row's height
                // in the middle and .16 + .25 * 1.2 = .46 at the sides, which rounds the tile's
                // lower edge.
                var across = Curves.Fraction(around) - .5f;
                // The brass eaves are tested first, because below .02 the row would be -1. The
                // factor 3 is odd, so of eight neighbouring columns in a row exactly one is pale.
                return p.Y < .04f ? brass : up - row < .16f + across * across * 1.2f ? gaps
                    : ((row * 5 + (int)MathF.Floor(around) * 3) & 7) == 2 ? pale : own;
            });
            model.Separate();
            model.Ball(brass, new Vector3(0, tall, 0), .055f);
        });
    }

    /// <summary>Four sails of a windmill; a quarter turn per cycle makes the animation loop.</summary>
    private static void Sails(FigureBuilder b)
    {
        var model = b.Model;
        Material wood = b.Material("frame", "wood"), second = b.Material("second", "cream");
        var length = b.Number("length", .78f);
        // Rolling before nodding keeps the wheel turning in one tilted plane; the other order
        // would make the tilt wander with the phase.
        model.In(Place.Roll(b.Pose.Phase * Curves.Turn / 4 + .4f) * Place.Nod(-.12f), () =>
        {
            for (var i = 0; i < 4; i++)
            {
                model.In(Place.Roll(i * Curves.Turn / 4), () =>
                {
                    model.Separate();
                    model.Rod(wood, Vector3.Zero, new Vector3(0, length, 0), .03f);
                    // The cloth starts at .16, so length must be greater. Bars .04 thick repeat
                    // every .2 and win over the tip colour: at the default length the tip begins
                    // at .62, inside the bar from .60 to .64.
                    model.Pillow(b.Material("color", "side"), Points(.02f, .16f, .24f, .16f, .24f, length, .02f, length), .02f, 8,
                        (p, own) => Curves.Fraction(p.Y * 5) < .2f ? wood : p.Y > length - .16f ? second : own);
                });
            }

            model.Separate();
            model.Ball(b.Material("brass"), Vector3.Zero, .08f);
        });
    }

    /// <summary>A giant crossbow: drawn and loaded at rest, released and recoiling while the pose acts.</summary>
    private static void Ballista(FigureBuilder b)
    {
        var (model, act) = (b.Model, Math.Clamp(b.Pose.Act, 0, 1));
        var bend = .16f * (1 - act);
        // The recoil is the last factor, so it stays .14 at full act whatever the size, and runs
        // level instead of along the nodded stock.
        model.In(Place.Scale(b.Number("size", 1.25f)) * Place.Nod(.10f) * Place.At(0, 0, -act * .14f), () =>
        {
            model.Rod(b.Material("dark-wood"), new Vector3(0, 0, -.25f), new Vector3(0, 0, .62f), .06f);
            model.Separate();
            // Bow and string share these tips and so stay joined while the arms open: x .38 and z
            // .22 at rest, x .46 and z .38 when released.
            Vector3 End(int side) => new(side * (.38f + .08f * act), 0, .38f - bend);
            model.Tube(b.Material("color", "brass"),
                [End(-1), new Vector3(-.22f, 0, .44f), new Vector3(0, 0, .48f), new Vector3(.22f, 0, .44f), End(1)],
                [.025f, .04f, .05f, .04f, .025f]);
            model.Separate();
            var nock = new Vector3(0, .03f, Curves.Mix(-.06f, .36f, act));
            model.Rod(b.Material("cream"), End(-1), nock, .012f);
            model.Rod(b.Material("cream"), nock, End(1), .012f);
            if (act < .5f)
            {
                model.Separate();
                // The shaft reaches .6 back from the head's base at .58 to -.02, close to the
                // resting nock at -.06. From half of the act on, the bolt is gone.
                model.In(Place.Aim(new Vector3(0, .07f, .58f), Vector3.UnitZ, Vector3.UnitY), () =>
                {
                    model.Blade(b.Material("light-steel"), b.Material("steel"), .26f, .09f, .06f, t => 1 - t);
                    model.Rod(b.Material("light-wood"), new Vector3(0, -.6f, 0), Vector3.Zero, .025f);
                });
            }
        });
    }
}
