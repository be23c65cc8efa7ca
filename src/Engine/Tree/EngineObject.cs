using System.Diagnostics.CodeAnalysis;

namespace Quillmoor.Engine;

/// <summary>
/// An object that can be destroyed. A destroyed object counts as gone immediately, for every reference to it, though its fields stay
/// readable. So check <see cref="Life.IsAlive"/>, never for null.
/// </summary>
public abstract class EngineObject
{
    public bool IsDestroyed { get; internal set; }
}

public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };
}
