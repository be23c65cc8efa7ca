using Newtonsoft.Json;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The folder build/content: "made" holds everything that was made, by bundle; "bundles" what the content server serves. Kept between
/// builds, so that only what changed is made again.
/// </summary>
public sealed class BuildFolder(string root)
{
    public string Made { get; } = Directory.CreateDirectory(Path.Combine(root, "made")).FullName;

    public string Bundles { get; } = Directory.CreateDirectory(Path.Combine(root, "bundles")).FullName;

    /// <summary>What the game carries with it.</summary>
    public string Resources => Path.Combine(Made, "resources");

    /// <summary>What earlier builds have made, and from what.</summary>
    public string JobRecord { get; } = Path.Combine(root, "jobs.json");

    public string BundleRecord { get; } = Path.Combine(root, "bundles.json");

    /// <summary>Under another name first: half a record would stop every later build.</summary>
    public static void WriteRecord(string path, object record)
    {
        var fresh = path + ".new";
        File.WriteAllText(fresh, JsonConvert.SerializeObject(record, Formatting.Indented));
        File.Move(fresh, path, overwrite: true);
    }
}
