using System.Numerics;

namespace Quillmoor.Engine.Tests;

/// <summary>A small world with a camera whose image has one pixel per reference pixel of the central 100 x 100.</summary>
internal sealed class Stage
{
    public const int Side = 100;

    public Stage()
    {
        World = new World();
        Camera = new Node("camera").Add<Camera>();
        Camera.HalfHeight = Side / 2f;
        Camera.Background = Rgba.Black;
    }

    public World World { get; }

    public Camera Camera { get; }

    /// <summary>Adds a picture with its lower left corner at a position of the drawn image.</summary>
    public static Picture Add(float x, float y, float width, float height, Rgba? tint = null, Node? parent = null)
    {
        var node = new Node("picture", parent) { Size = new Vector2(width, height), Pivot = Vector2.Zero };
        node.Position = new Vector3(x - (Side / 2f), y - (Side / 2f), 0);
        var picture = node.Add<Picture>();
        picture.Tint = tint ?? Rgba.White;
        return picture;
    }

    /// <summary>
    /// Creates a texture from one letter per pixel, top row first: R, G, B, W(hite), K (black), T(eal), anything else transparent.
    /// </summary>
    public static Texture Paint(params string[] rows)
    {
        var pixels = rows.SelectMany(r => r).SelectMany(c => c switch
        {
            'R' => new byte[] { 255, 0, 0, 255 },
            'G' => [0, 255, 0, 255],
            'B' => [0, 0, 255, 255],
            'W' => [255, 255, 255, 255],
            'K' => [0, 0, 0, 255],
            'T' => [0x22, 0xA9, 0xA3, 255],
            _ => [0, 0, 0, 0],
        });
        return new Texture(rows[0].Length, rows.Length, pixels.ToArray());
    }

    public Texture Draw() => Snapshot.Take(World, Side, Side);

    /// <summary>Checks a pixel, counted from the lower left, with a tolerance of a few steps of 255.</summary>
    public static void See(Texture picture, int x, int y, Rgba expected)
    {
        var seen = picture[x, picture.Height - 1 - y];
        var difference = Math.Max(
            Math.Abs(seen.R - expected.R), Math.Max(Math.Abs(seen.G - expected.G), Math.Abs(seen.B - expected.B)));
        Assert.True(difference < 0.03f, $"At {x}, {y}: {seen} instead of {expected}.");
    }
}
