namespace Quillmoor.Records;

public enum eBattleType
{
    PRACTICE = 0,
    STORY = 1,

    /// <summary>A story episode cleared without playing it.</summary>
    STORY_QUICK = 2,

    ARENA = 10,
    FREE_MULTI = 12,
    FRIEND_SINGLE = 15,
    FRIEND_MULTI = 16,
    EVENT_DURN = 20,
    TOURNAMENT = 25,
    LIMITED_EVENT = 26,
    TUTORIAL = 30,
    NUM = 31
}
