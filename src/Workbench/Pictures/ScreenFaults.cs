using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Workbench;

/// <summary>Collects visible faults during a tour of the screens, each once, with the stop where it first appeared.</summary>
internal sealed class ScreenFaults : IDisposable
{
    private const int ShownLines = 4;

    private readonly OrderedDictionary<string, string> _faults = [];
    private readonly HashSet<string> _seenWindows = [];

    public ScreenFaults() => Log.Written += Note;

    public string Stop { get; set; } = "start";

    public IReadOnlyList<string> List => [.. _faults.Select(fault => $"{fault.Value}: {fault.Key}")];

    public void Dispose() => Log.Written -= Note;

    /// <param name="fault">Shortened to its first lines, which say what happened and where.</param>
    public void Add(string fault) => _faults.TryAdd(string.Join('\n', fault.Split('\n').Take(ShownLines)), Stop);

    /// <summary>Records the faults of the current screen.</summary>
    public void Look(World world)
    {
        foreach (var misfit in TextFit.Check(world))
        {
            Add(misfit);
        }

        foreach (var label in ShownNodes.Roots(world).SelectMany(ShownNodes.Texts).Where(label => label.Text.Contains("unknown:", StringComparison.Ordinal)))
        {
            Add($"There is no text for \"{label.Text}\" at {label.Node}");
        }

        _seenWindows.UnionWith(world.FindAll<Menu_PopupWindowBase>().Select(window => window.Node.Name));
        _seenWindows.UnionWith(world.FindAll<Battle_ResultBaseWindow>().Select(window => window.Node.Name));
    }

    /// <summary>Call after a whole tour: reports windows that it missed, because they could be broken.</summary>
    public void AddUnseenWindows()
    {
        var templates = BuiltInAssets.Current.Templates;
        Stop = "end";
        foreach (var name in Directory.GetFiles(Path.Combine(Folders.Packaged, "resources", "Templates")).Select(file => Path.GetFileNameWithoutExtension(file)))
        {
            if (!_seenWindows.Contains(name) && !templates.IsPiece(name) && templates.Get(name) is { } template
                && (template.Has<Menu_PopupWindowBase>() || template.Has<Battle_ResultBaseWindow>()))
            {
                Add($"No stop has shown {name}.");
            }
        }
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
        {
            Add(text);
        }
    }
}
