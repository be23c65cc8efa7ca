using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Plants and objects on the battlefields, with their base at the origin.</summary>
public static class WildParts
{
    public static readonly Part[] All =
    [
        new("foliage", "ground", Foliage),
        new("pine-tier", "ground", PineTier),
        new("boulder", "ground", Boulder),
        new("toadstool", "ground", Toadstool),
        new("stump", "ground", Stump),
        new("banner", "ground", Banner),
        new("planks", "ground", Planks),
        new("crystal", "ground", Crystal),
        new("books", "ground", Books),
    ];

    /// <summary>Round clumps of leaves: puffs=x,y,z,radius for each of them.</summary>
    private static void Foliage(FigureBuilder b)
    {
        Material color = b.Material("color", "tree"), light = b.Material("light", "tree-light"), dark = b.Material("dark", "tree-dark");
        var puffs = b.Numbers("puffs", 0, .3f, 0, .35f);
        for (var i = 0; i + 3 < puffs.Length; i += 4)
        {
            var (centre, radius) = (new Vector3(puffs[i], puffs[i + 1], puffs[i + 2]), puffs[i + 3]);
            b.Model.Separate();
            b.Model.Ellipsoid(color, centre, new Vector3(radius, radius * .92f, radius), Leaves(light, dark, centre.X + centre.Y * 3));
        }
    }

    /// <summary>Small crescents, pale where the light falls. They are flat, because trees are only seen from the front.</summary>
    private static PaintRule Leaves(Material light, Material dark, float seed) => (p, own) =>
    {
        const float Density = 2.7f;
        var down = p.Y * Density + seed;
        var row = MathF.Floor(down);
        var across = p.X * Density + row * .5f + seed * 2;
        var column = MathF.Floor(across);
        if (Curves.Fraction(MathF.Sin(row * 12.9f + column * 78.2f + seed) * 437.5f) < .40f)
        {
            return own;
        }

        var (x, y) = (across - column - .5f, down - row - .5f);
        var isBow = x * x + y * y < .115f && x * x + (y - .17f) * (y - .17f) > .115f;
        return !isBow ? own : p.X - p.Y * 1.3f < .15f ? light : dark;
    };

    /// <summary>One tier of a fir: radius, at height up.</summary>
    private static void PineTier(FigureBuilder b)
    {
        var (radius, up, tall) = (b.Number("radius", .6f), b.Number("up", .34f), b.Number("tall", .78f));
        var snow = b.Optional("snow");
        b.Model.Turned(b.Material("color", "pine"),
            Outlines.Points(radius * .5f, up + .02f, radius, up, radius * .98f, up + .08f, radius * .55f, up + tall * .52f,
            0, up + tall), snow == null ? null : (p, own) => p.Y > up + tall * .46f + .05f * MathF.Cos(MathF.Atan2(p.X, p.Z) * 7) ? snow
                : own, (angle, p) =>
        {
            var wave = 1 + .07f * MathF.Cos(angle * 9 + up * 3);
            return new Vector3(p.X * wave, p.Y, p.Z * wave);
        });
    }

    private static void Boulder(FigureBuilder b)
    {
        var model = b.Model;
        var stone = b.Material("color", "rock");
        model.In(Place.Turn(.4f), () => model.Ellipsoid(stone, new Vector3(0, .18f, 0), new Vector3(.38f, .30f, .30f), square: .62f));
        model.Separate();
        model.Ellipsoid(stone, new Vector3(.32f, .10f, .16f), new Vector3(.20f, .17f, .18f), square: .62f);
        if (b.Optional("top") is { } top)
        {
            model.Separate();
            model.Ellipsoid(top, new Vector3(-.05f, .42f, -.02f), new Vector3(.22f, .08f, .18f));
        }
    }

    private static void Toadstool(FigureBuilder b)
    {
        var model = b.Model;
        var spots = b.Material("spots", "cream");
        model.Turned(b.Material("stem", "cream"), Outlines.Points(.10f, 0, .08f, .18f, .10f, .34f));
        model.Separate();
        model.Turned(b.Material("color", "coral"), Outlines.Points(.08f, .30f, .28f, .28f, .28f, .34f, .18f, .50f, 0, .56f), (p, own) =>
        {
            var isUpper = p.Y > .44f;
            var around = MathF.Atan2(p.X, p.Z) / Curves.Turn * 5 + (isUpper ? .5f : 0);
            around -= MathF.Round(around);
            var up = (p.Y - (isUpper ? .5f : .38f)) / .045f;
            return around * around * 24 + up * up < 1 ? spots : own;
        });
    }

