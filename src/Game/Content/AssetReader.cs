using System.Collections.Concurrent;
using System.IO.Hashing;
using System.Text;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Loads pictures, sounds and other assets from files. Items are requested by their path without extension: a picture is a PNG, a sheet a
/// PNG with its description beside it, a sound an OGG. Missing ones return null. Thread-safe.
/// </summary>
public static class AssetReader
{
    private static readonly ConcurrentDictionary<UInt128, object> Kept = new();

    /// <summary>
    /// Caches everything loaded from files until the process ends. For programs that start the game many times, as tests do: they would
    /// spend most of that time loading the same pictures and sounds.
    /// </summary>
    public static bool KeepsAll { get; set; }

    public static object? Read(IFiles files, Type kind, string item) =>
        kind == typeof(Sprite) ? Sprites(files, item)?.FirstOrDefault()
        : kind == typeof(Sprite[]) ? Sprites(files, item)
        : kind == typeof(SoundClip) ? Sound(files, item)
        : kind == typeof(string) ? Text(files, item)
        : throw new NotSupportedException($"There is no reader for {kind}.");

    public static string? Text(IFiles files, string item) =>
        new[] { ".txt", ".json" }.Select(ending => files.Read(item + ending)).FirstOrDefault(b => b is not null) is { } bytes
            ? Utf8.Read(bytes)
            : null;

    /// <summary>A sound may have additional takes: NAME.take2.ogg and so on.</summary>
    private static SoundClip? Sound(IFiles files, string item)
    {
        var takes = new List<byte[]>();
        for (var take = files.Read(item + ".ogg"); take is not null; take = files.Read($"{item}.take{takes.Count + 1}.ogg"))
        {
            takes.Add(take);
        }

        return takes.Count > 0 ? Once(takes[0], () => new SoundClip(Path.GetFileName(item), [.. takes])) : null;
    }

    private static Sprite[]? Sprites(IFiles files, string item)
    {
        if (files.Read(item + ".png") is not { } picture)
        {
            return null;
        }

        var texture = Once(picture, () => KeepsAll ? PictureFile.Decode(picture) : PictureFile.Open(picture));
        return files.Read(item + ".sheet") is { } description
            ? new SpriteSheet(texture, SheetDescription.Parse(Encoding.UTF8.GetString(description))).Sprites.ToArray()
            : [Sprite.Whole(texture, Path.GetFileName(item))];
    }

    private static T Once<T>(byte[] file, Func<T> make)
        where T : class => KeepsAll ? (T)Kept.GetOrAdd(XxHash128.HashToUInt128(file), _ => make()) : make();
}
