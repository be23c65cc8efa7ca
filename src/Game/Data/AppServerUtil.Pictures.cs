using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Pictures from the web, which can't be trusted: they may be late, huge, damaged, missing, or not pictures at all.</content>
public sealed partial class AppServerUtil
{
    private const int MostPictureBytes = 4 * 1024 * 1024;
    private const int LongestPictureSide = 1024;

    /// <summary>Shows the picture in its place, unless that no longer exists or has requested another one.</summary>
    public void Image_DownloderRequest(WebImage place, string url) => Run(GetPicture(place, url));

    private static IEnumerator GetPicture(WebImage place, string url)
    {
        place.Transfer?.Abort();
        var transfer = place.Transfer = Web.GetOutside(url, MostPictureBytes);
        yield return Wait.Until(() => transfer.IsDone || !IsAwaited());
        if (!IsAwaited())
        {
            transfer.Abort();
            yield break;
        }

        var reading = Background.Run(() => transfer.IsSuccess ? PictureFile.Decode(transfer.Body, longestSide: LongestPictureSide) : null);
        yield return Wait.Until(() => reading.IsCompleted);
        if (!IsAwaited())
        {
            yield break;
        }

        place.Transfer = null;
        place.Enabled = false;
        if (reading is { IsCompletedSuccessfully: true, Result: { } texture })
        {
            place.SetTexture(texture);
        }
        else
        {
            place.Error();
            var reason = reading.Exception?.InnerException?.Message ?? transfer.Outcome;
            Log.Warning($"Error Image_Downloder:{url} ({reason})");
        }

        bool IsAwaited() => place.IsAlive() && place.Transfer == transfer;
    }
}
