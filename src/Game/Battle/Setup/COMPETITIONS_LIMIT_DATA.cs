using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The level at which everybody plays in the competition that the player takes part in.</summary>
public static class COMPETITIONS_LIMIT_DATA
{
    public static int PowerLimitClass { get; set; }

    public static int PowerLimitLevel { get; set; }

    public static int PowerLimitSkill { get; set; }

    public static bool IsLimitEnable() =>
        AppManager.GameData.GetBattleRoom().m_BattleType == eBattleType.TOURNAMENT && PowerLimitLevel > 0;
}
