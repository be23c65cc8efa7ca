using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using YamlDotNet.RepresentationModel;

namespace Quillmoor.Records;

/// <summary>
/// Converts hand-written rows into the JSON that the records read. The record type of a row determines its columns and their types.
/// </summary>
/// <param name="report">Called with the line and the error.</param>
internal sealed class RowReader(Action<long, string> report)
{
    /// <summary>The record type of a table's rows, which has the table's name.</summary>
    public static Type? TypeOf(string table) =>
        table.StartsWith("M_COMPATIBILITY_") ? typeof(M_COMPATIBILITY)
            : typeof(RowReader).Assembly.GetType($"{typeof(RowReader).Namespace}.{table}");

    /// <summary>Reads blocks of "column: value", or lines of values below a line with the column names.</summary>
    public JArray ReadRows(YamlSequenceNode rows, Type type)
    {
        var result = new JArray();
        YamlSequenceNode? columns = null;
        foreach (var row in rows)
        {
            if (row is not YamlSequenceNode line)
            {
                result.Add(Read(row, type, "a row"));
            }
            else if (columns == null)
            {
                columns = line;
            }
            else if (line.Children.Count != columns.Children.Count)
            {
                report(line.Start.Line, $"{line.Children.Count} values for {columns.Children.Count} columns");
            }
            else
            {
                result.Add(ReadRecord(columns.Zip(line), type));
            }
        }

        return result;
    }

    /// <param name="name">Name of the value in error messages.</param>
    public JToken Read(YamlNode node, Type type, string name)
    {
        if (node is YamlMappingNode record && type != typeof(string))
        {
            return ReadRecord(record.Children.Select(pair => (pair.Key, pair.Value)), type);
        }

        if (node is YamlSequenceNode list && ElementOf(type) is { } element)
        {
            return new JArray(list.Select(item => Read(item, element, name)));
        }

        if (node is YamlSequenceNode flags && type.IsEnum)
        {
            return flags.Select(flag => Read(flag, type, name)).OfType<JValue>().Sum(flag => flag.Value<int?>() ?? 0);
        }

        if (node is YamlScalarNode scalar && ReadScalar(scalar.Value ?? "", type) is { } value)
        {
            return value;
        }

        report(node.Start.Line, $"{name} can't be {node}");
        return JValue.CreateNull();
    }

    private JObject ReadRecord(IEnumerable<(YamlNode Column, YamlNode Value)> cells, Type type)
    {
        var record = new JObject();
        foreach (var (column, value) in cells)
        {
            var name = column.ToString();
            if (type.GetField(name, BindingFlags.Public | BindingFlags.Instance) is { } member)
            {
                record[name] = value is YamlSequenceNode list && member.FieldType == typeof(string)
                    ? ReadArrayText(list, member)
                    : Read(value, member.FieldType, name);
                if (member.IsDefined(typeof(UnreadAttribute)))
                {
                    report(column.Start.Line, $"the column {name} of {type.Name} isn't used");
                }
            }
            else
            {
                report(column.Start.Line, $"{type.Name} has no column {name}");
            }
        }

        return record;
    }

    /// <summary>
    /// Some columns contain an array as a text, such as m_ApplyTypeJson; the type of its numbers is that of the corresponding array member.
    /// </summary>
    private string ReadArrayText(YamlSequenceNode list, FieldInfo member)
    {
        var array = member.DeclaringType!.GetField(member.Name.Replace("Json", "Array"))?.FieldType.GetElementType() ?? typeof(int);
        return new JArray(list.Select(item => Read(item, array, member.Name))).ToString(Formatting.None);
    }

    private static Type? ElementOf(Type type) => type.IsArray ? type.GetElementType() : type.GetGenericArguments().FirstOrDefault();

    private static JToken? ReadScalar(string text, Type type)
    {
        if (type == typeof(string))
        {
            return text;
        }

        if (type == typeof(bool))
        {
            return bool.TryParse(text, out var flag) ? flag : null;
        }

        if (type == typeof(float))
        {
            return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
        }

        if (type.IsEnum && Enum.IsDefined(type, text))
        {
            return Convert.ToInt32(Enum.Parse(type, text));
        }

        return type == typeof(int) && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var integer)
            ? integer
            : null;
    }
}
