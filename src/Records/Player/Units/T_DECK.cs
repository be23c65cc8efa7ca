namespace Quillmoor.Records;

/// <summary>A deck slot.</summary>
public sealed class T_DECK
{
    public int m_DeckID;

    /// <summary>Empty = the default name.</summary>
    public string m_Name = "";

    public string m_UnitIDJson = "";

    /// <summary>Unit id of each position, 0 = empty; parsed from the text above.</summary>
    public int[] m_UnitID = new int[10];

    public string GetName() => m_Name != "" ? m_Name : M_MESSAGE_MULTI_DICT.GetText("mesDeck_DefaultName") + (char)('A' + m_DeckID);

    public void JsonToArray() => m_UnitID = JsonHelper.ArryFromJson(m_UnitIDJson);

    public void ArrayToJson() => m_UnitIDJson = JsonHelper.ArryToJson(m_UnitID);
}
