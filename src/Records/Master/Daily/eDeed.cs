namespace Quillmoor.Records;

/// <summary>The actions that missions count.</summary>
public enum eDeed
{
    BATTLE_FOUGHT = 1,
    BATTLE_WON,

    /// <summary>Playing cards with a feature.</summary>
    CARD_PLAYED,

    RANK_REACHED,
    KINDS_OWNED,
    LEVEL_GAINED,

    /// <summary>All classes that the player's units have gained, also those from before the mission began.</summary>
    CLASS_GAINED,

    HIGHEST_LEVEL,
    EPISODE_WON,
    CHAPTER_CLEARED,
    EPISODE_COMPLETED,
    CAPSULE_DRAWN,
    TREASURE_OPENED,
    FRIEND_MADE,
    ITEM_GIVEN,
    DAY_PLAYED
}
