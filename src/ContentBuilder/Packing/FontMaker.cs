namespace Quillmoor.ContentBuilder;

/// <summary>Packs the typeface that the setup has fetched.</summary>
public sealed class FontMaker(string fontFolder) : IContentMaker
{
    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        if (!Directory.Exists(fontFolder))
        {
            throw new DirectoryNotFoundException($"There are no fonts in {fontFolder}; tools/fonts fetches them.");
        }

        foreach (var file in Directory.GetFiles(fontFolder, "*.ttf").Order(StringComparer.Ordinal))
        {
            var output = $"resources/Fonts/{Path.GetFileName(file)}";
            var size = new FileInfo(file).Length;
            yield return new ContentJob(output, [output], $"{size}", made => File.Copy(file, Path.Combine(made, output), overwrite: true));
        }
    }
}
