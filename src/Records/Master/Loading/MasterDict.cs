using System.Diagnostics.CodeAnalysis;

namespace Quillmoor.Records;

/// <summary>
/// A master table whose rows are found by a key. Loading builds a new table and then replaces the old one in a single step, so that battles
/// on other threads see either the old or the new one.
/// </summary>
/// <param name="table">Name of the table on the server.</param>
/// <param name="keyName">Name of the key in log messages about duplicate rows.</param>
/// <param name="logMisses">Logs an error when a key isn't found.</param>
public abstract class MasterDict<TKey, TRow>(string table, string keyName, bool logMisses = false) : DB_TASK_TEMPLATE(table)
    where TKey : notnull
    where TRow : class
{
    private OrderedDictionary<TKey, TRow> _dictionary = [];

    /// <summary>Prepares a row for use and returns its key; returns false to skip the row.</summary>
    protected abstract bool Prepare(TRow row, [NotNullWhen(true)] out TKey? key);

    /// <summary>Loads the rows of the boot answer.</summary>
    public void InitList(IEnumerable<TRow> rows)
    {
        Replace(rows);
        SetStateOK();
    }

    /// <summary>Loads a bare array, the format of the tables in the settings answer.</summary>
    public void InitJson(string json) => Replace(JsonHelper.ListFromJson<TRow>(json));

    public override void ResourceJson(string json) => InitJson(json);

    public override void ResponseJson(string json) => InitList(JsonHelper.TableListFromJson<TRow>(json));

    public bool IsID(TKey key) => _dictionary.ContainsKey(key);

    public virtual TRow? Find(TKey key)
    {
        if (_dictionary.TryGetValue(key, out var row))
        {
            return row;
        }

        if (logMisses)
        {
            RecordContext.LogError($"{typeof(TRow).Name} Find = {key}");
        }

        return null;
    }

    /// <summary>A row that must exist.</summary>
    public TRow Get(TKey key) => Find(key) ?? throw new KeyNotFoundException($"{typeof(TRow).Name} has no {key}.");

    /// <summary>All rows in the order of the table.</summary>
    public OrderedDictionary<TKey, TRow> GetDictionary() => _dictionary;

    private void Replace(IEnumerable<TRow> rows)
    {
        var dictionary = new OrderedDictionary<TKey, TRow>();
        foreach (var row in rows)
        {
            if (Prepare(row, out var key) && !dictionary.TryAdd(key, row))
            {
                RecordContext.LogError($"error {keyName}:{key}");
            }
        }

        _dictionary = dictionary;
    }
}
