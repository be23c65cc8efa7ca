/*
 * Parses the material list once into a dictionary and answers lookups by name. Listed materials
 * and plain colours both go through Make, which fills in missing tones and neutralises colours
 * unless the material shows a side.
 */
using System.Globalization;
using System.Numerics;
using Quillmoor.Game;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The materials by name, read from content/figures/materials.txt. A recipe may also use a plain colour such as #8A62C8.
/// </summary>
public sealed class Materials
{
    public const string File = "figures/materials.txt";

    private readonly Dictionary<string, Material> _byName;

    /// <summary>
    /// A name that occurs twice makes ToDictionary throw.
    /// </summary>
    public Materials(string text) => _byName = RecipeLine.ParseAll(text).Select(Read).ToDictionary(m => m.Name);

    public Material this[string name]
    {
        get
        {
            if (_byName.TryGetValue(name, out var material))
            {
                return material;
            }

            // Listed names win over colours. A colour is built anew on each lookup, with derived
            // shade and light and no gloss, metal or glow.
            return name.StartsWith('#')
                ? Make(name, SKColor.Parse(name), shade: null, light: null, skin: false, neutral: true)
                : throw new FormatException($"There is no material \"{name}\".");
        }
    }

    public static Vector3 ToVector(SKColor color) => new Vector3(color.Red, color.Green, color.Blue) / 255;

    private static Material Read(RecipeLine line)
    {
        // A missing key gives null, which is an error for "color" but lets Make derive "shade" and
        // "light".
        SKColor? Color(string key) => line.Word(key, "") is { Length: > 0 } text ? SKColor.Parse(text) : null;
        var skin = line.Has("skin");
        var side = line.Has("side");
        var material = Make(line.Part, Color("color") ?? throw new FormatException($"Material \"{line.Part}\" has no color."),
            Color("shade"), Color("light"), skin, neutral: !side) with
        {
            Gloss = line.Number("gloss", 0),
            Metal = line.Number("metal", 0),
            Glow = line.Number("glow", 0),
            Flat = line.Has("flat"),
            Contact = skin ? .3f : 1,
            Side = side,
        };
        // Has to follow all the reads above, since it checks that no key is left unread.
        line.CheckAllRead();
        return material;
    }

    private static Material Make(string name, SKColor color, SKColor? shade, SKColor? light, bool skin, bool neutral)
    {
        Vector3 Tone(SKColor tone) => neutral ? SideColour.Neutral(ToVector(tone)) : ToVector(tone);
        // Missing tones are derived from the unneutralised colour, and only then does Tone
        // neutralise them. Skin changes only the derived shade; an explicit one wins.
        return new Material(name, Tone(color), Tone(shade ?? (skin ? Palette.SkinShadow(color) : Palette.Shadow(color))),
            Tone(light ?? Palette.Light(color)));
    }
}
