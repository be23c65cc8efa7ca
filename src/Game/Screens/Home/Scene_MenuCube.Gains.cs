using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>What the last battle has brought flies to where the header counts it.</content>
public sealed partial class Scene_MenuCube
{
    private const int GainOfIcon = 10;
    private const int MostIcons = 10;

    public static int s_Add_Coin { get; set; }

    public static int s_Add_Star { get; set; }

    public static int s_Add_ArenaPoint { get; set; }

    public static void TakeGains(SERVER_TASK_BATTLE_RESULT result)
    {
        s_Add_ArenaPoint = result.m_ArenaPoint;
        foreach (var reward in result.m_mainRewardData.Where(reward => reward.m_ApplyType == eApplyType.ITEM))
        {
            switch (reward.m_ApplyID)
            {
                case ITEM_ID.ARENA_POINT:
                    s_Add_ArenaPoint = reward.m_ApplyNum;
                    break;
                case ITEM_ID.STAR:
                    s_Add_Star = reward.m_ApplyNum;
                    break;
                case ITEM_ID.COIN:
                    s_Add_Coin = reward.m_ApplyNum;
                    break;
            }
        }
    }

    /// <summary>Shows each gain once.</summary>
    public void FlayIcon()
    {
        Menu_IconFly.Burst(ITEM_ID.COIN, default, TagFind("ITEM_NUM_COIN")[0].Position, CountIcons(s_Add_Coin));
        Menu_IconFly.Burst(ITEM_ID.STAR, default, m_StarRecavery.Node.Position, s_Add_Star);
        Menu_IconFly.Burst(ITEM_ID.ARENA_POINT, default, TagFind("ITEM_NUM_ARENA_POINT")[0].Position, CountIcons(s_Add_ArenaPoint));
        s_Add_Coin = s_Add_Star = s_Add_ArenaPoint = 0;
    }

    private static int CountIcons(int gain) => Math.Min((gain + GainOfIcon - 1) / GainOfIcon, MostIcons);
}
