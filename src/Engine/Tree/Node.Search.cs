namespace Quillmoor.Engine;

public sealed partial class Node
{
    /// <summary>Finds a child by name or slash path, including inactive ones; null if it doesn't exist. "" is the node itself.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[range];
            if (name.IsEmpty)
            {
                continue;
            }

            if (name is "..")
            {
                node = node.Parent;
            }
            else
            {
                node = node.Child(name);
            }

            if (node is null)
            {
                return null;
            }
        }

        return node;
    }

    /// <summary>The same for a required node: throws if it doesn't exist.</summary>
    public Node Part(string path) => Find(path) ?? throw new InvalidOperationException($"{this} has no node {path}.");

    /// <summary>A component of a required node.</summary>
    public T Part<T>(string path)
        where T : class => Part(path).Get<T>();

    /// <summary>The first node with exactly this name below this one, depth first.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name)
            {
                return child;
            }

            if (child.FindDeep(name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Whether this is the given node or one below it.</summary>
    public bool IsWithin(Node above) => this == above || Parent?.IsWithin(above) == true;

    public IEnumerable<Node> SelfAndBelow()
    {
        yield return this;
        foreach (var child in _children)
        {
            foreach (var node in child.SelfAndBelow())
            {
                yield return node;
            }
        }
    }

    private Node? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in _children)
        {
            if (name.SequenceEqual(child.Name))
            {
                return child;
            }
        }

        return null;
    }
}
