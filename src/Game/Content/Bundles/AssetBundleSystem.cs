using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Knows which bundles exist, which of them are stored locally and which are missing; downloads the missing ones, and caches the assets
/// loaded from them. Belongs to the application manager.
/// <para>
/// The server's catalogue lists all bundles. A guest on a friend's server has built the same bundles with their own copy of the game, see
/// <see cref="AssetBundleSystemUtility.BootFolder"/>: those with the catalogue's checksum are opened from there, and only different ones
/// are downloaded. New players don't wait for that either: they play with their own bundles, while the server's are downloaded for the next
/// start.
/// </para>
/// </summary>
public sealed partial class AssetBundleSystem : Component
{
    private static AssetBundleSystem _instance;

    private readonly Dictionary<string, AssetBundle_File> _assetBundleFiles = [];
    private readonly List<AssetBundle_File> _missing = [];

    private string _urlTop = "";
    private int _revision;

    /// <summary>The open bundle with this name, or null.</summary>
    public static IFiles? Find(string name) => _instance.IsAlive() ? _instance.GetAssetBundleHandle(name) : null;

    /// <summary>Whether no bundle of the catalogue is missing.</summary>
    public static bool IsComplete() => _instance.IsAlive() && _instance._missing.Count == 0;

    public static int GetNotExistFileNum() => _instance.IsAlive() ? _instance._missing.Count : 0;

    public static long GetNotExistsAssetBundleSize() => _instance.IsAlive() ? _instance.MissingSize : 0;

    /// <summary>Excludes a missing bundle that nobody needs from the count and the download.</summary>
    public static void SetNotExistFile_Invalid(string name)
    {
        if (_instance.IsAlive())
        {
            _instance._missing.RemoveAll(f => f._shortName == name);
        }
    }

    public static bool IsExistsAssetBundle(string name) => Find(name) is not null;

    /// <summary>Whether assets are being loaded. The check and the downloads don't count.</summary>
    public static bool IsBusy() => GetBusyNum() > 0;

    public static int GetBusyNum() => AppManager.CoroutineManager.IsAlive() ? AppManager.CoroutineManager.GetBusyNum() : 0;

    /// <param name="cache_only">Keeps the catalogue, and opens the bundles that have been downloaded.</param>
    public static void Reset(bool cache_only)
    {
        if (_instance.IsAlive())
        {
            // A running download would mark the next catalogue as complete.
            _instance.StopRoutines();
            _instance.ClearAll(cache_only);
        }
    }

    public Bundle? GetAssetBundleHandle(string name) => _assetBundleFiles.GetValueOrDefault(name)?._handle;

    /// <summary>Uses the bundles in the content builder's output folder, for pictures of the game without a server.</summary>
    public void UseFolder(string folder)
    {
        ClearAll(cache_only: false);
        foreach (var line in BundleCatalogue.Parse(File.ReadAllBytes(Path.Combine(folder, BundleCatalogue.FileName))).Lines)
        {
            var file = NewFile(line);
            file._handle = Bundle.Open(Path.Combine(folder, file.VersionedName + ".bin"));
            _assetBundleFiles.Add(line.Name, file);
        }
    }

    /// <summary>Reads the download address from the configuration.</summary>
    public void ResetServerSetting() => _urlTop = AppConfig.cServerResource + AssetBundleSystemUtility.GetPlatformName() + "/";

    protected override void OnCreate()
    {
        _instance = this;
        ResetServerSetting();
    }

    protected override void OnDestroy() => ClearAll(cache_only: false);

    private long MissingSize => _missing.Sum(f => f._size);

    private static void AddCoroutine(IEnumerator routine) => AppManager.CoroutineManager.AddCoroutine(routine);

    private void ClearAll(bool cache_only)
    {
        _backGroundRoutine?.Stop();
        _backGroundRoutine = null;
        foreach (var cache in _cacheTable)
        {
            cache.Clear();
        }

        if (cache_only)
        {
            foreach (var file in _missing)
            {
                file.Clear();
                file._handle = Bundle.Open(file._fullName, file._crc);
            }

            _missing.RemoveAll(f => f._handle is not null);
            BuiltInAssets.Current.ForgetBundles();
            return;
        }

        foreach (var file in _assetBundleFiles.Values)
        {
            file.Clear();
        }

        _assetBundleFiles.Clear();
        _missing.Clear();
        BuiltInAssets.Current.ForgetBundles();
    }
}
