using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Finds errors that would otherwise only show in the running game: missing names, references and texts.</summary>
public sealed class ContentCheck(ContentFolder content, BuildFolder folder, TableFiles tables)
{
    /// <summary>One line for each fault, with file and line.</summary>
    public IReadOnlyList<string> Run()
    {
        var effects = Names(Path.Combine(folder.Made, "effect"), "*.template").ToHashSet();
        var faults = new TableCheck(tables, effects).Run();
        string[] messages = [.. M_MESSAGE_MULTI_DICT.System.GetDictionary().Keys, .. M_MESSAGE_MULTI_DICT.UI.GetDictionary().Keys];
        TemplateTypes.Register(typeof(AppManager).Assembly);
        var assets = new BuiltInAssets(new FolderFiles(folder.Resources), BundleFolder);
        var templates = Names(Path.Combine(folder.Resources, "Templates"), "*.template")
            .Concat(effects.Order(StringComparer.Ordinal).Select(n => "effect/" + n));
        return faults
            .Concat(new AssetNameCheck(folder, tables).Run())
            .Concat(new CodeNameCheck(folder, messages).Run())
            .Concat(new MotionCheck(new FigureBook(content)).Run())
            .Concat(Sorted(new TemplateCheck(assets.Templates).Run(templates)))
            .ToArray();
    }

    /// <summary>Replaces the built files by their sources in content/, so that editors can open them, and sorts by file and line.</summary>
    private IEnumerable<string> Sorted(IEnumerable<ContentError> errors)
    {
        var files = content.Files("", "*.template").Concat(content.Files("", "*.animator"))
            .ToLookup(f => Path.GetFileName(f), f => "content/" + Path.GetRelativePath(content.Root, f));
        return errors.Select(e => e with { File = files[FileName(e.File)].FirstOrDefault(e.File) })
            .OrderBy(e => e.File, StringComparer.Ordinal)
            .ThenBy(e => e.Line)
            .Select(e => e.ToString());
    }

    private static string FileName(string name) => Path.GetFileName(Path.HasExtension(name) ? name : name + ".template");

    private static IEnumerable<string> Names(string path, string pattern) => Directory.Exists(path)
        ? Directory.GetFiles(path, pattern).Select(f => Path.GetFileNameWithoutExtension(f)).Order(StringComparer.Ordinal)
        : [];

    private FolderFiles? BundleFolder(string name)
    {
        var path = Path.Combine(folder.Made, name);
        return Directory.Exists(path) ? new FolderFiles(path) : null;
    }
}
