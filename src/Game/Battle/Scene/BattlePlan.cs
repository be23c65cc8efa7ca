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

    /// <summary>The player's deck, by its number.</summary>
    public int DeckSlot { get; init; }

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

    public bool IsChanceBattle => Chance.m_ChanceType != M_CHANCE_SYSTEM.eType.NONE;

    /// <summary>Where the player goes afterwards.</summary>
    public AppManager.eScene WayBack { get; init; } = AppManager.eScene.MenuCube;
}

/// <summary>One player of a battle.</summary>
public sealed class BattleSeat
{
    /// <summary>King, healer and guard stand on the field from the start.</summary>
    public const int MainUnits = 3;

    /// <summary>0 for players that the server doesn't know.</summary>
    public int UserID { get; init; }

    public string Name { get; init; } = "";

    public int EmblemID { get; init; }

    /// <summary>For the emblem that shows it. Recorded battles have none: anybody may have written them.</summary>
    public string PictureURL { get; init; } = "";

    /// <summary>The player's title.</summary>
    public int TacNameID { get; init; }

    public int WinPoint { get; init; }

    public eGameMode Type { get; init; }

    /// <summary>The posts that are taken: some stages do without a healer or a guard.</summary>
    public eJobTitle[] Posts { get; init; } = [eJobTitle.KING, eJobTitle.HEALER, eJobTitle.GUARD];

    /// <summary>King, healer and guard, then the deck in the order in which it is played.</summary>
    public List<UNIT_INFO> Units { get; init; } = [];

    public static BattleSeat Of(SetupUserData setup, eGameMode type, eJobTitle[] posts) => new()
    {
        UserID = setup.m_playerInfo.m_UserID,
        Name = setup.m_playerInfo.m_Name,
        EmblemID = setup.m_playerInfo.m_EmblemID,
        PictureURL = setup.m_playerInfo.m_TwitterProfileImageURL,
        TacNameID = setup.m_playerInfo.m_TacNameID,
        WinPoint = setup.m_playerInfo.m_WinPoint,
        Type = type,
        Posts = posts,
        Units = [.. setup.Units],
    };

    /// <summary>What a recording tells of the player.</summary>
    public PLAYER_INFO Describe() => new()
    {
        m_UserID = UserID,
        m_Name = Name,
        m_EmblemID = EmblemID,
        m_TacNameID = TacNameID,
        m_WinPoint = WinPoint,
    };
}
