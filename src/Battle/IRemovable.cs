using System.Diagnostics.CodeAnalysis;

namespace Quillmoor.Battle;

/// <summary>
/// An object that can leave the battle while it is still referenced. Its fields stay readable, but it counts as absent; check
/// <see cref="Removable.IsAlive"/>.
/// </summary>
public interface IRemovable
{
    bool IsRemoved { get; }
}

public static class Removable
{
    public static bool IsAlive([NotNullWhen(true)] this IRemovable? thing) => thing is { IsRemoved: false };
}
