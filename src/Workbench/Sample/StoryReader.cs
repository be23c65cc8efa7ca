using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>
/// A keen player who has just reached an episode of the story: with the units of the first day and those from the previous episodes,
/// levelled up since then.
/// </summary>
public static class StoryReader
{
    private const int BestClass = 5;

    internal static void Bring(Player player, int chapter, int episode)
    {
        var before = M_STORY_BATTLE_LIST.Instance.GetList()
            .Where(row => row.m_Episode > 0 && (row.m_Chapter < chapter || (row.m_Chapter == chapter && row.m_Episode < episode))).ToList();
        player.Story =
        [
            .. before.GroupBy(row => row.m_Chapter).Select(rows => new T_STORY_BATTLE
            {
                m_UserID = player.ID,
                m_Chapter = rows.Key,
                m_EpisodeStateJson = JsonHelper.ArryToJson([.. rows.Select(_ => (int)T_STORY_BATTLE.eState.CLEAR)]),
            })
        ];
        player.Data.m_T_STORY_BATTLE.m_Chapter = chapter;
        foreach (var row in before)
        {
            row.JsonToArray();
            foreach (var (_, id) in row.m_FirstTypeArray.Zip(row.m_FirstIDArray).Where(reward => reward.First == eApplyType.UNIT))
            {
                Rewards.GrantUnit(player, id, copies: 1);
            }
        }

        var level = before.Select(row => (row.m_Chapter, row.m_Episode)).Append((chapter, episode)).Max(LevelFor);
        foreach (var unit in player.Data.m_T_UNIT)
        {
            unit.m_Level = level;
            Grow(unit, chance: () => 0.5);
        }
    }

    /// <summary>Adds a class for every five levels above the sixth, and skill levels a little earlier.</summary>
    /// <param name="chance">Returns 0 to 1, called for class and skill; decides whether fractions are rounded up or down.</param>
    public static void Grow(T_UNIT_DATA unit, Func<double> chance)
    {
        var levels = Math.Max(unit.m_Level - 6, 0);
        unit.m_ClassID = Math.Min(unit.m_ClassID + (int)((levels / 5.0) + chance()), BestClass);
        unit.m_Skill = 1 + (int)((levels / 4.5) + chance());
    }

    private static int LevelFor((int Chapter, int Episode) page)
    {
        var stage = M_STORY_BATTLE_STAGE_DICT.Instance.Find(page.Chapter, page.Episode)!;
        stage.Setup();
        return stage.GetRecommendLv();
    }
}
