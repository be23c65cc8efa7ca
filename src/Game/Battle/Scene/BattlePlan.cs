using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The players and the setting of a battle: everything needed to build it.</summary>
public sealed record BattlePlan
{
    /// <summary>The rules. What follows from the stage and the players is added when the battle is built.</summary>
    public BattleSettings Settings { get; init; } = new();

    public eBattleType BattleType => Settings.BattleType;

    public int StageID { get; init; } = 1;

    /// <summary>The row of a story battle; null otherwise.</summary>
    public M_STORY_BATTLE_STAGE? Story { get; init; }

    public int StoryChapter { get; init; }

    public int StoryEpisode { get; init; }

    /// <summary>The row of a tutorial battle; null otherwise.</summary>
    public M_TUTORIAL_BATTLE_STAGE? Tutorial { get; init; }

    /// <summary>Set if the front team fights computer-controlled bosses; null if players fight each other.</summary>
    public TagMatch? TagMatch { get; init; }

    /// <summary>The settings of a chance battle; the type is NONE for ordinary ones.</summary>
    public M_CHANCE_SYSTEM Chance { get; init; } = new();

    /// <summary>Bosses that are on the field from the start.</summary>
    public BossInfo[] Bosses { get; init; } = [];

    public int PlayersPerTeam => Settings.PlayersPerTeam;

    /// <summary>The players by number, starting with the front team.</summary>
    public List<BattleSeat> Seats { get; init; } = [];

    /// <summary>Number of the local player; -1 for spectators.</summary>
    public int LocalPlayerNo { get; init; }

    /// <summary>Whether the second side is shown in front: that of the local player, or of the player being watched.</summary>
    public bool m_WatchingReverse { get => field || LocalPlayerNo >= PlayersPerTeam || IsOwnReplayReversed; init; }

    /// <summary>1 for a replay from the player's own battles, which shows the player's side in front; 0 for others.</summary>
    public int m_ReplayInType { get; init; }

    /// <summary>Whether the battle is recorded, or played back.</summary>
    public ReplayMode m_ReplayMode => Settings.ReplayMode;

    /// <summary>
    /// The inputs for a <see cref="ReplayRecord"/>: all of them for a replay, those so far for a spectator. Null for players.
    /// </summary>
    public byte[]? Record { get; init; }

    /// <inheritdoc cref="ReplayRecord.TakeOverTicks"/>
    public Dictionary<byte, int> TakeOverTicks { get; init; } = [];

    /// <summary>The battle's name on the server; empty for battles that aren't reported.</summary>
    public string RoomName { get; init; } = "";

    /// <summary>Id of the friend's request, competition or event that the battle belongs to.</summary>
    public int ContestID { get; init; }

    /// <summary>Null for battles without matchmaking.</summary>
    public DateTime? MatchingStartTime { get; init; }

    /// <summary>Number of the player's deck.</summary>
    public int DeckSlot { get; init; }

    /// <summary>Number of cards lent to the player for this battle; they are the first of the deck. 0 for spectators.</summary>
    public int Helpers { get; init; }

    /// <summary>The server's profile of the computer player; may be null.</summary>
    public T_USER_PROFILE? ComputerProfile { get; init; }

    /// <summary>The server's response to the start, with competition points; may be null.</summary>
    public SERVER_TASK_BATTLE_START? Start { get; init; }

    private bool IsOwnReplayReversed => m_ReplayInType != 0 && Seats.FindIndex(seat => seat.UserID == GameData.UserID) >= PlayersPerTeam;

    /// <summary>Null for players, and if the record is damaged.</summary>
    public ReplayRecord? ReadRecord() =>
        Record is null ? null : ReplayRecord.FromReplayBytes(Record, TagMatch is null ? Seats.Count : PlayersPerTeam, TakeOverTicks);

    /// <summary>The unit shown for a player: the king, or the boss in its place.</summary>
    public int KingOf(Battle_Player player) =>
        Bosses is [var boss, ..] && !Seats[player.m_PlayerNo].Posts.Contains(eJobTitle.KING) ? boss.ID : Seats[player.m_PlayerNo].Units[0].ID;

    /// <summary>Whether developers see the damage of every hit; players only see the gauges.</summary>
    public bool ShowsDamage { get; init; }

    /// <summary>Whether debug commands are allowed, as no ordinary player takes part.</summary>
    public bool IsAmongDevelopers => Seats.TrueForAll(seat => seat.IsDeveloper || seat.Type == eGameMode.CPU);

    public bool IsChanceBattle => Chance.m_ChanceType != M_CHANCE_SYSTEM.eType.NONE;

    /// <summary>Replays only announce the bosses of a team, as there is no longer anything to win.</summary>
    public bool AnnouncesChance => IsChanceBattle && (TagMatch is not null || m_ReplayMode != ReplayMode.LOAD_REPLAY);

    /// <summary>Music of a chance battle, which replaces any other; empty for none.</summary>
    public string ChanceMusic => AnnouncesChance ? Chance.m_BgmName : "";

    /// <summary>Whether the current music continues.</summary>
    public bool KeepsMusic { get; init; }

    /// <summary>Path of the music; null for the stage's own.</summary>
    public string? Music { get; init; }

    /// <summary>The scene that follows the battle.</summary>
    public AppManager.eScene WayBack { get; init; } = AppManager.eScene.MenuCube;
}
