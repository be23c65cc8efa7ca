namespace Quillmoor.Records;

public static class BattleTypes
{
    /// <summary>The player is alone with the computer: nobody waits, chats or keeps points.</summary>
    public static bool IsPlayedAlone(this eBattleType type) => M_BATTLE_RULE_LIST.Instance.FindType(type)?.m_PlayerNum_Human == 1;

    /// <summary>Two players on each side.</summary>
    public static bool IsMulti(this eBattleType type) => M_BATTLE_RULE_LIST.Instance.FindType(type)?.m_PlayerNum_Team == 2;

    /// <summary>Waits for the friends who were called, however long.</summary>
    public static bool IsFriendBattle(this eBattleType type) => type is eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI;

    /// <summary>The computer plays for other players there, and the server hears of their battle, too.</summary>
    public static bool HasStandIns(this eBattleType type) => type.IsMulti() || type is eBattleType.ARENA or eBattleType.FRIEND_SINGLE;
}
