/*
 * Writes a PNG file by hand, with one byte per pixel that points into a palette. Write takes
 * colours and indices from ColorTable, then sends each block through WriteChunk, which adds the
 * length and the checksum. The order of the chunks matters: readers need the palette and its
 * opacities before the pixels.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Saves painted pictures with a palette of 256 colours including opacity. Flat tones need no more, and the files are a third of the size.
/// </summary>
public static class PalettePng
{
    public static void Write(SKBitmap picture, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Runs before the file is created, so a failure here leaves an existing file as it was.
        var palette = ColorTable.Of(picture);
        using var file = File.Create(path);
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A]);
        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], picture.Height);
        header[8] = 8;
        header[9] = 3;
        WriteChunk(file, "IHDR"u8, header);
        WriteChunk(file, "PLTE"u8, palette.Colors.SelectMany(c => new[] { c.Red, c.Green, c.Blue }).ToArray());
        // One opacity per palette entry, in the same order as the colours above.
        WriteChunk(file, "tRNS"u8, palette.Colors.Select(c => c.Alpha).ToArray());
        WriteChunk(file, "IDAT"u8, Pack(palette.Indices, picture.Width));
        WriteChunk(file, "IEND"u8, []);
    }

    /// <summary>Each row begins with a zero for "no filter", which suits palettes best.</summary>
    private static byte[] Pack(byte[] indices, int width)
    {
        using var packed = new MemoryStream();
        // The inner stream has to be closed before ToArray, or the end of the compressed data
        // would be missing.
        using (var stream = new ZLibStream(packed, CompressionLevel.Optimal))
        {
            for (var row = 0; row < indices.Length; row += width)
            {
                stream.WriteByte(0);
                stream.Write(indices, row, width);
            }
        }

        return packed.ToArray();
    }

    /// <summary>
    /// The length counts only the content, but the checksum covers the name too. Both numbers are
    /// big-endian.
    /// </summary>
    private static void WriteChunk(Stream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        file.Write(number);
        file.Write(name);
        file.Write(content);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(name, content));
        file.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> name, ReadOnlySpan<byte> content)
    {
        var sum = uint.MaxValue;
        // The sum runs on from the name into the content, as if they were one block.
        foreach (var part in name)
        {
            sum = Table[(byte)(sum ^ part)] ^ sum >> 8;
        }

        foreach (var part in content)
        {
            sum = Table[(byte)(sum ^ part)] ^ sum >> 8;
        }

        return ~sum;
    }

    /// <summary>
    /// The CRC-32 remainder of each byte value, lowest bit first. For 128, seven shifts leave 1,
    /// and the eighth step gives 0xEDB88320.
    /// </summary>
    private static readonly uint[] Table = Enumerable.Range(0, 256).Select(i =>
    {
        var value = (uint)i;
        for (var bit = 0; bit < 8; bit++)
        {
            value = (value & 1) == 0 ? value >> 1 : value >> 1 ^ 0xEDB88320;
        }

        return value;
    }).ToArray();
}
