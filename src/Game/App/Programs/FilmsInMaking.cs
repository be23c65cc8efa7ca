using System.Diagnostics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The films of the units' skills are made last, while somebody plays already; that ends with the game, and goes on next time. Nobody waits
/// for them: one that isn't there yet can't be fetched.
/// </summary>
public static class FilmsInMaking
{
    private static Process _making;

    /// <summary>Has them made if the setup has left a note that they are missing.</summary>
    public static void Begin()
    {
        if (Folders.FindUp("build/unfilmed") is { } note)
        {
            _making = Process.Start(new ProcessStartInfo("nice", ["-n", "19", "tools/films"])
            {
                WorkingDirectory = Path.GetFullPath(Path.Combine(note, "..", "..")),
            });
        }
    }

    public static void End()
    {
        if (_making is { HasExited: false })
        {
            _making.Kill(entireProcessTree: true);
        }

        _making?.Dispose();
    }
}
