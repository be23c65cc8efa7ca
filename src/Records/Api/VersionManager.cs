namespace Quillmoor.Records;

/// <summary>
/// The version of the game that all who play together need. The title shows it, clients and servers tell each other theirs, and whoever has
/// the older one is asked to update. The build makes it of the game's files, see <c>tools/version</c>.
/// </summary>
public static partial class VersionManager
{
    /// <summary>What programs say that know no sums: the game's first versions, and clients and servers that others have written.</summary>
    public const int FirstRevision = 20018;

    /// <summary>The game's next versions had numbers up to here instead of dates.</summary>
    private const int LastRevision = 99999;

    /// <summary>The exit code of a server whose players were saved by a newer version.</summary>
    public const int TooOldExitCode = 3;

    /// <summary>
    /// Stands for all that decides the course of a battle. Replays can only be watched in the version that recorded them, and only players
    /// with the same one meet.
    /// </summary>
    public static partial int Battle { get; }

    /// <summary>Stands for what clients and servers say to each other, and for the texts: servers send their own.</summary>
    public static partial int Protocol { get; }

    /// <summary>The seconds between the start of 2026 and the last change of this version.</summary>
    public static partial int Date { get; }

    /// <summary>Stands for the whole version.</summary>
    public static int Sum => Battle ^ Protocol;

    /// <summary>
    /// Positive if the other's version is newer, negative if it is older, and 0 if both can play together or the other doesn't tell its own.
    /// Servers that others have written only tell the newest date that they have heard of.
    /// </summary>
    public static int Compare(int sum, int date) =>
        sum == Sum ? 0
        : date > Date ? 1
        : sum == 0 && date is <= FirstRevision or > LastRevision ? 0
        : -1;

    /// <summary>A version as players read it.</summary>
    public static string Text(int sum) => $"{sum:X7}";
}
