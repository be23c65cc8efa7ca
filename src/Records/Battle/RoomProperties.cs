namespace Quillmoor.Records;

/// <summary>The properties of a battle's room. All of them are visible in the lobby.</summary>
public static class RoomProperties
{
    public const string MAX_PLAYER_NUM = "MaxPlayerNum";
    public const string OWNER_ID = "OwnerID";

    /// <summary>The only property that changes.</summary>
    public const string ACCEPTANCE = "Acceptance";

    /// <summary>The first value of <see cref="ACCEPTANCE"/>: players may join.</summary>
    public const string OPEN = "open";

    /// <summary>The last value: nobody can join any more.</summary>
    public const string CLOSE = "close";

    /// <summary>All values of <see cref="ACCEPTANCE"/> in the order in which a room has them.</summary>
    public static readonly string[] ACCEPTANCE_TYPE = [OPEN, "init", "start", CLOSE];

    public const string ROOM_LEVEL = "RoomLevel";

    /// <summary><see cref="VersionManager.Battle"/>: in another version, the same actions lead to a different battle.</summary>
    public const string BATTLE_VERSION = "BattleVersion";

    public const string BATTLE_TYPE = "BattleType";
    public const string BATTLE_RULE_ID = "BattleRuleID";
    public const string GENERAL_ID = "GeneralID";
    public const string ARENA_RANK = "ArenaRank";
    public const string ARENA_POINT = "ArenaPoint";
    public const string RETRY_COUNT = "RetryCount";
    public const string GAME_STAGE = "GameStage";
    public const string SEED = "Seed";
    public const string SINGLE_PLAY = "SinglePlay";

    /// <summary>
    /// Whether a player looking for one of the battles can join the room of the other. In the arena players of the same rank meet,
    /// otherwise those of the same event, competition or invitation.
    /// </summary>
    public static bool AreSameBattle(Dictionary<string, string> one, Dictionary<string, string> other)
    {
        var isArena = one.GetValueOrDefault(BATTLE_TYPE) == $"{eBattleType.ARENA:D}";
        string[] terms = [ROOM_LEVEL, BATTLE_VERSION, BATTLE_TYPE, BATTLE_RULE_ID, MAX_PLAYER_NUM, isArena ? ARENA_RANK : GENERAL_ID];
        return Array.TrueForAll(terms, term => one.GetValueOrDefault(term) == other.GetValueOrDefault(term));
    }
}
