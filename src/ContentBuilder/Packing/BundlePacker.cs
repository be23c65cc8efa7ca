using System.Globalization;
using System.IO.Hashing;
using System.Text;
using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Packs each bundle's folder into the file that the content server serves, and writes the catalogue of bundles. A bundle gets a new
/// version only when its content changed.
/// </summary>
public sealed class BundlePacker(BuildFolder folder, Action<string> report)
{
    /// <param name="jobs">All that made the bundles' files.</param>
    public void Pack(IReadOnlyList<ContentJob> jobs)
    {
        var old = File.Exists(folder.BundleRecord)
            ? JsonConvert.DeserializeObject<PackRecord>(File.ReadAllText(folder.BundleRecord))!
            : new PackRecord(0, []);
        var bundles = Directory.GetDirectories(folder.Made).Where(d => d != folder.Resources).Order(StringComparer.Ordinal)
            .AsParallel().AsOrdered().Select(d => PackBundle(d, old) with { Recipe = RecipeOf(Path.GetFileName(d), jobs) }).ToArray();
        if (bundles.SequenceEqual(old.Bundles) && File.Exists(Path.Combine(folder.Bundles, BundleCatalogue.FileName)))
        {
            return;
        }

        var record = new PackRecord(old.Revision + 1, bundles);
        var lines = bundles.Select(b => string.Create(CultureInfo.InvariantCulture, $"{b.Name},{b.Version},{b.Checksum},{b.Size},,{b.Recipe}\n"));
        File.WriteAllText(
            Path.Combine(folder.Bundles, BundleCatalogue.FileName), $"revision,{record.Revision}\n{string.Concat(lines)}", Encoding.ASCII);
        BuildFolder.WriteRecord(folder.BundleRecord, record);
        var megabytes = bundles.Sum(b => b.Size) / 1024.0 / 1024.0;
        report(string.Create(CultureInfo.InvariantCulture, $"{bundles.Length} bundles, {megabytes:0.0} MB, revision {record.Revision}"));
    }

    private PackedBundle PackBundle(string source, PackRecord old)
    {
        var name = Path.GetFileName(source);
        var files = Directory.GetFiles(source, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(f => (Name: Path.GetRelativePath(source, f).Replace('\\', '/'), File: f)).ToArray();
        var content = ContentOf(files);
        var before = old.Bundles.FirstOrDefault(b => b.Name == name);
        if (before is not null && before.Content == content && File.Exists(PathOf(before)))
        {
            return before;
        }

        var packed = new PackedBundle(name, (before?.Version ?? 0) + 1, content, 0, 0, "");
        Bundle.Write(PathOf(packed), files);
        packed = packed with { Checksum = Bundle.ChecksumOf(PathOf(packed)), Size = new FileInfo(PathOf(packed)).Length };
        if (before is null)
        {
            return packed;
        }

        // Files that were made again often come out the same, and players needn't fetch them again.
        if ((packed.Checksum, packed.Size) == (before.Checksum, before.Size))
        {
            File.Move(PathOf(packed), PathOf(before), overwrite: true);
            return before with { Content = content };
        }

        File.Delete(PathOf(before));
        return packed;
    }

    /// <summary>Stands for what a bundle is made from. That is the same on all machines, unlike the last bits of what they paint.</summary>
    private static string RecipeOf(string bundle, IEnumerable<ContentJob> jobs)
    {
        var prints = jobs.Where(job => job.Outputs.Any(output => output.StartsWith(bundle + "/", StringComparison.Ordinal)))
            .OrderBy(job => job.Name, StringComparer.Ordinal).Select(job => $"{job.Name}\n{job.Fingerprint}\n");
        return Convert.ToHexString(XxHash128.Hash(Encoding.UTF8.GetBytes(string.Concat(prints))));
    }

    private string PathOf(PackedBundle bundle) => Path.Combine(folder.Bundles, $"{bundle.Name}.v{bundle.Version:D5}.bin");

    /// <summary>Hashes only the names, sizes and times of the files, which is enough because only the builder writes them.</summary>
    private static string ContentOf(IEnumerable<(string Name, string File)> files)
    {
        var hash = new XxHash128();
        foreach (var (name, file) in files)
        {
            var info = new FileInfo(file);
            hash.Append(Encoding.UTF8.GetBytes($"{name} {info.Length} {info.LastWriteTimeUtc.Ticks}\n"));
        }

        return Convert.ToHexString(hash.GetCurrentHash());
    }

    private sealed record PackRecord(int Revision, IReadOnlyList<PackedBundle> Bundles);

    private sealed record PackedBundle(string Name, int Version, string Content, uint Checksum, long Size, string Recipe);
}
