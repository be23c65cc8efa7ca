namespace Quillmoor.Records;

public sealed class M_BATTLE_RULE
{
    public enum eRuleType
    {
        KING_KILL = 0,
        KING_BASE = 1,
        UNIT_BASE_01 = 2,
        UNIT_BASE_02 = 3,
        NUM = 4
    }

    public int m_ID;
    [Unread] public eRuleType m_RuleType;
    public int m_PlayerNum_Total = 2;
    public int m_PlayerNum_Human = 1;
    public int m_PlayerNum_Team = 1;

    /// <summary>The length of all battles is set in <c>BattleContext</c>.</summary>
    [Unread] public int m_Minute = 3;

    [Unread] public float m_ActionSpeed = 1.0f;
    public string m_Rule_JP = "";
    public string m_Rule_EN = "";

    public string GetRule() => RecordContext.Localized(m_Rule_JP, m_Rule_EN);

    public M_BATTLE_RULE Clone() => (M_BATTLE_RULE)MemberwiseClone();
}
