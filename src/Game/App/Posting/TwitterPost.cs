namespace Quillmoor.Game;

/// <summary>
/// Shares a post. Desktops have no app to pass it to, so text and link are copied to the clipboard, and the player is told where the
/// picture is.
/// </summary>
public static class TwitterPost
{
    /// <param name="imagePath">Null for a post without a picture.</param>
    public static void Post(string message, string url, string? imagePath)
    {
        Util.Share(message, url, imagePath);
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TWITTER_POST);
    }
}