    private static void Stump(FigureBuilder b)
    {
        var model = b.Model;
        Material rings = b.Material("rings", "light-wood"), cut = b.Material("cut", "sand");
        model.Turned(b.Material("color", "wood"), Outlines.Points(0, 0, .34f, 0, .25f, .12f, .24f, .30f, 0, .30f), (p, own) =>
        {
            var radius = MathF.Sqrt(p.X * p.X + p.Z * p.Z);
            return p.Y < .29f || radius > .225f ? own : Curves.Fraction(radius * 16) < .22f ? rings : cut;
        }, sharp: true);
        model.Separate();
        model.Ellipsoid(b.Material("moss"), new Vector3(-.20f, .26f, .12f), new Vector3(.11f, .06f, .08f));
    }

    /// <summary>A cloth on a pole, with a notched lower end.</summary>
    private static void Banner(FigureBuilder b)
    {
        var model = b.Model;
        Material rim = b.Material("rim", "cream"), sign = b.Material("sign", "light-brass"), ring = b.Material("ring", "deep-side"),
            pole = b.Material("pole", "dark-wood");
        model.Tube(pole, [Vector3.Zero, new Vector3(0, 1.62f, 0)], [.05f, .04f]);
        model.Ball(b.Material("brass"), new Vector3(0, 1.68f, 0), .075f);
        model.Separate();
        model.Rod(pole, new Vector3(-.30f, 1.50f, .04f), new Vector3(.30f, 1.50f, .04f), .032f);
        model.Separate();
        model.Grid(b.Material("color", "side"), 10, 14, false,
            (u, v) => new Vector3((u - .5f) * .54f, 1.48f - v * .92f, .07f + MathF.Sin(v * 5 + u * 2) * .035f * v),
            (p, own) =>
            {
                var (x, y) = (MathF.Abs(p.X), p.Y);
                var end = 1 - .20f * (1 - x);
                var (right, down) = (p.X * .27f, (y - .42f) * .92f);
                var radius = MathF.Sqrt(right * right + down * down);
                return y > end ? null : x > .78f || y > end - .10f ? rim : radius < .07f ? sign : radius < .12f ? ring : own;
            },
            (u, v) => new Vector3((u - .5f) * 2, v, 0));
    }

    /// <summary>A footbridge that leads away from the viewer, with posts and ropes.</summary>
    private static void Planks(FigureBuilder b)
    {
        var model = b.Model;
        float Bow(float along) => .16f + .20f * MathF.Cos(along * 1.3f);
        var length = b.Number("length", 1.55f);
        for (var i = 0; i < 11; i++)
        {
            var along = (i - 5) / 5f;
            model.Separate();
            model.Ellipsoid(b.Material(i % 3 == 1 ? "sand" : "light-wood"), new Vector3((i * 7 % 3 - 1) * .03f, Bow(along), along * length),
                new Vector3(1, .065f, length * .093f), square: .3f);
        }

        foreach (var side in new[] { -1.02f, 1.02f })
        {
            for (var i = -2; i <= 2; i++)
            {
                var (y, z) = (Bow(i / 2f), i * length / 2);
                model.Separate();
                model.Tube(b.Material("wood"), [new Vector3(side, y - .30f, z), new Vector3(side, y + .38f, z)], [.085f, .08f]);
                model.Ball(b.Material("brass"), new Vector3(side, y + .42f, z), .085f);
            }

            model.Separate();
            model.Tube(b.Material("parchment"), Enumerable.Range(-2, 5).Select(i => new Vector3(side, Bow(i / 2f) + .24f, i * length / 2))
                .ToArray(),
                [.04f, .04f, .04f, .04f, .04f]);
        }
    }

    /// <summary>Pointed columns that lean away from each other.</summary>
    private static void Crystal(FigureBuilder b)
    {
        var model = b.Model;
        var color = b.Material("color", "crystal");
        (float X, float Z, float Lean, float Size)[] columns =
            [(0, 0, .05f, 1), (.24f, .06f, -.45f, .62f), (-.24f, .04f, .5f, .7f), (.05f, .22f, -.1f, .45f)];
        foreach (var (x, z, lean, size) in columns)
        {
            model.Separate();
            model.In(Place.Scale(size) * Place.Roll(lean) * Place.At(x, 0, z), () =>
                model.Turned(color, Outlines.Points(.16f, 0, .21f, .55f, 0, .98f), sharp: true, sides: 6));
        }
    }

    /// <summary>A row of books on a shelf, as wide as "width" and each a little different.</summary>
    private static void Books(FigureBuilder b)
    {
        string[] colors = ["violet", "coral", "mustard", "leaf", "plum-red", "cream", "night", "copper", "rose"];
        var (x, end, luck) = (b.Number("width", 1.3f) / -2, b.Number("width", 1.3f) / 2, (int)b.Number("seed", 0));
        while (x < end)
        {
            var (half, tall) = (.055f + (Noise.At(luck, 1) * .03f), .17f + (Noise.At(luck, 2) * .07f));
            b.Model.Separate();
            b.Model.Ellipsoid(b.Material(colors[luck++ % colors.Length]), new Vector3(x + half, tall, 0), new Vector3(half, tall, .12f), square: .25f);
            x += half * 2;
        }
    }
}
