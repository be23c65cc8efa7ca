using System.Globalization;

namespace Quillmoor.Engine;

/// <summary>A colour with alpha; all values from 0 to 1.</summary>
public readonly record struct Rgba(float R, float G, float B, float A = 1)
{
    public static readonly Rgba White = new(1, 1, 1);
    public static readonly Rgba Black = new(0, 0, 0);
    public static readonly Rgba Clear = new(1, 1, 1, 0);

    public static Rgba operator *(Rgba a, Rgba b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Rgba Mix(Rgba a, Rgba b, float t) =>
        new(a.R + ((b.R - a.R) * t), a.G + ((b.G - a.G) * t), a.B + ((b.B - a.B) * t), a.A + ((b.A - a.A) * t));

    /// <summary>Reads "#RGB", "#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryParse(string text, out Rgba colour)
    {
        colour = White;
        var digits = text.TrimStart('#');
        if (digits.Length == 3)
        {
            digits = string.Concat(digits.SelectMany(d => new[] { d, d }));
        }

        if (digits.Length == 6)
        {
            digits += "ff";
        }

        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value))
        {
            return false;
        }

        colour = new Rgba((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    public static Rgba Parse(string text) => TryParse(text, out var colour) ? colour : throw new FormatException($"{text} isn't a colour.");

    public Rgba WithAlpha(float alpha) => this with { A = alpha };
}
