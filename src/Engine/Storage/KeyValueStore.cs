using System.IO.Hashing;
using System.Text;
using Newtonsoft.Json;

namespace Quillmoor.Engine;

/// <summary>
/// Strings by key in a small file that only its owner can read. It is written to a temporary file first, so a crash keeps the old content.
/// A copy replaces the file if it gets damaged; unreadable files are renamed, never overwritten.
/// </summary>
public sealed class KeyValueStore
{
    private const string Checksum = "checksum";

    private readonly string _path;
    private readonly Dictionary<string, string> _texts;

    public KeyValueStore(string path)
    {
        _path = path;
        _texts = Load(path, mayBeOld: !File.Exists(Copy)) ?? Load(Copy, mayBeOld: false) ?? [];
        WasDamaged &= _texts.Count == 0;
    }

    /// <summary>Whether neither file could be read, so that the store started empty.</summary>
    public bool WasDamaged { get; private set; }

    private string Copy => _path + ".copy";

    public string? Get(string key) => _texts.GetValueOrDefault(key);

    public void Set(string key, string text) => _texts[key] = text;

    public void Remove(string key) => _texts.Remove(key);

    /// <summary>Writes everything to disk immediately.</summary>
    public void Flush()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_path))!);
        var text = JsonConvert.SerializeObject(new Dictionary<string, string>(_texts) { [Checksum] = ChecksumOf(_texts) }, Formatting.Indented);
        Write(_path, text, toDisk: true);
        Write(Copy, text, toDisk: false);
    }

    private static void Write(string path, string text, bool toDisk)
    {
        var side = path + ".new";
        using (var file = new FileStream(side, OwnerOnly(FileMode.Create)))
        {
            using var writer = new StreamWriter(file);
            writer.Write(text);
            writer.Flush();
            file.Flush(toDisk);
        }

        File.Move(side, path, overwrite: true);
    }

    private static string ChecksumOf(Dictionary<string, string> texts)
    {
        var all = string.Join('\n', texts.OrderBy(entry => entry.Key, StringComparer.Ordinal).Select(entry => $"{entry.Key}={entry.Value}"));
        return Convert.ToHexString(XxHash128.Hash(Encoding.UTF8.GetBytes(all)));
    }

    private static FileStreamOptions OwnerOnly(FileMode mode)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        return options;
    }

    /// <summary>Null when the file is missing or damaged.</summary>
    /// <param name="mayBeOld">Whether a missing checksum is valid: files of older builds have neither a checksum nor a copy.</param>
    private Dictionary<string, string>? Load(string path, bool mayBeOld)
    {
        if (!File.Exists(path))
        {
            return null;
        }

        try
        {
            var texts = JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(path)) ?? throw new JsonException("empty");
            return (texts.Remove(Checksum, out var checksum) ? checksum == ChecksumOf(texts) : mayBeOld)
                ? texts
                : throw new JsonException("The checksum doesn't match.");
        }
        catch (JsonException error)
        {
            WasDamaged = true;
            var aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}";
            File.Move(path, aside, overwrite: true);
            Log.Error($"{path} can't be read and was kept as {aside}", error);
            return null;
        }
    }
}
