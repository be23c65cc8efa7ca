using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A post under way, on the node of the window that shares something. It waits for its picture, hands everything over and goes; it also goes
/// when there can't be a picture, so whoever waits for it never waits in vain.
/// </summary>
public sealed class TweetComponent : Component
{
    private string m_Message = "";
    private string m_URL = "";
    private ScreenShot m_ScreenShot;

    /// <summary>Shares something of a window, unless that is being done already.</summary>
    public static void Begin(Node window, string message, string url, string imageFile)
    {
        if (window.Get<TweetComponent>() is null)
        {
            window.Add<TweetComponent>().Setup(message, url, imageFile);
        }
    }

    /// <param name="message">A text or the key of one; so is the link.</param>
    /// <param name="imageFile">Name for a picture of the screen; empty for none.</param>
    public void Setup(string message, string url, string imageFile)
    {
        m_Message = TextOf(message);
        m_URL = TextOf(url);
        if (imageFile.Length > 0)
        {
            m_ScreenShot = AppManager.ScreenShot;
            m_ScreenShot.Capture(imageFile);
        }
    }

    protected override void OnStep()
    {
        if (m_ScreenShot is { IsBusy: true })
        {
            return;
        }

        if (m_ScreenShot is null or { IsSuccess: true })
        {
            TwitterPost.Post(m_Message, m_URL, m_ScreenShot?.ImagePath);
        }

        Destroy();
    }

    private static string TextOf(string text) => M_MESSAGE_MULTI_DICT.IsText(text) ? M_MESSAGE_MULTI_DICT.GetText(text) : text;
}
