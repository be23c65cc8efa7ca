namespace Quillmoor.Workbench;

/// <summary>What a developer adds to a command: name=value, or a name alone.</summary>
internal sealed class DevOptions(IEnumerable<string> given)
{
    private readonly Dictionary<string, string> _given =
        given.Select(o => o.Split('=', 2)).ToDictionary(o => o[0], o => o.ElementAtOrDefault(1) ?? "");

    public IReadOnlyDictionary<string, string> All => _given;

    public string Get(string name, string fallback) => _given.GetValueOrDefault(name, fallback);
}
