namespace Quillmoor.Records;

public static class BattleTypes
{
    /// <summary>The only human player is the own one: no waiting, no chat and no points.</summary>
    public static bool IsPlayedAlone(this eBattleType type) => M_BATTLE_RULE_LIST.Instance.FindType(type)?.m_PlayerNum_Human == 1;

    /// <summary>Two players on each side.</summary>
    public static bool IsMulti(this eBattleType type) => M_BATTLE_RULE_LIST.Instance.FindType(type)?.m_PlayerNum_Team == 2;

    /// <summary>Waits for the invited friends without a time limit.</summary>
    public static bool IsFriendBattle(this eBattleType type) => type is eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI;

    /// <summary>Computer players stand in for missing players, and the server gets reports on their battles, too.</summary>
    public static bool HasStandIns(this eBattleType type) => type.IsMulti() || type is eBattleType.ARENA or eBattleType.FRIEND_SINGLE;
}
