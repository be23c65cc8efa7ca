using System.Collections;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Downloads the missing bundles: one by one, or several in parallel while the player waits.</content>
public sealed partial class AssetBundleSystem
{
    private static string SuccessText =>
        "all ok AssetBundleSystem checking version end... " + Clock.FixedStep.ToString(CultureInfo.InvariantCulture);

    public static void DownloadAllAssetBundleVersion(bool multi, DownloadReports reports) =>
        _instance.Run(_instance.AllDownload(multi, reports));

    private static string Message(string key, params object[] values) => M_MESSAGE_MULTI_DICT.GetText(key, values);

    private IEnumerator AllDownload(bool multi, DownloadReports reports)
    {
        if (_missing.Count == 0)
        {
            reports.Success(SuccessText);
            yield break;
        }

        reports.Progress(0);
        yield return null;
        yield return multi ? DownloadSideBySide(reports) : DownloadOneByOne(reports);
    }

    private IEnumerator DownloadOneByOne(DownloadReports reports)
    {
        var total = MissingSize;
        var downloader = new AssetBundleFileDownloader();
        var done = 0f;
        for (var i = 0; i < _missing.Count; i++)
        {
            var file = _missing[i];
            var share = total > 0 ? (float)file._size / total : 1f / _missing.Count;
            downloader.RequestTemp(Address(file));
            yield return Follow(downloader, Message("dl00002", i + 1, _missing.Count), reports, done, share);
            done = i == _missing.Count - 1 ? 1 : done + share;
            reports.Progress(done);
            if (downloader.www.NetworkError is { } error)
            {
                reports.Failed(error);
                yield break;
            }

            var text = Message("dl00003", i + 1, _missing.Count);
            var checking = Bundle.OpenAsync(downloader.GetTempFileName(), file._crc);
            yield return ShowDotsUntil(() => checking.IsCompleted, text, reports.Text);
            if (checking.Result is not { } whole)
            {
                reports.Failed(Message("dl00005", file._shortName));
                yield break;
            }

            whole.Dispose();
            if (downloader.FinishTemp(file._fullName))
            {
                yield return OpenBundle(file, file._fullName, 0, text, reports.Text);
            }

            if (file._handle is null)
            {
                reports.Failed(Message("dl00006", file._shortName));
                yield break;
            }
        }

        yield return Complete(reports);
    }

    /// <summary>The file's address with the revision appended, so that no cache returns an older version.</summary>
    private string Address(AssetBundle_File file) => $"{_urlTop}{file.VersionedName}.bin?d={_revision}";

    private static IEnumerator Follow(
        AssetBundleFileDownloader downloader, string text, DownloadReports reports, float done, float share)
    {
        reports.Text(text + WaitFontTimer.Reset());
        var last = 0L;
        return downloader.Wait(() =>
        {
            if (downloader.www.Progress > 0)
            {
                reports.Progress(done + (downloader.www.Progress * share));
            }

            if (WaitFontTimer.IsUpdate)
            {
                reports.Text(text + WaitFontTimer.GetText + DownloadSpeed.ToText(downloader.www.Downloaded - last));
                last = downloader.www.Downloaded;
            }
        });
    }

    private IEnumerator DownloadSideBySide(DownloadReports reports)
    {
        var total = MissingSize;
        var waiting = new Queue<AssetBundle_File>(_missing);
        var slots = new List<AssetBundle_Download>();
        for (var i = 0; i < AssetBundle_Download.c_MaxFile && waiting.Count > 0; i++)
        {
            slots.Add(new AssetBundle_Download());
            Restart(slots[i], waiting.Dequeue());
        }

        var finished = 0;
        var finishedBytes = 0L;
        var last = 0L;
        while (true)
        {
            yield return null;
            foreach (var slot in slots.Where(s => s.m_state == AssetBundle_Download.eState.Finished))
            {
                finished++;
                finishedBytes += slot.m_loadSize;
                slot.m_loadSize = 0;
                slot.m_state = AssetBundle_Download.eState.Idle;

                // After a failure no new downloads start; running ones may finish.
                if (waiting.Count > 0 && !slots.Exists(s => s.m_state < 0))
                {
                    Restart(slot, waiting.Dequeue());
                }
            }

            var bytes = finishedBytes + slots.Sum(s => s.m_loadSize);
            reports.Progress(total > 0 ? Math.Min(1, (float)bytes / total) : (float)finished / _missing.Count);
            if (WaitFontTimer.IsUpdate && finished < _missing.Count)
            {
                var speed = DownloadSpeed.ToText(bytes - last);
                reports.Text(Message("dl00002", finished + 1, _missing.Count) + WaitFontTimer.GetText + speed);
                last = bytes;
            }

            if (!slots.Exists(s => s.m_state is AssetBundle_Download.eState.Running or AssetBundle_Download.eState.Finished))
            {
                break;
            }
        }

        if (slots.Find(s => s.m_state < 0) is { } failed)
        {
            reports.Failed(failed.m_state switch
            {
                AssetBundle_Download.eState.OpenFailed => Message("dl00006", failed.m_abFile._shortName),
                AssetBundle_Download.eState.Damaged => Message("dl00005", failed.m_abFile._shortName),
                _ => failed.NetworkError ?? "",
            });
            yield break;
        }

        yield return Complete(reports);
    }

    private void Restart(AssetBundle_Download slot, AssetBundle_File file)
    {
        slot.Start(file, _urlTop);
        Run(slot.Dl_Start());
    }

    private IEnumerator Complete(DownloadReports reports)
    {
        _missing.Clear();
        BuiltInAssets.Current.ForgetBundles();
        reports.Success(SuccessText);
        reports.Text(Message("dl00004", _assetBundleFiles.Count, _assetBundleFiles.Count));
        yield return null;
    }
}
