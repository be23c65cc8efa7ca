using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Names of bundle files, and operations on them in the local store.</summary>
public static class AssetBundleSystemUtility
{
    private const string TemporaryName = "qm.tmp";

    /// <summary>
    /// The folder of bundles that this copy of the game has built, for guests; null if the game's own server offers the same files.
    /// </summary>
    public static string? BootFolder { get; set; }

    public static string GetCachePath() => Folders.Store + "/";

    public static string GetFullPathName(string name) => $"{GetCachePath()}{name}.bin";

    public static string GetTempFileName() => GetFullPathName(TemporaryName);

    /// <summary>The path of a packaged bundle; null when there are none.</summary>
    public static string? GetAssetBandleBootName(string name) => BootFolder is null ? null : Path.Combine(BootFolder, name);

    /// <summary>The content server's folder for this platform.</summary>
    public static string GetPlatformName() =>
        OperatingSystem.IsAndroid() ? "Android"
        : OperatingSystem.IsIOS() ? "iOS"
        : OperatingSystem.IsMacOS() ? "OSX"
        : OperatingSystem.IsWindows() ? "Windows"
        : OperatingSystem.IsBrowser() ? "WebGL"
        : Deployment.Current.ContentPlatform;

    /// <summary>Deletes all files directly in the store.</summary>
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

    /// <summary>The store may belong to another user or be read-only. Checks and downloads have to continue anyway.</summary>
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

    /// <summary>The path of a bundle after its download.</summary>
    public static string StoreName(BundleCatalogue.Line line) => string.Create(
        CultureInfo.InvariantCulture,
        $"{GetFullPathName($"{line.Name}.v{line.Version:D5}")}.{line.Checksum}");
}
