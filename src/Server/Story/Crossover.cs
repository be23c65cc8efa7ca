using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The crossover story: chapters that are read in order, and a battle as the last one.</summary>
public sealed class Crossover(GameTables tables, Rewards rewards)
{
    private const int DaysWin = 9901;
    private const int FirstWin = 9902;

    private readonly List<M_SCENARIO_NX5> _pages = tables.Rows<M_SCENARIO_NX5>();

    /// <summary>The chapters' entries in the list.</summary>
    public M_SCENARIO_NX5[] Titles => [.. _pages.Where(page => page.m_Page == 0)];

    /// <summary>The last one is the battle.</summary>
    public int CountOfChapters => Titles.Length;

    public M_SCENARIO_NX5[] Pages(int chapter, int episode) =>
        [.. _pages.Where(page => page.m_Page > 0 && page.m_Chapter == chapter && page.m_Episode == episode)];

    /// <summary>Chapters must be read in order, and the battle has to be won instead.</summary>
    public void Read(Player player, int chapter)
    {
        if (chapter == player.CrossoverChapter + 1 && chapter < CountOfChapters)
        {
            player.CrossoverChapter = chapter;
        }
    }

    /// <summary>Brings something once a day, and nothing to players who haven't read that far.</summary>
    public List<M_REWARD_APPLY> Win(Player player)
    {
        var today = player.Today(eCounter.CROSSOVER_WIN);
        if (player.CrossoverChapter < CountOfChapters - 1 || today.m_Value > 0)
        {
            return [];
        }

        today.Count();
        var given = rewards.GrantGroup(player, DaysWin);
        if (player.CrossoverChapter < CountOfChapters)
        {
            player.CrossoverChapter = CountOfChapters;
            given.AddRange(rewards.GrantGroup(player, FirstWin));
        }

        return given;
    }
}
