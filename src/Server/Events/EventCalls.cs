using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class EventCalls(EventBattles events, Competitions competitions)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("EventBanner", "", (_, player) => Banners(player));
        desk.Add("EventBattle", nameof(SERVER_TASK_EVENT_BATTLE.Mode.GetStartUpData), (_, player) => Describe(player));
        desk.Add("EventBattle", nameof(SERVER_TASK_EVENT_BATTLE.Mode.GetReward), Reward);
    }

    /// <summary>The home screen and the battle menu make the same call.</summary>
    private Answer Banners(Player player)
    {
        var shown = events.Banners
            .Where(banner => banner.GetTimeState() != M_EVENT_BANNER.eState.NONE)
            .OrderBy(banner => banner.m_Priority).ThenBy(banner => banner.m_SubID)
            .ToList();
        return new Answer
        {
            [nameof(SERVER_TASK_MENU_BATTLE_EVENT_BANNER.m_M_EVENT_BANNER_LIST)] = shown,
            [nameof(SERVER_TASK_MENU_BATTLE_EVENT_BANNER.m_M_EVENT_BANNER_PLUS)] =
                shown.Where(banner => banner.IsViewFlag(BannerPlaces.SPECIAL_OFFERS)).Select(banner => WithState(banner, player)).ToList()
        };
    }

    private M_EVENT_BANNER_PLUS WithState(M_EVENT_BANNER banner, Player player) => new()
    {
        m_ID = banner.m_ID,
        m_SubID = banner.m_SubID,
        m_BannerLink = banner.m_BannerLink,
        m_State = (int)banner.GetTimeState(),
        m_SubState = (int)(banner.m_ID switch
        {
            M_EVENT_BANNER.Competitions => competitions.NewsFor(player),
            M_EVENT_BANNER.LimitedBattle => events.NewsFor(player, banner),
            _ => eOfferNews.NONE
        })
    };

    private Answer Describe(Player player) => events.For(player) is not { } current ? [] : new Answer
    {
        [nameof(SERVER_TASK_EVENT_BATTLE.m_M_EventBattle)] = current.Event,
        [nameof(SERVER_TASK_EVENT_BATTLE.m_T_EventBattle)] = EventBattles.ProgressOf(player, current.Event.m_EventID),
        [nameof(SERVER_TASK_EVENT_BATTLE.m_RewardList)] = events.Preview(current.Event),
        [nameof(SERVER_TASK_EVENT_BATTLE.m_StartTime)] = current.Banner.m_StartDatetime,
        [nameof(SERVER_TASK_EVENT_BATTLE.m_EndTime)] = current.Banner.m_EndDatetime
    };

    private Answer Reward(ApiCall call, Player player)
    {
        var given = events.Collect(player, call.Number(AppConfigParam.ID), call.Number(AppConfigParam.TYPE));
        var answer = Describe(player);
        answer[nameof(SERVER_TASK_EVENT_BATTLE.m_RewardList)] = given;
        return answer.WithHoldings(player);
    }
}
