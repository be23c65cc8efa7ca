/*
 * Builds heads and what belongs on them: faces, noses, muzzles, beaks, ears, beards, glasses,
 * horns and tusks. All ties each part name to a method that reads options from the FigureBuilder
 * and adds shapes to b.Model. The face is not geometry: Head hands its ellipsoid the rule made by
 * FaceRule, which picks a material for each point and asks InMouth about the mouth. Paired
 * features are made in a loop over side = 1 and -1, which mirrors x. Positions generally scale
 * with Build.Head, but hare ears, much of the beards and several tube thicknesses are fixed
 * numbers.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Heads and parts of faces. All sizes are relative to the head's radius.</summary>
public static class HeadParts
{
    public static readonly Part[] All =
    [
        new("head", "head", Head),
        new("nose", "head", Nose),
        new("muzzle", "head", Muzzle),
        new("beak", "head", Beak),
        new("ears", "head", Ears),
        new("beard", "head", Beard),
        new("moustache", "head", Moustache),
        new("glasses", "head", Glasses),
        new("horns", "head", Horns),
        new("tusks", "head", Tusks),
    ];

    private static void Head(FigureBuilder b)
    {
        var radius = b.Build.Head;
        var skin = b.Material("skin", "pale-skin");
        b.Model.Ellipsoid(skin, Vector3.Zero, b.Point("size", 1.03f, .95f, 1) * radius, FaceRule(b));
    }

    /// <summary>Paints eyes, brows, mouth and cheeks on anything round. Eyes: white glint at the upper left, coloured lower part.</summary>
    public static PaintRule FaceRule(FigureBuilder b)
    {
        // Options and materials are read once here and captured, so the returned rule only
        // compares numbers when it runs for each point.
        Material ink = b.Material("ink"), glint = b.Material("eye-white"), red = b.Material("mouth");
        var iris = b.Optional("eyes");
        var blush = b.Optional("blush");
        var brows = b.Optional("brows");
        var patch = b.Optional("patch");
        var frown = b.Number("frown", 0);
        var mouth = b.Word("mouth", "none");
        var (apart, up) = (b.Number("eyes-apart", .37f), b.Number("eyes-up", 0));
        var (wide, tall) = (b.Number("eye-width", .13f), b.Number("eye-height", .21f));
        var browsUp = up + b.Number("brows-up", .34f);
        var oneEye = b.Has("one-eye");
        var sleepy = b.Has("sleepy");

        return (p, own) =>
        {
            // Leaves the back of the head unpainted; without this the face would show there as
            // well, since the tests below look only at x and y.
            if (p.Z < .05f)
            {
                return own;
            }

            // Folding x with Abs lets one test serve both eyes, and likewise brows, cheeks and
            // patches. With one eye the fold is dropped and the eye sits at x = 0.
            var x = oneEye ? p.X : MathF.Abs(p.X);
            var eyeX = oneEye ? 0 : apart;
            // Scales the offset from the eye's centre so that the eye is the unit circle in dx and
            // dy. From here on the first match wins: eye, brow, mouth, blush and then patch.
            float dx = (x - eyeX) / wide, dy = (p.Y - up) / tall;
            // A sleepy eye is a closed lid: a thin line across the eye's width that falls by .03
            // towards the outside.
            if (sleepy ? Curves.DistanceToLine(x, p.Y, eyeX - wide, up, eyeX + wide, up - .03f) < .04f : dx * dx + dy * dy < 1)
            {
                // Uses p.X unfolded, because the glint must lie towards smaller x in both eyes and
                // not be mirrored. With the defaults the centres are x = .334 and x = -.406. Both
                // offsets are divided by wide, which keeps the glint round in a tall eye.
                var gx = (p.X - (p.X < 0 ? -eyeX : eyeX) + wide * .28f) / wide;
                var gy = (p.Y - up - tall * .38f) / wide;
                // The iris colour fills the lower part, and only up to .70 of the squared radius,
                // so a border of ink remains around it. A sleepy eye gets ink alone.
                return !sleepy && gx * gx + gy * gy < .20f ? glint
                    : !sleepy && iris != null && dy < -.12f && dx * dx + dy * dy < .70f ? iris : ink;
            }

            // Frown lowers the inner end of the brow by .10 and raises the outer end by .05 for
            // each unit, so a negative value gives a worried look.
            if (brows != null
                && Curves.DistanceToLine(x, p.Y, eyeX - .15f, browsUp - frown * .10f, eyeX + .15f, browsUp + frown * .05f) < .048f)
            {
                return brows;
            }

            if (InMouth(mouth, p.X, p.Y))
            {
                return mouth == "open" ? red : ink;
            }

            // An oval .17 further out than the eye and .25 below it.
            float bx = (x - eyeX - .17f) / .13f, by = (p.Y - up + .25f) / .085f;
            if (blush != null && bx * bx + by * by < 1)
            {
                return blush;
            }

            // The patch is about twice the size of the eye and is tested last, so it shows as a
            // surround and covers neither eye, brow, mouth nor blush.
            float px = (x - eyeX) / (wide * 2.1f), py = (p.Y - up - .02f) / (tall * 1.7f);
            return patch != null && px * px + py * py < 1 ? patch : own;
        };
    }

    /// <summary>
    /// Tells whether a point of the face lies in the mouth. "smile" keeps the lower arc of a circle
    /// about y = -.20 with radius .13, so its lowest point is at -.33; "grim" keeps the upper arc
    /// of one about -.50 with radius .15, with its top at -.35. "open" is an ellipse with half-axes
    /// .13 and .12 and a flat upper edge. An unknown word throws only when the rule is run on a
    /// point, not when FaceRule reads the options.
    /// </summary>
    private static bool InMouth(string mouth, float x, float y) => mouth switch
    {
        "smile" => y < -.245f && MathF.Abs(MathF.Sqrt(x * x + (y + .20f) * (y + .20f)) - .13f) < .026f,
        "open" => y < -.28f && x * x / .0169f + (y + .33f) * (y + .33f) / .0144f < 1,
        "line" => Curves.DistanceToLine(x, y, -.10f, -.33f, .10f, -.31f) < .026f,
        "grim" => y > -.42f && MathF.Abs(MathF.Sqrt(x * x + (y + .50f) * (y + .50f)) - .15f) < .026f,
        "none" => false,
        _ => throw new FormatException($"There is no mouth \"{mouth}\"."),
    };

    private static void Nose(FigureBuilder b)
    {
        var radius = b.Build.Head;
        b.Model.Ball(b.Material("color", "blush"), new Vector3(0, b.Number("up", -.20f), 1) * radius, b.Number("size", .09f) * radius);
    }

    /// <summary>kind=hare, fox, bear, pig or lizard.</summary>
    private static void Muzzle(FigureBuilder b)
    {
        var (model, radius) = (b.Model, b.Build.Head);
        var color = b.Material("color", "white");
        var nose = b.Material("nose", "rose");
        var ink = b.Material("ink");
        switch (b.Word("kind", "bear"))
        {
            case "hare":
                model.Ellipsoid(color, new Vector3(0, -.31f, .80f) * radius, new Vector3(.36f, .25f, .29f) * radius);
                model.Ellipsoid(nose, new Vector3(0, -.165f, 1.085f) * radius, new Vector3(.12f, .09f, .08f) * radius);
                break;
            case "bear":
                // Draws the line from nose to mouth as a narrow dark strip down the front of the
                // muzzle.
                model.Ellipsoid(color, new Vector3(0, -.30f, .82f) * radius, new Vector3(.40f, .30f, .38f) * radius,
                    (p, own) => p.Z > 0 && MathF.Abs(p.X) < .06f && p.Y is < .2f and > -.4f ? ink : own);
                model.Separate();
                model.Ellipsoid(nose, new Vector3(0, -.14f, 1.14f) * radius, new Vector3(.17f, .12f, .11f) * radius);
                break;
            case "fox":
                model.Tube(color, [new Vector3(0, -.24f, .60f) * radius, new Vector3(0, -.26f, 1.05f) * radius,
                    new Vector3(0, -.20f, 1.36f) * radius],
                    [.40f * radius, .26f * radius, .10f * radius]);
                model.Separate();
                model.Ball(nose, new Vector3(0, -.16f, 1.44f) * radius, .11f * radius);
                break;
            case "pig":
                model.Ellipsoid(color, new Vector3(0, -.28f, .78f) * radius, new Vector3(.62f, .52f, .60f) * radius);
                model.Separate();
                model.Ellipsoid(nose, new Vector3(0, -.18f, 1.34f) * radius, new Vector3(.44f, .35f, .18f) * radius, (p, own) =>
                {
                    // Folding x gives two nostrils from one ellipse, .40 to either side and twice
                    // as high as wide.
                    float dx = (MathF.Abs(p.X) - .40f) / .18f, dy = p.Y / .36f;
                    return p.Z > 0 && dx * dx + dy * dy < 1 ? ink : own;
                });
                break;
            case "lizard":
                var jaw = b.Material("jaw", "sand");
                model.Ellipsoid(color, new Vector3(0, -.20f, .92f) * radius, new Vector3(.50f, .34f, .90f) * radius, (p, own) =>
                {
                    // Height above the line of the mouth, which curves upwards to the sides: it
                    // lies at y = -.10 in the middle and at about .01 for x = .5. Near zero is
                    // ink, below is jaw.
                    var lips = p.Y + .10f - p.X * p.X * .45f;
                    var (across, along) = (MathF.Abs(p.X) - .30f, p.Z - .66f);
                    // The test on p.Z limits only the lips, as && binds before ||. The nostrils
                    // are the second half: ovals at x = .30 on the upper side, longer along the
                    // snout because that term is halved.
                    return p.Z > -.2f && MathF.Abs(lips) < .06f || p.Y > 0 && across * across + along * along * .5f < .005f ? ink
                        : lips < 0 ? jaw : own;
                }, .9f);
                foreach (var side in new[] { 1, -1 })
                {
                    model.Separate();
                    // The tooth's outline points upwards, so half a turn brings its tip down.
                    model.In(Place.Nod(MathF.PI) * Place.At(new Vector3(side * .30f, -.20f, 1.56f) * radius), () =>
                        model.Turned(b.Material("white"), Points(.10f, -.08f, .09f, .05f, 0, .30f).Select(p => p * radius).ToArray(),
                            sides: 12));
                }

                break;
            default:
                throw new FormatException("A muzzle is hare, bear, fox, pig or lizard.");
        }
    }

    private static void Beak(FigureBuilder b)
    {
        var radius = b.Build.Head;
        var length = b.Number("length", .55f) * radius;
        var wide = b.Number("wide", .20f) * radius;
        // The beak is turned about its own upright axis, from a closed base to a point at length,
        // and then aimed forwards. A negative aim makes it point down. Length and wide are already
        // multiplied by the radius, so the outline uses them as they are.
        b.Model.In(Place.Aim(new Vector3(0, b.Number("up", -.18f), .92f) * radius, new Vector3(0, b.Number("aim", -.45f), 1),
            Vector3.UnitY), () =>
            b.Model.Turned(b.Material("color", "brass"), Points(0, -.05f, wide, 0, wide * .72f, length * .5f, 0, length)));
    }

    /// <summary>kind=human, elf, hare, cat, fox, bear, mouse or pig.</summary>
    private static void Ears(FigureBuilder b)
    {
        var (model, radius) = (b.Model, b.Build.Head);
        var skin = b.Material("color", "pale-skin");
        var inside = b.Material("inside", "rose");
        var kind = b.Word("kind", "human");
        var band = b.Optional("band");
        foreach (var side in new[] { 1, -1 })
        {
            model.Separate();
            switch (kind)
            {
                case "human":
                    model.Ball(skin, new Vector3(side * 1.03f, -.04f, 0) * radius, .19f * radius);
                    break;
                case "hare":
                    HareEar(b, side, skin, inside, band);
                    break;
                case "elf":
                    Ear(new Vector3(.92f, .0f, .05f), new Vector3(1, .35f, -.25f), .17f, .34f, .09f);
                    break;
                case "cat" or "fox":
                    // The outline peaks at 1.7 times this value, so a fox's ear reaches .71 of the
                    // radius and a cat's .58.
                    var tall = kind == "fox" ? .42f : .34f;
                    model.In(Place.Aim(new Vector3(side * .56f, .66f, 0) * radius, new Vector3(side * .42f, 1, -.05f), Vector3.UnitZ), () =>
                        model.Pillow(skin, Points(-.32f, -.14f, .32f, -.14f, .20f, tall * .5f, 0, tall * 1.7f, -.20f, tall * .5f)
                            .Select(p => p * radius).ToArray(), .12f * radius, 3, (p, own) =>
                            p.Z > .01f && MathF.Abs(p.X) < (.20f - p.Y / radius * .26f) * radius && p.Y > -.02f ? inside : own));
                    break;
                case "bear":
                    Ear(new Vector3(.68f, .64f, -.05f), new Vector3(.7f, .8f, 0), .27f, .25f, .14f);
                    break;
                case "mouse":
                    Ear(new Vector3(.72f, .50f, -.12f), new Vector3(.8f, .75f, 0), .44f, .44f, .10f);
                    break;
                case "pig":
                    Ear(new Vector3(.70f, .60f, -.06f), new Vector3(.75f, .7f, -.15f), .27f, .50f, .13f);
                    break;
                default:
                    throw new FormatException($"There are no ears \"{kind}\".");
            }

            // Makes a round ear from numbers given for the side of positive x; multiplying root
            // and direction by side mirrors them. The centre lies .7 * tall above the root, so the
            // lower end reaches .3 * tall beneath it and is buried in the head.
            void Ear(Vector3 root, Vector3 up, float wide, float tall, float thick) =>
                model.In(Place.Aim(root * new Vector3(side, 1, 1) * radius, up * new Vector3(side, 1, 1), Vector3.UnitZ), () =>
                    model.Ellipsoid(skin, new Vector3(0, tall * .7f * radius, 0), new Vector3(wide, tall, thick) * radius,
                        (p, own) => p.Z > .1f && p.X * p.X / .4f + p.Y * p.Y / .5f < 1 ? inside : own));
        }
    }

    /// <summary>Long ears show the follow-through: they trail behind, and one tip hangs.</summary>
    private static void HareEar(FigureBuilder b, int side, Material skin, Material inside, Material? band)
    {
        // The first .15 of flow is ignored, so a slight movement leaves the ears at rest, and a
        // negative flow counts as none. The wave starts only when the remainder passes .2, at a
        // Pose.Flow above .35, and swings twice for each unit of Phase.
        var flow = MathF.Max(0, b.Pose.Flow - .15f);
        var wave = flow > .2f ? MathF.Sin(b.Pose.Phase * Curves.Turn * 2 + .8f) * .05f : 0;
        var root = new Vector3(side * .19f, .30f, -.03f);
        // The further up the ear, the more flow moves it: with a remainder of .5 this point goes
        // back by .04, the next by .14 and the upright ear's tip by .25.
        var low = new Vector3(side * .29f, .58f - flow * .03f, -.07f - flow * .08f);
        var high = new Vector3(side * .36f, .80f - flow * .12f + wave, -.11f - flow * .28f);
        // The two tips are written out and not mirrored, because one ear stands and the other
        // bends outwards and down. Their x values therefore carry their own sign.
        var tip = side > 0
            ? new Vector3(.43f, .98f - flow * .26f + wave * 2, -.12f - flow * .50f)
            : new Vector3(-.55f, .82f - flow * .16f + wave, .02f - flow * .46f);
        // Here p.Y goes along the ear and p.X round it. Since p.X wraps at 1, the two ranges join
        // into a single strip of about a quarter of the way round.
        b.Model.Tube(skin, [root, low, high, tip], [.10f, .14f, .135f, .03f], .55f,
            (p, own) => p.Y is > .14f and < .84f && p.X is < .13f or > .87f ? inside : own, Vector3.UnitZ);
        if (side > 0 && band != null)
        {
            b.Model.Separate();
            // Centre and axis come from the ear's own points, so the band stays round the ear and
            // tilts with it when flow moves it.
            b.Model.Ring(band, Vector3.Lerp(root, low, .45f), low - root, .105f, .045f);
        }
    }

    /// <summary>kind=full, long, goatee or braids.</summary>
    private static void Beard(FigureBuilder b)
    {
        var model = b.Model;
        var radius = b.Build.Head;
        var color = b.Material("color", "white");
        switch (b.Word("kind", "full"))
        {
            case "full":
                // The outline runs down one cheek, round the chin and up the other; the last three
                // points bring the upper edge back in a dip between the cheeks.
                model.In(Place.Nod(-.12f) * Place.At(0, -.04f * radius, radius * .58f), () => model.Pillow(color, Points(
                    -.37f, -.02f, -.41f, -.24f, -.27f, -.42f, -.14f, -.47f, 0, -.58f, .14f, -.47f, .27f, -.42f, .41f, -.24f, .37f, -.02f,
                    .2f, -.12f, 0, -.10f, -.2f, -.12f), .2f, 2.2f, null, true));
                break;
            case "long":
                // Only the depth follows the head's radius, which holds the beard to the front of
                // the face. Heights and thicknesses stay the same for a head of any size, and the
                // goatee below works the same way.
                model.Tube(color, Path(0, -.20f, radius * .72f, 0, -.45f, radius * .86f, .03f, -.72f, radius * .82f),
                    [.24f, .19f, .03f]);
                break;
            case "goatee":
                model.Tube(color, Path(0, -.36f, radius * .80f, 0, -.50f, radius * .90f, .03f, -.58f, radius * .94f),
                    [.09f, .07f, .01f]);
                break;
            case "braids":
                model.Ellipsoid(color, new Vector3(0, -.26f, radius * .58f), new Vector3(.36f, .22f, .24f));
                foreach (var side in new[] { 1, -1 })
                {
                    model.Separate();
                    model.Tube(color, Path(side * .15f, -.34f, radius * .80f, side * .17f, -.50f, radius * .86f,
                        side * .15f, -.66f, radius * .84f), [.11f, .095f, .06f], 1,
                        (p, own) => MathF.Abs(p.Y - .74f) < .08f ? b.Material("brass") : own);
                }

                break;
            default:
                throw new FormatException("A beard is full, long, goatee or braids.");
        }
    }

    /// <summary>
    /// Two mirrored strands from beneath the nose. Size moves the two outer points sideways and
    /// thickens the middle, but leaves the root and the heights alone: the end lies at x = .92 of
    /// the radius for size 1 and at 1.18 for size 2. The thicknesses do not follow the radius.
    /// </summary>
    private static void Moustache(FigureBuilder b)
    {
        var radius = b.Build.Head;
        var size = b.Number("size", 1);
        foreach (var side in new[] { 1, -1 })
        {
            b.Model.Tube(b.Material("color", "white"),
                [
                    new Vector3(side * .03f, -.34f, .99f) * radius, new Vector3(side * .36f, -.42f, .97f) * radius,
                    new Vector3(side * (.52f + .22f * size), -.28f, .83f) * radius,
                        new Vector3(side * (.66f + .26f * size), -.06f, .74f) * radius,
                ], [.065f, .08f * size, .055f * size, .018f]);
        }
    }

    /// <summary>
    /// Two rings, each lying round its local upright axis, which is then aimed forwards and
    /// slightly outwards so that the ring faces the front. Their .37 equals FaceRule's default for
    /// eyes-apart, so a change to one calls for the other.
    /// </summary>
    private static void Glasses(FigureBuilder b)
    {
        var radius = b.Build.Head;
        var size = b.Number("size", .27f) * radius;
        foreach (var side in new[] { 1, -1 })
        {
            b.Model.In(Place.Aim(new Vector3(side * .37f, 0, .965f) * radius, new Vector3(side * .28f, .05f, 1), Vector3.UnitY), () =>
                b.Model.Ring(b.Material("color", "brass"), Vector3.Zero, Vector3.UnitY, size, size * .17f));
        }
    }

    /// <summary>kind=ox, ram, short or antlers.</summary>
    private static void Horns(FigureBuilder b)
    {
        var color = b.Material("color", "cream");
        var kind = b.Word("kind", "ox");
        // The coordinates below are written for a head radius of .47, where this factor is simply
        // the size option; a head of .94 doubles them.
        var size = b.Number("size", 1) * b.Build.Head / .47f;
        foreach (var side in new[] { 1, -1 })
        {
            Vector3 At(float x, float y, float z) => new Vector3(side * x, y, z) * size;
            b.Model.Separate();
            switch (kind)
            {
                case "ox":
                    b.Model.Tube(color, [At(.32f, .26f, 0), At(.56f, .34f, .02f), At(.66f, .56f, .04f), At(.60f, .72f, .06f)],
                        [.10f * size, .09f * size, .06f * size, .01f]);
                    break;
                case "ram":
                    b.Model.Tube(color, [At(.24f, .32f, .02f), At(.46f, .40f, -.18f), At(.64f, .12f, -.20f), At(.60f, -.08f, .04f),
                        At(.56f, .06f, .20f)],
                        [.11f * size, .12f * size, .10f * size, .07f * size, .02f]);
                    break;
                case "short":
                    b.Model.Tube(color, [At(.20f, .36f, .10f), At(.26f, .50f, .10f), At(.27f, .62f, .06f)],
                        [.08f * size, .055f * size, .01f]);
                    break;
                case "antlers":
                    // A main beam with two prongs, each of which starts close to the beam's own
                    // path so that it appears to grow out of it.
                    b.Model.Tube(color, [At(.20f, .36f, 0), At(.38f, .60f, -.05f), At(.46f, .88f, .0f)], [.05f * size, .045f * size, .02f]);
                    b.Model.Tube(color, [At(.34f, .55f, -.04f), At(.56f, .62f, .06f), At(.66f, .78f, .08f)],
                        [.045f * size, .035f * size, .015f]);
                    b.Model.Tube(color, [At(.42f, .72f, -.02f), At(.32f, .84f, .06f)], [.035f * size, .015f]);
                    break;
                default:
                    throw new FormatException($"There are no horns \"{kind}\".");
            }
        }
    }

    /// <summary>
    /// Size chooses between two shapes and is not a plain scale. Below .5 the tusks are short and
    /// size has no further effect. From .5 up they are long and curved, and size scales the
    /// thickness but not the path: 1 gives .17 of the radius at the root and .5 gives .085.
    /// </summary>
    private static void Tusks(FigureBuilder b)
    {
        var (radius, size) = (b.Build.Head, b.Number("size", 1));
        foreach (var side in new[] { 1, -1 })
        {
            Vector3 At(float x, float y, float z) => new Vector3(side * x, y, z) * radius;
            b.Model.Separate();
            b.Model.Tube(b.Material("color", "cream"), size < .5f
                ? [At(.44f, -.36f, 1.02f), At(.45f, -.10f, 1.10f), At(.44f, .04f, 1.08f)]
                : [At(.50f, -.56f, .94f), At(.90f, -.50f, 1.24f), At(1.02f, .06f, 1.46f), At(.90f, .38f, 1.50f)],
                size < .5f ? [.14f * radius, .11f * radius, .02f]
                    : [.17f * radius * size, .17f * radius * size, .13f * radius * size, .03f * radius]);
        }
    }
}
