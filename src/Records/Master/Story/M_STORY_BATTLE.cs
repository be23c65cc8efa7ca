namespace Quillmoor.Records;

/// <summary>An episode of the story. Episode 0 represents its chapter and defines when the chapter opens.</summary>
public sealed class M_STORY_BATTLE
{
    public int m_Chapter;
    public int m_Episode;
    public int m_StageID = 1;
    public int m_StoryPoint;

    /// <summary>Coins that the battle costs.</summary>
    public int m_CoinNum;

    /// <summary>Price in energy for one quick clear, and for ten.</summary>
    public int m_EnergyNum;

    public int m_EnergyNum10;
    public string m_BG = "qm_01_01_01_02";
    public string m_Title_JP = "****";
    public string m_Title_EN = "****";
    public string m_Conditions_JP = "勝利条件を書いてください";
    public string m_Conditions_EN = "勝利条件を書いてください";

    /// <summary>Rewards of the first clear: types, ids and counts, as texts until <see cref="JsonToArray"/> is called.</summary>
    public string m_FirstTypeJson = "[]";

    public string m_FirstIDJson = "[]";
    public string m_FirstNumJson = "[]";
    public eApplyType[] m_FirstTypeArray = [];
    public int[] m_FirstIDArray = [];
    public int[] m_FirstNumArray = [];

    /// <summary>Empty = open from the start.</summary>
    public string m_StartDatetime = "";

    /// <summary>Stars that complete an episode, one for each surviving leader. In the first chapter neither side has a guard.</summary>
    public static int StarsToComplete(int chapter) => chapter > 1 ? 3 : 2;

    public string GetTitle() => RecordContext.Localized(m_Title_JP, m_Title_EN);

    public string GetChapterText() => ChapterToText(m_Chapter);

    public void JsonToArray()
    {
        m_FirstTypeArray = JsonHelper.ArryFromJson<eApplyType>(m_FirstTypeJson);
        m_FirstIDArray = JsonHelper.ArryFromJson(m_FirstIDJson);
        m_FirstNumArray = JsonHelper.ArryFromJson(m_FirstNumJson);
    }

    /// <summary>The heading of a chapter; "{0:K}" in the message is replaced by the number in kanji.</summary>
    public static string ChapterToText(int chapter)
    {
        const string kanji = "{0:K}";
        var text = M_MESSAGE_MULTI_DICT.GetText("mesChapterId");
        return text.Contains(kanji) ? text.Replace(kanji, toKansuji(chapter)) : TextFormat.Fill(text, chapter);
    }

    public static string toKansuji(long number) => Kansuji.Write(number);
}
