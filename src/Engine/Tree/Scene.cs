namespace Quillmoor.Engine;

/// <summary>A set of top nodes that are loaded and destroyed together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    public IReadOnlyList<Node> Roots => RootList;

    internal List<Node> RootList { get; } = [];

    internal void Add(Node node) => RootList.Add(node);
}

/// <summary>Creates scenes by name for the engine.</summary>
public interface ISceneSource
{
    bool Has(string name);

    /// <summary>Loads what the scene needs; runs in the background while the old scene continues.</summary>
    void Prepare(string name, Action<float> progress);

    /// <summary>Creates the scene's nodes in the active scene.</summary>
    void Create(string name, World world);
}
