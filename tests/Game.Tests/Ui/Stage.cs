using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>A world with one node, advanced by the test, for components that don't need the framework.</summary>
public sealed class Stage
{
    public Stage() => GameStyle.Apply(Path.Combine(Folders.Packaged, "resources", "Fonts"));

    public World World { get; } = new();

    public Node Node { get; } = new("thing") { Size = new Vector2(1, 1) };

    public T Add<T>()
        where T : Component, new() => Node.Add<T>();

    public void Run(double seconds, int frames = 10)
    {
        for (var i = 0; i < frames; i++)
        {
            World.Frame(seconds / frames);
        }
    }
}
