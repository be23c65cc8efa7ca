using System.IO.Hashing;
using System.Text;
using Newtonsoft.Json;

namespace Quillmoor.Engine;

/// <summary>
/// Texts by key in one small file that only its owner can read. Writing goes to a side file first, so a crash leaves the old content. A
/// second file holds the same, and takes the place of a first one that is damaged; what can't be read is set aside, never overwritten.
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

    /// <summary>Neither file could be read, so it begins anew.</summary>
    public bool WasDamaged { get; private set; }

    private string Copy => _path + ".copy";

    public string? Get(string key) => _texts.GetValueOrDefault(key);

    public void Set(string key, string text) => _texts[key] = text;

    public void Remove(string key) => _texts.Remove(key);

    /// <summary>Writes everything to the disk at once.</summary>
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

    /// <summary>None when there is no such file, or no longer one that can be trusted.</summary>
    /// <param name="mayBeOld">Files of older builds have neither a copy nor a checksum. In others it can only be missing by damage.</param>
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
                : throw new JsonException("The checksum is another one.");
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
