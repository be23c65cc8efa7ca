using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Finds the player's own channel at the video service. Create a new object for each attempt.</summary>
public sealed class YoutubeAPI : IDisposable
{
    private const string Channels = "youtube/v3/channels?part=id,snippet,contentDetails,brandingSettings&mine=true";

    private const int LongestId = 50;

    private readonly CodeSignIn _signIn = new(Deployment.Current.VideoService, "youtube.readonly");

    /// <summary>Always calls exactly one of the callbacks, even when the player cancels.</summary>
    /// <param name="success">Receives the channel's ID.</param>
    public void OnSignIn(Action<string> success, Action error) =>
        AppManager.Instance.RunMasked(GetYoutubeMyChannels(success, error));

    public void Dispose() => _signIn.Dispose();

    private IEnumerator GetYoutubeMyChannels(Action<string> success, Action error)
    {
        yield return _signIn.Run();
        if (_signIn.Fault is null)
        {
            var channels = _signIn.Get(Channels);
            yield return Wait.Until(() => channels.IsDone);
            if (new ServiceAnswer(channels)["items[0].id"] is { Length: > 0 and <= LongestId } id)
            {
                success(id);
                yield break;
            }
        }

        error();
    }
}
