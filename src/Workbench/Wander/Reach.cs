/*
 * Keeps counts by name, for windows and controls alike, and compares them with the names that the
 * templates offer. A run adds to its own counts only; Share writes them to its file and reads the
 * other files anew. CountOf adds both, so what others did is known as of the last Share.
 */
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Workbench;

/// <summary>
/// Counts how often windows were seen and controls used, so that the next road explores new ones. Parallel runs share their counts through
/// a folder, with one file each.
/// </summary>
internal sealed class Reach
{
    private const string Extension = ".reached";

    private readonly string? _folder;
    /// <summary>
    /// A new GUID for each instance keeps parallel runs from writing to the same file.
    /// </summary>
    private readonly string _own = Guid.NewGuid() + Extension;
    private readonly Dictionary<string, int> _counts = [];
    /// <summary>
    /// Kept apart from the own counts, as otherwise each run would write the others' counts as its
    /// own and the sums would swell.
    /// </summary>
    private readonly Dictionary<string, int> _others = [];

    public Reach(string folder)
    {
        _folder = folder;
        Share();
    }

    /// <summary>The template names of all windows for players.</summary>
    public static IReadOnlyList<string> Windows => field ??= [.. PlayersTemplates.Where(IsWindow).Select(template => template.Name)];

    /// <summary>The calls of all controls in these windows and in the scenes.</summary>
    public static IReadOnlyList<string> Controls => field ??=
        [.. PlayersTemplates.Where(template => IsWindow(template) || template.Has<IScenePopups>()).SelectMany(template => template.Calls)
            .Where(call => !call.Contains("Develop") && !call.Contains("Debug")).Distinct()];

    /// <summary>
    /// The names come from the files on disk, without those directly in a "devtools" folder and
    /// without pieces. Names for which the library returns no template drop out in OfType.
    /// </summary>
    private static IEnumerable<Template> PlayersTemplates
    {
        get
        {
            var library = BuiltInAssets.Current.Templates;
            var content = Path.Combine(Folders.Content, "templates");
            return Directory.GetFiles(content, "*.template", SearchOption.AllDirectories)
                .Where(file => Path.GetFileName(Path.GetDirectoryName(file)) != "devtools")
                .Select(file => Path.GetFileNameWithoutExtension(file)).Where(name => !library.IsPiece(name)).Select(library.Get).OfType<Template>();
        }
    }

    public int CountOf(string what) => _counts.GetValueOrDefault(what) + _others.GetValueOrDefault(what);

    public void Count(string what) => _counts[what] = _counts.GetValueOrDefault(what) + 1;

    /// <summary>Writes this run's counts and reads those of the others.</summary>
    public void Share()
    {
        if (_folder is null)
        {
            return;
        }

        // Replaces the whole file with the totals so far, one per line, such as "3 Shop".
        File.WriteAllLines(Path.Combine(_folder, _own), _counts.Select(entry => $"{entry.Value} {entry.Key}"));
        // The files hold totals, not additions, so adding them to the previous sums would count
        // them twice.
        _others.Clear();
        foreach (var file in Directory.GetFiles(_folder, "*" + Extension).Where(file => Path.GetFileName(file) != _own))
        {
            // Splits at the first space only, so names may contain spaces themselves. Lines
            // without a space are skipped.
            foreach (var entry in File.ReadLines(file).Select(line => line.Split(' ', 2)).Where(entry => entry.Length == 2))
            {
                _others[entry[1]] = _others.GetValueOrDefault(entry[1]) + int.Parse(entry[0], CultureInfo.InvariantCulture);
            }
        }
    }

    public string Report()
    {
        // Lists what neither this run nor the others have counted; the numbers reached are the
        // totals minus these.
        var (windows, controls) = (Windows.Where(IsNew).ToList(), Controls.Where(IsNew).ToList());
        return $"""
            Reached {Windows.Count - windows.Count} of {Windows.Count} windows and {Controls.Count - controls.Count} of {Controls.Count} controls.
            Windows never seen: {string.Join(", ", windows)}
            Controls never used: {string.Join(", ", controls)}
            """;
    }

    private bool IsNew(string what) => CountOf(what) == 0;

    private static bool IsWindow(Template template) => template.Has<Menu_PopupWindowBase>() || template.Has<Battle_ResultBaseWindow>();
}
