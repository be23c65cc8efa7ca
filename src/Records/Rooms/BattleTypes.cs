namespace Quillmoor.Records;

public static class BattleTypes
{
    /// <summary>The player is alone with the computer: nobody waits, chats or keeps points.</summary>
    public static bool IsPlayedAlone(this eBattleType type) =>
        type is eBattleType.PRACTICE or eBattleType.STORY or eBattleType.EVENT_DURN or eBattleType.TUTORIAL;
}
