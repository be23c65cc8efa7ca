namespace Quillmoor.ContentBuilder;

/// <summary>
/// One build step: writes files below the output folder, and runs again only when <paramref name="Fingerprint"/> changes. The first folder
/// of an output's path is its bundle; "resources" holds the files shipped with the game.
/// </summary>
/// <param name="Name">Shown in the progress; unique among all jobs.</param>
/// <param name="Outputs">Paths of the files it makes, such as "unit/unit_000001_icon.png".</param>
/// <param name="Fingerprint">Everything that the result depends on, as text: the recipe and <see cref="SourceFingerprint"/>.</param>
/// <param name="Make">Writes the files into the given output folder. Runs on any thread.</param>
public sealed record ContentJob(string Name, IReadOnlyList<string> Outputs, string Fingerprint, Action<string> Make)
{
    /// <summary>Whether the files are shipped with the game; all others are downloaded in bundles.</summary>
    public bool IsCarried => Outputs[0].StartsWith("resources/", StringComparison.Ordinal);

    /// <summary>Slow, and needs hundreds of megabytes. Large jobs start straight away, but use only some of the cores.</summary>
    public bool IsLarge { get; init; }
}

/// <summary>Turns recipes in content/ into jobs.</summary>
public interface IContentMaker
{
    IEnumerable<ContentJob> Jobs(ContentFolder content);
}
