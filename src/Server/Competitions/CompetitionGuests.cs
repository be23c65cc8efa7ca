using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Computer players in competitions: some join every one, and win a battle now and then.</summary>
public static class CompetitionGuests
{
    private const int MinutesInHour = 60;
    private const int FastestWin = 12;
    private const int PaceSpread = 19;

    /// <summary>They take half of the places. With an entry code, only as many join as it takes to have prizes.</summary>
    public static int PlacesIn(T_COMPETITIONS competition) =>
        competition.m_Password == 0 ? competition.m_MaxPlayerNum / 2 : competition.m_MinimumPlayerNum;

    /// <summary>
    /// Wins over each other depend on the time, at a different pace for each; those over people are counted as they happen. After an hour
    /// they slow down, so that people, who also sleep and eat, can win the long competitions.
    /// </summary>
    public static int WinsOf(T_COMPE_PARTICIPANT guest, T_COMPETITIONS competition)
    {
        var (start, end) = (DateText.ParseOrDefault(competition.m_StartDatetime), DateText.ParseOrDefault(competition.m_EndDatetime));
        var played = (RecordContext.Now() < end ? RecordContext.Now() : end) - start;
        return (int)(Math.Sqrt(Math.Max(played.TotalMinutes, 0) * MinutesInHour) / (FastestWin + guest.m_UserID * 7 % PaceSpread));
    }
}
