using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Where screens get their pictures, templates, sounds and texts, by slash path: the first part names a bundle, the last the thing in it.
/// What has no bundle is looked for among the things built into the game.
/// </summary>
public sealed partial class AppResource
{
    private ResourceCache m_Cache_Global = new();
    private ResourceCache m_Cache_Scene = new();

    public void ResetCache_All()
    {
        ResetCache_Global();
        m_Cache_Scene = new ResourceCache();
    }

    public void ResetCache_Global() => m_Cache_Global = new ResourceCache();

    public void ResetCache_Scene()
    {
        m_Cache_Scene = new ResourceCache();
        AssetBundleSystem.ClearCacheData(eCacheType.Temp);
    }

    public Node Global_Prefab(string path) => HasBundle(path) ? LoadGameObject_Single(eCacheType.Global, path) : m_Cache_Global.Prefab(path);

    public Node Scene_Prefab(string path) => HasBundle(path) ? LoadGameObject_Single(eCacheType.Temp, path)
        : m_Cache_Global.IsPrefab(path) ? m_Cache_Global.Prefab(path) : m_Cache_Scene.Prefab(path);

    /// <summary>An instance out of a bundle, or none.</summary>
    public Node LoadGameObject_Single(eCacheType type, string path)
    {
        var (bundle, item) = Split(path, lowerCase: true);
        return AssetBundleSystem.LoadBlock_Single<Template>(type, bundle, item)?.Create();
    }

    public Node LoadGameObject(eCacheType type, string path) => LoadGameObject_Single(type, path) ?? Util.CreateResources(path);

    public Node Scene_Effect(string name) => LoadGameObject_Single(eCacheType.Temp, "effect/" + name);

    public Node ResEffect(string name) => m_Cache_Global.ResEffect(name);

    public void Global_PrefabAsync(string path) => m_Cache_Global.PrefabAsync(path);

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

    private static bool HasBundle(string path) => AssetBundleSystem.IsExistsAssetBundle(Split(path, lowerCase: true).Bundle);

    /// <summary>First and last part of a path; one of a single part names no bundle.</summary>
    private static (string Bundle, string Item) Split(string path, bool lowerCase)
    {
        var first = path.IndexOf('/');
        var bundle = first < 0 ? "" : path[..first];
        return (lowerCase ? bundle.ToLowerInvariant() : bundle, path[(path.LastIndexOf('/') + 1)..]);
    }
}
