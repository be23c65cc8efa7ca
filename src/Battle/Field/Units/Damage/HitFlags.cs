namespace Quillmoor.Battle;

/// <summary>What travels with every hit.</summary>
[Flags]
public enum HitFlags
{
    None = 0,

    /// <summary>The number pops up.</summary>
    MessageView = 1,

    /// <summary>Who dies of it is gone at once.</summary>
    Suicide = 2,

    /// <summary>The hit was boosted.</summary>
    Up = 4,

    /// <summary>The unit flashes.</summary>
    Flush = 8,

    /// <summary>Sleepers wake up.</summary>
    Wake = 16,

    Ordinary = MessageView | Flush | Wake
}

public static class HitFlagsExtensions
{
    /// <summary>Unlike <see cref="Enum.HasFlag"/> it never allocates.</summary>
    public static bool Has(this HitFlags flags, HitFlags flag) => (flags & flag) != 0;
}
