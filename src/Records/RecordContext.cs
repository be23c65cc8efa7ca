using System.Diagnostics;

namespace Quillmoor.Records;

/// <summary>
/// The environment that the records need from the program that uses them. The client fills it at startup; the server, which has many
/// players, sets only the clock.
/// </summary>
public static class RecordContext
{
    public static eLanguage Language { get; set; }

    public static IStoredAccount Account { get; set; } = new NoAccount();

    /// <summary>The game's clock; the client sets one that is synchronised with the server.</summary>
    public static Func<DateTime> Now { get; set; } = () => DateTime.Now;

    /// <summary>Random numbers for the client alone, where no other player has to get the same result.</summary>
    public static Random Chance { get; set; } = Random.Shared;

    /// <summary>Queues a call in the client; returns false when it is already queued.</summary>
    public static Func<AppServerTask, bool> SendTask { get; set; } =
        _ => throw new InvalidOperationException("RecordContext.SendTask is not set: there is no queue for server calls.");

    /// <summary>A unit of the client's player.</summary>
    public static Func<int, T_UNIT_DATA?> FindUnit { get; set; } = _ => null;

    public static Action<string> Log { get; set; } = text => Trace.TraceInformation(text);

    public static Action<string> LogError { get; set; } = text => Trace.TraceError(text);

    /// <summary>Selects the text in the current language from a pair of members such as m_Name_JP and m_Name_EN.</summary>
    public static string Localized(string japanese, string english) => Localized(Language, japanese, english);

    public static string Localized(eLanguage language, string japanese, string english) => language == eLanguage.JP ? japanese : english;

    /// <summary>A player's name. Only computer players have one in each language; people have a single name.</summary>
    public static string NameOf(string name, string english) => NameOf(Language, name, english);

    public static string NameOf(eLanguage language, string name, string english) => english == "" ? name : Localized(language, name, english);

    private sealed class NoAccount : IStoredAccount
    {
        public int UserID => 0;

        public string ConnectionID => "";

        public string? GamesServiceID => null;

        public void SaveLanguage(eLanguage language)
        {
        }
    }
}
