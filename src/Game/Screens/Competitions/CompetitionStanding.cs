using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Whose battles can be watched from the standing of a competition.</summary>
public static class CompetitionStanding
{
    /// <summary>Nobody is let into a battle later.</summary>
    private const int WatchableMinutes = 2;

    public static bool IsWatchable(COMPE_PARTICIPANT participant) =>
        participant.m_BattleType == eBattleType.TOURNAMENT
        && participant.m_BattleRoom != ""
        && (int)AppDateTime.GetTimeSpan_FromString(participant.m_BattleDatetime).TotalMinutes < WatchableMinutes;
}
