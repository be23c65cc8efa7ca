using System.Buffers.Binary;
using System.Text;

namespace Quillmoor.Engine;

/// <summary>
/// A short film: an MP4 file without sound, with JPEG frames so that playback can start at any moment. Common video players can open it.
/// </summary>
public sealed class Film
{
    private const int LargestSide = 1024;
    private const int BoxHead = 8;

    /// <summary>Size of the version and flags at the start of most boxes.</summary>
    private const int Flags = 4;

    private readonly byte[] _file;
    private readonly (int Start, int Length)[] _pictures;

    private Film(byte[] file)
    {
        _file = file;
        var media = Find(Find(Find((0, file.Length), "moov"), "trak"), "mdia");
        var table = Find(Find(media, "minf"), "stbl");
        var clock = Find(media, "mdhd").Start + Flags + 8;
        var (sizes, places) = (Find(table, "stsz").Start + Flags + 4, Find(table, "stco").Start + Flags);
        _pictures = new (int, int)[Math.Min(Number(sizes), file.Length)];
        for (var i = 0; i < _pictures.Length; i++)
        {
            _pictures[i] = (Number(places + 4 + (i * 4)), Number(sizes + 4 + (i * 4)));
        }

        Seconds = (float)Number(clock + 4) / Number(clock);
        if (_pictures.Length == 0 || !(Seconds > 0) || _pictures.Any(picture => picture.Start > file.Length - picture.Length))
        {
            throw new InvalidDataException("The film has no whole pictures.");
        }
    }

    public float Seconds { get; }

    public int Count => _pictures.Length;

    /// <exception cref="InvalidDataException">The file is not such a film, or damaged.</exception>
    public static Film Read(byte[] file)
    {
        try
        {
            return new Film(file);
        }
        catch (Exception error) when (error is ArgumentOutOfRangeException or OverflowException)
        {
            throw new InvalidDataException("The film ends too soon.", error);
        }
    }

    /// <summary>The index of the frame shown at a time.</summary>
    public int PictureAt(float seconds) => Math.Clamp((int)(seconds / Seconds * Count), 0, Count - 1);

    /// <exception cref="InvalidDataException">The frame is damaged.</exception>
    public Texture Picture(int number)
    {
        var (start, length) = _pictures[number];
        return PictureFile.Decode(_file.AsSpan(start, length), longestSide: LargestSide);
    }

    /// <summary>Finds a box's content within another box.</summary>
    private (int Start, int End) Find((int Start, int End) within, string type)
    {
        for (var at = within.Start; at <= within.End - BoxHead;)
        {
            var size = Number(at);
            if (size < BoxHead || size > within.End - at)
            {
                break;
            }

            if (Encoding.ASCII.GetString(_file, at + 4, 4) == type)
            {
                return (at + BoxHead, at + size);
            }

            at += size;
        }

        throw new InvalidDataException($"The film has no part {type}.");
    }

    private int Number(int at) => checked((int)BinaryPrimitives.ReadUInt32BigEndian(_file.AsSpan(at)));
}
