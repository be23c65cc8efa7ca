using System.Buffers.Binary;
using System.Text;

namespace Quillmoor.Workbench;

/// <summary>Writes files for <see cref="Engine.Film"/>.</summary>
public static class FilmWriter
{
    private const uint One = 0x10000;
    private const byte Jpeg = 0x6C;

    private static readonly uint[] Upright = [One, 0, 0, 0, One, 0, 0, 0, 0x40000000];

    /// <param name="rate">Frames per second.</param>
    public static byte[] Write(int width, int height, int rate, IReadOnlyList<byte[]> pictures)
    {
        var count = (uint)pictures.Count;
        var (time, size) = ((uint)rate, new[] { (uint)width * One, (uint)height * One });
        var brand = Box("ftyp", Text("isom"), Numbers(0x200), Text("isomiso2mp41"));
        var data = Box("mdat", [.. pictures]);
        var place = (uint)(brand.Length + 8);
        var places = new List<uint>();
        foreach (var picture in pictures)
        {
            places.Add(place);
            place += (uint)picture.Length;
        }

        // Nested descriptors: the stream, its codec, and the default packet settings.
        byte[] coding =
            [3, 21, 0, 1, 0, 4, 13, Jpeg, 0x11, 0, 0, 0, .. Numbers(0, 0), 6, 1, 2];
        var entry = Box(
            "mp4v", Numbers(0, 1, 0, 0, 0, 0, ((uint)width << 16) | (uint)height, 72 * One, 72 * One, 0), [0, 1], new byte[32], [0, 24, 255, 255],
            Box("esds", Numbers(0), coding));
        var table = Box(
            "stbl",
            Box("stsd", Numbers(0, 1), entry),
            Box("stts", Numbers(0, 1, count, 1)),
            Box("stsc", Numbers(0, 1, 1, 1, 1)),
            Box("stsz", Numbers([0, 0, count, .. pictures.Select(picture => (uint)picture.Length)])),
            Box("stco", Numbers([0, count, .. places])));
        var media = Box(
            "mdia",
            Box("mdhd", Numbers(0, 0, 0, time, count, 0x55C40000)),
            Box("hdlr", Numbers(0, 0), Text("vide"), Numbers(0, 0, 0), [0]),
            Box("minf", Box("vmhd", Numbers(1, 0, 0)), Box("dinf", Box("dref", Numbers(0, 1), Box("url ", Numbers(1)))), table));
        var track = Box("trak", Box("tkhd", Numbers([7, 0, 0, 1, 0, count, 0, 0, 0, 0, .. Upright, .. size])), media);
        var head = Box("mvhd", Numbers([0, 0, 0, time, count, One, 0x01000000, 0, 0, .. Upright, 0, 0, 0, 0, 0, 0, 2]));
        return [.. brand, .. data, .. Box("moov", head, track)];
    }

    private static byte[] Box(string type, params byte[][] parts)
    {
        var content = parts.SelectMany(part => part).ToArray();
        return [.. Numbers((uint)content.Length + 8), .. Text(type), .. content];
    }

    private static byte[] Text(string text) => Encoding.ASCII.GetBytes(text);

    private static byte[] Numbers(params uint[] numbers)
    {
        var bytes = new byte[numbers.Length * 4];
        for (var i = 0; i < numbers.Length; i++)
        {
            BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(i * 4), numbers[i]);
        }

        return bytes;
    }
}
