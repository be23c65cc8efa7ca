using System.Security.Cryptography;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Stands for the code that makes something, so that a better painter repaints without anybody keeping version numbers. Comments count, too:
/// a word changed in one of them has everything of its folder made again.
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
