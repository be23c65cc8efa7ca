namespace Quillmoor.Server;

/// <summary>What missions count. The table M_QUEST writes it as two columns: m_TypeMajor x 100 + m_TypeMinor.</summary>
public enum eDeed
{
    BATTLE_FOUGHT = 101,
    BATTLE_WON = 102,

    /// <summary>Cards of a feature put into play.</summary>
    CARD_PLAYED = 103,

    RANK_REACHED = 201,
    KINDS_OWNED = 301,
    LEVEL_GAINED = 302,
    CLASS_GAINED = 303,
    HIGHEST_LEVEL = 304,
    EPISODE_WON = 401,
    CHAPTER_CLEARED = 402,
    EPISODE_COMPLETED = 403,
    CAPSULE_DRAWN = 501,
    TREASURE_OPENED = 502,
    FRIEND_MADE = 601,
    ITEM_GIVEN = 602,
    DAY_PLAYED = 701
}
