using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>The colours of the whole game. Teal belongs to the own side, coral to the opposing one.</summary>
public static class Palette
{
    public static readonly SKColor
        Ink = SKColor.Parse("#3A2140"),
        Plum = SKColor.Parse("#5A3560"),
        Cream = SKColor.Parse("#FFF3DC"),
        Parchment = SKColor.Parse("#F3DDB3"),
        Sand = SKColor.Parse("#DDBB86"),
        LightWood = SKColor.Parse("#C98B52"),
        Wood = SKColor.Parse("#9C5F37"),
        DarkWood = SKColor.Parse("#6B3D2C"),
        LightBrass = SKColor.Parse("#FFD768"),
        Brass = SKColor.Parse("#F2AC3C"),
        Copper = SKColor.Parse("#D97B45"),
        LightTeal = SKColor.Parse("#6FE0CF"),
        Teal = SKColor.Parse("#22A9A3"),
        DeepTeal = SKColor.Parse("#14707C"),
        LightCoral = SKColor.Parse("#FFA58A"),
        Coral = SKColor.Parse("#EE5F52"),
        DeepCoral = SKColor.Parse("#AF3350"),
        LightLeaf = SKColor.Parse("#B9DB62"),
        Leaf = SKColor.Parse("#74B34A"),
        DeepLeaf = SKColor.Parse("#3D7F4E"),
        Water = SKColor.Parse("#4A9FD4"),
        Violet = SKColor.Parse("#8A62C8"),
        Lilac = SKColor.Parse("#CDB0F0"),
        Rose = SKColor.Parse("#F48FA6"),
        LightSteel = SKColor.Parse("#E6EBF2"),
        Steel = SKColor.Parse("#A9B4CA"),
        DarkSteel = SKColor.Parse("#666C8E"),
        PaleSkin = SKColor.Parse("#FFCFA4"),
        TanSkin = SKColor.Parse("#DC9562"),
        BrownSkin = SKColor.Parse("#9F603F"),
        Fur = SKColor.Parse("#F7E3C0"),
        Stone = SKColor.Parse("#B3A8B8");

    /// <summary>The colour in shadow: dark colours darken more than pale ones, and all of them shift towards violet.</summary>
    public static SKColor Shadow(SKColor color)
    {
        var paleness = Math.Clamp((Brightness(color) - .35f) / .55f, 0, 1);
        return Scale(color, Between(.56f, .76f, paleness), Between(.47f, .66f, paleness), Between(.70f, .84f, paleness));
    }

    /// <summary>Skin stays warm in shadow.</summary>
    public static SKColor SkinShadow(SKColor color) => Scale(color, .86f, .62f, .62f);

    /// <summary>The colour in direct light.</summary>
    public static SKColor Light(SKColor color) => Mix(color, new SKColor(255, 247, 204), 1 / 3f);

    public static SKColor Mix(SKColor from, SKColor to, float part) => new(
        (byte)Between(from.Red, to.Red, part),
        (byte)Between(from.Green, to.Green, part),
        (byte)Between(from.Blue, to.Blue, part),
        (byte)Between(from.Alpha, to.Alpha, part));

    public static SKColor Fade(this SKColor color, float opacity) => color.WithAlpha((byte)(color.Alpha * opacity));

    private static float Brightness(SKColor color) => (color.Red * .3f + color.Green * .59f + color.Blue * .11f) / 255;

    private static float Between(float from, float to, float part) => from + (to - from) * part;

    private static SKColor Scale(SKColor color, float red, float green, float blue) =>
        new((byte)(color.Red * red), (byte)(color.Green * green), (byte)(color.Blue * blue), color.Alpha);
}
