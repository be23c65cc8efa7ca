using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>What an outside service answered. It may be anything: only what was really found in it counts.</summary>
public sealed class ServiceAnswer
{
    /// <summary>No answer of theirs is nearly as long.</summary>
    public const long Longest = 1024 * 1024;

    private readonly JObject _members;

    public ServiceAnswer(WebTransfer transfer)
    {
        _members = transfer.IsSuccess ? Read(transfer.Text) : null;
        Fault = _members is null ? transfer.NetworkError ?? $"HTTP {transfer.Status}"
            : _members["error"] is { Type: not JTokenType.Null } error ? error.ToString(Formatting.None)
            : null;

        // Whoever has set the service up can see why it refuses. A sound answer holds secrets.
        if (_members?["error"] is not null || !transfer.IsSuccess)
        {
            Log.Warning($"{Fault} {Json.ToReadable(transfer.Text)}");
        }
    }

    /// <summary>Why there is nothing to read; none when all is well.</summary>
    public string Fault { get; }

    /// <summary>A text or number by its path; empty when it isn't there.</summary>
    public string this[string path] => Fault is null && _members.SelectToken(path) is JValue { Value: not null } value ? $"{value.Value}" : "";

    private static JObject Read(string text)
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
