using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What players read when the server can't be reached: only without a network is their own connection to blame.</summary>
public static class ServerTrouble
{
    /// <summary>Whether another server than the invitation's answered the last call.</summary>
    public static bool IsStranger { get; set; }

    private static string Key => !Web.IsReachable(AppConfig.cServerHost) ? "mesRetry_ConnectionFailed"
        : IsStranger ? "mesRetry_OtherServer"
        : Deployment.IsPrivate ? "mesRetry_NoAnswer_Own"
        : "mesRetry_NoAnswer";

    /// <param name="code">From <see cref="AppConfigError.MakeErrorCode"/>; empty for none.</param>
    public static string Describe(string code) => M_MESSAGE_MULTI_DICT.GetText(Key) + code;
}
