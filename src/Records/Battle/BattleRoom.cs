namespace Quillmoor.Records;

/// <summary>Describes the room of a battle: its rules, who may join it, and the shared random seed.</summary>
public sealed class BattleRoom
{
    public const int ROOM_VERSION_server = 10000;
    public const int ROOM_VERSION_user = 1000;

    public int m_RoomVersion = 54;
    public eBattleType m_BattleType = eBattleType.PRACTICE;
    public int m_BattleRuleID;

    /// <summary>Id of the friend's invitation, competition or event that the battle belongs to.</summary>
    public int m_GeneralID;

    public int m_ArenaRank;
    public int m_ArenaPoint;
    public int m_RetryCount;
    public string m_RoomName = "";
    public int m_GameStage = 1;
    public int m_Seed;

    public BattleRoom Clone() => (BattleRoom)MemberwiseClone();

    /// <summary>A copy of the rule's row; an empty one when the tables have none.</summary>
    public M_BATTLE_RULE GetRule() => M_BATTLE_RULE_LIST.Instance.FindID(m_BattleRuleID)?.Clone() ?? new M_BATTLE_RULE();
}
