namespace Quillmoor.Records;

/// <summary>
/// A row with a list of rewards as three parallel arrays: types, ids and counts. They are sent as texts; call <see cref="JsonToArray"/>
/// before reading the arrays.
/// </summary>
public abstract class ApplyListRow
{
    public string m_ApplyTypeJson = "";
    public string m_ApplyIDJson = "";
    public string m_ApplyNumJson = "";
    public eApplyType[] m_ApplyTypeArray = [];
    public int[] m_ApplyIDArray = [];
    public int[] m_ApplyNumArray = [];

    public IEnumerable<(eApplyType Type, int ID, int Num)> Entries() => m_ApplyTypeArray.Zip(m_ApplyIDArray, m_ApplyNumArray);

    public virtual void JsonToArray()
    {
        m_ApplyTypeArray = JsonHelper.ArryFromJson<eApplyType>(m_ApplyTypeJson);
        m_ApplyIDArray = JsonHelper.ArryFromJson(m_ApplyIDJson);
        m_ApplyNumArray = JsonHelper.ArryFromJson(m_ApplyNumJson);
    }
}
