using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>A call's parameters. What can't be read as it should ends the call.</summary>
public sealed class ApiCall(IReadOnlyDictionary<string, string> parameters)
{
    public string Api { get; } = parameters.GetValueOrDefault(AppConfigParam.API_SWITCH, "");

    /// <summary>Empty when the call knows only one thing to do.</summary>
    public string Mode { get; } = parameters.GetValueOrDefault(AppConfigParam.MODE, "");

    public string Text(string key) =>
        parameters.TryGetValue(key, out var value) ? value : throw new Refusal(eRefusal.UNVERIFIED, $"{key} is missing");

    public int Number(string key) =>
        int.TryParse(Text(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new Refusal(eRefusal.UNVERIFIED, $"{key} is no number");

    public override string ToString() => $"{Api}/{Mode}";
}
