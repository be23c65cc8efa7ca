using System.Diagnostics.CodeAnalysis;

namespace Quillmoor.Engine;

/// <summary>
/// What can be destroyed. A destroyed object counts as gone at once, through every reference kept to it, though its fields stay
/// readable and its memory is given back at the end of the frame. So ask <see cref="Life.IsAlive"/>, never for null.
/// </summary>
public abstract class EngineObject
{
    public bool IsDestroyed { get; internal set; }
}

public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };
}
