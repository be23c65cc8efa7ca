using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// Assets loaded from bundles. They are cached by item name only; missing ones are cached as null, so that they are only searched once.
/// Requesting a cached item as another type returns null.
/// </content>
public sealed partial class AssetBundleSystem
{
    private readonly Dictionary<string, object?>[] _cacheTable = [[], [], []];

    // "Single" loads one asset, "Multi" all of a sheet. Types: Sprite, SoundClip, string, Template.

    /// <summary>Loads synchronously.</summary>
    public static T? LoadBlock_Single<T>(eCacheType type, string bundle, string item)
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

    public static T[]? LoadBlock_Multi<T>(eCacheType type, string bundle, string item)
        where T : class => LoadBlock_Single<T[]>(type, bundle, item);

    /// <summary>Loads in the background and passes on the result, or null; immediately if it is cached.</summary>
    public static void LoadAsync_Single<T>(eCacheType type, string bundle, string item, Action<T?>? successAct)
        where T : class
    {
        if (_instance.TryGetCached(item, out var asset))
        {
            successAct?.Invoke(asset as T);
        }
        else
        {
            // Starts reading immediately, so that the runner only has to collect the result.
            var load = _instance.LoadRoutine(type, bundle, item, successAct);
            load.MoveNext();
            AddCoroutine(load);
        }
    }

    public static void Preload_Single<T>(eCacheType type, string bundle, string item)
        where T : class => LoadAsync_Single<T>(type, bundle, item, null);

    public static void Preload_Multi<T>(eCacheType type, string bundle, string item)
        where T : class => LoadAsync_Single<T[]>(type, bundle, item, null);

    /// <summary>Keeps what was loaded for a battle beyond the change of scene that ends it, until the next battle's set-up.</summary>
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

    private IEnumerator LoadRoutine<T>(eCacheType type, string bundle, string item, Action<T?>? successAct)
        where T : class
    {
        if (GetAssetBundleHandle(bundle) is null)
        {
            Log.Info("non asset:" + bundle);
        }

        var reading = ReadingThreads.Read(() => Read(typeof(T), bundle, item));
        yield return reading;

        // Nothing is cached if the bundle was closed in the meantime, or the asset would be missing in the next one too.
        var asset = reading.Result is { } read ? Keep(type, item, read) : null;
        successAct?.Invoke(asset as T);
    }

    private object? Read(Type kind, string bundle, string item) =>
        GetAssetBundleHandle(bundle) is not { } files ? null
        : kind == typeof(Template) ? BuiltInAssets.Current.Templates.Get($"{bundle}/{item}")
        : AssetReader.Read(files, kind, item);

    private object? Keep(eCacheType type, string item, object? asset)
    {
        if (type != eCacheType.None && !_cacheTable[(int)type].TryAdd(item, asset))
        {
            return _cacheTable[(int)type][item];
        }

        return asset;
    }

    private bool TryGetCached(string item, out object? asset)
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
