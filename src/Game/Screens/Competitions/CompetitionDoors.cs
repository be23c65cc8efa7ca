using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Which buttons a competition's window shows to enter or leave it. A button that can't be used is greyed out, or hidden if the other one
/// applies.
/// </summary>
/// <param name="Enter">Whether the button is enabled; null hides it.</param>
/// <param name="Leave">Whether the button is enabled; null hides it.</param>
public sealed record CompetitionDoors(bool? Enter, bool? Leave)
{
    /// <param name="own">Id of the competition that the player takes part in; 0 for none.</param>
    public static CompetitionDoors Of(T_COMPETITIONS shown, int own, int userId)
    {
        var isOver = CompetitionTime.PhaseOf(shown) == eCompetitionPhase.OVER;
        return shown.m_CompetitionsID == own
            ? new CompetitionDoors(Enter: null, Leave: !isOver && shown.m_UserID != userId)
            : new CompetitionDoors(Enter: !isOver && own <= 0, Leave: null);
    }
}
