using Newtonsoft.Json;

namespace Quillmoor.Engine;

/// <summary>
/// Texts by key in one small file that only its owner can read. Writing goes to a side file first, so a crash leaves the old content; a
/// file that can't be read is set aside, never overwritten.
/// </summary>
public sealed class KeyValueStore
{
    private readonly string _path;
    private readonly Dictionary<string, string> _texts;

    public KeyValueStore(string path)
    {
        _path = path;
        _texts = Load();
    }

    /// <summary>The file could not be read, so it begins anew.</summary>
    public bool WasDamaged { get; private set; }

    public string? Get(string key) => _texts.GetValueOrDefault(key);

    public void Set(string key, string text) => _texts[key] = text;

    public void Remove(string key) => _texts.Remove(key);

    /// <summary>Writes everything to the disk at once.</summary>
    public void Flush()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_path))!);
        var side = _path + ".new";
        using (var file = new FileStream(side, OwnerOnly(FileMode.Create)))
        {
            using var writer = new StreamWriter(file);
            writer.Write(JsonConvert.SerializeObject(_texts, Formatting.Indented));
            writer.Flush();
            file.Flush(flushToDisk: true);
        }

        File.Move(side, _path, overwrite: true);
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

    private Dictionary<string, string> Load()
    {
        if (!File.Exists(_path))
        {
            return [];
        }

        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(_path)) ?? throw new JsonException("empty");
        }
        catch (JsonException error)
        {
            WasDamaged = true;
            var aside = $"{_path}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}";
            File.Move(_path, aside, overwrite: true);
            Log.Error($"{_path} can't be read and was kept as {aside}", error);
            return [];
        }
    }
}
