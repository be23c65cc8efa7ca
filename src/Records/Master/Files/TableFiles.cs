using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using YamlDotNet.Core;
using YamlDotNet.RepresentationModel;

namespace Quillmoor.Records;

/// <summary>
/// Reads the hand-written files in content/tables and content/texts. The READMEs there describe the format. All errors are collected in
/// <see cref="Faults"/>, so that authors see all of them at once.
/// </summary>
public sealed class TableFiles
{
    /// <summary>The texts that are packaged with the game.</summary>
    public const string SystemMessages = "M_MESSAGE_SYSTEM";

    /// <summary>The texts that the server sends.</summary>
    public const string ServerMessages = "M_MESSAGE_UI";

    private readonly string _content;
    private readonly List<string> _faults = [];

    private TableFiles(string content)
    {
        _content = content;
        foreach (var file in FilesBelow("tables"))
        {
            Read(file, nodes => AddRows(TableOf(file), nodes, file));
        }

        foreach (var file in FilesBelow("texts"))
        {
            Read(file, nodes => AddMessages(file == Path.Combine("texts", "system.yaml") ? SystemMessages : ServerMessages, nodes, file));
        }
    }

    /// <summary>The rows of each table by its name, in the format that the server sends.</summary>
    public JObject Tables { get; } = [];

    /// <summary>One line for each error: file, line and message.</summary>
    public IReadOnlyList<string> Faults => _faults;

    /// <param name="contentFolder">The folder content/ itself.</param>
    public static TableFiles Read(string contentFolder) => new(contentFolder);

    /// <summary>A table's rows as records; empty when there is no such table.</summary>
    public List<TRow> Rows<TRow>(string table) => JsonHelper.ListFromJson<TRow>(Tables[table]?.ToString());

    private IEnumerable<string> FilesBelow(string folder)
    {
        var path = Path.Combine(_content, folder);
        return Directory.Exists(path)
            ? Directory.EnumerateFiles(path, "*.yaml", SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(_content, file))
                .Order(StringComparer.Ordinal)
            : [];
    }

    /// <summary>A table is either one file or a folder of files that are merged.</summary>
    private static string TableOf(string file) => Path.GetFileNameWithoutExtension(file.Split(Path.DirectorySeparatorChar)[1]);

    private void Read(string file, Action<YamlNode> take)
    {
        try
        {
            using var text = File.OpenText(Path.Combine(_content, file));
            var yaml = new YamlStream();
            yaml.Load(text);
            if (yaml.Documents.Count > 0)
            {
                take(yaml.Documents[0].RootNode);
            }
        }
        catch (YamlException error)
        {
            _faults.Add($"{file}:{error.Start.Line}: {error.Message}");
        }
    }

    private void AddRows(string table, YamlNode root, string file)
    {
        var reader = new RowReader((line, fault) => _faults.Add($"{file}:{line}: {fault}"));
        if (RowReader.TypeOf(table) is not { } type)
        {
            _faults.Add($"{file}:1: there is no table {table}");
        }
        else if (root is YamlSequenceNode rows)
        {
            RowsOf(table).Merge(reader.ReadRows(rows, type));
        }
        else
        {
            Tables[table] = reader.Read(root, type, table);
        }
    }

    private void AddMessages(string table, YamlNode root, string file)
    {
        if (root is not YamlMappingNode messages)
        {
            _faults.Add($"{file}:{root.Start.Line}: expected labels with their texts");
            return;
        }

        foreach (var (label, texts) in messages.Children)
        {
            if (texts is not YamlMappingNode { Children.Count: 2 } pair
                || !pair.Children.TryGetValue("JP", out var japanese)
                || !pair.Children.TryGetValue("EN", out var english))
            {
                _faults.Add($"{file}:{label.Start.Line}: {label} needs the texts JP and EN");
                continue;
            }

            if (!Placeholders(japanese).SetEquals(Placeholders(english)))
            {
                _faults.Add($"{file}:{label.Start.Line}: {label} doesn't fill in the same values in both languages");
            }

            RowsOf(table).Add(new JObject
            {
                [nameof(M_MESSAGE_MULTI.m_Label)] = label.ToString(),
                [nameof(M_MESSAGE_MULTI.m_Text_JP)] = japanese.ToString(),
                [nameof(M_MESSAGE_MULTI.m_Text_EN)] = english.ToString()
            });
        }
    }

    private static HashSet<string> Placeholders(YamlNode text) =>
        [.. Regex.Matches(text.ToString(), @"\{(\d+)").Select(match => match.Groups[1].Value)];

    private JArray RowsOf(string table)
    {
        if (Tables[table] is not JArray rows)
        {
            Tables[table] = rows = [];
        }

        return rows;
    }
}
