using Newtonsoft.Json;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The folder build/content: "made" holds the built files, by bundle; "bundles" the packed files that the content server serves. Kept
/// between builds, so that only changes are rebuilt.
/// </summary>
public sealed class BuildFolder(string root)
{
    public string Made { get; } = Directory.CreateDirectory(Path.Combine(root, "made")).FullName;

    public string Bundles { get; } = Directory.CreateDirectory(Path.Combine(root, "bundles")).FullName;

    /// <summary>The files shipped with the game.</summary>
    public string Resources => Path.Combine(Made, "resources");

    /// <summary>The outputs and fingerprints of earlier builds.</summary>
    public string JobRecord { get; } = Path.Combine(root, "jobs.json");

    public string BundleRecord { get; } = Path.Combine(root, "bundles.json");

    /// <summary>Writes to a temporary file first: a half-written record would break every later build.</summary>
    public static void WriteRecord(string path, object record)
    {
        var fresh = path + ".new";
        File.WriteAllText(fresh, JsonConvert.SerializeObject(record, Formatting.Indented));
        File.Move(fresh, path, overwrite: true);
    }
}
