/*
 * Holds an image of four bytes per pixel as strips of 64 rows, each compressed on its own with
 * zlib. The constructor packs the strips; Copy unpacks only those that the wanted rows touch and
 * takes the wanted columns out of them.
 */
using System.Buffers;
using System.IO.Compression;

namespace Quillmoor.Engine;

/// <summary>
/// Compressed pixels, about a tenth of the size for painted images. They are compressed in strips, so that part of a large sheet can be
/// restored within a millisecond.
/// </summary>
internal sealed class PackedPixels
{
    private const int StripHeight = 64;

    private readonly int _rowLength;
    private readonly byte[][] _strips;

    public PackedPixels(ReadOnlySpan<byte> pixels, int width, int height)
    {
        _rowLength = width * 4;
        // Rounds up, so 130 rows make three strips, the last with only 2 rows.
        _strips = new byte[(height + StripHeight - 1) / StripHeight][];
        for (var i = 0; i < _strips.Length; i++)
        {
            var from = i * StripHeight * _rowLength;
            _strips[i] = Pack(pixels[from..Math.Min(from + (StripHeight * _rowLength), pixels.Length)]);
        }
    }

    /// <summary>Copies a part of the image.</summary>
    public void Copy(int x, int y, int width, int height, Span<byte> result)
    {
        var strip = ArrayPool<byte>.Shared.Rent(StripHeight * _rowLength);
        for (var row = y; row < y + height;)
        {
            var (number, first) = Math.DivRem(row, StripHeight);
            // Unpacking stops after the last wanted row: rows 60 to 69 take rows 60 to 63 of strip
            // 0, then 0 to 5 of strip 1.
            var end = Math.Min(StripHeight, first + y + height - row);
            Unpack(_strips[number], strip.AsSpan(0, end * _rowLength));
            for (; first < end; first++, row++)
            {
                strip.AsSpan((first * _rowLength) + (x * 4), width * 4).CopyTo(result[((row - y) * width * 4)..]);
            }
        }

        ArrayPool<byte>.Shared.Return(strip);
    }

    private static byte[] Pack(ReadOnlySpan<byte> pixels)
    {
        using var packed = new MemoryStream();
        using (var packing = new ZLibStream(packed, CompressionLevel.Fastest))
        {
            packing.Write(pixels);
        }

        // The inner block has to end first, because closing the ZLibStream writes out its
        // remaining data. ToArray still works on the MemoryStream that this closes.
        return packed.ToArray();
    }

    private static void Unpack(byte[] packed, Span<byte> pixels)
    {
        using var unpacking = new ZLibStream(new MemoryStream(packed), CompressionMode.Decompress);
        unpacking.ReadExactly(pixels);
    }
}
