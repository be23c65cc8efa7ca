namespace Quillmoor.Battle;

/// <summary>Kind of a <see cref="eSyncCommand.UNIT_TAP"/>.</summary>
public enum TapType
{
    TAP_SKILL = 0,

    /// <summary>Heals the automatically chosen target.</summary>
    TAP_HEALER = 1,

    TAP_HEAL = 2,
    TAP_PROVOCATION = 3,

    /// <summary>A tapped healer or guard found no target.</summary>
    TAP_HEALER_FAILED = 4,

    /// <summary>Heals the target chosen for a player's tap.</summary>
    TAP_HEALER2 = 5
}
