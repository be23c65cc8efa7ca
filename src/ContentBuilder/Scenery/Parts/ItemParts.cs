/*
 * Builds the models of items out of simple solids. The table pairs each name with a method that
 * takes a FigureBuilder, reads materials and options from it, mostly with a default, and adds
 * shapes to its model. Model.In places a group of shapes, and its placements are combined with the
 * leftmost applied first. Paint rules choose a material per point: on an ellipsoid the point is
 * given in fractions of its radii, on a pillow in model units. Coin and Ticket leave their reliefs
 * to Signs.
 */
using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Things that players own, win or open. All are about two units wide and stand around the origin.</summary>
public static class ItemParts
{
    public static readonly Part[] All =
    [
        new("coin", "ground", Coin),
        new("chest", "ground", Chest),
        new("ticket", "ground", Ticket),
        new("cogwheel", "ground", Cogwheel),
        new("tome", "ground", Tome),
        new("envelope", "ground", Envelope),
        new("padlock", "ground", Padlock),
        new("cottage", "ground", Cottage),
        new("blade", "ground", Blade),
        new("crest", "ground", Crest),
        new("sign", "ground", b => Signs.Add(b.Model, b.Word("sign", "star"), b.Material("color", "gold"), b.Material("shaded", "brass"))),
    ];

    private static void Coin(FigureBuilder b)
    {
        var model = b.Model;
        var metal = b.Material("color", "gold");
        // The profile is a list of radius and height pairs turned around the upright axis, then
        // tipped by a quarter turn to face the viewer. Inside radius .64 one face is sunk from .14
        // to .08, which leaves a raised rim.
        model.In(Place.Nod(MathF.PI / 2),
            () => model.Turned(metal, Outlines.Points(0, -.14f, .78f, -.14f, .86f, -.08f, .86f, .08f, .78f, .14f, .68f, .14f,
            .64f, .08f, 0, .08f), sharp: true, sides: 48));
        model.Separate();
        var sign = b.Material("sign-color", "gold");
        var shaded = b.Material("sign-shade", "brass");
        foreach (var side in new[] { .10f, -.10f })
        {
            model.In(Place.At(0, 0, side), () => Signs.Add(model, b.Word("sign", "star"), sign, shaded));
        }
    }

    /// <summary>A chest with bands; when open, its contents shine.</summary>
    private static void Chest(FigureBuilder b)
    {
        var model = b.Model;
        Material body = b.Material("color", "light-wood"), bands = b.Material("bands", "gold"), plank = b.Material("gaps", "wood");
        var open = b.Has("open");
        // Marks a groove every .4 of the body's half height, which makes five planks; the rest
        // keeps its own material.
        Material? Planks(Vector3 p, Material own) => Curves.Fraction(p.Y * 2.5f) < .1f ? plank : own;

        model.Ellipsoid(body, new Vector3(0, -.38f, 0), new Vector3(.80f, .38f, .54f), Planks, .18f);
        foreach (var side in new[] { 1, -1 })
        {
            model.Separate();
            model.Ellipsoid(bands, new Vector3(side * .56f, -.38f, 0), new Vector3(.12f, .41f, .57f), square: .18f);
        }

        model.Separate();
        model.Ellipsoid(bands, new Vector3(0, -.70f, 0), new Vector3(.83f, .08f, .57f), square: .2f);
        // Read from the left: the lid's back edge at z = -.54 moves to the origin, the lid tips
        // back by .95 radians, about 54 degrees, and returns. Without the first move it would turn
        // around its middle and leave the hinge.
        model.In(open ? Place.At(0, 0, .54f) * Place.Nod(-.95f) * Place.At(0, -.02f, -.54f) : Place.At(0, -.02f, 0), () =>
        {
            Lid(model, body, -.80f, .80f, 0, (p, own) => Curves.Fraction(MathF.Atan2(p.Y, p.Z) * 2.1f) < .09f ? plank : own);
            Lid(model, bands, -.68f, -.44f, .035f, null);
            Lid(model, bands, .44f, .68f, .035f, null);
            model.Separate();
            var keyhole = b.Material("ink");
            // The keyhole is a circle joined with a slot below it, on the front only. The lock
            // belongs to this group, so it moves with the lid.
            model.Ellipsoid(b.Material("lock", "coral"), new Vector3(0, .03f, .57f), new Vector3(.17f, .21f, .07f), (p, own) =>
                p.Z > 0 && (p.X * p.X + (p.Y - .15f) * (p.Y - .15f) < .05f || MathF.Abs(p.X) < .10f && p.Y is < .1f and > -.45f) ? keyhole
                    : own, .6f);
        });
        if (open)
        {
            Treasure(b);
        }
    }

