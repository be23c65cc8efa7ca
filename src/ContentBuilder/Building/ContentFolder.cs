namespace Quillmoor.ContentBuilder;

/// <summary>The folder content/ with the hand-written sources.</summary>
public sealed class ContentFolder(string root)
{
    public string Root { get; } = root;

    public IEnumerable<string> Files(string folder, string pattern)
    {
        var path = Path.Combine(Root, folder);
        return Directory.Exists(path)
            ? Directory.EnumerateFiles(path, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            : [];
    }

    public string ReadText(string path) => File.ReadAllText(Path.Combine(Root, path));
}
