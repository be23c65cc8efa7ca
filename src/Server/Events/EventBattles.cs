using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Battles that an event offers for a while, with a reward for each win. An event runs while its banner is open, and what was won can be
/// collected as long as the banner shows its end; its m_RewardType names the groups of rewards, one for each step.
/// </summary>
public sealed class EventBattles(GameTables tables, Rewards rewards)
{
    private readonly List<M_EVENT_BATTLE> _events = tables.Rows<M_EVENT_BATTLE>();

    public List<M_EVENT_BANNER> Banners { get; } = tables.Rows<M_EVENT_BANNER>();

    /// <summary>The event that runs, or else the one that has just ended.</summary>
    public (M_EVENT_BATTLE Event, M_EVENT_BANNER Banner)? Current()
    {
        var shown = Banners
            .Where(banner => banner.m_ID == M_EVENT_BANNER.LimitedBattle
                && banner.GetTimeState() is M_EVENT_BANNER.eState.OPEN or M_EVENT_BANNER.eState.END)
            .OrderByDescending(banner => banner.IsOpen);
        foreach (var banner in shown)
        {
            if (_events.Find(row => row.m_EventID == banner.m_SubID) is { } found)
            {
                found.JsonToArray();
                return (found, banner);
            }
        }

        return null;
    }

    public static T_EVENT_BATTLE ProgressOf(Player player, int eventID)
    {
        var progress = player.Events.Find(known => known.m_EventID == eventID);
        if (progress is null)
        {
            player.Events.Add(progress = new T_EVENT_BATTLE { m_EventID = eventID, m_UserID = player.ID });
        }

        return progress;
    }

    /// <summary>Whoever comes after the end finds what is left of their prizes.</summary>
    public eOfferNews NewsFor(Player player, M_EVENT_BANNER banner) =>
        !banner.IsOpen && Current()?.Banner == banner && ProgressOf(player, banner.m_SubID) is var progress && progress.m_GetGift < progress.m_WinPoint
            ? eOfferNews.PRIZES
            : eOfferNews.NONE;

    /// <summary>What each step brings; remainStop says which one.</summary>
    public List<M_REWARD_APPLY> Preview(M_EVENT_BATTLE row) =>
    [
        .. row.m_RewardType.SelectMany((group, step) => rewards.Show(group).Select(reward =>
        {
            reward.remainStop = step;
            return reward;
        }))
    ];

    /// <summary>Pays the stars that a battle costs.</summary>
    public void Start(Player player, int eventID) => Holdings.Pay(player, ITEM_ID.STAR, Require(eventID, isOpen: true).m_UseStarNum);

    /// <summary>Adds a win, when the event still runs.</summary>
    public bool CountWin(Player player, int eventID)
    {
        if (Current() is not { Banner.IsOpen: true } running || running.Event.m_EventID != eventID)
        {
            return false;
        }

        var progress = ProgressOf(player, eventID);
        progress.m_WinPoint = Math.Min(progress.m_WinPoint + 1, running.Event.m_RewardType.Length);
        progress.m_Updatetime = AppDateTime.GetNowToString();
        return true;
    }

    /// <summary>Gives the reward of the next step, when the player has won it.</summary>
    public List<M_REWARD_APPLY> Collect(Player player, int step, int eventID)
    {
        var progress = ProgressOf(player, eventID);
        if (step != progress.m_GetGift || step >= progress.m_WinPoint)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"step {step} of event {eventID} isn't won or was taken");
        }

        progress.m_GetGift++;
        return rewards.GrantGroup(player, Require(eventID, isOpen: false).m_RewardType[step]);
    }

    private M_EVENT_BATTLE Require(int eventID, bool isOpen) =>
        Current() is { } current && current.Event.m_EventID == eventID && (current.Banner.IsOpen || !isOpen)
            ? current.Event
            : throw new Refusal(eRefusal.NOT_NOW, $"event {eventID} doesn't run");
}
