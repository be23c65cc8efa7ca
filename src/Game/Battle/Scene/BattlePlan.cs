using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Who meets whom, and where: what has to be known before a battle can be built.</summary>
public sealed record BattlePlan
{
    public eBattleType BattleType { get; init; } = eBattleType.PRACTICE;

    public uint Seed { get; init; } = 1;

    public int StageID { get; init; } = 1;

    /// <summary>The story's row; none in all other battles.</summary>
    public M_STORY_BATTLE_STAGE Story { get; init; }

    public int StoryChapter { get; init; }

    public int StoryEpisode { get; init; }

    /// <summary>What a practice battle teaches; none in all other battles.</summary>
    public M_TUTORIAL_BATTLE_STAGE Tutorial { get; init; }

    /// <summary>The front team meets bosses of the computer's; none where players meet each other.</summary>
    public TagMatch TagMatch { get; init; }

    /// <summary>What makes the battle a chance battle; its kind is NONE for ordinary ones.</summary>
    public M_CHANCE_SYSTEM Chance { get; init; } = new();

    /// <summary>Bosses who stand on the field from the start.</summary>
    public BossInfo[] Bosses { get; init; } = [];

    public int PlayersPerTeam { get; init; } = 1;

    /// <summary>The players by their number, those of the front team first.</summary>
    public List<BattleSeat> Seats { get; init; } = [];

    /// <summary>The player at this client; -1 when it only watches.</summary>
    public int LocalPlayerNo { get; init; }

    /// <summary>The second side is shown near: the player's own, or the one that somebody wants to watch.</summary>
    public bool IsReversed { get => field || LocalPlayerNo >= PlayersPerTeam; init; }

    /// <summary>Whether the battle is recorded, or played back.</summary>
    public ReplayMode ReplayMode { get; init; }

    /// <summary>
    /// What was done in the battle before, for a <see cref="ReplayRecord"/>: everything for a replay, and all until now for somebody who
    /// watches. None for those who play.
    /// </summary>
    public byte[] Record { get; init; }

    /// <summary>How well the computer plays for a side on which nobody else does, from 0 to 1.</summary>
    public float AILevel { get; init; } = 0.5f;

    /// <summary>The player gets an easy opponent of the computer's.</summary>
    public bool IsServed { get; init; }

    /// <summary>Under this name the server knows the battle; empty for one that it never hears of.</summary>
    public string RoomName { get; init; } = "";

    /// <summary>What the battle belongs to: a friend's request, a competition or an event.</summary>
    public int ContestID { get; init; }

    /// <summary>None for battles without a search.</summary>
    public DateTime? MatchingStartTime { get; init; }

    /// <summary>The player's deck, by its number.</summary>
    public int DeckSlot { get; init; }

    /// <summary>Cards that are lent to the player here, the first of the deck. Who only watches gets none.</summary>
    public int Helpers { get; init; }

    /// <summary>The server's player whom the computer plays; may be none.</summary>
    public T_USER_PROFILE ComputerProfile { get; init; }

    /// <summary>The server's answer to the start, with the points of competitions; may be none.</summary>
    public SERVER_TASK_BATTLE_START Start { get; init; }

    /// <summary>None for those who play, and for a record that is damaged.</summary>
    public ReplayRecord ReadRecord() =>
        Record is null ? null : ReplayRecord.FromReplayBytes(Record, TagMatch is null ? Seats.Count : PlayersPerTeam);

    /// <summary>The unit that stands for a player in pictures: the king, or the boss in his place.</summary>
    public int KingOf(Battle_Player player) =>
        TagMatch is { Bosses: [var boss, ..] } && player.m_PlayerNo >= PlayersPerTeam ? boss.ID : Seats[player.m_PlayerNo].Units[0].ID;

    /// <summary>Developers put units on the field and try them out; nobody wins.</summary>
    public bool UnitDebugMode { get; init; }

    /// <summary>Developers see what every hit takes; players read the gauges.</summary>
    public bool ShowsDamage { get; init; }

    /// <summary>What developers order is carried out where no player takes part.</summary>
    public bool IsAmongDevelopers => Seats.TrueForAll(seat => seat.IsDeveloper || seat.Type == eGameMode.CPU);

    public bool IsChanceBattle => Chance.m_ChanceType != M_CHANCE_SYSTEM.eType.NONE;

    /// <summary>The tune that plays already goes on.</summary>
    public bool KeepsMusic { get; init; }

    /// <summary>Path of the tune; none for the stage's own.</summary>
    public string Music { get; init; }

    /// <summary>Where the player goes afterwards.</summary>
    public AppManager.eScene WayBack { get; init; } = AppManager.eScene.MenuCube;
}
