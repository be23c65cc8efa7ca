using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Where a competition stands by the clock, in the words that all its screens share.</summary>
public static class CompetitionTime
{
    public static eCompetitionPhase PhaseOf(T_COMPETITIONS competition) =>
        DateText.IsNowWithin(competition.m_StartDatetime, competition.m_EndDatetime) ? eCompetitionPhase.RUNNING
        : AppDateTime.GetNow() < DateText.ParseOrDefault(competition.m_EndDatetime) ? eCompetitionPhase.WAITING
        : eCompetitionPhase.OVER;

    /// <summary>Time until it begins, then until it ends.</summary>
    public static string GetRemainTime(T_COMPETITIONS competition) => AppDateTime.GetRemainTime(
        PhaseOf(competition) == eCompetitionPhase.WAITING ? competition.m_StartDatetime : competition.m_EndDatetime);

    /// <summary>The same with the words for what comes next.</summary>
    public static string GetGuide(T_COMPETITIONS competition) => M_MESSAGE_MULTI_DICT.GetText(
        PhaseOf(competition) == eCompetitionPhase.WAITING ? "mesUserGame_WaitngTime" : "timeCom_Title_Season") + GetRemainTime(competition);

    /// <summary>Hours and minutes of play; the hours count on beyond a day.</summary>
    public static string GetLength(T_COMPETITIONS competition)
    {
        var length = DateText.ParseOrDefault(competition.m_EndDatetime) - DateText.ParseOrDefault(competition.m_StartDatetime);
        return string.Create(CultureInfo.InvariantCulture, $"{(int)length.TotalHours:D2}:{length.Minutes:D2}");
    }
}
