/*
 * Turns each sound recipe into a job that renders all its takes and saves them as Vorbis files.
 * Recipes are read while the caller enumerates Jobs; rendering waits until a job's delegate is run
 * with a folder.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>Makes the short sounds described in content/sounds.</summary>
public sealed class SoundMaker(string projectFolder) : IContentMaker
{
    private const float Quality = 0.45f;

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var code = SourceFingerprint.Of(projectFolder, "Sound");
        foreach (var recipe in Recipes(content))
        {
            var outputs = Enumerable.Range(0, recipe.Takes).Select(recipe.FileOf).ToArray();
            yield return new ContentJob($"sound {recipe.Name}", outputs, code + recipe.Text, folder =>
            {
                for (var take = 0; take < recipe.Takes; take++)
                {
                    // For a loop, Save copies the last 1024 samples to the front, so the rendered
                    // sound must be at least that long.
                    VorbisFile.Save(SoundRenderer.Render(recipe, take), Path.Combine(folder, outputs[take]), Quality, recipe.Loop > 0);
                }
            });
        }
    }

    public static IEnumerable<SoundRecipe> Recipes(ContentFolder content)
        => content.Files("sounds", "*.txt").SelectMany(path => SoundRecipeReader.Read(Path.GetFileName(path), File.ReadAllText(path)));
}
