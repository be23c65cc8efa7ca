/*
 * Turns each written field into a FieldPlan, whose FieldValue can later be made for any number of
 * instances. The public Compile matches names to members, then to events. The private Compile
 * chooses by the member's type between items, a record and a single text, and is called again for
 * what lies inside. Names of nodes and components become indexes through paths. A null result
 * drops just that value while the rest is still compiled, and errors collect in the shared list.
 */
namespace Quillmoor.Engine;

/// <summary>Converts the written fields of components to their members' types.</summary>
internal sealed class FieldCompiler(TemplatePaths paths, List<ContentError> errors)
{
    /// <summary>
    /// The component's Class must be resolved before this call, as its members and events are
    /// looked up there.
    /// </summary>
    public FieldPlan[] Compile(DraftNode node, DraftComponent component)
    {
        var plans = new List<FieldPlan>();
        foreach (var (name, draft) in component.Fields.Fields)
        {
            var at = draft.At;
            var file = at.From?.File ?? component.From.File;
            if (Member.Of(component.Class!).TryGetValue(name, out var member))
            {
                if (Compile(member.Type, draft, node) is { } value)
                {
                    plans.Add(new FieldPlan(file, at.Line, value, member));
                }
            }
            else if (component.Class!.GetEvent(name) is { } happening)
            {
                if (CompileCall(happening.EventHandlerType!, at, node) is { } value)
                {
                    plans.Add(new FieldPlan(file, at.Line, value, null, happening));
                }
            }
            else
            {
                errors.Add(new ContentError(file, at.Line, $"{component.Type} has no public field or property {name}."));
            }
        }

        return plans.ToArray();
    }

    private FieldValue? Compile(Type type, DraftValue draft, DraftNode node)
    {
        // Lists are handled before single texts, so that "a, b" is split into items instead of
        // being read as one value.
        if (ItemType(type) is { } element)
        {
            return CompileItems(type, element, draft, node);
        }

        // Nested fields on a type that isn't a record go there too, to get the message that says
        // so.
        if (Member.IsRecord(type) || (draft.Fields.Count > 0 && draft.Text is null))
        {
            return CompileRecord(type, draft, node);
        }

        if (draft.Text is { } text)
        {
            return CompileText(type, text, node);
        }

        Error(draft.At, $"{type.Name} takes one value.");
        return null;
    }

    private FieldValue? CompileText(Type type, RawText value, DraftNode node)
    {
        var text = Outline.Plain(value.Text);
        // This comes before the plain values so that an int? can be emptied as well. For a string,
        // "none" is ordinary text; for an int it is left to PlainValue.
        if (text == "none" && (!type.IsValueType || Nullable.GetUnderlyingType(type) is not null) && type != typeof(string))
        {
            return new ConstantValue(null);
        }

        if (type == typeof(string) && value.Text.StartsWith('@'))
        {
            return new MessageValue(text[1..]);
        }

        if (PlainValue.Is(type))
        {
            if (PlainValue.TryRead(type, value.Text, out var read))
            {
                return new ConstantValue(read);
            }

            Error(value, $"{text} is wrong here; write {PlainValue.Describe(type)}.");
            return null;
        }

        if (type == typeof(Node))
        {
            return paths.FindNode(node, value, text) is { } found ? new NodeValue(found.Index) : null;
        }

        // Interfaces are looked up among the components, so an asset can't fill a member of an
        // interface type.
        if (type.IsSubclassOf(typeof(Component)) || type == typeof(Component) || type.IsInterface)
        {
            return paths.FindComponent(node, value, type) is { } found ? new ComponentValue(found.Index) : null;
        }

        // What is left is taken for an asset's name. It isn't checked here; a wrong name shows
        // only when Problems or Make loads it.
        return type.IsSubclassOf(typeof(Delegate)) ? CompileCall(type, value, node) : new AssetValue(type, text);
    }

    private CallValue? CompileCall(Type type, RawText value, DraftNode node)
    {
        var told = type.GetMethod("Invoke")!.GetParameters();
        // Handler.Bind creates delegates with no argument or one, so longer events are refused.
        // FindCall gets the argument's type, or null if there is none.
        if (told.Length > 1)
        {
            Error(value, $"A call can't be bound to {type.Name}: its event has more than one argument.");
            return null;
        }

        return paths.FindCall(node, value, told.FirstOrDefault()?.ParameterType) is { } call
            ? new CallValue(type, call.Component.Index, call.Method, call.Argument)
            : null;
    }

    private ItemsValue CompileItems(Type type, Type element, DraftValue draft, DraftNode node)
    {
        var items = draft.Items ?? [];
        if (draft.Text is { } line)
        {
            // Items from the text come before those written one by one, and each keeps the text's
            // file and line for messages.
            items = [.. SplitItems(line.Text).Select(text => new DraftValue { Text = line with { Text = text } }), .. items];
        }

        // An item that fails to compile is left out, so the ones after it move up. An item "none"
        // can stay, as a ConstantValue of null.
        var values = items.Select(item => Compile(element, item, node)).OfType<FieldValue>().ToArray();
        return new ItemsValue(element, type.IsArray, values);
    }

    /// <summary>"a, b, Slot_{1..8}": a range in braces expands to several items.</summary>
    internal static IEnumerable<string> SplitItems(string text)
    {
        foreach (var item in Outline.Split(text, ',').Where(i => i.Length > 0))
        {
            var (open, close) = (item.IndexOf('{'), item.IndexOf('}'));
            // In "Slot_{1..8}" open is 5 and close is 10, so "1..8" is tried as a range and each
            // value is put between "Slot_" and the empty rest. Without a closed pair of braces or
            // a valid range the item stays as written. Only the first pair is expanded.
            if (open < 0 || close < open || !TemplateExpander.TryRange(item[(open + 1)..close], out var values))
            {
                yield return item;
                continue;
            }

            foreach (var value in values)
            {
                yield return item[..open] + value + item[(close + 1)..];
            }
        }
    }

    private RecordValue? CompileRecord(Type type, DraftValue draft, DraftNode node)
    {
        if (draft.Text is { } text || draft.Items is not null)
        {
            Error(draft.At, $"{type.Name} is filled field by field.");
            return null;
        }

        if (!Member.IsRecord(type))
        {
            Error(draft.At, $"{type.Name} can't be filled field by field: it isn't marked as a {nameof(TemplateRecordAttribute)}.");
            return null;
        }

        var fields = new List<(Member, FieldValue)>();
        foreach (var (name, value) in draft.Fields)
        {
            if (!Member.Of(type).TryGetValue(name, out var member))
            {
                Error(value.At, $"{type.Name} has no public field or property {name}.");
            }
            else if (Compile(member.Type, value, node) is { } compiled)
            {
                fields.Add((member, compiled));
            }
        }

        return new RecordValue(type, fields);
    }

    public static Type? ItemType(Type type)
    {
        if (type.IsArray)
        {
            return type.GetElementType();
        }

        // Accepts a generic type with one argument that a List of it can be assigned to, since
        // that is what ItemsValue creates: IReadOnlyList<Node> gives Node, while int? and
        // dictionaries give null.
        return type.IsGenericType && type.IsAssignableFrom(typeof(List<>).MakeGenericType(type.GenericTypeArguments[0]))
            && type.GenericTypeArguments.Length == 1 && Nullable.GetUnderlyingType(type) is null
            ? type.GenericTypeArguments[0]
            : null;
    }

    private void Error(RawText value, string text) => errors.Add(new ContentError(value.From?.File ?? "", value.Line, text));
}
