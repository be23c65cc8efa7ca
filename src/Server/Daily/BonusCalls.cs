using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class BonusCalls(Bonuses bonuses)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("LoginBonus", "LoginList", Stamps);
        desk.Add("LoginBonus", "TimeList", (_, player) => Chest(player, []));
        desk.Add("LoginBonus", "TimeBonus", (_, player) => Chest(player, bonuses.OpenChest(player)));
    }

    private Answer Stamps(ApiCall call, Player player)
    {
        var answer = new Answer
        {
            [nameof(SERVER_TASK_LOGIN.m_StartDashBonusList)] = bonuses.Stamp(player, eGift.START_DASH),
            [nameof(SERVER_TASK_LOGIN.m_CampaignBonusList)] = bonuses.Stamp(player, eGift.CAMPAIGN),
            [nameof(SERVER_TASK_LOGIN.m_LoginBonusList)] = bonuses.Stamp(player, eGift.LOGIN)
        };
        bonuses.Refresh(player);
        return answer.WithHoldings(player).WithProfile(player);
    }

    private Answer Chest(Player player, List<M_REWARD_APPLY> given) => new Answer
    {
        [nameof(SERVER_TASK_MENU.m_TimeBonusList)] = new[] { bonuses.Chest(player) }.OfType<GIFT_DATA>().ToList(),
        [nameof(SERVER_TASK_MENU.m_RewardList)] = given
    }.WithHoldings(player);
}
