using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The phase and the times of a competition, as all its screens show them.</summary>
public static class CompetitionTime
{
    public static eCompetitionPhase PhaseOf(T_COMPETITIONS competition) =>
        DateText.IsNowWithin(competition.m_StartDatetime, competition.m_EndDatetime) ? eCompetitionPhase.RUNNING
        : AppDateTime.GetNow() < DateText.ParseOrDefault(competition.m_EndDatetime) ? eCompetitionPhase.WAITING
        : eCompetitionPhase.OVER;

    /// <summary>Time until the start or, after that, until the end.</summary>
    public static string GetRemainTime(T_COMPETITIONS competition) => AppDateTime.GetRemainTime(
        PhaseOf(competition) == eCompetitionPhase.WAITING ? competition.m_StartDatetime : competition.m_EndDatetime);

    /// <summary>The same time, after a text that says what it counts down to.</summary>
    public static string GetGuide(T_COMPETITIONS competition) => M_MESSAGE_MULTI_DICT.GetText(
        PhaseOf(competition) == eCompetitionPhase.WAITING ? "mesUserGame_WaitngTime" : "timeCom_Title_Season") + GetRemainTime(competition);

    /// <summary>The duration in hours and minutes; hours aren't limited to 24.</summary>
    public static string GetLength(T_COMPETITIONS competition)
    {
        var length = DateText.ParseOrDefault(competition.m_EndDatetime) - DateText.ParseOrDefault(competition.m_StartDatetime);
        return string.Create(CultureInfo.InvariantCulture, $"{(int)length.TotalHours:D2}:{length.Minutes:D2}");
    }
}
