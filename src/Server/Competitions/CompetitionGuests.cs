using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The computer's players in competitions: some come to every one, and win a battle now and then.</summary>
public static class CompetitionGuests
{
    private const int MinutesInHour = 60;
    private const int FastestWin = 12;
    private const int PaceSpread = 19;

    /// <summary>Half of the places are theirs. Among friends with a code only so many come that there are prizes.</summary>
    public static int PlacesIn(T_COMPETITIONS competition) =>
        competition.m_Password == 0 ? competition.m_MaxPlayerNum / 2 : competition.m_MinimumPlayerNum;

    /// <summary>
    /// Wins over each other come by the clock, to each of them at a pace of its own; those over people are counted as they happen. After
    /// an hour they tire, so that people who also sleep and eat can win the long competitions.
    /// </summary>
    public static int WinsOf(T_COMPE_PARTICIPANT guest, T_COMPETITIONS competition)
    {
        var (start, end) = (DateText.ParseOrDefault(competition.m_StartDatetime), DateText.ParseOrDefault(competition.m_EndDatetime));
        var played = (RecordContext.Now() < end ? RecordContext.Now() : end) - start;
        return (int)(Math.Sqrt(Math.Max(played.TotalMinutes, 0) * MinutesInHour) / (FastestWin + guest.m_UserID * 7 % PaceSpread));
    }
}
