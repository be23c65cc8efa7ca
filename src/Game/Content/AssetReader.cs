using System.Collections.Concurrent;
using System.IO.Hashing;
using System.Text;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Turns files into things to show and play. An item is asked for by its path without ending: a picture is a PNG, a sheet a PNG with its
/// description beside it, a sound an OGG. Anything that is missing gives none. Safe on any thread.
/// </summary>
public static class AssetReader
{
    private static readonly ConcurrentDictionary<UInt128, object> Kept = new();

    /// <summary>
    /// Keeps what was made of a file for as long as the process runs. For programs that begin the game again and again, as tests do: most
    /// of that time goes into the same pictures and sounds.
    /// </summary>
    public static bool KeepsAll { get; set; }

    public static object Read(IFiles files, Type kind, string item) =>
        kind == typeof(Sprite) ? Sprites(files, item)?.FirstOrDefault()
        : kind == typeof(Sprite[]) ? Sprites(files, item)
        : kind == typeof(SoundClip) ? Sound(files, item)
        : kind == typeof(string) ? Text(files, item)
        : throw new NotSupportedException($"Nothing reads {kind}.");

    public static string Text(IFiles files, string item) =>
        new[] { ".txt", ".json" }.Select(ending => files.Read(item + ending)).FirstOrDefault(b => b is not null) is { } bytes
            ? Encoding.UTF8.GetString(bytes)
            : null;

    /// <summary>A sound may have more takes beside the first: NAME.take2.ogg and so on.</summary>
    private static SoundClip Sound(IFiles files, string item)
    {
        var takes = new List<byte[]>();
        for (var take = files.Read(item + ".ogg"); take is not null; take = files.Read($"{item}.take{takes.Count + 1}.ogg"))
        {
            takes.Add(take);
        }

        return takes.Count > 0 ? Once(takes[0], () => new SoundClip(Path.GetFileName(item), [.. takes])) : null;
    }

    private static Sprite[] Sprites(IFiles files, string item)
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
