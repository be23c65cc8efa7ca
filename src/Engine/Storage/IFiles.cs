namespace Quillmoor.Engine;

/// <summary>Read-only files by slash path, in a folder or a bundle. Thread-safe.</summary>
public interface IFiles
{
    bool Has(string path);

    /// <summary>The file's bytes, or null when it doesn't exist.</summary>
    byte[]? Read(string path);

    /// <summary>Paths of the files directly in a folder.</summary>
    IEnumerable<string> In(string folder);
}

/// <summary>The files below a folder. Paths can't leave it.</summary>
public sealed class FolderFiles(string root) : IFiles
{
    private readonly string _root = Path.GetFullPath(root) + Path.DirectorySeparatorChar;

    public bool Has(string path) => Full(path) is { } full && File.Exists(full);

    public byte[]? Read(string path) => Full(path) is { } full && File.Exists(full) ? File.ReadAllBytes(full) : null;

    public IEnumerable<string> In(string folder) => Full(folder) is { } full && Directory.Exists(full)
        ? Directory.EnumerateFiles(full).Select(f => Path.GetRelativePath(_root, f).Replace('\\', '/')).Order(StringComparer.Ordinal)
        : [];

    private string? Full(string path)
    {
        var full = Path.GetFullPath(Path.Combine(_root, path));
        return full.StartsWith(_root, StringComparison.Ordinal) ? full : null;
    }
}
