namespace Quillmoor.Engine;

public sealed partial class Node
{
    private readonly List<Component> _components = [];

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The same as a list, so that drawing can enumerate it without allocating.</summary>
    internal List<Component> ComponentList => _components;

    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component created elsewhere, for example by a template; its creation hook runs here if the node is active.</summary>
    public Component Add(Component component)
    {
        component.Node = this;
        _components.Add(component);
        if (ActiveInTree && !World.IsBuilding)
        {
            component.Create();
        }

        return component;
    }

    /// <summary>The first living component of a type on this node; throws if it has none.</summary>
    public T Get<T>()
        where T : class => Find<T>() ?? throw Lacks(typeof(T));

    /// <summary>The first living component of a type on this node, or null.</summary>
    public T? Find<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T wanted)
            {
                return wanted;
            }
        }

        return null;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Find<T>() ?? Add<T>();

    /// <summary>The first component of a type on this node or anywhere below it, including inactive nodes; throws if there is none.</summary>
    public T GetBelow<T>()
        where T : class => FindBelow<T>() ?? throw Lacks(typeof(T));

    /// <summary>The first component of a type on this node or anywhere below it, including inactive nodes, or null.</summary>
    public T? FindBelow<T>()
        where T : class => AllBelow<T>().FirstOrDefault();

    /// <summary>All components of a type on this node and below it, in tree order, including inactive nodes.</summary>
    public IEnumerable<T> AllBelow<T>()
        where T : class
    {
        foreach (var node in SelfAndBelow())
        {
            foreach (var component in node._components)
            {
                if (component is T wanted)
                {
                    yield return wanted;
                }
            }
        }
    }

    internal void Remove(Component component) => _components.Remove(component);

    private InvalidOperationException Lacks(Type type) => new($"{this} has no {type.Name}.");
}