    /// <summary>
    /// Makes a half cylinder from x = from to x = to: part 0 is the back edge, .5 the top and 1 the
    /// front edge. The first grid is the curved shell and the other two close the ends. One end
    /// runs through u backwards so that both face outwards. Grow lifts the bands off the wood.
    /// </summary>
    private static void Lid(Model model, Material material, float from, float to, float grow, PaintRule? paint)
    {
        Vector3 Bow(float x, float part, float size)
        {
            var (sin, cos) = MathF.SinCos(part * MathF.PI);
            return new Vector3(x, sin * (.46f + grow) * size, -cos * (.54f + grow) * size);
        }

        model.Separate();
        model.Grid(material, 16, 10, false, (u, v) => Bow(Curves.Mix(from, to, v), u, 1), paint);
        model.Grid(material, 16, 4, false, (u, v) => Bow(from, 1 - u, v));
        model.Grid(material, 16, 4, false, (u, v) => Bow(to, u, v));
    }

    private static void Treasure(FigureBuilder b)
    {
        var model = b.Model;
        model.Separate();
        model.Ellipsoid(b.Material("glow"), new Vector3(0, .02f, 0), new Vector3(.68f, .10f, .44f), square: .5f);
        for (var i = 0; i < 6; i++)
        {
            model.Separate();
            // Fixed formulas in place of random numbers keep the heap the same each time. Coin 3
            // lies at x .10, y .17, z .12.
            var place =
                Place.Nod(.5f + i * .3f) * Place.Roll(i * .7f) * Place.At(-.50f + i * .20f, .10f + i % 2 * .07f, .12f - i % 3 * .1f);
            model.In(place, () =>
                model.Turned(b.Material("gold"), Outlines.Points(0, -.03f, .17f, -.03f, .17f, .03f, 0, .03f), sharp: true, sides: 20));
        }
    }

    private static void Ticket(FigureBuilder b)
    {
        var model = b.Model;
        var print = b.Material("print", "cream");
        var outline = new List<Vector2>();
        // Goes once around the ticket: the first pass adds the upper edge from left to right and
        // the notch on the right, the second the same turned by 180 degrees. Each pass gives 8 + 5
        // points, 26 in all.
        for (var side = 1; side >= -1; side -= 2)
        {
            for (var i = 0; i <= 7; i++)
            {
                outline.Add(new Vector2(side * (-.92f + i * 1.84f / 7), side * .52f));
            }

            for (var i = 1; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 6);
                outline.Add(new Vector2(side * (.92f - sin * .17f), side * cos * .17f));
            }
        }

