namespace Quillmoor.Engine;

/// <summary>The top nodes that come and go together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    public IReadOnlyList<Node> Roots => RootList;

    internal List<Node> RootList { get; } = [];

    internal void Add(Node node) => RootList.Add(node);
}

/// <summary>Where scenes come from: the engine knows only their names.</summary>
public interface ISceneSource
{
    bool Has(string name);

    /// <summary>Reads what the scene needs; runs off the main thread while the old scene goes on.</summary>
    void Prepare(string name, Action<float> progress);

    /// <summary>Makes the scene's nodes in the active scene.</summary>
    void Create(string name, World world);
}
