using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The settings of a battle, fixed before it begins and the same on every client.</summary>
public sealed record BattleSettings
{
    public eBattleType BattleType { get; init; } = eBattleType.PRACTICE;

    public uint Seed { get; init; } = 1;

    public int PlayersPerTeam { get; init; } = 1;

    /// <summary>Set when two human players fight two computer players.</summary>
    public M_TAG_MATCH_DATA? TagMatch { get; init; }

    /// <summary>Whether action power first speeds up to 1.5 times before it doubles.</summary>
    public bool DoubleTimeEvent { get; init; }

    /// <summary>Boxes that ground units walk around.</summary>
    public IReadOnlyList<FieldBox> Obstacles { get; init; } = [];

    /// <summary>Waypoints for ground units whose way is blocked.</summary>
    public IReadOnlyList<Vec2> RoutePoints { get; init; } = [];

    public IReadOnlyList<GimmickInfo> Gimmicks { get; init; } = [];

    /// <summary>The computer on a side without human players, and in place of people who have left.</summary>
    public ComputerTraits Computer { get; init; } = new();

    public ReplayMode ReplayMode { get; init; } = ReplayMode.NO_REPLAY;

    /// <summary>Whether all human players are developers, who may use debug commands.</summary>
    public bool IsAmongDevelopers { get; init; }

    /// <summary>The developers' scene for testing single units.</summary>
    public bool UnitDebugMode { get; init; }
}
