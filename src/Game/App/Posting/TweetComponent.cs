using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A post in progress, on the node of the window that shares something. It waits for the screenshot, passes everything on and removes
/// itself, even if the screenshot fails, so that waiting for it always ends.
/// </summary>
public sealed class TweetComponent : Component
{
    private string _message = "";
    private string _url = "";
    private ScreenShot? _screenShot;

    /// <summary>Starts sharing from a window, unless that is in progress.</summary>
    public static void Begin(Node window, string message, string url, string imageFile)
    {
        if (window.Find<TweetComponent>() is null)
        {
            window.Add<TweetComponent>().Setup(message, url, imageFile);
        }
    }

    /// <param name="message">A text or its key; the same applies to the link.</param>
    /// <param name="imageFile">File name for a screenshot; empty for none.</param>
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

    private static string TextOf(string text) => M_MESSAGE_MULTI_DICT.TryGetText(text) ?? text;
}
