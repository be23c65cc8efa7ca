using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A post under way, on the node of the window that shares something. It waits for its picture, hands everything over and goes; it also
/// goes when there can't be a picture, so whoever waits for it never waits in vain.
/// </summary>
public sealed class TweetComponent : Component
{
    private string _message = "";
    private string _url = "";
    private ScreenShot _screenShot;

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
        _message = TextOf(message);
        _url = TextOf(url);
        if (imageFile.Length > 0)
        {
            _screenShot = AppManager.ScreenShot;
            _screenShot.Capture(imageFile);
        }
    }

    protected override void OnStep()
    {
        if (_screenShot is { IsBusy: true })
        {
            return;
        }

        if (_screenShot is null or { IsSuccess: true })
        {
            TwitterPost.Post(_message, _url, _screenShot?.ImagePath);
        }

        Destroy();
    }

    private static string TextOf(string text) => M_MESSAGE_MULTI_DICT.IsText(text) ? M_MESSAGE_MULTI_DICT.GetText(text) : text;
}
