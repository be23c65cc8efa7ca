using System.Globalization;
using System.Reflection;

namespace Quillmoor.Game;

/// <summary>Lines for the fields of a record, by name.</summary>
/// <param name="type">The type that has the fields.</param>
/// <param name="find">Returns the record, which may change later; omitted for static fields.</param>
public sealed class FieldRows(Type type, Func<object>? find = null)
{
    private const BindingFlags Fields = BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance;

    private object? Record => find?.Invoke();

    /// <param name="name">Shown instead of the field's name.</param>
    public DevRow Row(string field, string? name = null) => Row(Find(field), name ?? field);

    /// <summary>All numeric and boolean fields.</summary>
    public IEnumerable<DevRow> All() =>
        type.GetFields(Fields)
            .Where(field => !field.IsLiteral && !field.IsInitOnly && IsPlain(field.FieldType))
            .Select(field => Row(field, field.Name));

    /// <summary>The same for the fields from one to another, both included, in the order of the record.</summary>
    public IEnumerable<DevRow> Between(string first, string last)
    {
        var rows = All().SkipWhile(row => row.Name != first).ToList();
        return rows.Take(rows.FindIndex(row => row.Name == last) + 1);
    }

    public int GetInt(string field) => ToInt(Find(field));

    public void SetInt(string field, int value) => Set(Find(field), value);

    public float GetFloat(string field) => (float)Find(field).GetValue(Record)!;

    public void SetFloat(string field, float value) => Find(field).SetValue(Record, value);

    private static bool IsPlain(Type type) => type == typeof(bool) || type == typeof(int) || type == typeof(float) || type.IsEnum;

    private FieldInfo Find(string field) => type.GetField(field, Fields) ?? throw new MissingFieldException(type.Name, field);

    private DevRow Row(FieldInfo field, string name) =>
        field.FieldType == typeof(bool)
            ? DevRow.Switch(name, () => (bool)field.GetValue(Record)!, value => field.SetValue(Record, value), "FALSE", "TRUE")
        : field.FieldType == typeof(float)
            ? DevRow.Entry(name, DevEntry.Of(() => (float)field.GetValue(Record)!, value => field.SetValue(Record, value)))
        : DevRow.Entry(name, DevEntry.Of(() => ToInt(field), value => Set(field, value))) with
        {
            Value = field.FieldType.IsEnum ? () => $"{field.GetValue(Record)}" : null,
        };

    private int ToInt(FieldInfo field) => Convert.ToInt32(field.GetValue(Record), CultureInfo.InvariantCulture);

    private void Set(FieldInfo field, int value) =>
        field.SetValue(Record, field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, value) : value);
}
