using System.Collections;
using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// Starts immediately with the packaged bundles, while the missing ones are downloaded in the background for the next start.
/// </content>
public sealed partial class AssetBundleSystem
{
    private Routine? _backGroundRoutine;
    private float _backGroundRate;
    private string _backGroundSpeed = "";

    /// <summary>Whether the game contains a copy of every missing bundle, though perhaps not the server's latest.</summary>
    public static bool IsAssetStreamBundleCheck() =>
        _instance.IsAlive() && PackagedLines() is var packaged && _instance._missing.TrueForAll(f => packaged.ContainsKey(f._shortName));

    public static void AssetStreamBundleVersion(Action<string> successAct, Action<string> failedAct)
    {
        _instance.Run(_instance.BindAssetStream(successAct, failedAct));
        if (_instance._missing.Count > 0)
        {
            _instance._backGroundRoutine = _instance.Run(_instance.DownloadInBackground());
        }
    }

    /// <summary>The progress of the background download, for the developers' display; empty when there is none.</summary>
    public static string GetBackGroundLoad() => _instance.IsAlive() && _instance._backGroundRoutine is not null
        ? string.Create(CultureInfo.InvariantCulture, $"BG_DL[{_instance._backGroundRate * 100:F2}%{_instance._backGroundSpeed}]")
        : "";

    private IEnumerator BindAssetStream(Action<string> successAct, Action<string> failedAct)
    {
        var packaged = PackagedLines();
        foreach (var file in _missing.ToArray())
        {
            if (!packaged.TryGetValue(file._shortName, out var own))
            {
                continue;
            }

            yield return null;
            yield return OpenBundle(file, PackagedFile(own), own.Checksum, "", null);
            if (file._handle is null)
            {
                failedAct(Message("dl00006", file._shortName));
                yield break;
            }
        }

        BuiltInAssets.Current.ForgetBundles();
        successAct(SuccessText);
        yield return null;
    }

    /// <summary>Only stores the files; the next start's check opens them.</summary>
    private IEnumerator DownloadInBackground()
    {
        _backGroundRate = 0;
        _backGroundSpeed = "";
        var total = MissingSize;
        var done = 0L;
        var downloader = new AssetBundleFileDownloader("background.tmp");
        foreach (var file in _missing.ToArray())
        {
            downloader.RequestTemp(Address(file));
            var last = 0L;
            yield return downloader.Wait(() =>
            {
                var bytes = downloader.www.Downloaded;
                _backGroundRate = total > 0 ? Math.Min(1, (float)(done + bytes) / total) : 0;
                if (WaitFontTimer.IsUpdate)
                {
                    _backGroundSpeed = DownloadSpeed.ToText(bytes - last);
                    last = bytes;
                }
            });

            if (downloader.www.IsSuccess)
            {
                done += downloader.www.Downloaded;
                downloader.FinishTemp(file._fullName);
            }

            yield return null;
        }
    }
}
