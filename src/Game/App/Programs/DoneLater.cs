using System.Diagnostics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// What nobody waits for is done while somebody plays already: the game is compiled ahead of time for its next start, and the skills of the
/// units are filmed. That ends with the game, and goes on next time. A film that isn't there yet can't be fetched.
/// </summary>
public static class DoneLater
{
    private static Process _work;

    /// <summary>Begins if the setup has left a note that something is to be done.</summary>
    public static void Begin()
    {
        if (Folders.FindUp("build/later") is { } note)
        {
            _work = Process.Start(new ProcessStartInfo("nice", ["-n", "19", "tools/later"])
            {
                WorkingDirectory = Path.GetFullPath(Path.Combine(note, "..", "..")),
                RedirectStandardInput = true,
            });
        }
    }

    /// <summary>The work ends when its input does, and so also with a game that is killed.</summary>
    public static void End() => _work?.StandardInput.Close();
}
