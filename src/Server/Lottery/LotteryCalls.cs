using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class LotteryCalls(Lottery lottery, Missions missions)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("Gacha", "List", (_, player) => new Answer
        {
            [nameof(SERVER_TASK_GACHA_LIST.m_GachaDetailList)] = lottery.ListFor(player)
        });
        desk.Add("Gacha", "Detail", Detail);
        desk.Add("Gacha", "Buy", Buy);
    }

    private Answer Detail(ApiCall call, Player player)
    {
        lottery.MarkSeen(player, call.Number(AppConfigParam.ID));
        return [];
    }

    private Answer Buy(ApiCall call, Player player)
    {
        var draw = lottery.Press(player, call.Number(AppConfigParam.ID), call.Number(AppConfigParam.TYPE));
        missions.Count(player, eDeed.CAPSULE_DRAWN, draw.Capsules.Count);
        missions.Refresh(player);
        return new Answer
        {
            [nameof(SERVER_TASK_GACHA.m_RewardList)] = draw.Capsules,
            [nameof(SERVER_TASK_GACHA.m_BonusList)] = draw.Bonus,
            [nameof(SERVER_TASK_GACHA.m_StampList)] = draw.Stamp,
            [nameof(SERVER_TASK_GACHA.m_GachaData)] = draw.Machine
        }.WithHoldings(player);
    }
}
