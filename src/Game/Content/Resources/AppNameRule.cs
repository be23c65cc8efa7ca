using System.Globalization;

namespace Quillmoor.Game;

/// <summary>How names become addresses.</summary>
public static class AppNameRule
{
    /// <summary>
    /// The full address of a public page: one of the game's own by its path, any other with the time, so that no cache answers.
    /// </summary>
    public static string GetURL_Path(string path)
    {
        var address = path.StartsWith("http", StringComparison.Ordinal)
            ? path + (path.Contains('?') ? "&" : "?") + DateTime.Now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture)
            : AppServerUtil.resourceBase + path;
        return AppManager.GetLanguageFile(address);
    }
}
