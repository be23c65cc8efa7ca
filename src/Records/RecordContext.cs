using System.Diagnostics;

namespace Quillmoor.Records;

/// <summary>
/// What the records need to know about the program that uses them. The client fills it at start; the server, which has many players,
/// sets nothing but the clock.
/// </summary>
public static class RecordContext
{
    public static eLanguage Language { get; set; }

    public static IStoredAccount Account { get; set; } = new NoAccount();

    /// <summary>The clock of the game; the client sets the one that the server corrects.</summary>
    public static Func<DateTime> Now { get; set; } = () => DateTime.Now;

    /// <summary>What chance decides at the client, where nobody else has to see the same.</summary>
    public static Random Chance { get; set; } = Random.Shared;

    /// <summary>Puts a call into the client's queue; false when it is already waiting there.</summary>
    public static Func<AppServerTask, bool> SendTask { get; set; } =
        _ => throw new InvalidOperationException("RecordContext.SendTask is not set: there is no queue for server calls.");

    public static Action<string> Log { get; set; } = text => Trace.TraceInformation(text);

    public static Action<string> LogError { get; set; } = text => Trace.TraceError(text);

    /// <summary>The text of the current language out of a pair of members such as m_Name_JP and m_Name_EN.</summary>
    public static string Localized(string japanese, string english) => Localized(Language, japanese, english);

    public static string Localized(eLanguage language, string japanese, string english) => language == eLanguage.JP ? japanese : english;

    /// <summary>A player's name. Only the computer's players have one in each language; people are called the same by everybody.</summary>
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
