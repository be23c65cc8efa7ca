namespace Quillmoor.ContentBuilder;

/// <summary>
/// One thing to make: files below the output folder, made again only when <paramref name="Fingerprint"/> changes.
/// The first folder of a path is the bundle it belongs to; "resources" holds what the game carries with it.
/// </summary>
/// <param name="Name">What the progress shows, and unique among all jobs.</param>
/// <param name="Outputs">Paths of the files it makes, such as "unit/unit_000001_icon.png".</param>
/// <param name="Fingerprint">Text of everything that decides the result: the recipe and <see cref="SourceFingerprint"/>.</param>
/// <param name="Make">Writes the files; gets the output folder. Runs on any thread.</param>
public sealed record ContentJob(string Name, IReadOnlyList<string> Outputs, string Fingerprint, Action<string> Make)
{
    /// <summary>The game carries it; everything else comes in bundles.</summary>
    public bool IsCarried => Outputs[0].StartsWith("resources/", StringComparison.Ordinal);

    /// <summary>Takes long and needs hundreds of megabytes: such jobs begin first, but only on some of the cores.</summary>
    public bool IsLarge { get; init; }
}

/// <summary>Something that turns recipes under content/ into jobs.</summary>
public interface IContentMaker
{
    IEnumerable<ContentJob> Jobs(ContentFolder content);
}
