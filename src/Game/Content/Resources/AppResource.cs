using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Provides screens with pictures, templates, sounds and texts, by slash-separated path: the first part names a bundle, the last an item in
/// it. Anything without a bundle is looked up among the built-in assets. <see cref="AssetBundleSystem"/> and <see cref="BuiltInAssets"/>
/// are the layer below: screens never use them directly.
/// </summary>
public sealed partial class AppResource
{
    /// <summary>Clears what the ending scene has loaded.</summary>
    public void ResetCache_Scene() => AssetBundleSystem.ClearCacheData(eCacheType.Temp);

    /// <summary>A new instance of a template. A template from a bundle is cached until the next boot.</summary>
    public Node Global_Prefab(string path) => Prefab(eCacheType.Global, path);

    /// <summary>A new instance of a template. A template from a bundle is cached for this scene.</summary>
    public Node Scene_Prefab(string path) => Prefab(eCacheType.Temp, path);

    /// <summary>Starts reading a built-in template in the background; scenes wait for it.</summary>
    public void Global_PrefabAsync(string path)
    {
        var reading = ReadingThreads.Read(() => BuiltInAssets.Current.Templates.Get(path));
        AppManager.CoroutineManager.AddCoroutine(Wait());

        IEnumerator Wait()
        {
            yield return reading;
        }
    }

    /// <summary>Reads a built-in template with all its assets in the background, before it is needed.</summary>
    public void ReadAhead(string path) => Background.Run(() => BuiltInAssets.Current.Templates.Get(path)?.ReadAssets());

    /// <summary>An instance from a bundle, or null.</summary>
    public Node? LoadGameObject_Single(eCacheType type, string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<Template>(type, bundle, item)?.Create();
    }

    public Node? LoadGameObject(eCacheType type, string path) => LoadGameObject_Single(type, path) ?? BuiltIn(path);

    public Node? Scene_Effect(string name) => LoadGameObject_Single(eCacheType.Temp, "effect/" + name);

    public string? LoadTextAsset(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<string>(eCacheType.Temp, bundle, item) ?? BuiltInAssets.Current.Load<string>(path);
    }

    public SoundClip? LoadAudioOnce(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<SoundClip>(eCacheType.None, bundle, item) ?? Util.LoadAudioClip(path);
    }

    public SoundClip? LoadAudioClip(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<SoundClip>(eCacheType.Temp, bundle, item);
    }

    /// <summary>
    /// The path as its bundle spells it, for names from texts, which have lost their capitals; unchanged when nothing matches.
    /// </summary>
    public string GetSpelledPath(string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        var found = AssetBundleSystem.Find(bundle)?.In("").Select(Path.GetFileNameWithoutExtension)
            .FirstOrDefault(name => name!.Equals(item, StringComparison.OrdinalIgnoreCase));
        return found is null ? path : $"{bundle}/{found}";
    }

    private Node Prefab(eCacheType type, string path) => (HasBundle(path) ? LoadGameObject_Single(type, path) : BuiltIn(path))
        ?? throw new InvalidOperationException($"There is no template {path}.");

    /// <summary>Names of built-in templates are unique, so the path's folders are ignored.</summary>
    private static Node? BuiltIn(string path) => BuiltInAssets.Current.Templates.Create(path[(path.LastIndexOf('/') + 1)..]);

    private static bool HasBundle(string path) => AssetBundleSystem.IsExistsAssetBundle(Split(path, lowerCase: true).Bundle);

    /// <summary>The first and the last part of a path; a path with a single part names no bundle.</summary>
    private static (string Bundle, string Item) Split(string path, bool lowerCase)
    {
        var first = path.IndexOf('/');
        var bundle = first < 0 ? "" : path[..first];
        return (lowerCase ? bundle.ToLowerInvariant() : bundle, path[(path.LastIndexOf('/') + 1)..]);
    }
}
