using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The catalogue, and which of its bundles are stored locally.</content>
public sealed partial class AssetBundleSystem
{
    /// <summary>
    /// Downloads the catalogue and opens every bundle that is stored and intact; the others count as missing. Calls either success or
    /// failure in the end, exactly once.
    /// </summary>
    public static void CheckAllAssetBundleVersion(Action<string> successAct, Action<string> failedAct, Action<string> progressText) =>
        _instance.Run(_instance.AllCheck(successAct, failedAct, progressText));

    private IEnumerator AllCheck(Action<string>? successAct, Action<string> failedAct, Action<string> progressText)
    {
        ClearAll(cache_only: false);
        progressText(RecordContext.Localized("ダウンロードリストの取得中", "Looking for new data"));
        yield return null;

        var time = AppDateTime.GetNow().ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
        var transfer = Web.Get($"{_urlTop}{BundleCatalogue.FileName}?d={time}");
        yield return Wait.Until(() => transfer.IsDone);
        if (!TryReadCatalogue(transfer, out var catalogue, out var error))
        {
            failedAct(error);
            yield break;
        }

        _revision = catalogue.Revision;
        var packaged = PackagedLines();
        for (var i = 0; i < catalogue.Lines.Count; i++)
        {
            var line = catalogue.Lines[i];
            var file = NewFile(line);
            _assetBundleFiles.Add(line.Name, file);
            var text = M_MESSAGE_MULTI_DICT.GetText("dl00003", i + 1, catalogue.Lines.Count);
            progressText(text + WaitFontTimer.Reset());
            yield return null;

            if (File.Exists(file._fullName))
            {
                yield return OpenBundle(file, file._fullName, file._crc, text, progressText);
            }

            if (file._handle is null)
            {
                // Earlier versions, or a damaged file.
                AssetBundleSystemUtility.CacheDataClear_Filter(file._shortName + ".*");
                if (packaged.GetValueOrDefault(line.Name) is { } own && own.IsSame(line))
                {
                    yield return OpenBundle(file, PackagedFile(own), own.Checksum, text, null);
                }
            }

            if (file._handle is null)
            {
                _missing.Add(file);
            }
        }

        successAct?.Invoke("load list start... " + Clock.FixedStep.ToString(CultureInfo.InvariantCulture));
    }

    private static bool TryReadCatalogue(
        WebTransfer transfer, [NotNullWhen(true)] out BundleCatalogue? catalogue, [NotNullWhen(false)] out string? error)
    {
        catalogue = null;
        error = transfer.IsSuccess ? null : transfer.Outcome;
        if (error is null)
        {
            try
            {
                catalogue = BundleCatalogue.Parse(transfer.Body);
            }
            catch (FormatException malformed)
            {
                error = malformed.Message;
            }
        }

        return error is null;
    }

    /// <summary>The lines of the catalogue that was packaged with the game, by bundle name; empty when there is none.</summary>
    private static Dictionary<string, BundleCatalogue.Line> PackagedLines()
    {
        var path = AssetBundleSystemUtility.GetAssetBandleBootName(BundleCatalogue.FileName);
        if (!File.Exists(path))
        {
            return [];
        }

        try
        {
            return BundleCatalogue.Parse(File.ReadAllBytes(path)).Lines.ToDictionary(l => l.Name);
        }
        catch (Exception error) when (error is FormatException or IOException)
        {
            Log.Error("The packaged catalogue can't be read; everything comes from the server", error);
            return [];
        }
    }

    /// <summary>Of a bundle that was packaged with the game; there are none without a folder for them.</summary>
    private static string PackagedFile(BundleCatalogue.Line line) =>
        AssetBundleSystemUtility.GetAssetBandleBootName(NewFile(line).VersionedName + ".bin")!;

    private static AssetBundle_File NewFile(BundleCatalogue.Line line) => new()
    {
        _fullName = AssetBundleSystemUtility.StoreName(line),
        _shortName = line.Name,
        _verson = line.Version,
        _crc = line.Checksum,
        _size = line.Size,
        _dependStr = line.Dependencies,
    };

    /// <summary>Opens a bundle's file in the background, while the text's dots keep moving.</summary>
    private static IEnumerator OpenBundle(AssetBundle_File file, string path, uint checksum, string baseText, Action<string>? progressText)
    {
        var opening = Bundle.OpenAsync(path, checksum);
        yield return ShowDotsUntil(() => opening.IsCompleted, baseText, progressText);
        file._handle = opening.Result;
    }

    private static IEnumerator ShowDotsUntil(Func<bool> done, string baseText, Action<string>? progressText)
    {
        progressText?.Invoke(baseText + WaitFontTimer.Reset());
        while (!done())
        {
            yield return null;
            if (WaitFontTimer.IsUpdate)
            {
                progressText?.Invoke(baseText + WaitFontTimer.GetText);
            }
        }
    }
}
