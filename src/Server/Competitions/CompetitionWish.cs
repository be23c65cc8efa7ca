namespace Quillmoor.Server;

/// <summary>What a host has chosen.</summary>
/// <param name="Plan">Which of the plans of prizes.</param>
public sealed record CompetitionWish(int HoursUntilStart, int Hours, int MostPlayers, int Plan, bool HasPowerLimit, bool HasCode);
