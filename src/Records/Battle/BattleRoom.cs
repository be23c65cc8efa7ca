namespace Quillmoor.Records;

/// <summary>Describes the room of a battle: what is played there, by whom it may be joined, and the seed that everybody shares.</summary>
public sealed class BattleRoom
{
    public const int ROOM_VERSION_server = 10000;
    public const int ROOM_VERSION_user = 1000;

    public int m_RoomVersion = 54;
    public eBattleType m_BattleType = eBattleType.PRACTICE;
    public int m_BattleRuleID;

    /// <summary>What the battle belongs to: a friend's request, a competition or an event.</summary>
    public int m_GeneralID;

    public int m_ArenaRank;
    public int m_ArenaPoint;
    public int m_RetryCount;
    public string m_RoomName = "";
    public int m_GameStage = 1;
    public int m_Seed;

    public BattleRoom Clone() => (BattleRoom)MemberwiseClone();

    /// <summary>A copy of the rule's row; a blank one when the tables have none.</summary>
    public M_BATTLE_RULE GetRule() => M_BATTLE_RULE_LIST.Instance.FindID(m_BattleRuleID)?.Clone() ?? new M_BATTLE_RULE();
}
