namespace Quillmoor.Records;

/// <summary>A master table that keeps its rows in the order of the answer.</summary>
public abstract class MasterList<TRow>(string table) : DB_TASK_TEMPLATE(table)
    where TRow : class
{
    private List<TRow> m_List = [];

    public void InitList(List<TRow> rows)
    {
        m_List = rows;
        SetStateOK();
    }

    public override void ResponseJson(string json) => InitList(JsonHelper.TableListFromJson<TRow>(json));

    public List<TRow> GetList() => m_List;

    public int GetCount() => m_List.Count;

    /// <summary>The row at a position, or none outside the list.</summary>
    public TRow? FindIndex(int index) => index >= 0 && index < m_List.Count ? m_List[index] : null;
}
