using System.Collections.Concurrent;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Quillmoor.Engine;

/// <summary>Spacing corrections for pairs such as "To" and "LT". Only Latin letters have them.</summary>
internal sealed class Kerning
{
    private const int LastLatin = 0x24F;

    private readonly ConcurrentDictionary<(int Left, int Right), float> _pairs = new();
    private readonly Font _font;
    private readonly float _unitsPerLetterSize;

    public Kerning(string file)
    {
        using var blob = Blob.FromFile(file);
        var face = new HarfBuzzSharp.Face(blob, 0);
        _unitsPerLetterSize = face.UnitsPerEm;
        _font = new Font(face);
        _font.SetFunctionsOpenType();
    }

    /// <summary>In fractions of the letter size; negative moves the letters closer together.</summary>
    public float Between(int left, int right)
    {
        if (left is <= ' ' or > LastLatin || right is <= ' ' or > LastLatin)
        {
            return 0;
        }

        return _pairs.TryGetValue((left, right), out var known) ? known : _pairs[(left, right)] = Measure(left, right);
    }

    private float Measure(int left, int right)
    {
        lock (_font)
        {
            return (Width(left, right) - Width(left) - Width(right)) / _unitsPerLetterSize;
        }
    }

    private int Width(params ReadOnlySpan<int> runes)
    {
        using var buffer = new Buffer();
        buffer.AddCodepoints(runes);
        buffer.GuessSegmentProperties();

        // A ligature would be one glyph for two letters, but letters are always drawn one by one.
        _font.Shape(buffer, new Feature(Tag.Parse("liga"), 0));
        return buffer.GlyphPositions.Sum(glyph => glyph.XAdvance);
    }
}
