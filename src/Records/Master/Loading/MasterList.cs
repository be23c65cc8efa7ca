namespace Quillmoor.Records;

/// <summary>A master table that keeps its rows in the order of the answer.</summary>
public abstract class MasterList<TRow>(string table) : DB_TASK_TEMPLATE(table)
    where TRow : class
{
    private List<TRow> _list = [];

    public void InitList(List<TRow> rows)
    {
        _list = rows;
        SetStateOK();
    }

    public override void ResponseJson(string json) => InitList(JsonHelper.TableListFromJson<TRow>(json));

    public List<TRow> GetList() => _list;

    public int GetCount() => _list.Count;

    /// <summary>The row at a position, or null outside the list.</summary>
    public TRow? FindIndex(int index) => index >= 0 && index < _list.Count ? _list[index] : null;
}
