using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Gains of the last battle, whose icons fly to their counters in the header.</content>
public sealed partial class Scene_MenuCube
{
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

    /// <summary>Shows each gain once. Call when no window covers the header any more.</summary>
    private void FlayIcon()
    {
        _header.ShowGains(s_Add_Coin, s_Add_Star, s_Add_ArenaPoint);
        s_Add_Coin = s_Add_Star = s_Add_ArenaPoint = 0;
    }

    /// <summary>The counters to which they fly go with the home, which players may leave at once for the next battle.</summary>
    private static void StopIcons()
    {
        if (AppManager.IsInstance)
        {
            foreach (var icon in AppManager.GetPopupNode.AllBelow<Menu_IconFly>().ToArray())
            {
                icon.Node.Destroy();
            }
        }
    }
}
