using System.Diagnostics;
using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Builds the rest of the game's pictures and sounds in the background. On the machine where it was built, the game opens as soon as it can
/// show its title, and the rest is made while the player signs up. The build stops with the game, and continues next time.
/// </summary>
public sealed class ContentInMaking : IDisposable
{
    /// <summary>Disk space for all content, in bytes.</summary>
    private const long Size = 300 << 20;

    /// <summary>128 and the signal's number, as shells have it.</summary>
    private const int KilledExitCode = 137;

    private readonly Process _making;
    private string? _complaint;

    private ContentInMaking(Process making) => _making = making;

    /// <summary>Null when everything is built.</summary>
    public static ContentInMaking? Current { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    public bool IsOver => _making.HasExited;

    /// <summary>Why the build failed; null while it is running and after a success.</summary>
    public string? Fault => IsOver && _making.ExitCode != 0 ? _complaint ?? "" : null;

    /// <summary>Whether the system has ended the build, as it does where memory runs out.</summary>
    public bool IsKilled => IsOver && _making.ExitCode == KilledExitCode;

    /// <summary>The bytes still to be written if the disk doesn't have enough space for them, otherwise 0.</summary>
    public long LackingSpace
    {
        get
        {
            var rest = (long)(Size * (1 - Progress));
            return new DriveInfo(_making.StartInfo.WorkingDirectory).AvailableFreeSpace < rest ? rest : 0;
        }
    }

    /// <summary>Starts the build if the setup has marked it as incomplete.</summary>
    public static void Begin()
    {
        if (Folders.FindUp("build/unfinished") is { } note)
        {
            Begin(Path.GetFullPath(Path.Combine(note, "..", "..")), "tools/build");
        }
    }

    /// <param name="command">Reports its progress by lines that start with "[done/all]".</param>
    public static void Begin(string folder, params string[] command)
    {
        End();
        Current = Start(folder, command);
    }

    public static void End()
    {
        Current?.Dispose();
        Current = null;
    }

    public void Dispose()
    {
        if (!IsOver)
        {
            _making.Kill(entireProcessTree: true);
        }

        _making.Dispose();
    }

    private static ContentInMaking Start(string folder, string[] command)
    {
        // Runs at low priority, to leave the processor to the game.
        var making = new ContentInMaking(new Process
        {
            StartInfo = new ProcessStartInfo("nice", command)
            {
                WorkingDirectory = folder, RedirectStandardOutput = true, RedirectStandardError = true
            }
        });
        making._making.OutputDataReceived += (_, line) => making.Read(line.Data ?? "");
        making._making.ErrorDataReceived += (_, line) => making.Complain(line.Data ?? "");
        making._making.Start();
        making._making.BeginOutputReadLine();
        making._making.BeginErrorReadLine();
        return making;
    }

    private void Read(string line)
    {
        if (line.Split('[', '/', ']') is ["", var done, var all, ..] && TryCount(done, out var part) && TryCount(all, out var whole))
        {
            Progress = (float)part / whole;
        }
    }

    private static bool TryCount(string text, out int count) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out count);

    private void Complain(string line)
    {
        if (line.Length > 0)
        {
            Log.Warning("Content: " + line);
            _complaint ??= line;
        }
    }
}
