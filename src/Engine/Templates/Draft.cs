namespace Quillmoor.Engine;

/// <summary>A file that is being expanded; paths in it start at its top node.</summary>
internal sealed class FileScope(string file)
{
    public string File { get; } = file;

    public DraftNode? Top { get; set; }
}

/// <summary>A value as written, with parameters filled in, and the place where it was written.</summary>
internal readonly record struct RawText(string Text, FileScope From, int Line);

/// <summary>A node of a template with all pieces included, before names are resolved to types, members and references.</summary>
internal sealed class DraftNode(string name, DraftNode? parent)
{
    public string Name { get; set; } = name;

    public DraftNode? Parent { get; } = parent;

    public List<DraftNode> Children { get; } = [];

    public List<DraftComponent> Components { get; } = [];

    public Dictionary<string, RawText> Attributes { get; } = [];

    /// <summary>The files in which the node can be found by name: its own, and those that include it as the top of a piece.</summary>
    public List<FileScope> NamedIn { get; } = [];

    /// <summary>The parent for nodes that users of this piece add.</summary>
    public DraftNode? Slot { get; set; }

    public int Index { get; set; }

    public override string ToString() => Parent is null ? Name : $"{Parent}/{Name}";

    public IEnumerable<DraftNode> SelfAndBelow() => Children.SelectMany(c => c.SelfAndBelow()).Prepend(this);

    public DraftNode? Find(string path)
    {
        var node = this;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            node = name switch
            {
                "." => node,
                ".." => node.Parent,
                _ => node.Children.Find(c => c.Name == name),
            };
            if (node is null)
            {
                return null;
            }
        }

        return node;
    }
}

internal sealed class DraftComponent(string type, FileScope from, int line)
{
    public string Type { get; } = type;

    public FileScope From { get; } = from;

    public int Line { get; } = line;

    public DraftValue Fields { get; } = new();

    public int Index { get; set; }

    /// <summary>Null when there is no class of this name.</summary>
    public Type? Class { get; set; }
}

/// <summary>A field's value: a text, nested fields, or items.</summary>
internal sealed class DraftValue
{
    public RawText? Text { get; set; }

    public Dictionary<string, DraftValue> Fields { get; } = [];

    public List<DraftValue>? Items { get; set; }

    /// <summary>Where it was written, for messages.</summary>
    public RawText At => Text ?? (Items ?? Fields.Values.AsEnumerable()).Select(v => v.At).FirstOrDefault();

    /// <summary>The value of a field or nested field: "m_Side.m_Name".</summary>
    public DraftValue Field(string path)
    {
        var value = this;
        foreach (var name in path.Split('.'))
        {
            if (!value.Fields.TryGetValue(name, out var next))
            {
                value.Fields[name] = next = new DraftValue();
            }

            value = next;
        }

        return value;
    }
}
