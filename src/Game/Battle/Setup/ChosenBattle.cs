using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The battle that the player has chosen: whoever begins one fills this in, story and search add what they find, and the battle's scene
/// makes its <see cref="BattlePlan"/> of it. Each battle has its own, so nothing is left over from the one before.
/// </summary>
public sealed class ChosenBattle
{
    /// <param name="type">What isn't played in a room of its own gets a practice room.</param>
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

    /// <summary>A battle that is ready to be played or seen: a recorded one, or one of developers.</summary>
    public ChosenBattle(BattlePlan plan)
        : this(plan.BattleType) => Plan = plan;

    /// <summary>None for a battle that is still to be prepared, with the server and with others.</summary>
    public BattlePlan Plan { get; }

    /// <summary>What others see of it, who look for the same battle.</summary>
    public BattleRoom Room { get; } = new();

    public int s_StoryChapter { get; init; }

    public int s_StoryEpisode { get; init; }

    public int s_StoryDeckSlot { get; init; }

    /// <summary>Developer: the practice battle to play; -1 for the one that the player has come to.</summary>
    public int m_TutorialDebugNo { get; init; } = -1;

    /// <summary>None outside competitions.</summary>
    public COMPETITIONS_LIMIT_DATA COMPETITIONS_LIMIT_DATA { get; init; }

    /// <summary>None outside limited events.</summary>
    public EVENT_BATTLE_LIMIT_DATA EVENT_BATTLE_LIMIT_DATA { get; init; }

    /// <summary>Whose battle the player wants to see; -1 for one of their own.</summary>
    public int m_WatchingUserID { get; init; } = -1;

    public bool m_WatchingMode => m_WatchingUserID != -1;

    /// <summary>The computer plays the others, in a room of one, which can still be watched.</summary>
    public bool m_SinglePlay { get; set; }

    /// <summary>The player has called friends to this battle, and makes the room.</summary>
    public bool IsHost { get; init; }

    /// <summary>A friend has called the player, and makes the room.</summary>
    public bool IsGuest => Room.m_BattleType.IsFriendBattle() && !IsHost && !m_WatchingMode;

    /// <summary>Those whom the player has called to this battle.</summary>
    public IReadOnlyList<FRIEND_DATA> CalledFriends { get; init; } = [];

    /// <summary>Off once the search has found out that the friend's room, or the battle to be watched, is gone.</summary>
    public bool m_FriendBattleSearch { get; set; } = true;

    /// <summary>Why the player gets an easy opponent of the computer's: 1 beginner, 2 lost too often; 0 for none.</summary>
    public int ServingBattleMode { get; set; }

    /// <summary>When the search for opponents began; none for battles without one.</summary>
    public DateTime? m_MatchingStartTime { get; set; }

    /// <summary>Off when the music of the story goes on.</summary>
    public bool SceneBGMChange { get; set; } = true;

    /// <summary>The tune that the story has chosen for the battle; none for the stage's own.</summary>
    public string RegistSceneBGM { get; set; }
}
