using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What the standing of a competition shows first, and whose battles can be watched from it.</summary>
public static class CompetitionStanding
{
    private const float RowHeight = 120;
    private const float View = 384;
    private const float Ahead = 240;

    /// <summary>Nobody is let into a battle later.</summary>
    private const int WatchableMinutes = 2;

    /// <summary>The list's vertical position, 1 being the top, for the player's own place, counted from 0.</summary>
    public static float Position(int participants, int own)
    {
        var hidden = (participants * RowHeight) - View;
        return hidden <= 0 ? 1 : 1 - Math.Clamp(((own * RowHeight) + Ahead) / hidden, 0, 1);
    }

    public static bool IsWatchable(COMPE_PARTICIPANT participant) =>
        participant.m_BattleType == eBattleType.TOURNAMENT
        && participant.m_BattleRoom != ""
        && (int)AppDateTime.GetTimeSpan_FromString(participant.m_BattleDatetime).TotalMinutes < WatchableMinutes;
}
