using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

public sealed class PresentCalls(PresentBox box, Missions missions)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("Present", "List", (call, player) =>
            Page(player, isReceived: call.Flag(AppConfigParam.TYPE), call.Number(AppConfigParam.PAGE_NUM)));
        desk.Add("Present", "Receive", Receive);
    }

    private Answer Page(Player player, bool isReceived, int page)
    {
        box.AddKept(player);
        var (presents, pageData) = box.Page(player.ID, isReceived, page);
        var isWaiting = box.HasAny(player.ID);
        player.Data.SetNewsFlag(NEWS_FLAG_PRESENT, isWaiting);
        return new Answer
        {
            [nameof(SERVER_TASK_PRESENT_LIST.m_PresentList)] = presents,
            [nameof(SERVER_TASK_PRESENT_LIST.m_PageData)] = pageData,
            [nameof(SERVER_TASK_PRESENT_LIST.m_IsPresentBatch)] = isWaiting
        };
    }

    private Answer Receive(ApiCall call, Player player)
    {
        var (id, page) = (call.Number(AppConfigParam.ID), call.Number(AppConfigParam.PAGE_NUM));
        var chosen = id == SERVER_TASK_PRESENT_DATA.WholePage ? box.Page(player.ID, isReceived: false, page).Presents
            : box.Find(player.ID, id) is { } present ? [present]
            : [];
        var given = chosen.ConvertAll(one => box.Take(player, one));
        missions.Refresh(player);

        var answer = Page(player, isReceived: false, page).WithHoldings(player).WithProfile(player);
        answer[nameof(SERVER_TASK_PRESENT_DATA.m_RewardList)] = Rewards.Sum(given.SelectMany(rewards => rewards ?? []));
        answer[nameof(SERVER_TASK_PRESENT_DATA.m_PresentCount)] = given.Count;
        answer[nameof(SERVER_TASK_PRESENT_DATA.m_PresentError)] = given.Count(rewards => rewards is null);
        return answer;
    }
}
