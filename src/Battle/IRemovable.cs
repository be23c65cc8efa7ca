namespace Quillmoor.Battle;

/// <summary>
/// Something that leaves the battle while others still refer to it. Its fields stay readable then, but it counts as absent:
/// <see cref="Removable.IsAlive"/> is the one question to ask.
/// </summary>
public interface IRemovable
{
    bool IsRemoved { get; }
}

public static class Removable
{
    public static bool IsAlive(this IRemovable thing) => thing is { IsRemoved: false };
}
