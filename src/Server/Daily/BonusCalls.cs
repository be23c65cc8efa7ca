using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class BonusCalls(Bonuses bonuses, Missions missions)
{
    public void AddTo(CallDesk desk) => desk.Add("LoginBonus", "LoginList", Stamps);

    private Answer Stamps(ApiCall call, Player player)
    {
        var week = bonuses.Stamp(player, eGift.LOGIN);
        var answer = new Answer
        {
            [nameof(SERVER_TASK_LOGIN.m_StartDashBonusList)] = bonuses.Stamp(player, eGift.START_DASH),
            [nameof(SERVER_TASK_LOGIN.m_CampaignBonusList)] = bonuses.Stamp(player, eGift.CAMPAIGN),
            [nameof(SERVER_TASK_LOGIN.m_LoginBonusList)] = week,
            [nameof(SERVER_TASK_LOGIN.m_LoginBonusPeriod)] = Bonuses.PeriodOf(week)
        };
        bonuses.Refresh(player);
        missions.Refresh(player);
        return answer.WithHoldings(player).WithProfile(player);
    }
}
