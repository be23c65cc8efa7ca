using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The response of an outside service. Its content isn't trusted: missing or invalid members read as empty.</summary>
public sealed class ServiceAnswer
{
    /// <summary>In bytes; far more than any real response.</summary>
    public const long Longest = 1024 * 1024;

    private readonly JObject? _members;

    public ServiceAnswer(WebTransfer transfer)
    {
        _members = transfer.IsSuccess ? Read(transfer.Text) : null;
        Fault = _members is null ? transfer.Outcome
            : _members["error"]?.ToString(Formatting.None) is { } error and not ("null" or "\"\"" or "{}" or "[]") ? error
            : null;

        // Helps operators to see why the service refuses. Successful responses contain secrets and aren't logged.
        if (!transfer.IsSuccess || (_members is not null && Fault is not null))
        {
            Log.Warning($"{Fault} {Json.ToReadable(transfer.Text)}");
        }
    }

    /// <summary>Why the response can't be used; null if it can.</summary>
    public string? Fault { get; }

    /// <summary>A text or number by its path; empty when it doesn't exist.</summary>
    public string this[string path] => Fault is null && _members?.SelectToken(path) is JValue { Value: not null } value ? $"{value.Value}" : "";

    private static JObject? Read(string text)
    {
        try
        {
            return JObject.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
