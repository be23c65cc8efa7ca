namespace Quillmoor.Server;

/// <summary>A host's choices for a competition.</summary>
/// <param name="Plan">The chosen prize plan.</param>
public sealed record CompetitionWish(int HoursUntilStart, int Hours, int MostPlayers, int Plan, bool HasPowerLimit, bool HasCode);
