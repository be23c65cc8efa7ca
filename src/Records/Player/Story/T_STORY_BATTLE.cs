namespace Quillmoor.Records;

/// <summary>Progress of one chapter of the story.</summary>
public sealed class T_STORY_BATTLE
{
    public int m_UserID;
    public int m_Chapter = 1;
    public string m_EpisodeStateJson = "[0,0,0,0,0]";

    /// <summary>State of each episode, an <see cref="eState"/>.</summary>
    public int[] m_EpisodeStateArray = [0, 0, 0, 0, 0];

    public string m_EpisodeDeckJson = "[]";

    /// <summary>The deck slot last used for each episode.</summary>
    public int[] m_EpisodeDeckArray = [];

    public enum eState
    {
        LOCK = 0,
        OPNE = 1,
        CLEAR = 2,
        COMPLETE = 3
    }

    public bool IsClear => CheckProgressEpisode() < 0;

    public void JsonToArray()
    {
        m_EpisodeStateArray = JsonHelper.ArryFromJson(m_EpisodeStateJson);
        m_EpisodeDeckArray = JsonHelper.ArryFromJson(m_EpisodeDeckJson);
    }

    /// <summary>Index of the first episode that hasn't been cleared, or -1.</summary>
    public int CheckProgressEpisode() => Array.FindIndex(m_EpisodeStateArray, state => state < (int)eState.CLEAR);

    /// <summary>Number of the next episode to play; the last one when all are cleared.</summary>
    public int GetProgressEpisode() => CheckProgressEpisode() is >= 0 and var index ? index + 1 : m_EpisodeStateArray.Length;

    /// <summary>The deck slot used for an episode (the first is 1), or the selected slot when there is none yet.</summary>
    public int GetEpisodeDeck(int episode, T_USER_DATA player) =>
        episode <= m_EpisodeDeckArray.Length ? m_EpisodeDeckArray[episode - 1] : player.GetDeckSlotSelectID();

    public T_STORY_BATTLE Clone()
    {
        var clone = (T_STORY_BATTLE)MemberwiseClone();
        clone.m_EpisodeStateArray = [.. m_EpisodeStateArray];
        clone.m_EpisodeDeckArray = [.. m_EpisodeDeckArray];
        return clone;
    }
}
