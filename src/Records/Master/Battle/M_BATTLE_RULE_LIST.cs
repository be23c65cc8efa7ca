namespace Quillmoor.Records;

/// <summary>The rules that battles are fought by; they are part of the game, not of its tables.</summary>
public sealed class M_BATTLE_RULE_LIST
{
    private readonly List<M_BATTLE_RULE> _list = [Rule(0, 2, 1, 1), Rule(1, 2, 2, 1), Rule(2, 4, 4, 2)];

    public static M_BATTLE_RULE_LIST Instance { get; } = new();

    public List<M_BATTLE_RULE> GetList() => _list;

    public int GetCount() => _list.Count;

    public M_BATTLE_RULE? FindID(int ruleID) => _list.Find(rule => rule.m_ID == ruleID);

    /// <summary>None for what isn't a battle of its own.</summary>
    public M_BATTLE_RULE? FindType(eBattleType type) => type switch
    {
        _ when type.IsPlayedAlone() => FindID(0),
        eBattleType.ARENA or eBattleType.FRIEND_SINGLE or eBattleType.TOURNAMENT or eBattleType.LIMITED_EVENT => FindID(1),
        _ when type.IsMulti() => FindID(2),
        _ => null
    };

    public M_BATTLE_RULE? FindIndex(int index) => _list.ElementAtOrDefault(index);

    private static M_BATTLE_RULE Rule(int id, int total, int human, int team) => new()
    {
        m_ID = id,
        m_PlayerNum_Total = total,
        m_PlayerNum_Human = human,
        m_PlayerNum_Team = team,
        m_Rule_JP = "キングを倒せ",
        m_Rule_EN = "Defeat the king"
    };
}
