using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>Finds the nodes, components and methods that values refer to.</summary>
internal sealed class TemplatePaths(List<ContentError> errors)
{
    /// <summary>
    /// "Window/Title" starts at the top of the file it is written in, "./Icon" and "../Icon" at the node itself, and "~Title" finds the
    /// only node of that name in the file, or else within the pieces it uses.
    /// </summary>
    public DraftNode? FindNode(DraftNode own, RawText value, string path)
    {
        var found = path switch
        {
            "." => own,
            ['.', ..] => own.Find(path),
            ['~', ..] => FindByName(value, path[1..]),
            // Nodes written below a piece may be in its slot.
            _ => value.From.Top?.Find(path) ?? value.From.Top?.Slot?.Find(path),
        };
        if (found is null)
        {
            Error(value, $"There is no node {path}.");
        }

        return found;
    }

    /// <summary>Finds a component by the path of its node; "Path:Class" chooses between several that match.</summary>
    public DraftComponent? FindComponent(DraftNode own, RawText value, Type type)
    {
        var (path, name) = Cut(Outline.Plain(value.Text));
        if (FindNode(own, value, path) is not { } node)
        {
            return null;
        }

        var found = node.Components.Find(c => type.IsAssignableFrom(c.Class) && (name is null || c.Type == name));
        if (found is null)
        {
            Error(value, $"{node} has no {name ?? type.Name}.");
        }

        return found;
    }

    /// <summary>
    /// "Method" or "Method(argument)" of the nearest component that has it, from the node upwards; "Class.Method" if several have it;
    /// "Path:Method" to start at another node.
    /// </summary>
    public (DraftComponent Component, MethodInfo Method, object? Argument)? FindCall(DraftNode own, RawText value, Type? told)
    {
        var text = Outline.Plain(value.Text);
        var open = text.IndexOf('(');
        var argument = open > 0 && text.EndsWith(')') ? text[(open + 1)..^1] : null;
        var (first, second) = Cut(open > 0 ? text[..open] : text);
        var start = second is null ? own : FindNode(own, value, first);
        var names = (second ?? first).Split('.');
        for (var node = start; node is not null; node = node.Parent)
        {
            foreach (var component in node.Components.Where(c => c.Class is not null && (names.Length == 1 || c.Type == names[0])))
            {
                if (FindMethod(component.Class!, names[^1], argument, told) is { } found)
                {
                    return (component, found.Method, found.Argument);
                }
            }
        }

        if (start is not null)
        {
            Error(value, $"No component on {start} or above it has a public method for {text}.");
        }

        return null;
    }

    private static (MethodInfo Method, object? Argument)? FindMethod(Type type, string name, string? argument, Type? told)
    {
        MethodInfo? plain = null;
        foreach (var method in type.GetMethods().Where(m => m.Name == name && m.DeclaringType!.IsSubclassOf(typeof(Component))))
        {
            var parameters = method.GetParameters();
            if (parameters.Length == 0 && argument is null)
            {
                plain = method;
            }
            else if (parameters.Length == 1 && argument is null && told is not null && parameters[0].ParameterType.IsAssignableFrom(told))
            {
                return (method, null);
            }
            else if (parameters.Length == 1 && argument is not null && PlainValue.Is(parameters[0].ParameterType)
                && PlainValue.TryRead(parameters[0].ParameterType, argument, out var read))
            {
                return (method, read);
            }
        }

        return plain is null ? null : (plain, null);
    }

    private static (string First, string? Second) Cut(string text)
    {
        var colon = text.IndexOf(':');
        return colon < 0 ? (text, null) : (text[..colon], text[(colon + 1)..]);
    }

    private DraftNode? FindByName(RawText value, string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        var named = value.From.Top?.SelfAndBelow().Where(n => n.Name == name).ToList() ?? [];
        if (named.Exists(n => n.NamedIn.Contains(value.From)))
        {
            named.RemoveAll(n => !n.NamedIn.Contains(value.From));
        }

        if (named.Count > 1)
        {
            Error(value, $"Several nodes are named {name}; write the path.");
        }

        return named.Count == 0 ? null : slash < 0 ? named[0] : named[0].Find(path[slash..]);
    }

    private void Error(RawText value, string text) => errors.Add(new ContentError(value.From.File, value.Line, text));
}
