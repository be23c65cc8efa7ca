namespace Quillmoor.Records;

/// <summary>How the computer plays. It goes as a whole from <see cref="OpponentLayout.GetTraits"/> to the computer's player.</summary>
/// <param name="AILevel">Its skill, from 0 to 1.</param>
/// <param name="IsServed">Whether it plays weakly enough for a beginner to win.</param>
public sealed record ComputerTraits(float AILevel = 0.5f, bool IsServed = false);
