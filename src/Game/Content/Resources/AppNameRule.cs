using System.Globalization;
using Quillmoor.Records;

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

    /// <summary>The path of an event's page, which lies beside the news or completes their address.</summary>
    public static string GetURL_Event(string page)
    {
        var news = M_MESSAGE_MULTI_DICT.FindUrl("webView_News");
        return page.StartsWith("http", StringComparison.Ordinal) ? page
            : news.EndsWith(".html", StringComparison.Ordinal) ? news[..(news.LastIndexOf('/') + 1)] + page
            : news + page;
    }
}
