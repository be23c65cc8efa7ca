using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>Counts players' deeds, and pays for reaching a mission's goals.</summary>
public sealed class Missions
{
    private readonly List<M_QUEST> _missions;
    private readonly Rewards _rewards;

    public Missions(GameTables tables, Rewards rewards)
    {
        _missions = tables.Rows<M_QUEST>();
        _missions.ForEach(mission => mission.JsonToArray());
        _rewards = rewards;
    }

    /// <param name="kind">What the deed was about, such as the type of a battle; missions may count only one kind.</param>
    public void Count(Player player, eDeed deed, int times = 1, int kind = 0)
    {
        Change(player, deed, kind, value => value + times);
        ShowBadge(player);
    }

    /// <summary>For missions about what players are or have: the best value so far counts.</summary>
    public void Reach(Player player, eDeed deed, int height) => Change(player, deed, 0, value => Math.Max(value, height));

    /// <summary>How often the player has done something that a mission has always counted.</summary>
    public int CountOf(Player player, eDeed deed) => _missions
        .Where(mission => mission.m_Type == deed)
        .Select(mission => player.FindCounter(eCounter.MISSION, mission.m_QuestID)?.m_Value ?? 0)
        .DefaultIfEmpty().Max();

    /// <summary>Updates the missions about what the player has, and their badge.</summary>
    public void Refresh(Player player)
    {
        foreach (var mission in _missions.Except(Running()))
        {
            if (player.FindCounter(eCounter.MISSION, mission.m_QuestID) is { } counter)
            {
                KeepRewards(player, mission, counter);
            }
        }

        var cards = player.Data.m_T_UNIT
            .Where(unit => M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID)?.m_DisposeType == DisposeType.DECK).ToList();
        Reach(player, eDeed.RANK_REACHED, player.Arena.GetMaxRankID());
        Reach(player, eDeed.KINDS_OWNED, cards.Count);
        Reach(player, eDeed.HIGHEST_LEVEL, cards.Select(unit => unit.m_Level).DefaultIfEmpty().Max());
        Reach(player, eDeed.CLASS_GAINED, Growth.CountClasses(player));
        ShowBadge(player);
    }

    public List<QUEST_DATA> ListFor(Player player) =>
        [.. Running().Select(mission => new QUEST_DATA { m_M_QUEST = mission, m_T_BLOCK = Counter(player, mission) })];

    /// <summary>The contents of the reward groups used by missions.</summary>
    public List<M_GIFT_REWARD> RewardGroups() =>
    [
        .. Running()
            .SelectMany(mission => mission.m_ApplyTypeArray.Zip(mission.m_ApplyIDArray))
            .Where(reward => reward.First == eApplyType.GROUP_SET)
            .Select(reward => reward.Second)
            .Distinct()
            .SelectMany(_rewards.Group)
    ];

    /// <summary>Pays for the current goal of each mission; those whose goal isn't reached bring nothing.</summary>
    public List<M_REWARD_APPLY> Collect(Player player, IEnumerable<int> missionIDs)
    {
        var given = new List<M_REWARD_APPLY>();
        foreach (var mission in Running().Where(mission => missionIDs.Contains(mission.m_QuestID)))
        {
            var counter = Counter(player, mission);
            if (new QUEST_DATA { m_M_QUEST = mission, m_T_BLOCK = counter }.IsReward)
            {
                var step = counter.m_Step++;
                given.AddRange(_rewards.Grant(
                    player, mission.m_ApplyTypeArray[step], mission.m_ApplyIDArray[step], mission.m_ApplyNumArray[step]));
            }
        }

        Refresh(player);
        return Rewards.Sum(given);
    }

    /// <summary>Lights the badge when a reward is waiting.</summary>
    private void ShowBadge(Player player) =>
        player.Data.SetNewsFlag(NEWS_FLAG_QUEST, ListFor(player).Exists(mission => mission.IsReward));

    /// <summary>Also restarts a recurring mission when its period is over.</summary>
    private T_BLOCK Counter(Player player, M_QUEST mission)
    {
        var counter = player.Counter(eCounter.MISSION, mission.m_QuestID);
        if (AppDateTime.IsBlockTypeReset(mission.m_BlockType, counter.m_UpdateDatetime))
        {
            KeepRewards(player, mission, counter);
            counter.CalcReset(mission.m_BlockType);
        }

        return counter;
    }

    /// <summary>Keeps the uncollected rewards of a mission that has ended.</summary>
    private void KeepRewards(Player player, M_QUEST mission, T_BLOCK counter)
    {
        for (var quest = new QUEST_DATA { m_M_QUEST = mission, m_T_BLOCK = counter }; quest.IsReward; counter.m_Step++)
        {
            var (type, id, num) = mission.Entries().ElementAt(counter.m_Step);
            player.Uncollected.AddRange(type == eApplyType.GROUP_SET
                ? Enumerable.Repeat(id, num).SelectMany(_rewards.Draw)
                : [new M_GIFT_REWARD { m_ApplyType = type, m_ApplyID = id, m_ApplyNum = num }]);
            player.Data.SetNewsFlag(NEWS_FLAG_PRESENT, true);
        }
    }

    private IEnumerable<M_QUEST> Running() =>
        _missions.Where(mission => DateText.IsNowWithin(mission.m_StartDatetime, mission.m_EndDatetime));

    private void Change(Player player, eDeed deed, int kind, Func<int, int> change)
    {
        foreach (var mission in Running())
        {
            if (mission.m_Type != deed || (mission.m_TypeID != 0 && mission.m_TypeID != kind))
            {
                continue;
            }

            var counter = Counter(player, mission);
            counter.m_Value = change(counter.m_Value);
            counter.m_UpdateDatetime = AppDateTime.GetNowToString();
        }
    }
}
