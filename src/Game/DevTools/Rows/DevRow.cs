using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// One line of a developers' panel, without its appearance. It reads its values in every frame, so that it is always up to date, and only
/// writes what the developer changes.
/// </summary>
public sealed record DevRow
{
    public string Name { get; init; } = "";

    /// <summary>Expands or collapses a section; null for all other lines.</summary>
    public Action? Unfold { get; init; }

    /// <summary>Shown beside the name.</summary>
    public Func<string>? Value { get; init; }

    /// <summary>Called by the arrows beside the value, with -1 or 1.</summary>
    public Action<int> Step { get; init; }

    /// <summary>The editable values.</summary>
    public IReadOnlyList<DevEntry> Entries { get; init; } = [];

    public IReadOnlyList<(string Text, Action Press)> Buttons { get; init; } = [];

    /// <summary>A checkbox in front of the name.</summary>
    public DevTick Tick { get; init; }

    public static DevRow Headline(string name, bool isOpen, Action unfold) => new() { Name = (isOpen ? "▼ " : "▶ ") + name, Unfold = unfold };

    public static DevRow Text(string name, Func<string>? value = null) => new() { Name = name, Value = value };

    /// <summary>One of several texts; after the last comes the first.</summary>
    public static DevRow Choice(string name, Func<int> get, Action<int> set, params string[] texts) => new()
    {
        Name = name,
        Value = () => (uint)get() < texts.Length ? texts[get()] : RecordContext.Localized("範囲外", "out of range"),
        Step = by => set(Around(get() + by, 0, texts.Length)),
    };

    /// <summary>A number from least up to, but not including, end; after the last comes the first.</summary>
    public static DevRow Range(string name, Func<int> get, Action<int> set, int least, int end) => new()
    {
        Name = name,
        Value = () => Written(get()),
        Step = by => set(Around(get() + by, least, end)),
    };

    public static DevRow Switch(string name, Func<bool> get, Action<bool> set, string off = "OFF", string on = "ON") =>
        Choice(name, () => get() ? 1 : 0, value => set(value == 1), off, on);

    public static DevRow Box(string name, Func<bool> get, Action<bool> set) => new() { Name = name, Tick = new DevTick(get, set) };

    public static DevRow Entry(string name, params DevEntry[] entries) => new() { Name = name, Entries = entries };

    public static DevRow Press(params (string Text, Action Press)[] buttons) => new() { Buttons = buttons };

    internal static string Written(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    internal static int Around(int value, int least, int end) => value < least ? end - 1 : value >= end ? least : value;
}

public sealed record DevTick(Func<bool> Get, Action<bool> Set);

/// <summary>An editable value. Invalid input leaves it unchanged.</summary>
public sealed record DevEntry(Func<string> Read, Action<string> Write)
{
    public static DevEntry Of(Func<int> get, Action<int> set) => new(() => DevRow.Written(get()), text =>
    {
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
        {
            set(number);
        }
    });

    public static DevEntry Of(Func<float> get, Action<float> set) => new(() => DevRow.Written(get()), text =>
    {
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number))
        {
            set(number);
        }
    });
}
