namespace Quillmoor.Engine;

/// <summary>Expands a template: includes the pieces that it uses and fills in their parameters.</summary>
internal sealed partial class TemplateExpander(
    Func<string, TemplateFile?> files, IReadOnlyDictionary<string, RawText> style, List<ContentError> errors)
{
    private readonly Stack<string> _open = new();

    public DraftNode? Expand(TemplateFile file) => Expand(file, new Dictionary<string, RawText>(style), null, null);

    private DraftNode? Expand(TemplateFile file, Dictionary<string, RawText> given, DraftNode? parent, string? name)
    {
        errors.AddRange(file.Errors.Except(errors));
        var context = new Context(new FileScope(file.Name), given);
        foreach (var (parameter, text, line) in file.Parameters)
        {
            if (!given.ContainsKey(parameter))
            {
                given[parameter] = Fill(text ?? "", line, context) ?? new RawText("", context.File, line);
            }
        }

        if (file.Top is not { } top)
        {
            errors.Add(new ContentError(file.Name, 0, "The template is empty."));
            return null;
        }

        if (_open.Contains(file.Name))
        {
            errors.Add(new ContentError(file.Name, top.Number, "The template uses itself."));
            return null;
        }

        _open.Push(file.Name);
        var node = AddNode(top, parent, context, name);
        _open.Pop();
        return node;
    }

    private DraftNode? AddNode(OutlineLine line, DraftNode? parent, Context context, string? name = null)
    {
        if (IsKeyword(line, "use"))
        {
            return Use(line, parent, context, name);
        }

        if (line.Words[0].IsPair)
        {
            Error(line, context, "A node's line begins with its name.");
            return null;
        }

        if (!IsWanted(line, context))
        {
            return null;
        }

        var node = new DraftNode(name ?? FillName(line.Words[0].Name, line, context), parent);
        Enter(node, context);
        SetAttributes(node, line.Words.Skip(1), line, context);
        AddBelow(node, line.Below, context, adjusts: false);
        return node;
    }

    private DraftNode? Use(OutlineLine line, DraftNode? parent, Context context, string? name)
    {
        var words = line.Words.Skip(1).Take(2).TakeWhile(w => !w.IsPair).Select(w => w.Name).ToArray();
        if (words.Length == 0)
        {
            Error(line, context, "Write: use PIECE NAME parameter=value …");
            return null;
        }

        var piece = FillName(words[0], line, context);
        if (files(piece) is not { } file)
        {
            Error(line, context, $"There is no template {piece}.");
            return null;
        }

        if (!IsWanted(line, context))
        {
            return null;
        }

        var given = new Dictionary<string, RawText>(style);
        var attributes = new List<OutlineWord>();
        foreach (var word in line.Words.Skip(1 + words.Length))
        {
            if (!file.Parameters.Exists(p => p.Name == word.Name))
            {
                attributes.Add(word);
            }
            else if (Fill(word.Value ?? "true", line.Number, context) is { } value)
            {
                given[word.Name] = value;
            }
        }

        foreach (var missing in file.Parameters.Where(p => p.Default is null && !given.ContainsKey(p.Name)))
        {
            Error(line, context, $"{piece} needs {missing.Name}=…");
        }

        name ??= words.Length > 1 ? FillName(words[1], line, context) : null;
        if (Expand(file, given, parent, name) is not { } node)
        {
            return null;
        }

        node.NamedIn.Add(context.File);
        context.File.Top ??= node;
        SetAttributes(node, attributes, line, context);
        AddBelow(node, line.Below, context, adjusts: true);
        return node;
    }

    /// <summary>Registers the node before anything below it is read.</summary>
    private static void Enter(DraftNode node, Context context)
    {
        node.NamedIn.Add(context.File);
        context.File.Top ??= node;
        node.Parent?.Children.Add(node);
    }

    private void AddBelow(DraftNode node, IEnumerable<OutlineLine> lines, Context context, bool adjusts)
    {
        foreach (var line in lines)
        {
            if (line.Text[0] == '+')
            {
                AddComponent(node, line, context, adjusts);
            }
            else if (IsKeyword(line, "set"))
            {
                Adjust(node, line, context);
            }
            else if (IsKeyword(line, "repeat"))
            {
                Repeat(node, line, context, adjusts);
            }
            else if (AddNode(line, adjusts ? node.Slot ?? node : node, context) is { } child && child.Attributes.Remove("slot"))
            {
                OfferSlot(child, context.File);
            }
        }
    }

    /// <summary>A file's own slot takes precedence over the slots of pieces in it.</summary>
    private static void OfferSlot(DraftNode slot, FileScope file)
    {
        var isOwn = true;
        for (var above = slot.Parent; above is not null; above = above.Parent)
        {
            above.Slot = isOwn ? slot : above.Slot ?? slot;
            isOwn &= above != file.Top;
        }
    }

    private void Adjust(DraftNode node, OutlineLine line, Context context)
    {
        if (!IsWanted(line, context))
        {
            return;
        }

        var path = line.Words.Count > 1 ? FillName(line.Words[1].Name, line, context) : "";
        if (path.Length == 0 || node.Find(path) is not { } found)
        {
            Error(line, context, $"There is no {path} below {node} to set.");
            return;
        }

        SetAttributes(found, line.Words.Skip(2), line, context);
        AddBelow(found, line.Below, context, adjusts: true);
    }

    private void Repeat(DraftNode node, OutlineLine line, Context context, bool adjusts)
    {
        var word = line.Words.Count == 2 ? line.Words[1] : default;
        var range = word.Value is null ? null : Fill(word.Value, line.Number, context);
        if (range is null || !TryRange(range.Value.Text, out var values))
        {
            Error(line, context, "Write: repeat i=1..10");
            return;
        }

        foreach (var value in values)
        {
            var parameters = new Dictionary<string, RawText>(context.Parameters)
            {
                [word.Name] = new RawText(value, context.File, line.Number),
            };
            AddBelow(node, line.Below, context with { Parameters = parameters }, adjusts);
        }
    }

    private void AddComponent(DraftNode node, OutlineLine line, Context context, bool adjusts)
    {
        // "+Picture" and "+ Picture" are both allowed.
        var joined = line.Words[0].Name.Length > 1;
        if (!joined && (line.Words.Count < 2 || line.Words[1].IsPair))
        {
            Error(line, context, "A component's class is missing behind +.");
            return;
        }

        if (!IsWanted(line, context))
        {
            return;
        }

        var type = FillName(joined ? line.Words[0].Name[1..] : line.Words[1].Name, line, context);
        var component = adjusts ? node.Components.Find(c => c.Type == type) : null;
        if (component is null)
        {
            component = new DraftComponent(type, context.File, line.Number);
            node.Components.Add(component);
        }

        ReadFields(component.Fields, line, joined ? 1 : 2, context);
    }

    private void ReadFields(DraftValue target, OutlineLine line, int skip, Context context)
    {
        foreach (var word in line.Words.Skip(skip).Where(w => w.Name != "if"))
        {
            if (Fill(word.Value ?? "true", line.Number, context) is { } value)
            {
                target.Field(word.Name).Text = value;
            }
        }

        List<DraftValue>? items = null;
        foreach (var below in line.Below)
        {
            if (below.Words[0] is { Name: "-", IsPair: false })
            {
                target.Items = items ??= [];
                var item = new DraftValue();
                items.Add(item);
                if (below.Words.Count == 2 && !below.Words[1].IsPair)
                {
                    item.Text = Fill(below.Text[1..].Trim(), below.Number, context);
                }
                else
                {
                    ReadFields(item, below, 1, context);
                }
            }
            else if (below.Below.Count > 0 && below.Words.Count == 1 && !below.Words[0].IsPair)
            {
                ReadFields(target.Field(below.Words[0].Name), below, 1, context);
            }
            else
            {
                ReadFields(target, below, 0, context);
            }
        }
    }

    private void SetAttributes(DraftNode node, IEnumerable<OutlineWord> words, OutlineLine line, Context context)
    {
        foreach (var word in words.Where(w => w.Name != "if"))
        {
            if (Fill(word.Value ?? "true", line.Number, context) is { } value)
            {
                node.Attributes[word.Name] = value;
            }
        }
    }

    private void Error(OutlineLine line, Context context, string text) =>
        errors.Add(new ContentError(context.File.File, line.Number, text));

    private static bool IsKeyword(OutlineLine line, string keyword) =>
        line.Text.StartsWith(keyword, StringComparison.Ordinal) && line.Words[0] is { IsPair: false } word && word.Name == keyword;

    private sealed record Context(FileScope File, Dictionary<string, RawText> Parameters);
}
