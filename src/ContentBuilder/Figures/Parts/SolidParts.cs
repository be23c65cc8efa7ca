/*
 * Lets a recipe build basic solids by giving the numbers itself. Each maker reads its measures and
 * materials from the FigureBuilder, falls back to defaults for most of them, and makes its main
 * solid with one call on the model. Ball, Turned, Cone and Plate also pass on the rule from
 * Patterns.Read, which is null when the recipe asks for no pattern. Flag is the one that moves,
 * driven by the pose's Phase.
 */
using System.Numerics;
using static Quillmoor.ContentBuilder.Outlines;

namespace Quillmoor.ContentBuilder;

/// <summary>Plain solids for everything that has no special part.</summary>
public static class SolidParts
{
    public static readonly Part[] All =
    [
        new("ball", "body", Ball),
        new("tube", "body", Tube),
        new("turned", "body", Turned),
        new("cone", "body", Cone),
        new("ring", "body", Ring),
        new("plate", "body", Plate),
        new("flag", "body", Flag),
    ];

    /// <summary>size=radius or three radii, square below 1 turns it into a rounded box.</summary>
    private static void Ball(FigureBuilder b) =>
        b.Model.Ellipsoid(b.Material("color", "side"), Vector3.Zero, b.Point("size", .1f, .1f, .1f), Patterns.Read(b),
            b.Number("square", 1));

    /// <summary>path=points separated by semicolons, radius=numbers along it.</summary>
    private static void Tube(FigureBuilder b)
    {
        var path = b.Points("path");
        var radii = b.Numbers("radius", .03f);
        var band = b.Optional("band");
        var bandAt = b.Number("band-at", .5f);
        var bandWidth = b.Number("band-width", .05f);
        // A single radius is doubled so that both ends of the path get the same thickness.
        b.Model.Tube(b.Material("color", "wood"), path, radii.Length == 1 ? [radii[0], radii[0]] : radii, b.Number("flat", 1),
            band == null ? null : (p, own) => MathF.Abs(p.Y - bandAt) < bandWidth ? band : own);
    }

    /// <summary>profile=radius,height pairs separated by semicolons, from the bottom to the top.</summary>
    private static void Turned(FigureBuilder b)
    {
        // Points in a recipe have three coordinates; radius and height are the first two, and the
        // third is ignored.
        var profile = b.Points("profile").Select(p => new Vector2(p.X, p.Y)).ToArray();
        b.Model.Turned(b.Material("color", "side"), profile, Patterns.Read(b), sharp: b.Has("sharp"), sides: (int)b.Number("sides", 36));
    }

    private static void Cone(FigureBuilder b)
    {
        var (radius, height) = (b.Number("radius", .1f), b.Number("height", .3f));
        // The sides bulge: half way up the radius is still .6 of the full one, where a straight
        // cone would have .5. The rim curls in below 0, so with the defaults the solid reaches
        // from -.03 to .3. Pattern heights such as hem-at are measured on this same scale.
        b.Model.Turned(b.Material("color", "cream"), Points(radius * .9f, -radius * .3f, radius, 0, radius * .6f, height * .5f, 0, height),
            Patterns.Read(b));
    }

    private static void Ring(FigureBuilder b) =>
        b.Model.Ring(b.Material("color", "brass"), Vector3.Zero, b.Point("up", 0, 1, 0), b.Number("radius", .2f), b.Number("thick", .04f),
            b.Number("tall", 1));

    /// <summary>A flat thing with a soft rim: shape=star, spark, sun, heart, moon, leaf, box (with half-width and half-height) or
    /// points.</summary>
    private static void Plate(FigureBuilder b)
    {
        var size = b.Number("size", .15f);
        var shape = b.Word("shape", "star");
        // Only the chosen arm runs, so half-width, half-height and corner are read for a box
        // alone. The second number of a star is its inner radius: at size .15 a star gets .072 and
        // a spark .057.
        var outline = shape switch
        {
            "star" => Star(5, size, size * .48f),
            "spark" => Star(4, size, size * .38f),
            "sun" => Star(9, size, size * .74f),
            "heart" => Heart(size),
            "moon" => Moon(size),
            "leaf" => Leaf(size * 2, size * .5f),
            "box" => Outlines.Box(b.Number("half-width", size), b.Number("half-height", size), b.Number("corner", size * .2f)),
            "points" => b.Points("outline").Select(p => new Vector2(p.X, p.Y)).ToArray(),
            _ => throw new FormatException($"There is no shape \"{shape}\"."),
        };
        // Leaves and hearts are smooth in any case; the other shapes only when the recipe says so.
        b.Model.Pillow(b.Material("color", "light-brass"), outline, b.Number("thick", .03f), b.Number("edge", 3), Patterns.Read(b),
            shape is "leaf" or "heart" || b.Has("smooth"));
    }

    /// <summary>A flag that flies from its pole towards -x.</summary>
    private static void Flag(FigureBuilder b)
    {
        var (length, height) = (b.Number("length", .36f), b.Number("height", .24f));
        var wave = b.Pose.Phase * Curves.Turn;
        var pole = b.Number("pole", .9f);
        b.Model.Rod(b.Material("pole-color", "dark-wood"), Vector3.Zero, new Vector3(0, pole, 0), .022f);
        b.Model.Separate();
        // u runs from the pole to the free end and v from the top edge down. Both waves are
        // multiplied by u, which holds the cloth still at the pole, and they shift by a full turn
        // per cycle, so the restart does not show. The free end is .7 as high as the pole end:
        // .168 for the default .24.
        b.Model.Grid(b.Material("color", "side"), 10, 5, false, (u, v) => new Vector3(
            -u * length,
            pole - .02f - v * height * (1 - u * .3f) - u * .05f + MathF.Sin(u * 5 - wave) * .03f * u,
            MathF.Sin(u * 6 - wave) * .05f * u - u * length * .25f));
    }
}
