using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The battle that the player has selected. The code that starts a battle creates it, story and matchmaking add their data, and the battle
/// scene turns it into a <see cref="BattlePlan"/>. Each battle has its own instance, so nothing is left over from the last one.
/// </summary>
public sealed class ChosenBattle
{
    /// <param name="type">Types without a room of their own use a practice room.</param>
    public ChosenBattle(eBattleType type)
    {
        if (M_BATTLE_RULE_LIST.Instance.FindType(type) is { } rule)
        {
            Room.m_BattleType = type;
            Room.m_BattleRuleID = rule.m_ID;
            Room.m_ArenaRank = AppManager.UserData.m_T_ARENA_RANK.m_RankID;
            Room.m_ArenaPoint = AppManager.UserData.GetHaveItemNum(ITEM_ID.ARENA_POINT);
        }
    }

    /// <summary>A battle that is ready to start: a replay, or a developers' battle.</summary>
    public ChosenBattle(BattlePlan plan)
        : this(plan.BattleType) => Plan = plan;

    /// <summary>Null if the battle still has to be prepared with the server and other players.</summary>
    public BattlePlan? Plan { get; }

    /// <summary>The room as seen by players who look for the same battle.</summary>
    public BattleRoom Room { get; } = new();

    public int s_StoryChapter { get; init; }

    public int s_StoryEpisode { get; init; }

    public int s_StoryDeckSlot { get; init; }

    /// <summary>Developer: index of the tutorial to play; -1 for the player's next one.</summary>
    public int m_TutorialDebugNo { get; init; } = -1;

    /// <summary>Null outside competitions.</summary>
    public COMPETITIONS_LIMIT_DATA? COMPETITIONS_LIMIT_DATA { get; init; }

    /// <summary>Whether other people take part in the same competition, who may come.</summary>
    public bool HasRivals { get; init; }

    /// <summary>Null outside limited events.</summary>
    public EVENT_BATTLE_LIMIT_DATA? EVENT_BATTLE_LIMIT_DATA { get; init; }

    /// <summary>Id of the player to watch; -1 to play.</summary>
    public int m_WatchingUserID { get; init; } = -1;

    public bool m_WatchingMode => m_WatchingUserID != -1;

    /// <summary>Whether the computer plays all others. The room can still be watched.</summary>
    public bool m_SinglePlay { get; set; }

    /// <summary>Whether the player has invited friends to this battle, and creates the room.</summary>
    public bool IsHost { get; init; }

    /// <summary>Whether a friend has invited the player, and creates the room.</summary>
    public bool IsGuest => Room.m_BattleType.IsFriendBattle() && !IsHost && !m_WatchingMode;

    /// <summary>Who has invited the friends; 0 if the server doesn't say it.</summary>
    public int CallerID { get; init; }

    /// <summary>The friends invited to this battle.</summary>
    public IReadOnlyList<FRIEND_DATA> CalledFriends { get; init; } = [];

    /// <summary>Whether the invitation to this battle was accepted. Its places are taken, even if the friends never reach the battle.</summary>
    public bool IsAccepted { get; set; }

    /// <summary>The players without whom the others had to turn back on the way to the battle.</summary>
    public IReadOnlyList<RelayMember> Missing { get; set; } = [];

    /// <summary>False once matchmaking has found that the friend's room or the watched battle is gone.</summary>
    public bool m_FriendBattleSearch { get; set; } = true;

    /// <summary>Why the player gets an easy computer opponent: 1 for beginners, 2 after too many defeats; 0 for none.</summary>
    public int ServingBattleMode { get; set; }

    /// <summary>Start of the matchmaking; null for battles without it.</summary>
    public DateTime? m_MatchingStartTime { get; set; }

    /// <summary>False if the story's music continues.</summary>
    public bool SceneBGMChange { get; set; } = true;

    /// <summary>The music selected by the story; null for the stage's own.</summary>
    public string? RegistSceneBGM { get; set; }
}
