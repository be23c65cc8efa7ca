using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The unfinished missions by tab, those with rewards to collect first.</summary>
public sealed class MissionBoard
{
    public const int Daily = 0;
    public const int Regular = 1;
    public const int Limited = 2;

    public MissionBoard(IEnumerable<QUEST_DATA> missions)
    {
        var open = missions.ToArray();
        foreach (var mission in open)
        {
            mission.m_M_QUEST.JsonToArray();
        }

        var byTab = open.Where(mission => !mission.IsClear).ToLookup(mission => TabOf(mission.m_M_QUEST));
        Tabs =
        [
            .. Enumerable.Range(0, Limited + 1)
                .Select(tab => byTab[tab].OrderByDescending(m => m.IsReward).ThenBy(m => m.m_M_QUEST.m_QuestID).ToArray()),
        ];
    }

    public IReadOnlyList<QUEST_DATA[]> Tabs { get; }

    public bool HasReward => Enumerable.Range(0, Tabs.Count).Any(tab => Ready(tab).Count > 0);

    /// <summary>The ids of a tab's missions whose rewards can be collected.</summary>
    public List<int> Ready(int tab) => [.. Tabs[tab].Where(mission => mission.IsReward).Select(mission => mission.m_M_QUEST.m_QuestID)];

    private static int TabOf(M_QUEST mission) =>
        mission.m_BlockType == eBlockType.PERIOD_DAY ? Daily
        : mission.m_StartDatetime == "" || mission.m_EndDatetime == "" ? Regular
        : Limited;
}
