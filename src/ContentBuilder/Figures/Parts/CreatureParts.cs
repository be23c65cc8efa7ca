/*
 * Builds animals, spirits and slimes from the same builder, options and pose as the other parts.
 * Wings, legs and spikes are repeated shapes, made by loops that mirror them or space them out;
 * the bodies are ellipsoids or turned profiles whose painters draw scales, plates, hems and faces
 * from the position on the surface. For an ellipsoid that position is scaled to a unit ball, for a
 * turned profile it is in real units. Wings picks one of three helpers by kind, and FourLegs asks
 * Trot where a foot is. Motion comes from the pose's phase, stride and flow, so the same pose
 * gives the same shape.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Bodies and limbs of all figures that aren't people.</summary>
public static class CreatureParts
{
    /// <summary>How far a standing foot of a four-legged figure slides from the middle.</summary>
    public const float UsualStride = .20f;

    /// <summary>
    /// Four-legs works in heights above the floor and so takes the ground anchor; the others are
    /// given around the body's origin.
    /// </summary>
    public static readonly Part[] All =
    [
        new("bird", "body", Bird),
        new("wings", "body", Wings),
        new("claws", "body", Claws),
        new("four-legs", "ground", FourLegs),
        new("beast", "body", Beast),
        new("caparison", "body", Caparison),
        new("back-spikes", "body", BackSpikes),
        new("shell", "body", Shell),
        new("ghost", "body", Ghost),
        new("drop", "body", Drop),
        new("flame", "body", Flame),
    ];

    /// <summary>A round bird's body with a scaled breast.</summary>
    private static void Bird(FigureBuilder b)
    {
        Material breast = b.Material("breast", "cream"), scales = b.Material("scales", "sand");
        b.Model.Ellipsoid(b.Material("color", "light-wood"), Vector3.Zero, b.Point("size", .42f, .43f, .40f), (p, own) =>
        {
            // Leaves the back, and the front outside an oval centred at y = -.30, in the bird's
            // own colour. The oval reaches about .65 to each side and .71 up and down.
            if (p.Z <= .1f || p.X * p.X / .42f + (p.Y + .30f) * (p.Y + .30f) / .50f >= 1)
            {
                return own;
            }

            // Distance to the middle of the nearest column of scales, from 0 to .5, with 4.2
            // columns per unit.
            var across = MathF.Abs(p.X * 4.2f - MathF.Round(p.X * 4.2f));
            // Half circles shift the rows: the shift is .5 * .55 = .275 of a row in a column's
            // middle and 0 at its edges, which bends straight lines into arcs. The first .16 of a
            // row is the line. Max keeps rounding at the edge from giving the root a negative
            // number.
            return Curves.Fraction(p.Y * 4 - MathF.Sqrt(MathF.Max(0, .25f - across * across)) * .55f) < .16f ? scales : breast;
        });
    }

    /// <summary>kind=feather, bat, bee or moth. They beat twice per walking cycle; "tip-up" turns them towards a viewer in front.</summary>
    private static void Wings(FigureBuilder b)
    {
        var model = b.Model;
        var kind = b.Word("kind", "feather");
        var size = b.Number("size", 1);
        var root = b.Point("root", .34f, .12f, -.06f);
        // With the defaults the angle runs from -.68 to .56, twice per phase cycle. "raise" shifts
        // the whole range without changing its width.
        var beat = MathF.Sin(b.Pose.Phase * Curves.Turn * 2) * b.Number("beat", .62f) - .06f + b.Number("raise", 0);
        Material color = b.Material("color", "light-wood"), tip = b.Material("tip", "side"), band = b.Material("band", "cream");
        foreach (var side in new[] { 1, -1 })
        {
            // The wing is built with its joint at the origin, so scaling and turning leave the
            // joint in place, and the move to the root comes last. Roll, turn and the root's x
            // take the side as a factor to mirror the pair.
            model.In(Place.Scale(size) * Place.Nod(-b.Number("tip-up", .45f)) * Place.Roll(side * beat) * Place.Turn(side * .12f)
                * Place.At(root * new Vector3(side, 1, 1)), () =>
            {
                switch (kind)
                {
                    case "feather":
                        Feathers(model, side, color, tip, band, b.Material("arm", "wood"));
                        break;
                    case "bat":
                        Membrane(model, side, color, tip, b.Material("arm", "wood"));
                        break;
                    case "bee" or "moth":
                        Panes(model, side, kind == "moth", color, tip, band);
                        break;
                    default:
                        throw new FormatException($"There are no wings \"{kind}\".");
                }
            });
        }
    }

    private static void Feathers(Model model, int side, Material color, Material tip, Material band, Material arm)
    {
        for (var i = 5; i >= 0; i--)
        {
            var part = i / 5f;
            // The feathers in the middle of the fan are longest: about .81 for the first, .92 near
            // the middle and .78 for the last.
            var length = .74f + .18f * MathF.Sin(part * MathF.PI * .8f + .4f);
            // Angles from -.25 to 1 radian, so the first feather points slightly forward and the
            // last one mostly back.
            var spread = part * 1.25f - .25f;
            model.Separate();
            // Centre and half length are both .52 of the length, so a feather starts at the joint.
            // Each one sits a little lower than the one before it in the fan, which layers them
            // where they overlap.
            model.In(Place.Aim(new Vector3(side * .04f, part * -.02f, -.03f),
                new Vector3(side * MathF.Cos(spread), .12f - part * .14f, -MathF.Sin(spread)), Vector3.UnitY), () =>
                model.Ellipsoid(color, new Vector3(0, length * .52f, part * -.03f), new Vector3(.135f, length * .52f, .03f),
                    (p, own) => p.Y > .55f ? tip : p.Y > .36f ? band : own));
        }

        model.Separate();
        // Covers the inner ends of the feathers.
        model.Ellipsoid(arm, new Vector3(side * .20f, .035f, -.05f), new Vector3(.26f, .055f, .17f));
    }

    /// <summary>Skin between three fingers; leans back so that it is never seen edge-on.</summary>
    private static void Membrane(Model model, int side, Material color, Material tip, Material arm)
    {
        // Tips for the side at +x, from the front edge to the back; Mirror flips them for the
        // other. The fourth point ends the skin near the body and gets no finger.
        Vector3[] fingers = [new(.98f, .20f, -.10f), new(.86f, -.06f, -.52f), new(.52f, -.14f, -.66f), new(.10f, -.10f, -.50f)];
        Vector3 Mirror(Vector3 v) => v * new Vector3(side, 1, 1);
        model.Grid(color, 18, 8, false, (u, v) =>
        {
            // The sine is 0 at u = 0, 1/3, 2/3 and 1, where the skin keeps its full reach, and
            // halfway between them the edge draws in to .78.
            var scallop = 1 - .22f * MathF.Abs(MathF.Sin(u * MathF.PI * 3));
            // Here v runs from the joint to the outer edge. The added arch is 0 at both, so it
            // lifts just the middle of the skin, by up to .10.
            return Mirror(Curves.Through(fingers, u)) * v * scallop + new Vector3(0, .10f * MathF.Sin(v * MathF.PI), 0);
        }, (p, own) => p.Y > .78f ? tip : own, (u, v) => new Vector3(u, v, 0));
        for (var i = 0; i < 3; i++)
        {
            model.Separate();
            // The middle of a finger is raised by .11 to follow the arch of the skin, which is .10
            // there.
            model.Tube(arm, [Vector3.Zero, Mirror(fingers[i] * .5f + new Vector3(0, .11f, 0)), Mirror(fingers[i])], [.05f, .035f, .015f]);
        }
    }

    private static void Panes(Model model, int side, bool moth, Material color, Material tip, Material band)
    {
        // A front and a hind pane per side: length, half width and the angle in radians by which
        // it points back.
        foreach (var (length, wide, back) in moth ? new[] { (.86f, .36f, .05f), (.62f, .30f, .85f) }
            : [(.68f, .20f, .10f), (.46f, .15f, .75f)])
        {
            model.Separate();
            var along = new Vector3(side * MathF.Cos(back), .30f, -MathF.Sin(back));
            // The edge colour starts at about .87 of the radius (the root of .76) and is tested
            // first. A moth also gets an oval spot around y = .25.
            model.In(Place.Aim(Vector3.Zero, along, new Vector3(0, 1, .5f)), () =>
                model.Ellipsoid(color, new Vector3(0, length * .52f, 0), new Vector3(wide, length * .52f, .025f), (p, own) =>
                    p.X * p.X + p.Y * p.Y > .76f ? tip : moth && p.X * p.X * .6f + (p.Y - .25f) * (p.Y - .25f) < .06f ? band : own));
        }
    }

    private static void Claws(FigureBuilder b)
    {
        var color = b.Material("color", "brass");
        // Height where the legs begin. The default -.36 lies inside a bird of usual size, which
        // reaches down to -.43, so the upper ends are hidden.
        var low = b.Number("low", -.36f);
        foreach (var side in new[] { 1, -1 })
        {
            b.Model.Separate();
            b.Model.Rod(color, new Vector3(side * .15f, low, .05f), new Vector3(side * .15f, low - .14f, .07f), .038f);
            b.Model.Ellipsoid(color, new Vector3(side * .15f, low - .15f, .10f), new Vector3(.06f, .04f, .09f));
        }
    }

    /// <summary>Four legs that trot diagonally. apart and along: half the distances between them.</summary>
    private static void FourLegs(FigureBuilder b)
    {
        var (pose, build, model) = (b.Pose, b.Build, b.Model);
        Material fur = b.Material("color", "brown"), hoof = b.Material("hooves", "dark-wood");
        var (apart, along) = (b.Number("apart", .22f), b.Number("along", .29f));
        var (thick, stride) = (b.Number("thick", 1), b.Number("stride", UsualStride));
        for (var i = 0; i < 4; i++)
        {
            // Legs 0 and 1 are in front, 2 and 3 behind; even numbers stand at +x.
            int side = i % 2 == 0 ? 1 : -1, front = i < 2 ? 1 : -1;
            // Legs 0 and 3 are diagonal and move together, and 1 and 2 follow half a cycle later.
            var (place, lift) = Trot(pose.Phase + (i is 0 or 3 ? 0 : .5f));
            // The step scales with the pose's stride, so a figure at stride 0 stands with its feet
            // at plus and minus "along". An action pushes the front feet forward.
            var z = front * along + place * stride * pose.Stride + (front > 0 ? pose.Act * .12f : 0);
            // A raised hip lifts the front feet off the ground, 1.2 times as far, so the figure
            // rears. A lowered hip must not press them into the floor, hence the Max.
            var y = lift * .15f * pose.Stride + (front > 0 ? MathF.Max(0, pose.Hip.Y) * 1.2f : 0);
            var top = new Vector3(side * apart, build.Hip - .10f + pose.Hip.Y * .5f, front * along * .95f + pose.Hip.Z);
            var foot = new Vector3(side * apart * 1.04f, .10f + y, z);
            // The midpoint rises with the foot and sits slightly forward, so a lifted leg bends
            // and keeps no fixed length.
            var knee = (top + foot) / 2 + new Vector3(0, y * .3f, .03f);
            model.Separate();
            model.Tube(fur, [top, knee, foot], [.15f * thick, .11f * thick, .085f * thick]);
            model.Separate();
            model.Ellipsoid(hoof, new Vector3(foot.X, .06f + y, z + .02f), new Vector3(.095f, .07f, .11f) * thick, square: .8f);
        }
    }

    /// <summary>On the ground a foot slides back at a constant speed from 1 to -1; in the air it swings forward.</summary>
    private static (float Place, float Lift) Trot(float time)
    {
        // Wrapping allows phases past 1, which the half-cycle offset produces.
        time = Curves.Fraction(time);
        // At time 0, .25 and .5 the place is 1, 0 and -1 with no lift. The second half returns
        // from -1 to 1 while the lift climbs to 1 at .75 and falls to 0, so both halves join
        // without a jump.
        return time < .5f ? (1 - time * 4, 0) : (Curves.Step(.5f, 1, time) * 2 - 1, MathF.Sin((time - .5f) * Curves.Turn));
    }

    private static void Beast(FigureBuilder b)
    {
        var color = b.Material("color", "brown");
        var belly = b.Optional("belly");
        var size = b.Point("size", .38f, .36f, .56f);
        b.Model.Ellipsoid(color, new Vector3(0, 0, -.10f), size, (p, own) => belly != null && p.Y < -.35f ? belly : own);
        // The chest overlaps the front of the trunk. Its belly limit differs because the painter's
        // y is relative to each ellipsoid: -.35 * .36 is a height of -.126, and .07 - .45 * .378
        // is -.100, so the two edges nearly meet.
        b.Model.Ellipsoid(color, new Vector3(0, .07f, .20f),
            new Vector3(size.X * 1.05f, size.Y * 1.05f, size.Z * .64f) * b.Number("chest", 1),
            (p, own) => belly != null && p.Y < -.45f ? belly : own);
    }

    /// <summary>A cloth over the back with a scalloped hem.</summary>
    private static void Caparison(FigureBuilder b)
    {
        var hem = b.Material("hem", "cream");
        var emblem = b.Word("emblem", "none");
        // The painter cuts first, then draws the hem, then the emblem. Scallops lie between -.34
        // and -.24, and both ends are open beyond .90. The emblem uses z and y as its plane and
        // needs |x| above .5, which puts it on both flanks.
        b.Model.Ellipsoid(b.Material("color", "side"), new Vector3(0, .02f, -.12f), b.Point("size", .42f, .40f, .54f), (p, own) =>
            p.Y < -.34f + .10f * MathF.Abs(MathF.Sin(p.Z * 7)) || MathF.Abs(p.Z) > .90f ? null
            : p.Y < -.16f || MathF.Abs(p.Z) > .78f ? hem
            : MathF.Abs(p.X) > .5f && Outlines.In(emblem, p.Z, p.Y - .2f, .26f) ? hem : own, .92f);
    }

    /// <summary>A row of spikes from the neck to the tail.</summary>
    private static void BackSpikes(FigureBuilder b)
    {
        var color = b.Material("color", "sand");
        // The cast drops a fraction, so 5.9 gives five spikes, and a count below 1 gives none.
        var (count, size) = ((int)b.Number("count", 5), b.Number("size", 1));
        var (from, to, height) = (b.Number("from", .50f), b.Number("to", .06f), b.Number("height", .33f));
        for (var i = 0; i < count; i++)
        {
            // Runs from 0 to 1, as 0, .25, .5, .75, 1 for five spikes. Max avoids dividing by zero
            // for a single spike, which then stands at "from".
            var part = i / MathF.Max(1, count - 1f);
            b.Model.Separate();
            // Scaling comes before placing, so a larger size doesn't spread the row. The row
            // arches by .06 in its middle, and the spikes lean back.
            b.Model.In(Place.Scale(size) * Place.Aim(new Vector3(0, height + .06f * MathF.Sin(part * MathF.PI), Curves.Mix(from, to, part)),
                new Vector3(0, 1, -.55f), Vector3.UnitZ), () =>
                b.Model.Turned(color, Points(.12f, -.03f, .13f, .05f, .08f, .17f, 0, .32f)));
        }
    }

    /// <summary>A domed shell of plates, or a snail's coil with "coil".</summary>
    private static void Shell(FigureBuilder b)
    {
        Material color = b.Material("color", "side"), lines = b.Material("lines", "deep-side"), rim = b.Material("rim", "cream");
        var size = b.Point("size", .48f, .42f, .56f);
        if (b.Has("coil"))
        {
            b.Model.Ellipsoid(color, new Vector3(0, size.Y * .75f, -.10f), new Vector3(size.X * .72f, size.Y, size.Z), (p, own) =>
            {
                var radius = MathF.Sqrt(p.Y * p.Y + p.Z * p.Z);
                // Going once around changes the angle's share by 1, which equals a step of 1 / 2.6
                // = .38 in radius, and that makes a spiral. Where the angle jumps by a full turn,
                // Fraction hides it.
                var coil = Curves.Fraction(radius * 2.6f - MathF.Atan2(p.Y, p.Z) / Curves.Turn);
                return coil < .16f ? lines : coil > .80f ? rim : own;
            });
            return;
        }

        b.Model.Ellipsoid(color, Vector3.Zero, size, (p, own) =>
        {
            // Leaves the dome open underneath, just below its widest line.
            if (p.Y < -.05f)
            {
                return null;
            }

            var ring = MathF.Sqrt(p.X * p.X + p.Z * p.Z);
            var around = Curves.Fraction(MathF.Atan2(p.X, p.Z) / Curves.Turn * 7);
            // Rim at the bottom, then a circle between .32 and .38 around the top plate. Outside
            // it, lines .07 to either side of a sector's border divide the shell into seven
            // plates.
            return p.Y < .12f ? rim : ring < .38f && ring > .32f || ring > .38f && (around < .07f || around > .93f) ? lines : own;
        });
        b.Model.Separate();
        b.Model.Ring(rim, Vector3.Zero, Vector3.UnitY, size.X * .98f, .055f);
    }

    /// <summary>A hanging sheet that ends in waves; it has a head's face.</summary>
    private static void Ghost(FigureBuilder b)
    {
        var color = b.Material("color", "white");
        var hem = b.Material("hem", "lilac");
        var hemAt = b.Number("hem-at", -.16f);
        var (flow, wave) = (b.Pose.Flow, b.Pose.Phase * Curves.Turn);
        // The five ripples must stay a whole number to close around the body. The phase moves them
        // around once per cycle, so the loop closes too.
        b.Model.Turned(color, Points(.02f, -.30f, .30f, -.34f, .34f, -.12f, .36f, .14f, .33f, .40f, .20f, .58f, 0, .64f), (p, own) =>
            p.Y < hemAt ? hem : own,
            (angle, p) =>
            {
                // 0 above height .2 and 1 from -.3 down, so the head keeps its shape.
                var low = Math.Clamp((.2f - p.Y) * 2, 0, 1);
                var ripple = 1 + .13f * MathF.Cos(angle * 5 + wave) * low;
                // The hem trails back by .10 even at rest, and by .30 at flow 1.
                return new Vector3(p.X * ripple, p.Y + .05f * MathF.Cos(angle * 5 + wave) * low,
                    p.Z * ripple - low * low * (.10f + flow * .20f));
            });
    }

    /// <summary>A wobbling drop: slimes and puddles.</summary>
    private static void Drop(FigureBuilder b)
    {
        var color = b.Material("color", "jelly");
        var face = b.Has("face") ? HeadParts.FaceRule(b) : null;
        var wobble = MathF.Sin(b.Pose.Phase * Curves.Turn * 2) * .03f * b.Pose.Stride;
        // Width gains what height loses: .53 and .71 at one end of the wobble, .47 and .77 at the
        // other. At stride 0 the drop is still.
        var (wide, tall) = (.50f + wobble, .74f - wobble);
        // The face rule expects coordinates around a head's middle, so the point is taken relative
        // to height .30 and divided by .46. Without a face no painter is passed.
        b.Model.Turned(color, Points(0, 0, wide * .88f, .01f, wide, .14f, .43f, .36f, .26f, tall * .73f, .08f, tall * .92f, 0, tall),
            face == null ? null : (p, own) => face((p - new Vector3(0, .30f, 0)) / .46f, own));
    }

    /// <summary>A flame with three tongues that flicker with the phase.</summary>
    private static void Flame(FigureBuilder b)
    {
        var model = b.Model;
        var size = b.Number("size", 1);
        var wave = b.Pose.Phase * Curves.Turn * 2;
        Material color = b.Material("color", "flame"), heart = b.Material("heart", "glow");
        Tongue(color, 0, .66f, .25f, 0);
        Tongue(color, .16f, .44f, .15f, 0);
        Tongue(color, -.17f, .50f, .15f, 0);
        // Shares x = 0 with the tallest tongue and so sways with it. At .12 forward plus .16 thick
        // it reaches .28, just past that tongue's .25, and stays visible in front.
        Tongue(heart, 0, .40f, .16f, .12f);

        void Tongue(Material material, float x, float height, float thick, float forward)
        {
            // The offset by x puts the side tongues out of step with the middle. The path uses
            // this sway once at three quarters of the height and twice at the tip, so the base
            // stands still.
            var lick = MathF.Sin(wave + x * 9) * .06f;
            model.In(Place.Scale(size), () => model.Tube(material, Path(
                x * .7f, 0, forward,
                x, height * .4f, forward,
                x * 1.1f + lick, height * .75f, forward - .03f,
                x * .8f + lick * 2, height, forward - .08f), [thick * .8f, thick, thick * .5f, .01f]));
        }
    }
}
