using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Where screens get their pictures, templates, sounds and texts, by slash path: the first part names a bundle, the last the thing in it.
/// What has no bundle is looked for among the things built into the game. <see cref="AssetBundleSystem"/> and <see cref="BuiltInAssets"/>
/// lie below: screens ask here, never there.
/// </summary>
public sealed partial class AppResource
{
    /// <summary>Forgets what the scene that ends has loaded.</summary>
    public void ResetCache_Scene() => AssetBundleSystem.ClearCacheData(eCacheType.Temp);

    /// <summary>A new instance of a template. One in a bundle is kept until the next boot.</summary>
    public Node Global_Prefab(string path) => Prefab(eCacheType.Global, path);

    /// <summary>A new instance of a template. One in a bundle is kept for this scene.</summary>
    public Node Scene_Prefab(string path) => Prefab(eCacheType.Temp, path);

    /// <summary>Begins to read a built-in template off the main thread; scenes wait for it.</summary>
    public void Global_PrefabAsync(string path)
    {
        var reading = ReadingThreads.Read(() => BuiltInAssets.Current.Templates.Get(path));
        AppManager.CoroutineManager.AddCoroutine(Wait());

        IEnumerator Wait()
        {
            yield return reading;
        }
    }

    /// <summary>Reads a built-in template with all that it shows while nobody waits for it.</summary>
    public void ReadAhead(string path) => Background.Run(() => BuiltInAssets.Current.Templates.Get(path)?.ReadAssets());

    /// <summary>An instance out of a bundle, or none.</summary>
    public Node LoadGameObject_Single(eCacheType type, string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<Template>(type, bundle, item)?.Create();
    }

    public Node LoadGameObject(eCacheType type, string path) => LoadGameObject_Single(type, path) ?? BuiltIn(path);

    public Node Scene_Effect(string name) => LoadGameObject_Single(eCacheType.Temp, "effect/" + name);

    public Node ResEffect(string name) => BuiltIn(name);

    public string LoadTextAsset(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<string>(eCacheType.Temp, bundle, item) ?? BuiltInAssets.Current.Load<string>(path);
    }

    public SoundClip LoadAudioOnce(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<SoundClip>(eCacheType.None, bundle, item) ?? Util.LoadAudioClip(path);
    }

    public SoundClip LoadAudioClip(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<SoundClip>(eCacheType.Temp, bundle, item);
    }

    /// <summary>
    /// A path as its bundle spells it, for names from texts, which have lost their capitals; unchanged when nothing fits.
    /// </summary>
    public string GetSpelledPath(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        var found = AssetBundleSystem.Find(bundle)?.In("").Select(Path.GetFileNameWithoutExtension)
            .FirstOrDefault(name => name.Equals(item, StringComparison.OrdinalIgnoreCase));
        return found is null ? path : $"{bundle}/{found}";
    }

    private Node Prefab(eCacheType type, string path) => HasBundle(path) ? LoadGameObject_Single(type, path) : BuiltIn(path);

    /// <summary>Built-in templates have names of their own, whatever folder a path puts before them.</summary>
    private static Node BuiltIn(string path) => BuiltInAssets.Current.Templates.Create(path[(path.LastIndexOf('/') + 1)..]);

    private static bool HasBundle(string path) => AssetBundleSystem.IsExistsAssetBundle(Split(path, lowerCase: true).Bundle);

    /// <summary>First and last part of a path; one of a single part names no bundle.</summary>
    private static (string Bundle, string Item) Split(string path, bool lowerCase)
    {
        var first = path.IndexOf('/');
        var bundle = first < 0 ? "" : path[..first];
        return (lowerCase ? bundle.ToLowerInvariant() : bundle, path[(path.LastIndexOf('/') + 1)..]);
    }
}
