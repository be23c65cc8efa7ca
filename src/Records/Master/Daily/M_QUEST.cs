namespace Quillmoor.Records;

/// <summary>A mission.</summary>
public sealed class M_QUEST : ApplyListRow
{
    public int m_QuestID;

    /// <summary>The action that is counted.</summary>
    public eDeed m_Type;

    [Unread] public int m_TypeMajor;

    [Unread] public int m_TypeMinor;

    /// <summary>
    /// Limits the count to battles of this <see cref="eBattleType"/> or cards with this <see cref="FeatureType"/>; 0 counts all.
    /// </summary>
    public int m_TypeID;

    /// <summary>Goals, as a text until <see cref="JsonToArray"/> is called.</summary>
    public string m_TypeNumJson = "";

    public int[] m_TypeNumArray = [];
    public string m_StartDatetime = "";
    public string m_EndDatetime = "";
    public eBlockType m_BlockType;

    /// <summary>The screen that the mission's button opens.</summary>
    public string m_JumpStr = "";

    public string m_Message_JP = "****";
    public string m_Message_EN = "****";

    public string GetMessage() => RecordContext.Localized(m_Message_JP, m_Message_EN);

    public override void JsonToArray()
    {
        base.JsonToArray();
        m_TypeNumArray = JsonHelper.ArryFromJson(m_TypeNumJson);
    }
}
