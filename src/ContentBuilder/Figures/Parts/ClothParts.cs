/*
 * Shapes cloth and carried gear around the body from the builder's options and pose. Cape and
 * scarf tail are grids whose function turns u and v into a point, with v running down the cloth;
 * capelet, ruff and kilt are profiles turned around the y axis, and the rest are assembled from
 * simple solids and rings. Painters choose a material for a spot, and null leaves a hole, which is
 * how ragged and scalloped edges are made. Moving cloth takes its wave from the pose's phase and
 * its lift from the flow, and no state outlives a call.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Hanging and trailing cloth. It carries most of a figure's side colour, so that it is visible from behind, too.</summary>
public static class ClothParts
{
    public static readonly Part[] All =
    [
        new("cape", "body", Cape),
        new("scarf", "body", Scarf),
        new("capelet", "body", Capelet),
        new("ruff", "body", Ruff),
        new("kilt", "body", Kilt),
        new("strap", "body", Strap),
        new("quiver", "body", Quiver),
        new("pack", "body", Pack),
    ];

    /// <summary>Wraps around the body outside the belt, from the shoulders down, and swings back with the pose's flow.</summary>
    private static void Cape(FigureBuilder b)
    {
        var (top, bottom) = (b.Number("top", .33f), b.Number("bottom", .42f));
        var (from, length) = (b.Number("from", .40f), b.Number("length", .56f));
        var span = b.Number("span", 1.05f);
        var trim = b.Optional("trim");
        var emblem = b.Word("emblem", "none");
        var emblemColor = b.Material("emblem-color", "light-brass");
        var emblemSize = b.Number("emblem-size", .13f);
        var ragged = b.Has("ragged");
        // Two whole waves per phase cycle, so the motion closes without a jump when the phase
        // starts again.
        var (flow, wave) = (b.Pose.Flow, b.Pose.Phase * Curves.Turn * 2);
        // The painter gets x from -1 to 1 and v as its p. Its order matters: holes come first,
        // then trim, then the emblem, so an emblem can't cover the border. The emblem is centred
        // at v = .56, with v subtracted because it grows downwards.
        b.Model.Grid(b.Material("color", "side"), 22, 14, false, (u, v) =>
        {
            var x = (u - .5f) * 2;
            // Both terms grow with v, so the top edge stays on the shoulders. Subtracting the wave
            // makes the ripple travel down; the cosine adds standing folds.
            var swing = MathF.Sin(v * 5 - wave + x * 1.4f) * .045f * v * (.4f + flow) + MathF.Cos(x * 8) * .022f * v;
            // A power below 1 widens the cape early: at v = .25 it already has about .47 of the
            // way from top to bottom radius.
            var radius = Curves.Mix(top, bottom, MathF.Pow(v, .55f)) + swing;
            // Span is the angle to either side of straight back, in radians; 1.05 covers about 120
            // degrees in total.
            var (sin, cos) = MathF.SinCos(x * span * Curves.Mix(1, .92f, v));
            // With flow 1 the hem hangs .82 of the length below the top and lies .40 further back.
            // The square of v bends the cloth and leaves its upper part close to the body.
            return new Vector3(sin * radius, from - length * v * (1 - flow * .18f * v), -cos * radius * .94f - flow * .40f * v * v);
        }, (p, own) =>
            ragged && p.Y > 1 - .16f * MathF.Abs(MathF.Sin(p.X * 6)) ? null
            : trim != null && (p.Y > .87f || MathF.Abs(p.X) > .9f) ? trim
            : Outlines.In(emblem, p.X * .62f, (.56f - p.Y) * .68f, emblemSize) ? emblemColor : own, (u, v) =>
                new Vector3((u - .5f) * 2, v, 0));
    }

    private static void Scarf(FigureBuilder b)
    {
        var color = b.Material("color", "side");
        var trim = b.Material("trim", "cream");
        var (radius, height) = (b.Number("radius", .20f), b.Number("height", .43f));
        var (flow, wave) = (b.Pose.Flow, b.Pose.Phase * Curves.Turn * 2);
        var thick = b.Number("thick", .10f);
        b.Model.Ring(color, new Vector3(0, height, 0), new Vector3(0, 1, .12f), radius, thick, .85f);
        b.Model.Separate();
        b.Model.Grid(color, 8, 12, false, (u, v) =>
        {
            var swing = MathF.Sin(v * 6 - wave) * .06f * v;
            var wide = (u - .5f) * (.22f + .18f * v);
            // The tail starts just behind the ring. At rest its end hangs .46 down and .14 back;
            // with flow 1 that becomes .16 down and .64 back, before the swing.
            return new Vector3(wide - .02f + swing * .7f, height - v * (.46f - flow * .30f) + swing,
                -radius - .03f - v * (.14f + flow * .5f));
        }, (p, own) => p.Y > .80f && p.Y < .90f ? trim : own, (u, v) => new Vector3(u, v, 0));
    }

    /// <summary>A short cape round the shoulders.</summary>
    private static void Capelet(FigureBuilder b)
    {
        var trim = b.Material("trim", "cream");
        var wide = b.Number("wide", 1);
        var emblem = b.Word("emblem", "none");
        // Here the painter works in real heights, so the trim is the band below .25, and p.Z < 0
        // keeps the emblem on the back. The hem dips by .05 on two opposite sides and rises by .05
        // between them, fading out at height .4.
        b.Model.Turned(b.Material("color", "side"), Points(.37f, .20f, .30f, .33f, .18f, .45f, .11f, .51f),
            (p, own) => p.Y < .25f ? trim : p.Z < 0 && Outlines.In(emblem, p.X, p.Y - .345f, .09f) ? trim : own,
            (angle, p) => new Vector3(p.X * wide, p.Y - .05f * MathF.Cos(angle * 2) * Math.Clamp((.4f - p.Y) * 5, 0, 1), p.Z * wide));
    }

    /// <summary>A thick collar of fur with dark tips.</summary>
    private static void Ruff(FigureBuilder b)
    {
        var spots = b.Optional("spots");
        var wide = b.Number("wide", 1);
        b.Model.Turned(b.Material("color", "cream"), Points(.17f, .57f, .34f, .53f, .42f, .42f, .385f, .32f, .25f, .36f), (p, own) =>
        {
            // Splits the circle into 11 cells with a spot in the middle of each, the first
            // straight ahead. The angle's jump at the back falls at 5.5 cells, between two spots,
            // so it can't be seen.
            var around = MathF.Atan2(p.X, p.Z) / Curves.Turn * 11;
            around -= MathF.Round(around);
            var up = (p.Y - .42f) / .06f;
            // An ellipse reaching about .21 of a cell to each side and .06 up and down from height
            // .42.
            return spots != null && around * around * 22 + up * up < 1 ? spots : own;
        }, (angle, p) => new Vector3(p.X * wide, p.Y, p.Z * wide) * new Vector3(1 + .035f * MathF.Cos(angle * 9), 1,
            1 + .035f * MathF.Cos(angle * 9)));
    }

    private static void Kilt(FigureBuilder b)
    {
        var hem = b.Material("hem", "cream");
        // The profile reaches down to -.30, but the painter cuts it between -.22 and -.17. The
        // absolute sine of five times the angle gives ten scallops, and the hem fills what is left
        // below -.16.
        b.Model.Turned(b.Material("color", "side"), Points(.46f, -.30f, .45f, -.12f, .435f, .04f, .37f, .07f), (p, own) =>
            p.Y < -.22f + .05f * MathF.Abs(MathF.Sin(MathF.Atan2(p.X, p.Z) * 5)) ? null : p.Y < -.16f ? hem : own,
            (_, p) => p with { Z = p.Z * .93f });
    }

    /// <summary>A broad band over one shoulder.</summary>
    private static void Strap(FigureBuilder b)
    {
        var edge = b.Material("edge", "cream");
        // The ring is made level around the origin, rolled and then raised, so the tilt turns it
        // about its own middle.
        b.Model.In(Place.Roll(.72f) * Place.At(0, b.Number("height", .38f), 0), () =>
            b.Model.Ring(b.Material("color", "side"), Vector3.Zero,
            Vector3.UnitY, b.Number("radius", .485f), b.Number("thick", .055f), 1.6f, (p, own) => MathF.Abs(p.Y) > .055f ? edge : own));
    }

    private static void Quiver(FigureBuilder b)
    {
        var model = b.Model;
        var rim = b.Material("rim", "brass");
        // Everything inside is built upright around the origin; the tilt and the move behind the
        // back apply to quiver and arrows together.
        model.In(Place.Roll(.42f) * Place.Nod(.15f) * Place.At(-.03f, .20f, -.27f), () =>
        {
            // The last point turns inwards and down again, which forms a lip around the opening.
            model.Turned(b.Material("color", "wood"), Points(0, -.25f, .085f, -.24f, .10f, .18f, .10f, .22f, .05f, .2f),
                (p, own) => p.Y is > .14f or < -.16f ? rim : own);
            for (var i = -1; i <= 1; i++)
            {
                model.Separate();
                // The shafts begin at .1, inside the quiver, and end above its rim at .22.
                model.Rod(b.Material("light-wood"), new Vector3(i * .05f, .1f, 0), new Vector3(i * .05f, .36f, 0), .014f);
                model.Ellipsoid(b.Material(i == 0 ? "light-side" : "cream"), new Vector3(i * .05f, .36f, 0),
                    new Vector3(.035f, .08f, .035f));
            }
        });
    }

    /// <summary>A rucksack with a rolled blanket.</summary>
    private static void Pack(FigureBuilder b)
    {
        b.Model.Ellipsoid(b.Material("color", "wood"), new Vector3(0, .20f, -.33f), new Vector3(.22f, .24f, .15f), square: .7f);
        b.Model.Separate();
        // Reaches back to -.50, while the pack ends at -.48, so the flap stands out from it.
        b.Model.Ellipsoid(b.Material("flap", "light-wood"), new Vector3(0, .30f, -.36f), new Vector3(.21f, .12f, .14f), square: .7f);
        b.Model.Separate();
        b.Model.Rod(b.Material("blanket", "side"), new Vector3(-.20f, .46f, -.33f), new Vector3(.20f, .46f, -.33f), .09f);
    }
}
