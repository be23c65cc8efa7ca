namespace Quillmoor.Game;

/// <summary>
/// Hands a post over. Desktops have no app that takes it: the player gets text and link to paste wherever they like, and hears where the
/// picture lies.
/// </summary>
public static class TwitterPost
{
    /// <param name="imagePath">None for a post without a picture.</param>
    public static void Post(string message, string url, string imagePath)
    {
        Util.Share(message, url, imagePath);
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TWITTER_POST);
    }
}
