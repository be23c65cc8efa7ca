using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What holds in the current limited-event battle. Its window fills this in before the battle.</summary>
public static class EVENT_BATTLE_LIMIT_DATA
{
    // What every unit of the battle fights at. Level 0: everybody keeps their own.
    public static int PowerLimitClass;
    public static int PowerLimitLevel;
    public static int PowerLimitSkill;

    // The units that are lent to both players.
    public static int HelpUnitLimitClass;
    public static int HelpUnitLimitLevel;
    public static int HelpUnitLimitSkill;
    public static int[] HelpUnitID;
    public static bool IsHelpUnitEnabel;

    /// <summary>Battles of the event so far. The computer gets stronger with them.</summary>
    public static int BattleNum;

    public static bool IsLimitEnable() =>
        AppManager.GameData.GetBattleRoom().m_BattleType == eBattleType.LIMITED_EVENT && PowerLimitLevel > 0;
}
