namespace Quillmoor.Battle;

/// <summary>Properties of a hit.</summary>
[Flags]
public enum HitFlags
{
    None = 0,

    /// <summary>Shows the damage.</summary>
    MessageView = 1,

    /// <summary>Removes a killed unit immediately.</summary>
    Suicide = 2,

    /// <summary>The hit was boosted.</summary>
    Up = 4,

    /// <summary>Makes the unit flash.</summary>
    Flush = 8,

    /// <summary>Wakes a sleeping unit.</summary>
    Wake = 16,

    Ordinary = MessageView | Flush | Wake
}

public static class HitFlagsExtensions
{
    /// <summary>Never allocates, unlike <see cref="Enum.HasFlag"/>.</summary>
    public static bool Has(this HitFlags flags, HitFlags flag) => (flags & flag) != 0;
}
