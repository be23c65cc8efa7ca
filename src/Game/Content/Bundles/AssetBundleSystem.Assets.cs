using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// Things loaded from bundles. They are kept by item name alone; what isn't there is kept as none, so that nobody asks twice. An item
/// kept as another kind than the one asked for gives none.
/// </content>
public sealed partial class AssetBundleSystem
{
    private readonly Dictionary<string, object>[] _cacheTable = [[], [], []];

    // "Single" is one thing, "Multi" all of a sheet. Kinds: Sprite, SoundClip, string, Template.

    /// <summary>Loads at once.</summary>
    public static T LoadBlock_Single<T>(eCacheType type, string bundle, string item)
        where T : class
    {
        if (!_instance.IsAlive())
        {
            return null;
        }

        if (!_instance.TryGetCached(item, out var asset))
        {
            asset = _instance.Read(typeof(T), bundle, item);
            _instance.Keep(type, item, asset);
        }

        return asset as T;
    }

    public static T[] LoadBlock_Multi<T>(eCacheType type, string bundle, string item)
        where T : class => LoadBlock_Single<T[]>(type, bundle, item);

    /// <summary>Loads off the main thread and hands over the result, or none; at once when it is here already.</summary>
    public static void LoadAsync_Single<T>(eCacheType type, string bundle, string item, Action<T> successAct)
        where T : class
    {
        if (_instance.TryGetCached(item, out var asset))
        {
            successAct?.Invoke(asset as T);
        }
        else
        {
            // Reading begins at once, so that the runner has nothing to do but to take what has been read.
            var load = _instance.LoadRoutine(type, bundle, item, successAct);
            load.MoveNext();
            AddCoroutine(load);
        }
    }

    public static void Preload_Single<T>(eCacheType type, string bundle, string item)
        where T : class => LoadAsync_Single<T>(type, bundle, item, null);

    public static void Preload_Multi<T>(eCacheType type, string bundle, string item)
        where T : class => LoadAsync_Single<T[]>(type, bundle, item, null);

    /// <summary>What was loaded for a battle outlives the change of scene that ends it, until the next battle's set-up.</summary>
    public static void PushTempCacheData()
    {
        if (_instance.IsAlive())
        {
            _instance._cacheTable[(int)eCacheType.Push] = _instance._cacheTable[(int)eCacheType.Temp];
            _instance._cacheTable[(int)eCacheType.Temp] = [];
        }
    }

    public static void ClearCacheData(eCacheType type)
    {
        if (_instance.IsAlive())
        {
            _instance._cacheTable[(int)type].Clear();
        }
    }

    private IEnumerator LoadRoutine<T>(eCacheType type, string bundle, string item, Action<T> successAct)
        where T : class
    {
        if (GetAssetBundleHandle(bundle) is null)
        {
            Log.Info("non asset:" + bundle);
        }

        var reading = ReadingThreads.Read(() => Read(typeof(T), bundle, item));
        yield return reading;

        // Nothing is kept when the bundle was closed meanwhile, or the asset would stay away from the next one, too.
        var asset = reading.Result is { } read ? Keep(type, item, read) : null;
        successAct?.Invoke(asset as T);
    }

    private object Read(Type kind, string bundle, string item) =>
        GetAssetBundleHandle(bundle) is not { } files ? null
        : kind == typeof(Template) ? BuiltInAssets.Current.Templates.Get($"{bundle}/{item}")
        : AssetReader.Read(files, kind, item);

    private object Keep(eCacheType type, string item, object asset)
    {
        if (type != eCacheType.None && !_cacheTable[(int)type].TryAdd(item, asset))
        {
            return _cacheTable[(int)type][item];
        }

        return asset;
    }

    private bool TryGetCached(string item, out object asset)
    {
        if (_cacheTable[(int)eCacheType.Global].TryGetValue(item, out asset))
        {
            return true;
        }

        if (_cacheTable[(int)eCacheType.Push].TryGetValue(item, out asset))
        {
            _cacheTable[(int)eCacheType.Temp].TryAdd(item, asset);
            return true;
        }

        return _cacheTable[(int)eCacheType.Temp].TryGetValue(item, out asset);
    }
}
