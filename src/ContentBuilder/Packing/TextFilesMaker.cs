namespace Quillmoor.ContentBuilder;

/// <summary>
/// Copies templates and animators unchanged into the game's resources, without subfolders; those below an "effect" folder go into the
/// bundle of that name.
/// </summary>
public sealed class TextFilesMaker : IContentMaker
{
    private const string EffectFolder = "effect";

    public IEnumerable<ContentJob> Jobs(ContentFolder content) =>
        Copies(content, "templates", "*.template", "resources/Templates")
            .Concat(Copies(content, "animations", "*.animator", "resources/Animators"));

    private static IEnumerable<ContentJob> Copies(ContentFolder content, string folder, string pattern, string target)
    {
        foreach (var file in content.Files(folder, pattern))
        {
            var isEffect = Path.GetRelativePath(Path.Combine(content.Root, folder), file)
                .StartsWith(EffectFolder + "/", StringComparison.Ordinal);
            var output = $"{(isEffect ? EffectFolder : target)}/{Path.GetFileName(file)}";
            var text = File.ReadAllText(file);
            yield return new ContentJob(output, [output], text, made => File.WriteAllText(Path.Combine(made, output), text));
        }
    }
}
