using System.IO.Compression;

namespace Quillmoor.Records;

/// <summary>Compresses texts for transfer. Decompression stops at a limit, since a few bytes can expand to gigabytes.</summary>
public static class Packing
{
    public const int MaxUnpackedLength = 64 * 1024 * 1024;

    public static bool IsGzip(ReadOnlySpan<byte> bytes) => bytes.Length > 2 && bytes[0] == 0x1F && bytes[1] == 0x8B;

    public static byte[] Gzip(ReadOnlySpan<byte> bytes, CompressionLevel level = CompressionLevel.SmallestSize) =>
        Pack(bytes, target => new GZipStream(target, level));

    public static byte[] Zlib(ReadOnlySpan<byte> bytes) => Pack(bytes, target => new ZLibStream(target, CompressionLevel.Optimal));

    /// <exception cref="InvalidDataException">The bytes are damaged or unpack to more than the limit.</exception>
    public static byte[] Gunzip(byte[] bytes, int limit = MaxUnpackedLength) =>
        Unpack(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress), limit);

    /// <inheritdoc cref="Gunzip"/>
    public static byte[] Unzlib(byte[] bytes, int limit = MaxUnpackedLength) =>
        Unpack(new ZLibStream(new MemoryStream(bytes), CompressionMode.Decompress), limit);

    private static byte[] Pack(ReadOnlySpan<byte> bytes, Func<Stream, Stream> open)
    {
        var target = new MemoryStream();
        using (var packer = open(target))
        {
            packer.Write(bytes);
        }

        return target.ToArray();
    }

    private static byte[] Unpack(Stream source, int limit)
    {
        using (source)
        {
            var target = new MemoryStream();
            var buffer = new byte[16 * 1024];
            int count;
            while ((count = source.Read(buffer)) > 0)
            {
                if (target.Length + count > limit)
                {
                    throw new InvalidDataException($"The data unpacks to more than {limit} bytes.");
                }

                target.Write(buffer, 0, count);
            }

            return target.ToArray();
        }
    }
}
