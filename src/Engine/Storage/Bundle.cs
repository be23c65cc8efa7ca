using System.IO.Compression;
using System.IO.Hashing;

namespace Quillmoor.Engine;

/// <summary>
/// A ZIP archive of files, identified by the CRC-32 of its bytes, so that a truncated, damaged or foreign file is never opened.
/// </summary>
public sealed class Bundle : IFiles, IDisposable
{
    private readonly ZipArchive _archive;
    private readonly Dictionary<string, ZipArchiveEntry> _entries;
    private bool _isClosed;

    private Bundle(ZipArchive archive)
    {
        _archive = archive;
        _entries = archive.Entries.ToDictionary(e => e.FullName, StringComparer.Ordinal);
    }

    /// <summary>Opens a bundle; null when the file is missing, damaged or has another checksum than expected (0 = not compared).</summary>
    public static Bundle? Open(string path, uint checksum = 0)
    {
        try
        {
            if (!File.Exists(path) || (checksum != 0 && ChecksumOf(path) != checksum))
            {
                return null;
            }

            // Clearing the cache may delete the file while it is open.
            return new Bundle(new ZipArchive(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete)));
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Warning($"{path} can't be opened: {error.Message}");
            return null;
        }
    }

    public static Task<Bundle?> OpenAsync(string path, uint checksum = 0) => Background.Run(() => Open(path, checksum));

    public static uint ChecksumOf(string path)
    {
        var hash = new Crc32();
        using var file = File.OpenRead(path);
        hash.Append(file);
        return hash.GetCurrentHashAsUInt32();
    }

    /// <summary>
    /// Packs files. Images and sounds are compressed already and stored as they are; timestamps are fixed so that equal content gives an
    /// equal bundle.
    /// </summary>
    public static void Write(string path, IEnumerable<(string Name, string File)> files)
    {
        using var archive = new ZipArchive(File.Create(path), ZipArchiveMode.Create);
        foreach (var (name, file) in files.OrderBy(f => f.Name, StringComparer.Ordinal))
        {
            var packed = Path.GetExtension(file) is ".png" or ".ogg";
            var entry = archive.CreateEntry(name, packed ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
            entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using var from = File.OpenRead(file);
            using var to = entry.Open();
            from.CopyTo(to);
        }
    }

    public bool Has(string path) => _entries.ContainsKey(path);

    /// <summary>The file's bytes; null when it doesn't exist or the bundle was closed.</summary>
    public byte[]? Read(string path)
    {
        if (!_entries.TryGetValue(path, out var entry))
        {
            return null;
        }

        // All entries share the archive's file position.
        lock (_archive)
        {
            if (_isClosed)
            {
                return null;
            }

            var bytes = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(bytes);
            return bytes;
        }
    }

    public IEnumerable<string> In(string folder) => _entries.Keys.Where(p => Path.GetDirectoryName(p) == folder);

    public void Dispose()
    {
        lock (_archive)
        {
            _isClosed = true;
            _archive.Dispose();
        }
    }
}
