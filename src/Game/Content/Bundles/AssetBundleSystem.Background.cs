using System.Collections;
using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Playing at once with the packaged bundles, while the missing ones arrive quietly for the next start.</content>
public sealed partial class AssetBundleSystem
{
    private Routine m_BackGround_Routine;
    private float m_BackGround_Rate;
    private string m_BackGround_Speed = "";

    /// <summary>The game carries a copy of every bundle that is missing, though perhaps not the server's latest.</summary>
    public static bool IsAssetStreamBundleCheck() =>
        instance.IsAlive() && PackagedLines() is var packaged && instance._notExistFile.TrueForAll(f => packaged.ContainsKey(f._shortName));

    public static void AssetStreamBundleVersion(Action<string> successAct, Action<string> failedAct)
    {
        instance.Run(instance.AssetStream_Bind(successAct, failedAct));
        if (instance._notExistFile.Count > 0)
        {
            instance.m_BackGround_Routine = instance.Run(instance.DL_BackGround());
        }
    }

    /// <summary>How the quiet download stands, for the developer's display; empty when there is none.</summary>
    public static string GetBackGroundLoad() => instance.IsAlive() && instance.m_BackGround_Routine is not null
        ? string.Create(CultureInfo.InvariantCulture, $"BG_DL[{instance.m_BackGround_Rate * 100:F2}%{instance.m_BackGround_Speed}]")
        : "";

    private IEnumerator AssetStream_Bind(Action<string> successAct, Action<string> failedAct)
    {
        var packaged = PackagedLines();
        foreach (var file in _notExistFile.ToArray())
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

    /// <summary>Files are only put in place; the next start's check opens them.</summary>
    private IEnumerator DL_BackGround()
    {
        m_BackGround_Rate = 0;
        m_BackGround_Speed = "";
        var total = MissingSize;
        var done = 0L;
        var downloader = new AssetBundleFileDownloader("background.tmp");
        foreach (var file in _notExistFile.ToArray())
        {
            downloader.RequestTemp(Address(file));
            var last = 0L;
            yield return downloader.Wait(() =>
            {
                var bytes = downloader.www.Downloaded;
                m_BackGround_Rate = total > 0 ? Math.Min(1, (float)(done + bytes) / total) : 0;
                if (WaitFontTimer.IsUpdate)
                {
                    m_BackGround_Speed = DownloadSpeed.ToText(bytes - last);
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
