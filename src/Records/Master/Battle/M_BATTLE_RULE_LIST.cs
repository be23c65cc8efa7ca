namespace Quillmoor.Records;

/// <summary>The rules of battles; they are part of the program, not of its tables.</summary>
public sealed class M_BATTLE_RULE_LIST
{
    private static readonly M_BATTLE_RULE Alone = Rule(0, total: 2, human: 1, team: 1);
    private static readonly M_BATTLE_RULE Duel = Rule(1, total: 2, human: 2, team: 1);
    private static readonly M_BATTLE_RULE Teams = Rule(2, total: 4, human: 4, team: 2);

    private readonly List<M_BATTLE_RULE> _list = [Alone, Duel, Teams];

    public static M_BATTLE_RULE_LIST Instance { get; } = new();

    public List<M_BATTLE_RULE> GetList() => _list;

    public int GetCount() => _list.Count;

    public M_BATTLE_RULE? FindID(int ruleID) => _list.Find(rule => rule.m_ID == ruleID);

    /// <summary>Returns null for types without separate battles.</summary>
    public M_BATTLE_RULE? FindType(eBattleType type) => type switch
    {
        eBattleType.PRACTICE or eBattleType.STORY or eBattleType.EVENT_DURN or eBattleType.TUTORIAL => Alone,
        eBattleType.ARENA or eBattleType.FRIEND_SINGLE or eBattleType.TOURNAMENT or eBattleType.LIMITED_EVENT => Duel,
        eBattleType.FREE_MULTI or eBattleType.FRIEND_MULTI => Teams,
        eBattleType.STORY_QUICK or eBattleType.NUM => null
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
