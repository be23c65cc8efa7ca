using System.Globalization;

namespace Quillmoor.Game;

/// <summary>Builds addresses from names.</summary>
public static class AppNameRule
{
    /// <summary>
    /// The full address of a public page: a path leads to the game's own site; any other address gets the time appended to avoid caches.
    /// </summary>
    public static string GetURL_Path(string path)
    {
        var address = path.StartsWith("http", StringComparison.Ordinal)
            ? path + (path.Contains('?') ? "&" : "?") + DateTime.Now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture)
            : AppServerUtil.resourceBase + path;
        return AppManager.GetLanguageFile(address);
    }
}
