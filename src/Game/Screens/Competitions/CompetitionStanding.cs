using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Decides whose battle can be watched from the standings of a competition.</summary>
public static class CompetitionStanding
{
    /// <summary>Minutes after the start in which spectators can still join.</summary>
    private const int WatchableMinutes = 2;

    public static bool IsWatchable(COMPE_PARTICIPANT participant) =>
        participant.m_BattleType == eBattleType.TOURNAMENT
        && participant.m_BattleRoom != ""
        && (int)AppDateTime.GetTimeSpan_FromString(participant.m_BattleDatetime).TotalMinutes < WatchableMinutes;
}
