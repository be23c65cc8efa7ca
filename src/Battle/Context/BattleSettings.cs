using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What is fixed before a battle begins, the same on every client.</summary>
public sealed class BattleSettings
{
    public eBattleType BattleType { get; init; } = eBattleType.PRACTICE;

    public uint Seed { get; init; } = 1;

    public int PlayersPerTeam { get; init; } = 1;

    /// <summary>Two human players against two of the computer.</summary>
    public M_TAG_MATCH_DATA TagMatch { get; init; }

    /// <summary>The first speed-up of the action power takes place.</summary>
    public bool DoubleTimeEvent { get; init; }

    public int StoryChapter { get; init; }

    public int StoryEpisode { get; init; }

    /// <summary>Entries of the story stage's list of bosses.</summary>
    public int BossUnitMax { get; init; }

    /// <summary>Boxes that ground units walk around.</summary>
    public IReadOnlyList<FieldBox> Obstacles { get; init; } = [];

    /// <summary>Points that ground units walk along when something is in their way.</summary>
    public IReadOnlyList<Vec2> RoutePoints { get; init; } = [];

    public IReadOnlyList<GimmickInfo> Gimmicks { get; init; } = [];

    /// <summary>The computer plays so that a beginner can win.</summary>
    public bool IsServed { get; init; }

    public ReplayMode ReplayMode { get; init; } = ReplayMode.NO_REPLAY;

    /// <summary>All the people in it are developers, who may order what no player can.</summary>
    public bool IsAmongDevelopers { get; init; }

    /// <summary>The developers' scene that tries out single units.</summary>
    public bool UnitDebugMode { get; init; }
}
