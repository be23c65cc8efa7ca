using System.Collections;

namespace Quillmoor.Game;

/// <content>The check and the download in one, for scenes outside the normal start.</content>
public sealed partial class AssetBundleSystem
{
    /// <summary>
    /// Checks the catalogue and then, whatever the outcome, downloads the missing bundles one by one. Without a catalogue none are missing,
    /// so the check's failure is followed by a success.
    /// </summary>
    public static void CheckAndDownloadAllAssetBundleVersion(DownloadReports reports) => _instance.Run(_instance.CheckAndDownload(reports));

    private IEnumerator CheckAndDownload(DownloadReports reports)
    {
        yield return AllCheck(null, reports.Failed, reports.Text);
        yield return AllDownload(multi: false, reports);
    }
}
