namespace Quillmoor.Workbench;

/// <summary>The options of a command line: name=value, or just a name.</summary>
internal sealed class DevOptions(IEnumerable<string> given)
{
    private readonly Dictionary<string, string> _given =
        given.Select(o => o.Split('=', 2)).ToDictionary(o => o[0], o => o.ElementAtOrDefault(1) ?? "");

    public IReadOnlyDictionary<string, string> All => _given;

    public string Get(string name, string fallback) => _given.GetValueOrDefault(name, fallback);
}
