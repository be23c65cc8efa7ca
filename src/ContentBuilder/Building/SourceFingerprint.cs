using System.Security.Cryptography;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Hashes the source code that makes something, so that a change to the code rebuilds its output without version numbers to maintain.
/// Comments count, too: changing one rebuilds everything that its folder makes.
/// </summary>
public static class SourceFingerprint
{
    /// <param name="folders">Folders of this project, such as "Figures".</param>
    public static string Of(string projectFolder, params string[] folders)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        var files = folders.SelectMany(f => Directory.EnumerateFiles(Path.Combine(projectFolder, f), "*.cs", SearchOption.AllDirectories));
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            hash.AppendData(File.ReadAllBytes(file));
        }

        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
