using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Repeats table rows that have a start and an end every year on the same dates, under a <see cref="YearlyNumber"/>.</summary>
internal static class YearlyRows
{
    /// <summary>How long a server can run without a restart.</summary>
    private const int YearsAhead = 5;

    /// <summary>The affected tables, with the column of their number.</summary>
    private static readonly Dictionary<string, string> Numbers = new()
    {
        [nameof(M_EVENT_BANNER)] = nameof(M_EVENT_BANNER.m_SubID),
        [nameof(M_GIFT)] = nameof(M_GIFT.m_GiftID),
        [nameof(M_QUEST)] = nameof(M_QUEST.m_QuestID),
        [nameof(M_SHOP)] = nameof(M_SHOP.m_ShopID),
        [nameof(M_GACHA)] = nameof(M_GACHA.m_GachaID)
    };

    /// <summary>Whether clients need to know it: it hasn't ended, and begins before they ask again.</summary>
    public static bool IsAtHand(string start, string end) =>
        DateText.IsNowWithin("", end) && DateText.ParseOrDefault(start) < RecordContext.Now().AddDays(1);

    /// <summary>
    /// Adds the rows of the following years to a table's. Past ones are kept, as players may still have something to collect.
    /// </summary>
    public static JToken? Of(string table, JToken? rows) => Numbers.TryGetValue(table, out var number) && rows is JArray
        ? new JArray(rows.Children<JObject>().SelectMany(row => Times(row, number)))
        : rows;

    private static IEnumerable<JObject> Times(JObject row, string number)
    {
        yield return row;
        if (!DateText.TryParse($"{row[nameof(M_GIFT.m_StartDatetime)]}", out var start)
            || !DateText.TryParse($"{row[nameof(M_GIFT.m_EndDatetime)]}", out _))
        {
            yield break;
        }

        for (var years = 1; start.Year + years <= RecordContext.Now().Year + YearsAhead; years++)
        {
            var again = (JObject)row.DeepClone();
            again[number] = YearlyNumber.After((int)row[number]!, years);
            foreach (var date in again.Properties().Where(column => column.Name.EndsWith("Datetime", StringComparison.Ordinal)))
            {
                date.Value = DateText.Write(YearsAfter(DateText.ParseOrDefault($"{date.Value}"), years));
            }

            yield return again;
        }
    }

    /// <summary>The last day of a month stays one, also in a leap year.</summary>
    private static DateTime YearsAfter(DateTime date, int years)
    {
        var again = date.AddYears(years);
        return date.AddDays(1).Day == 1 ? again.AddDays(DateTime.DaysInMonth(again.Year, again.Month) - again.Day) : again;
    }
}
