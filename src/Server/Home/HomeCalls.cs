using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for things to open at home: the chest that fills over time, and the capsules won in battles.</summary>
public sealed class HomeCalls(Bonuses bonuses, BattleRewards rewards, Missions missions)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("LoginBonus", "TimeList", (_, player) => Chest(player, []));
        desk.Add("LoginBonus", "TimeBonus", (_, player) => Chest(player, bonuses.OpenChest(player)));
        desk.Add("UserItem", "Capsule", Capsule);
    }

    private Answer Chest(Player player, List<M_REWARD_APPLY> given) => new Answer
    {
        [nameof(SERVER_TASK_MENU.m_TimeBonusList)] = new[] { bonuses.Chest(player) }.OfType<GIFT_DATA>().ToList(),
        [nameof(SERVER_TASK_MENU.m_RewardList)] = given
    }.WithHoldings(player);

    private Answer Capsule(ApiCall call, Player player)
    {
        var given = rewards.OpenCapsule(player, call.Number(AppConfigParam.ID), withEnergy: call.Flag(AppConfigParam.TYPE));
        missions.Count(player, eDeed.TREASURE_OPENED);
        missions.Refresh(player);
        Tutorial.Done(player, eTutorial.CAPUSEL, eTutorial.STEPUP);
        return new Answer
        {
            [nameof(SERVER_TASK_CAPSULE.m_RewardData)] = given,
            [nameof(T_USER_DATA.m_T_CAPSULE)] = player.Data.m_T_CAPSULE
        }.WithHoldings(player);
    }
}
