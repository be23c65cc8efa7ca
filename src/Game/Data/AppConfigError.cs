using System.Globalization;

namespace Quillmoor.Game;

/// <summary>Error codes that players can report, and the game's reaction to each kind.</summary>
public static class AppConfigError
{
    public const int ERR_ACT_REST = 1;
    public const int ERR_ACT_EXIT = 2;
    public const int ERR_ACT_MAINTENANCE = 3;
    public const int ERR_ACT_SHIFT = 1_000_000;

    /// <param name="head">N network, H status of the web server, R status of an answer, K no message, L catalogue, W web page.</param>
    public static string MakeErrorCode(string head, long code) =>
        string.Format(CultureInfo.InvariantCulture, "\n\nCODE [{0}:{1:D4}]", head, code);

    /// <summary>Whether the server has answered, and would give the same answer again.</summary>
    public static bool IsRefusal(int statusCode) =>
        statusCode > 0 && ActionOf(statusCode) is not (ERR_ACT_EXIT or ERR_ACT_MAINTENANCE);

    public static int ActionOf(int statusCode) => statusCode < 0 ? ERR_ACT_REST : statusCode / ERR_ACT_SHIFT;
}
