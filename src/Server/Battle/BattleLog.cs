using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quillmoor.Server;

/// <summary>
/// Reads the statistics that a client sends at a battle's end. They only affect missions, so invalid ones count as nothing.
/// </summary>
public static class BattleLog
{
    private const int MostCards = 100;
    private const int LongestLog = 1024 * 1024;
    private const int MostFeatures = 100;

    /// <summary>The number of cards that the player played, by feature.</summary>
    public static IEnumerable<(int Feature, int Cards)> CardsPlayed(string log)
    {
        try
        {
            var counts = log.Length is > 0 and <= LongestLog ? JObject.Parse(log).SelectToken("m_Quest.m_PushFeature") as JArray : null;
            return [.. (counts ?? []).Take(MostFeatures).Select((count, feature) => (feature, Math.Clamp(count.Value<int>(), 0, MostCards)))];
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException or InvalidCastException)
        {
            return [];
        }
    }

    /// <summary>A log with only what is read from it.</summary>
    public static string Shorten(string log) => JsonConvert.SerializeObject(
        new { m_Quest = new { m_PushFeature = CardsPlayed(log).Select(played => played.Cards) } });
}