        model.Pillow(b.Material("color", "coral"), outline.ToArray(), .08f, 14, (p, own) =>
        {
            var (x, y) = (MathF.Abs(p.X), MathF.Abs(p.Y));
            var isLine = MathF.Abs(y - .39f) < .035f && x < .62f;
            // Dashes and gaps are each 1/12 high: y up to .042 is printed, up to .125 is plain, up
            // to .208 is printed again. The absolute values mirror the pattern to all four
            // quarters.
            var isPerforation = MathF.Abs(x - .62f) < .03f && (int)(y * 12 + .5f) % 2 == 0;
            return isLine || isPerforation ? print : own;
        });
        model.Separate();
        model.In(Place.Scale(.72f) * Place.At(0, 0, .09f), () => Signs.Add(model, b.Word("sign", "star"), print, b.Material("sand")));
    }

    /// <summary>
    /// The profile is a closed ring with a hole of radius .30. The last function pushes points
    /// outwards by up to 27 percent, from .72 to .91, and cos(angle * 8) makes eight teeth of it.
    /// Only points beyond radius .5 move, so the hole stays round. 96 sides give each tooth 12.
    /// </summary>
    private static void Cogwheel(FigureBuilder b) => b.Model.In(Place.Nod(MathF.PI / 2), () => b.Model.Turned(b.Material("color", "steel"),
        Outlines.Points(.32f, -.16f, .70f, -.16f, .72f, 0, .70f, .16f, .32f, .16f, .30f, 0, .32f, -.16f), null, (angle, p) =>
        {
            var tooth = 1 + Curves.Step(-.25f, .25f, MathF.Cos(angle * 8)) * .27f;
            return p.X * p.X + p.Z * p.Z > .25f ? new Vector3(p.X * tooth, p.Y, p.Z * tooth) : p;
        }, sharp: true, sides: 96));

    /// <summary>A closed book.</summary>
    private static void Tome(FigureBuilder b)
    {
        var model = b.Model;
        Material spine = b.Material("spine", "plum"), corners = b.Material("corners", "brass");
        model.Ellipsoid(b.Material("color", "violet"), Vector3.Zero, new Vector3(.66f, .84f, .20f), (p, own) =>
            p.X < -.78f ? spine : MathF.Abs(p.X) > .80f && MathF.Abs(p.Y) > .80f ? corners : own, .25f);
        model.Separate();
        // The pages reach x = .71, beyond the cover's .66, but stay inside it at the spine, top
        // and bottom, so they show only where a book opens.
        model.Ellipsoid(b.Material("cream"), new Vector3(.05f, 0, 0), new Vector3(.66f, .77f, .14f), square: .2f);
        model.Separate();
        model.In(Place.At(.04f, .05f, .21f),
            () => model.Pillow(b.Material("sign-color", "gold"), Outlines.Star((int)b.Number("points", 4), .36f, .13f), .06f, 3));
    }

    private static void Envelope(FigureBuilder b)
    {
        var model = b.Model;
        Material flap = b.Material("flap", "parchment"), fold = b.Material("fold", "sand");
        model.Pillow(b.Material("color", "cream"), Outlines.Box(.86f, .58f, .10f), .10f, 10, (p, own) =>
        {
            // The flap's edge is a V, from -.12 in the middle up to .57 at the sides. The fold is
            // tested before the flap, or the flap would hide its upper half.
            var rim = -.12f + MathF.Abs(p.X) * .80f;
            return p.Z < 0 ? own : MathF.Abs(p.Y - rim) < .035f ? fold : p.Y > rim ? flap : own;
        });
        model.Separate();
        model.Ellipsoid(b.Material("seal", "coral"), new Vector3(0, -.10f, .10f), new Vector3(.20f, .20f, .07f));
    }

    private static void Padlock(FigureBuilder b)
    {
        var model = b.Model;
        var keyhole = b.Material("ink");
        // Both ends stop at y = 0, inside the body, whose top is at .22.
        model.Tube(b.Material("bow", "steel"),
            [new Vector3(-.36f, 0, 0), new Vector3(-.36f, .42f, 0), new Vector3(0, .80f, 0), new Vector3(.36f, .42f, 0),
            new Vector3(.36f, 0, 0)], [.10f, .10f, .10f, .10f, .10f]);
        model.Separate();
        // The factors 6 and 5 even out the body's unequal radii: the hole measures .163 * .62 =
        // .10 across and .179 * .52 = .09 up, nearly a circle.
        model.Ellipsoid(b.Material("color", "gold"), new Vector3(0, -.30f, 0), new Vector3(.62f, .52f, .26f), (p, own) =>
            p.Z > 0 && (p.X * p.X * 6 + (p.Y - .1f) * (p.Y - .1f) * 5 < .16f || MathF.Abs(p.X) < .07f && p.Y is < .1f and > -.42f) ? keyhole
                : own, .4f);
    }

    private static void Cottage(FigureBuilder b)
    {
        var model = b.Model;
        Material beams = b.Material("beams", "light-wood"), roof = b.Material("roof", "coral"), tiles = b.Material("tiles", "plum-red");
        model.Ellipsoid(b.Material("color", "parchment"), new Vector3(0, -.42f, 0), new Vector3(.58f, .44f, .50f),
            (p, own) => MathF.Abs(p.X) > .84f || MathF.Abs(p.Y) > .9f ? beams : own, .22f);
        model.Separate();
        model.Ellipsoid(b.Material("dark-wood"), new Vector3(0, -.55f, .50f), new Vector3(.17f, .28f, .05f), square: .6f);
        foreach (var side in new[] { -1, 1 })
        {
            model.Separate();
            // The two slabs lean against each other at about 45 degrees and overlap at the ridge.
            model.In(Place.Roll(side * -.78f) * Place.At(side * .37f, .24f, 0), () =>
                model.Ellipsoid(roof, Vector3.Zero, new Vector3(.58f, .09f, .66f), (p, own) => Curves.Fraction(p.X * 3) < .14f ? tiles
                    : own, .25f));
        }

        model.Separate();
        // Fills the triangle between walls and roof; its sides have the same slope as the slabs.
        model.Pillow(b.Material("color", "parchment"), Outlines.Points(-.52f, 0, 0, .52f, .52f, 0), .5f, 20);
        model.Separate();
        model.Ellipsoid(b.Material("stone"), new Vector3(.40f, .52f, -.15f), new Vector3(.10f, .24f, .10f), square: .3f);
    }

    /// <summary>A sword from its pommel up, for crossing it with another.</summary>
    private static void Blade(FigureBuilder b)
    {
        var model = b.Model;
        var hilt = b.Material("hilt", "gold");
        model.Rod(b.Material("grip", "dark-wood"), new Vector3(0, -.30f, 0), new Vector3(0, .05f, 0), .08f);
        model.Ball(hilt, new Vector3(0, -.36f, 0), .13f);
        model.Separate();
        model.Tube(hilt, [new Vector3(-.30f, .14f, 0), new Vector3(0, .08f, 0), new Vector3(.30f, .14f, 0)], [.09f, .085f, .09f]);
        model.Separate();
        // Full width up to .78 of the length, then a rounded point: at t = .945 the width is the
        // root of .25, one half. Max keeps the root from a negative number if t passes 1.
        model.In(Place.At(0, .12f, 0),
            () => model.Blade(b.Material("color", "light-steel"), b.Material("shaded", "steel"), b.Number("length", 1.3f), .17f, .08f,
            t => t < .78f ? 1 : MathF.Sqrt(MathF.Max(0, (1 - t) / .22f))));
    }

    /// <summary>A shield to hang on a wall: rim, two-coloured field and a sign.</summary>
    private static void Crest(FigureBuilder b)
    {
        var model = b.Model;
        var second = b.Material("second", "deep-side");
        var outline = Outlines.Points(0, .92f, .38f, .82f, .72f, .74f, .74f, .10f, .52f, -.46f, 0, -.94f, -.52f, -.46f, -.74f, .10f, -.72f,
            .74f, -.38f, .82f);
        model.Pillow(b.Material("rim", "gold"), outline, .16f, 5);
        model.Separate();
        // The field is the rim's outline at 78 percent, moved forward so that it isn't buried in
        // the rim. The star lies further forward still.
        model.In(Place.At(0, .02f, .07f), () => model.Pillow(b.Material("color", "side"), outline.Select(p => p * .78f).ToArray(), .14f, 4,
            (p, own) => p.X > 0 ? second : own));
        model.Separate();
        model.In(Place.At(0, .10f, .20f), () => model.Pillow(b.Material("sign-color", "cream"), Outlines.Star(5, .34f, .16f), .07f, 3));
    }
}
