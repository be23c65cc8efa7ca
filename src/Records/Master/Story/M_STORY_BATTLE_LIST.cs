namespace Quillmoor.Records;

/// <summary>All episodes. Their rewards are still texts; to show an episode, convert the row that the server sends for it.</summary>
public sealed class M_STORY_BATTLE_LIST() : MasterList<M_STORY_BATTLE>("M_STORY_BATTLE")
{
    public static M_STORY_BATTLE_LIST Instance { get; } = new();

    public M_STORY_BATTLE? FindID(int chapter, int episode) =>
        GetList().Find(row => row.m_Chapter == chapter && row.m_Episode == episode);

    /// <summary>The last open chapter. The first one is always open; the first missing or unreleased chapter ends the count.</summary>
    public int GetOpenMax()
    {
        var chapter = 2;
        while (FindID(chapter, 0) is { } row && DateText.IsNowWithin(row.m_StartDatetime, ""))
        {
            chapter++;
        }

        return chapter - 1;
    }
}
