using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Who meets whom, and where: what has to be known before a battle can be built.</summary>
public sealed class BattlePlan
{
    public eBattleType BattleType { get; init; } = eBattleType.PRACTICE;

    public uint Seed { get; init; } = 1;

    public int StageID { get; init; } = 1;

    public int PlayersPerTeam { get; init; } = 1;

    /// <summary>The players by their number, those of the front team first.</summary>
    public List<BattleSeat> Seats { get; init; } = [];

    /// <summary>The player at this client; -1 when it only watches.</summary>
    public int LocalPlayerNo { get; init; }

    /// <summary>How well the computer plays against the local player, from 0 to 1.</summary>
    public float AILevel { get; init; } = 0.5f;
}

/// <summary>One player of a battle.</summary>
public sealed class BattleSeat
{
    public string Name { get; init; } = "";

    public eGameMode Type { get; init; }

    /// <summary>King, healer and guard, then the deck in the order in which it is played.</summary>
    public List<UNIT_INFO> Units { get; init; } = [];
}
