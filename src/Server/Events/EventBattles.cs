using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Battles that an event offers for a limited time, with a reward for each win. An event runs while its banner is open. Rewards can be
/// collected as long as the banner shows its end, and are sent as a present after that; m_RewardType lists their groups, one per step.
/// </summary>
public sealed class EventBattles
{
    private readonly List<M_EVENT_BATTLE> _events;
    private readonly Rewards _rewards;

    public EventBattles(GameTables tables, Rewards rewards)
    {
        _events = tables.Rows<M_EVENT_BATTLE>();
        _events.ForEach(row => row.JsonToArray());
        _rewards = rewards;
        Banners = tables.Rows<M_EVENT_BANNER>();
    }

    public List<M_EVENT_BANNER> Banners { get; }

    /// <summary>
    /// The event that the player can enter: one with uncollected prizes, else the running one, else the one that has just ended.
    /// </summary>
    public Fair? For(Player player) =>
        Shown().OrderByDescending(fair => !fair.Banner.IsOpen && HasPrizes(player, fair.Event.m_EventID)).ThenByDescending(fair => fair.Banner.IsOpen)
            .FirstOrDefault();

    public static T_EVENT_BATTLE ProgressOf(Player player, int eventID)
    {
        var progress = player.Events.Find(known => known.m_EventID == eventID);
        if (progress is null)
        {
            player.Events.Add(progress = new T_EVENT_BATTLE { m_EventID = eventID, m_UserID = player.ID });
        }

        return progress;
    }

    /// <summary>Points out uncollected prizes after the event's end.</summary>
    public eOfferNews NewsFor(Player player, M_EVENT_BANNER banner) =>
        banner.GetTimeState() == M_EVENT_BANNER.eState.END && HasPrizes(player, banner.m_SubID) ? eOfferNews.PRIZES : eOfferNews.NONE;

    /// <summary>Takes the player's uncollected rewards of events that are gone.</summary>
    public List<M_GIFT_REWARD> TakeLeft(Player player)
    {
        var left = new List<M_GIFT_REWARD>();
        var shown = Shown().Select(fair => fair.Event.m_EventID).ToHashSet();
        foreach (var progress in player.Events.Where(known => !shown.Contains(known.m_EventID) && known.m_GetGift < known.m_WinPoint))
        {
            var steps = FindEvent(progress.m_EventID)?.m_RewardType ?? [];
            left.AddRange(steps.Take(progress.m_WinPoint).Skip(progress.m_GetGift).SelectMany(_rewards.Draw));
            progress.m_GetGift = progress.m_WinPoint;
        }

        return left;
    }

    /// <summary>The reward of each step; remainStop contains its number.</summary>
    public List<M_REWARD_APPLY> Preview(M_EVENT_BATTLE row) =>
    [
        .. row.m_RewardType.SelectMany((group, step) => _rewards.Show(group).Select(reward =>
        {
            reward.remainStop = step;
            return reward;
        }))
    ];

    /// <summary>The stars that a battle costs. If the event ended during the search for an opponent, it costs and brings nothing.</summary>
    public int PriceOf(Battle battle) => battle.Type == eBattleType.LIMITED_EVENT
        ? Find(battle.ContestID, DateText.ParseOrDefault(battle.Started))?.Event.m_UseStarNum ?? 0
        : 0;

    /// <summary>Adds a win if the event was running when the battle started.</summary>
    public bool CountWin(Player player, int eventID, DateTime started)
    {
        if (Find(eventID, started) is not { } running)
        {
            return false;
        }

        var progress = ProgressOf(player, eventID);
        progress.m_WinPoint = Math.Min(progress.m_WinPoint + 1, running.Event.m_RewardType.Length);
        progress.m_Updatetime = AppDateTime.GetNowToString();
        return true;
    }

    /// <summary>Gives the reward of the next step if the player has won it.</summary>
    public List<M_REWARD_APPLY> Collect(Player player, int step, int eventID)
    {
        var progress = ProgressOf(player, eventID);
        if (step != progress.m_GetGift || step >= progress.m_WinPoint)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"step {step} of event {eventID} isn't won or was taken");
        }

        var group = (Find(eventID) ?? throw new Refusal(eRefusal.NOT_NOW, $"event {eventID} is gone")).Event.m_RewardType[step];
        progress.m_GetGift++;
        return _rewards.GrantGroup(player, group);
    }

    private static bool HasPrizes(Player player, int eventID) =>
        player.Events.Exists(known => known.m_EventID == eventID && known.m_GetGift < known.m_WinPoint);

    /// <summary>Events that have a board on the fairground and have already begun.</summary>
    private IEnumerable<Fair> Shown() => Banners
        .Where(banner => banner.m_ID == M_EVENT_BANNER.LimitedBattle
            && banner.GetTimeState() is M_EVENT_BANNER.eState.OPEN or M_EVENT_BANNER.eState.END)
        .Select(banner => FindEvent(banner.m_SubID) is { } found ? new Fair(found, banner) : null)
        .OfType<Fair>();

    /// <summary>Null if the event wasn't running at that time.</summary>
    private Fair? Find(int eventID, DateTime time) =>
        Find(eventID) is { } fair && DateText.IsWithin(time, fair.Banner.m_StartDatetime, fair.Banner.m_EndDatetime) ? fair : null;

    private Fair? Find(int eventID) => Shown().FirstOrDefault(fair => fair.Event.m_EventID == eventID);

    /// <summary>An event has the same rules every year, but another number.</summary>
    private M_EVENT_BATTLE? FindEvent(int eventID) =>
        _events.Find(row => row.m_EventID == YearlyNumber.First(eventID))?.Numbered(eventID);

    /// <summary>An event with the banner that says when it runs.</summary>
    public sealed record Fair(M_EVENT_BATTLE Event, M_EVENT_BANNER Banner);
}
