using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Names of bundle files, and what is done with them in the local store.</summary>
public static class AssetBundleSystemUtility
{
    private const string TemporaryName = "qm.tmp";

    /// <summary>
    /// Bundles that this copy of the game has made, for guests; none where the game's own server offers the very same files.
    /// </summary>
    public static string BootFolder { get; set; }

    public static string GetCachePath() => Folders.Store + "/";

    public static string GetFullPathName(string name) => $"{GetCachePath()}{name}.bin";

    public static string GetTempFileName() => GetFullPathName(TemporaryName);

    /// <summary>A file of the bundles that came with the game; none when there are none.</summary>
    public static string GetAssetBandleBootName(string name) => BootFolder is null ? null : Path.Combine(BootFolder, name);

    /// <summary>Name of the folder that the content server keeps for this system.</summary>
    public static string GetPlatformName() =>
        OperatingSystem.IsAndroid() ? "Android"
        : OperatingSystem.IsIOS() ? "iOS"
        : OperatingSystem.IsMacOS() ? "OSX"
        : OperatingSystem.IsWindows() ? "Windows"
        : OperatingSystem.IsBrowser() ? "WebGL"
        : Deployment.Current.ContentPlatform;

    /// <summary>Deletes every file directly in the store.</summary>
    public static void CacheDataClear_All() => CacheDataClear_Filter("*");

    public static void CacheDataClear_Filter(string pattern)
    {
        if (!Directory.Exists(Folders.Store))
        {
            return;
        }

        foreach (var file in Directory.GetFiles(Folders.Store, pattern))
        {
            Log.Info(file);
            Try(() => File.Delete(file));
        }
    }

    /// <summary>False when the store doesn't allow it.</summary>
    public static bool FileRename(string from, string to) => Try(() => File.Move(from, to, overwrite: true));

    /// <summary>
    /// The store may belong to somebody else, or be on a disk that can only be read. Whoever checks or downloads has to go on.
    /// </summary>
    private static bool Try(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("The store can't be changed", error);
            return false;
        }
    }

    /// <summary>Where a bundle is kept once it was fetched.</summary>
    public static string StoreName(BundleCatalogue.Line line) => string.Create(
        CultureInfo.InvariantCulture,
        $"{GetFullPathName($"{line.Name}.v{line.Version:D5}")}.{line.Checksum}");
}
