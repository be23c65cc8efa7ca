using System.Globalization;
using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// One line of a recipe: the name of a part, then values as "key=value" and single words. Numbers in a list are separated by commas, points
/// in a list by semicolons. Callers pass the default of a missing value.
/// </summary>
public sealed class RecipeLine
{
    private readonly Dictionary<string, string> _values;
    private readonly HashSet<string> _read = [];

    private RecipeLine(string part, Dictionary<string, string> values)
    {
        Part = part;
        this._values = values;
    }

    public string Part { get; }

    /// <summary>All lines of a text except empty ones and those that begin with "#".</summary>
    public static List<RecipeLine> ParseAll(string text) =>
        text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Where(line => line[0] != '#').Select(Parse).ToList();

    public static RecipeLine Parse(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var values = new Dictionary<string, string>();
        foreach (var word in words.Skip(1))
        {
            var split = word.IndexOf('=');
            if (!values.TryAdd(split < 0 ? word : word[..split], split < 0 ? "" : word[(split + 1)..]))
            {
                throw new FormatException($"\"{word}\" occurs twice in: {line}");
            }
        }

        return new RecipeLine(words[0], values);
    }

    public override string ToString() => $"{Part} {string.Join(' ', _values.Select(v => $"{v.Key}={v.Value}"))}";

    public bool Has(string word) => Find(word) != null;

    public string Word(string key, string otherwise) => Find(key) ?? otherwise;

    public string Word(string key) => Find(key) ?? throw new FormatException($"{Part} needs {key}=");

    public string[] Words(string key) => Find(key)?.Split(',') ?? [];

    public float Number(string key, float otherwise = 0) => Find(key) is { } text ? ToNumber(text) : otherwise;

    public float[] Numbers(string key, params float[] otherwise) =>
        Find(key) is { } text ? text.Split(',').Select(ToNumber).ToArray() : otherwise;

    public Vector3 Point(string key, Vector3 otherwise) => Find(key) is { } text ? ToPoint(text) : otherwise;

    public Vector3 Point(string key, float x, float y, float z) => Point(key, new Vector3(x, y, z));

    public Vector3[] Points(string key) => Word(key).Split(';').Select(ToPoint).ToArray();

    public IEnumerable<string> Keys => _values.Keys;

    /// <summary>Throws for values that nothing has read: they are typing errors.</summary>
    public void CheckAllRead()
    {
        var unknown = _values.Keys.Except(_read).ToList();
        if (unknown.Count > 0)
        {
            throw new FormatException($"{Part} has no parameter {string.Join(", ", unknown)}.");
        }
    }

    private string? Find(string key)
    {
        lock (_read)
        {
            _read.Add(key);
        }

        return _values.GetValueOrDefault(key);
    }

    private float ToNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new FormatException($"{Part} needs a number, not \"{text}\".");

    private Vector3 ToPoint(string text)
    {
        var numbers = text.Split(',').Select(ToNumber).ToArray();
        return numbers.Length switch
        {
            1 => new Vector3(numbers[0]),
            2 => new Vector3(numbers[0], numbers[1], 0),
            3 => new Vector3(numbers[0], numbers[1], numbers[2]),
            _ => throw new FormatException($"{Part} needs a point, not \"{text}\"."),
        };
    }
}
