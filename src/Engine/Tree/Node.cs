namespace Quillmoor.Engine;

/// <summary>
/// A named node of the scene tree, with children, components, a transform and a size. Inactive nodes can be found and changed like any
/// other; the changes show when they are active again.
/// </summary>
public sealed partial class Node : EngineObject
{
    private readonly List<Node> _children = [];
    private bool _activeSelf = true;

    /// <summary>Creates a node below the parent, or at the top of the active scene.</summary>
    public Node(string name, Node? parent = null)
        : this(name, parent, World.Current)
    {
    }

    private Node(string name, Node? parent, World world)
    {
        Name = name;
        World = world;
        Layer = parent?.Layer ?? 0;
        if (parent is null)
        {
            Scene = world.ActiveScene;
            Scene.Add(this);
        }
        else
        {
            AttachTo(parent);
        }

        ActiveInTree = parent?.ActiveInTree ?? true;
    }

    public string Name { get; set; }

    /// <summary>A keyword by which scenes find groups of nodes.</summary>
    public string Tag { get; set; } = "";

    /// <summary>Decides which cameras draw the node. Setting it doesn't affect the children; see <see cref="SetLayerBelow"/>.</summary>
    public int Layer { get; set; }

    public World World { get; }

    public Node? Parent { get; private set; }

    /// <summary>The living children, in drawing order.</summary>
    public IReadOnlyList<Node> Children => _children;

    internal List<Node> ChildList => _children;

    /// <summary>The scene of the node's top node.</summary>
    public Scene Scene
    {
        get => Parent?.Scene ?? field!;
        private set;
    }

    /// <summary>The node's own state. <see cref="ActiveInTree"/> is false when any parent is inactive.</summary>
    public bool Active
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf != value)
            {
                _activeSelf = value;
                UpdateActive();
            }
        }
    }

    public bool ActiveInTree { get; private set; }

    /// <summary>Speed of time for the node and everything below it; 0 pauses. Hooks still run.</summary>
    public float Pace { get; set; } = 1;

    internal float PaceInTree => Parent is null ? Pace : Pace * Parent.PaceInTree;

    public int ChildIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    private List<Node> Siblings => Parent is null ? Scene.RootList : Parent._children;

    public override string ToString() => Parent is null ? Name : $"{Parent}/{Name}";

    /// <summary>Moves the node below another, as its last child, keeping either its local or its world transform.</summary>
    public void SetParent(Node? parent, bool keepWorld = false)
    {
        if (IsDestroyed)
        {
            return;
        }

        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
            {
                throw new InvalidOperationException($"{this} can't move below itself.");
            }
        }

        var (place, scale, angles) = (Position, WorldScale, WorldAngle);
        Siblings.Remove(this);
        if (parent is null)
        {
            var scene = World.ActiveScene;
            Parent = null;
            Scene = scene;
            scene.Add(this);
        }
        else
        {
            AttachTo(parent);
        }

        TransformChanged();
        if (keepWorld)
        {
            Position = place;
            WorldScale = scale;
            WorldAngle = angles;
        }

        UpdateActive();
    }

    /// <summary>Sets the layer of the node and everything below it.</summary>
    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var child in _children)
        {
            child.SetLayerBelow(layer);
        }
    }

    /// <summary>Keeps the node and everything below it when scenes change.</summary>
    public void KeepAcrossScenes()
    {
        Siblings.Remove(this);
        Parent = null;
        Scene = World.Permanent;
        Scene.Add(this);
        TransformChanged();
        UpdateActive();
    }

    /// <summary>Counts as destroyed immediately; the hooks run at the end of the frame.</summary>
    public void Destroy() => World.Destroy(this);

    public void DestroyChildren()
    {
        while (_children.Count > 0)
        {
            _children[^1].Destroy();
        }
    }

    internal void Detach() => Siblings.Remove(this);

    private void AttachTo(Node parent)
    {
        if (parent.IsDestroyed)
        {
            throw new InvalidOperationException($"{parent} is destroyed and takes no children.");
        }

        Parent = parent;
        parent._children.Add(this);
    }

    private void UpdateActive()
    {
        var active = _activeSelf && (Parent?.ActiveInTree ?? true);
        if (ActiveInTree == active)
        {
            return;
        }

        ActiveInTree = active;
        if (World.IsBuilding)
        {
            _children.ForEach(child => child.UpdateActive());
            return;
        }

        if (active)
        {
            Wake();
            return;
        }

        foreach (var component in _components.ToArray())
        {
            World.Routines.StopAll(component);
            component.UpdateRunning();
        }

        foreach (var child in _children.ToArray())
        {
            child.UpdateActive();
        }
    }

    /// <summary>Runs the hooks due when a tree becomes active, parents first. Hooks may change the tree during this.</summary>
    internal void Wake()
    {
        ActiveInTree = _activeSelf && (Parent?.ActiveInTree ?? true);
        if (!ActiveInTree || IsDestroyed)
        {
            return;
        }

        foreach (var component in _components.ToArray())
        {
            component.Create();
            if (IsDestroyed)
            {
                return;
            }
        }

        foreach (var child in _children.ToArray())
        {
            if (child.Parent == this && !child.IsDestroyed)
            {
                child.Wake();
            }
        }
    }
}
