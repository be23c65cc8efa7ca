using System.Collections.Concurrent;

namespace Quillmoor.Engine;

/// <summary>All templates by name, each read once. Thread-safe, but instances can only be created on the main thread.</summary>
public sealed class TemplateLibrary(ITemplateAssets assets)
{
    /// <summary>The file whose parameters (colours, sizes …) are available in all templates.</summary>
    public const string StyleFile = "Style";

    /// <summary>The parameter in it that names the default click sound.</summary>
    private const string UsualSound = "tapSound";

    private readonly ConcurrentDictionary<string, TemplateFile?> _files = new();
    private readonly ConcurrentDictionary<string, Lazy<Template?>> _templates = new();

    /// <summary>A compiled template, or null. Its errors are logged when it is first read.</summary>
    public Template? Get(string name) => _templates.GetOrAdd(name, n => new Lazy<Template?>(() => ReadAndLog(n))).Value;

    /// <summary>Creates an instance; a missing template is logged.</summary>
    public Node? Create(string name, Node? parent = null)
    {
        if (Get(name) is { } template)
        {
            return template.Create(parent);
        }

        Log.Error($"There is no template {name}.");
        return null;
    }

    /// <summary>Clears the cache, for changed files or unloaded assets.</summary>
    public void Clear()
    {
        _files.Clear();
        _templates.Clear();
    }

    /// <summary>
    /// All errors in a template, including missing assets. Pieces with required parameters are checked where they are used.
    /// </summary>
    public IReadOnlyList<ContentError> Check(string name)
    {
        if (File(name) is not { } file)
        {
            return [new ContentError(name, 0, "There is no such template.")];
        }

        if (IsPiece(name))
        {
            return file.Errors.Where(e => name != StyleFile || e.Line > 0).ToArray();
        }

        return Read(name) is { } template
            ? template.Errors.Concat(template.MissingAssets()).Concat(template.EmptyFields()).Distinct().ToArray()
            : file.Errors;
    }

    /// <summary>Whether a file can only be used within others: it has required parameters, or nothing but parameters.</summary>
    public bool IsPiece(string name) => name == StyleFile || File(name)?.Parameters.Exists(p => p.Default is null) == true;

    private Template? ReadAndLog(string name)
    {
        var template = Read(name);
        foreach (var error in template?.Errors ?? [])
        {
            Log.Error(error.ToString());
        }

        return template;
    }

    private Template? Read(string name)
    {
        if (File(name) is not { } file)
        {
            return null;
        }

        var errors = new List<ContentError>();
        var style = File(StyleFile)?.Parameters.Where(p => p.Default is not null)
            .ToDictionary(p => p.Name, p => new RawText(p.Default!, new FileScope(StyleFile), p.Line)) ?? [];
        var top = new TemplateExpander(File, style, errors).Expand(file) ?? new DraftNode(name, null);
        return new TemplateCompiler(top, style.TryGetValue(UsualSound, out var sound) ? sound : null, errors).Compile(name, assets);
    }

    private TemplateFile? File(string name) =>
        _files.GetOrAdd(name, n => assets.TemplateText(n) is { } text ? TemplateFile.Parse(n, text) : null);
}
