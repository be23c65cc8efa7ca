using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A template with all names resolved to types, members and nodes, so that creating an instance is fast.</summary>
public sealed class Template
{
    private readonly ITemplateAssets _assets;
    private readonly NodePlan[] _nodes;
    private readonly ComponentPlan[] _components;
    private readonly TapPlan[] _taps;

    internal Template(
        string name,
        ITemplateAssets assets,
        NodePlan[] nodes,
        ComponentPlan[] components,
        TapPlan[] taps,
        IReadOnlyList<ContentError> errors)
    {
        (Name, _assets, _nodes, _components, _taps, Errors) = (name, assets, nodes, components, taps, errors);
    }

    public string Name { get; }

    /// <summary>Errors in the template itself; the rest of it works.</summary>
    public IReadOnlyList<ContentError> Errors { get; }

    /// <summary>Whether it contains a component of a type.</summary>
    public bool Has<T>() => _components.Any(c => typeof(T).IsAssignableFrom(c.Type));

    /// <summary>The calls made by clicks, named as in <see cref="Taps.Calls"/>.</summary>
    public IEnumerable<string> Calls => _taps
        .Where(tap => tap.Kind == PointerEventKind.Click)
        .Select(tap => Handler.NameOf(_components[tap.Component].Type, tap.Method, tap.Argument));

    /// <summary>
    /// Creates the nodes below a parent, or at the top of the active scene. All references are set before the first creation hook runs, and
    /// all hooks have run when this returns.
    /// </summary>
    public Node Create(Node? parent = null) => (parent?.World ?? World.Current).Build(() => Make(parent));

    /// <summary>Loads all images and sounds it uses, on any thread, so that creating it is fast.</summary>
    public void ReadAssets() => _ = MissingAssets().Count();

    /// <summary>Assets that the template names but don't exist.</summary>
    public IEnumerable<ContentError> MissingAssets() =>
        from component in _components
        from field in component.Fields
        from problem in field.Value.Problems(_assets)
        select new ContentError(field.File, field.Line, problem);

    /// <summary>Required nodes and components that the template leaves empty.</summary>
    internal IEnumerable<ContentError> EmptyFields() =>
        from component in _components
        from field in EmptyField.Of(component)
        select new ContentError(component.File, component.Line, $"{field} of {component.Type.Name}{In(component.File)} isn't set.");

    /// <summary>Names the template in errors of a piece, because other users of the piece may set the field.</summary>
    private string In(string file) => file == Name ? "" : $" in {Name}";

    private Node Make(Node? parent)
    {
        var nodes = new Node[_nodes.Length];
        var components = new Component[_components.Length];
        var next = 0;
        for (var i = 0; i < nodes.Length; i++)
        {
            var plan = _nodes[i];
            nodes[i] = plan.Make(i == 0 ? parent : nodes[plan.Parent]);
            for (; next < components.Length && _components[next].Node == i; next++)
            {
                components[next] = nodes[i].Add((Component)Activator.CreateInstance(_components[next].Type, nonPublic: true)!);
            }
        }

        var instance = new TemplateInstance(Name, nodes, components, _assets);
        for (var i = 0; i < components.Length; i++)
        {
            foreach (var field in _components[i].Fields)
            {
                field.Apply(components[i], instance);
            }
        }

        foreach (var tap in _taps)
        {
            nodes[tap.Node].GetOrAdd<Taps>().On(tap.Kind, new Handler(components[tap.Component], tap.Method, tap.Argument).CallWith);
        }

        foreach (var node in _nodes)
        {
            if (node.TakesSpriteSize)
            {
                nodes[node.Index].Find<Picture>()?.TakeSpriteSize();
            }
        }

        return nodes[0];
    }
}

internal sealed record TapPlan(int Node, PointerEventKind Kind, int Component, System.Reflection.MethodInfo Method, object? Argument);

internal sealed record ComponentPlan(int Node, Type Type, FieldPlan[] Fields, string File, int Line);

internal sealed class NodePlan(string name, int index, int parent)
{
    public string Name { get; } = name;

    public int Index { get; } = index;

    public int Parent { get; } = parent;

    public Vector3 At { get; set; }

    public Vector3 Scale { get; set; } = Vector3.One;

    public Vector3 Angles { get; set; }

    public Vector2 Size { get; set; }

    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    public bool TakesSpriteSize { get; set; }

    /// <summary>Null uses the parent's.</summary>
    public int? Layer { get; set; }

    public string Tag { get; set; } = "";

    public bool Active { get; set; } = true;

    public Node Make(Node? parent)
    {
        var node = new Node(Name, parent)
        {
            LocalPosition = At,
            LocalScale = Scale,
            LocalAngles = Angles,
            Size = Size,
            Pivot = Pivot,
            Tag = Tag,
            Active = Active,
        };
        node.Layer = Layer ?? node.Layer;
        return node;
    }
}
