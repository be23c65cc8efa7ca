/*
 * Adds a named relief to a model that the caller has already placed, such as the face of a coin.
 * Add chooses the shape by name: plain outlines become a pillow at once, the others have a method
 * that combines rods, blades and ellipsoids. The shapes keep to the origin, so position and scale
 * are up to the caller. The shaded material matters only to sword, arrow and flask.
 */
using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Small reliefs on coins, chips and tickets, about half a unit high, that lie on the plane z = 0.</summary>
public static class Signs
{
    /// <summary>
    /// The name "none" adds nothing and leaves the surface bare, while an unknown name throws, so a
    /// typing error in a recipe isn't taken for a bare one.
    /// </summary>
    public static void Add(Model model, string name, Material color, Material shaded)
    {
        switch (name)
        {
            case "none": break;
            case "star": model.Pillow(color, Outlines.Star(5, .46f, .22f), .10f, 3); break;
            case "spark": model.Pillow(color, Outlines.Star(4, .48f, .17f), .10f, 3); break;
            case "heart": model.Pillow(color, Outlines.Heart(.42f), .10f, 3, smooth: true); break;
            case "crown": model.Pillow(color,
                Outlines.Points(-.38f, -.28f, .38f, -.28f, .48f, .26f, .20f, .02f, 0, .38f, -.20f, .02f, -.48f, .26f), .10f, 5); break;
            case "shield": model.Pillow(color, Outlines.Points(0, .44f, .36f, .34f, .34f, -.06f, 0, -.46f, -.34f, -.06f, -.36f, .34f), .12f,
                5); break;
            case "drop": model.Pillow(color, Outlines.Points(0, .48f, .20f, .12f, .30f, -.14f, .16f, -.38f, -.16f, -.38f, -.30f, -.14f,
                -.20f, .12f), .12f, 3, smooth: true); break;
            case "sword": Sword(model, color, shaded); break;
            case "arrow": Arrow(model, color, shaded); break;
            case "wing": Wing(model, color); break;
            case "swarm": Swarm(model, color); break;
            case "tower": Tower(model, color); break;
            case "flask": Flask(model, color, shaded); break;
            default: throw new FormatException($"There is no sign \"{name}\".");
        }
    }

    private static void Sword(Model model, Material color, Material shaded) => model.In(Place.Roll(-.78f) * Place.At(0, 0, .05f), () =>
    {
        model.Rod(shaded, new Vector3(0, -.48f, 0), new Vector3(0, -.2f, 0), .06f);
        model.Rod(color, new Vector3(-.20f, -.20f, 0), new Vector3(.20f, -.20f, 0), .065f);
        model.Separate();
        // The blade starts just above the guard at -.20 and ends at -.18 + .74 = .56. It narrows
        // in a straight line from .72 of its length: at t = .86 it has half its width.
        model.In(Place.At(0, -.18f, 0), () => model.Blade(color, shaded, .74f, .12f, .07f, t => t < .72f ? 1 : (1 - t) / .28f));
    });

    private static void Arrow(Model model, Material color, Material shaded) => model.In(Place.Roll(-.78f) * Place.At(0, 0, .05f), () =>
    {
        model.Rod(color, new Vector3(0, -.44f, 0), new Vector3(0, .22f, 0), .055f);
        model.Separate();
        // The head starts at .12 although the shaft goes on to .22, so the two overlap and no gap
        // can show.
        model.In(Place.At(0, .12f, 0), () => model.Blade(color, shaded, .40f, .19f, .08f, t => 1 - t));
        model.Separate();
        foreach (var side in new[] { -1, 1 })
        {
            model.Rod(color, new Vector3(0, -.34f, 0), new Vector3(side * .16f, -.46f, 0), .05f);
            model.Rod(color, new Vector3(0, -.20f, 0), new Vector3(side * .16f, -.32f, 0), .05f);
        }
    });

    private static void Wing(Model model, Material color)
    {
        for (var i = 0; i < 4; i++)
        {
            model.Separate();
            // Each feather is turned .30 further, is shorter and lies .02 higher than the last, so
            // it overlaps it. Centre and radius shrink by the same .05, which keeps the lower ends
            // together at -.02 while the tips go from .78 down to .48.
            model.In(Place.Roll(-1.15f + i * .30f) * Place.At(-.28f, -.24f, .04f + i * .02f), () =>
                model.Ellipsoid(color, new Vector3(0, .38f - i * .05f, 0), new Vector3(.11f, .40f - i * .05f, .05f)));
        }
    }

    private static void Swarm(Model model, Material color)
    {
        foreach (var (x, y) in new[] { (0f, .16f), (-.28f, -.08f), (.28f, -.08f) })
        {
            model.Separate();
            // The lower body ends at y - .09 and the upper one begins at y - .13, so they overlap.
            model.Ellipsoid(color, new Vector3(x, y - .24f, .02f), new Vector3(.14f, .15f, .06f));
            model.Separate();
            model.Ellipsoid(color, new Vector3(x, y + .02f, .05f), new Vector3(.15f, .15f, .09f));
        }
    }

    private static void Tower(Model model, Material color)
    {
        model.Ellipsoid(color, new Vector3(0, -.12f, .02f), new Vector3(.24f, .32f, .09f), square: .25f);
        foreach (var x in new[] { -.26f, 0, .26f })
        {
            // Half widths of .09 at a spacing of .26 leave gaps of .08 between the battlements.
            model.Ellipsoid(color, new Vector3(x, .32f, .04f), new Vector3(.09f, .12f, .10f), square: .25f);
        }

        model.Ellipsoid(color, new Vector3(0, .20f, .04f), new Vector3(.34f, .08f, .10f), square: .25f);
    }

    private static void Flask(Model model, Material color, Material shaded)
    {
        // The upper part of the belly is shaded, from just above its middle, as .05 is a fraction
        // of the radius .30.
        model.Ellipsoid(color, new Vector3(0, -.12f, .04f), new Vector3(.32f, .30f, .11f), (p, own) => p.Y > .05f ? shaded : own);
        model.Ellipsoid(color, new Vector3(0, .26f, .02f), new Vector3(.11f, .18f, .08f), square: .4f);
        model.Separate();
        model.Ellipsoid(color, new Vector3(0, .42f, .03f), new Vector3(.17f, .06f, .09f), square: .5f);
    }
}
