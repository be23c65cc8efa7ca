using System.Collections.Concurrent;
using System.Text;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The game's built-in assets: templates, animators, the interface pictures, atlases, sounds and texts. Also resolves names in templates:
/// "button_teal" is a sprite of the interface sheets, "SE_OK" a sound, a path such as "effect/spark" leads into a bundle.
/// </summary>
public sealed class BuiltInAssets : ITemplateAssets
{
    private const string InterfaceFolder = "Interface";
    private const string SoundFolder = "Sound/SE/";

    private readonly IFiles _files;
    private readonly Func<string, IFiles?> _findBundle;
    private readonly ConcurrentDictionary<(Type Kind, string Path), object> _loaded = new();

    /// <summary>Assets from bundles, and animators, which may refer to assets in bundles.</summary>
    private readonly ConcurrentDictionary<(Type Kind, string Path), object> _withBundles = new();
    private readonly Lazy<Dictionary<string, string>> _sheetOfSprite;

    /// <param name="findBundle">Returns the files of a bundle by name, or null.</param>
    public BuiltInAssets(IFiles files, Func<string, IFiles?> findBundle)
    {
        _files = files;
        _findBundle = findBundle;
        Templates = new TemplateLibrary(this);
        _sheetOfSprite = new Lazy<Dictionary<string, string>>(FindInterfaceSprites);
    }

    public static BuiltInAssets Current { get; set; }

    public TemplateLibrary Templates { get; }

    /// <summary>Returns an asset by its path below the resources folder; it is only read once.</summary>
    public T? Load<T>(string path)
        where T : class => (T?)Load(typeof(T), path);

    public string? TemplateText(string name)
    {
        var bytes = name.Contains('/') ? BundleBytes(name + ".template") : _files.Read($"Templates/{name}.template");
        return bytes is null ? null : Encoding.UTF8.GetString(bytes);
    }

    public object? Load(Type kind, string name)
    {
        if (kind == typeof(Sprite) && _sheetOfSprite.Value.TryGetValue(name, out var sheet))
        {
            return Array.Find(Load<Sprite[]>(sheet) ?? [], s => s.Name == name);
        }

        if (kind == typeof(SoundClip) && !name.Contains('/'))
        {
            name = SoundFolder + name;
        }

        if (_loaded.TryGetValue((kind, name), out var asset) || _withBundles.TryGetValue((kind, name), out asset))
        {
            return asset;
        }

        if (kind != typeof(AnimatorFile) && AssetReader.Read(_files, kind, name) is { } builtIn)
        {
            return _loaded.GetOrAdd((kind, name), builtIn);
        }

        return ReadWithBundles(kind, name) is { } read ? _withBundles.GetOrAdd((kind, name), read) : null;
    }

    /// <summary>Must be called when bundles were added or removed: templates may have found, or missed, assets in them.</summary>
    public void ForgetBundles()
    {
        _withBundles.Clear();
        Templates.Clear();
    }

    public string? Message(string key) => M_MESSAGE_MULTI_DICT.TryGetText(key);

    private byte[]? BundleBytes(string path) => Bundle(path, out var item)?.Read(item);

    private IFiles? Bundle(string path, out string item)
    {
        var slash = path.IndexOf('/');
        item = path[(slash + 1)..];
        return slash > 0 ? _findBundle(path[..slash]) : null;
    }

    private object? ReadWithBundles(Type kind, string path)
    {
        if (kind == typeof(AnimatorFile))
        {
            return AnimatorBytes(path) is { } bytes ? AnimatorFile.Parse(path, Encoding.UTF8.GetString(bytes), this) : null;
        }

        return Bundle(path, out var item) is { } bundle ? AssetReader.Read(bundle, kind, item) : null;
    }

    private byte[]? AnimatorBytes(string name) =>
        name.Contains('/') ? BundleBytes(name + ".animator") : _files.Read($"Animators/{name}.animator");

    /// <summary>Maps the interface's sprites to their sheets. A picture without a sheet is a single sprite with the file's name.</summary>
    private Dictionary<string, string> FindInterfaceSprites()
    {
        var sheets = new Dictionary<string, string>();
        foreach (var picture in _files.In(InterfaceFolder).Where(f => f.EndsWith(".png", StringComparison.Ordinal)))
        {
            var sheet = picture[..^4];
            var description = _files.Read(sheet + ".sheet");
            var names = description is null
                ? [Path.GetFileName(sheet)]
                : SheetDescription.Parse(Encoding.UTF8.GetString(description)).Entries.Select(e => e.Name);
            foreach (var name in names)
            {
                sheets.Add(name, sheet);
            }
        }

        return sheets;
    }
}
