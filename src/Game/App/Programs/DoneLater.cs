using System.Diagnostics;

namespace Quillmoor.Game;

/// <summary>
/// Runs work in the background that isn't needed yet: compiles the game ahead of time for its next start, and films the skills of the
/// units. The work stops with the game, and continues next time. Films that aren't made yet can't be downloaded.
/// </summary>
public static class DoneLater
{
    private static Process? _work;

    /// <summary>Starts the work, which ends at once if nothing is missing.</summary>
    public static void Begin()
    {
        if (Folders.FindUp("tools/later") is { } work)
        {
            _work = Process.Start(new ProcessStartInfo("nice", ["-n", "19", work]) { RedirectStandardInput = true });
        }
    }

    /// <summary>The work stops when its input is closed, which also happens when the game is killed.</summary>
    public static void End() => _work?.StandardInput.Close();
}
