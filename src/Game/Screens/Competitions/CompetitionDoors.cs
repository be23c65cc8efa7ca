using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Which buttons lead a player into a competition and out of it. One that isn't usable stays, greyed out, unless the other one counts.
/// </summary>
/// <param name="Enter">None when the button isn't there.</param>
/// <param name="Leave">None when the button isn't there.</param>
public sealed record CompetitionDoors(bool? Enter, bool? Leave)
{
    /// <param name="own">Number of the competition that the player takes part in; 0 for none.</param>
    public static CompetitionDoors Of(T_COMPETITIONS shown, int own, int userId)
    {
        var isOver = CompetitionTime.PhaseOf(shown) == eCompetitionPhase.OVER;
        return shown.m_CompetitionsID == own
            ? new CompetitionDoors(Enter: null, Leave: !isOver && shown.m_UserID != userId)
            : new CompetitionDoors(Enter: !isOver && own <= 0, Leave: null);
    }
}
