using System.Diagnostics;

namespace Quillmoor.Play.Tests;

/// <summary>A second screen, so that two players can play at the same time.</summary>
public sealed class VirtualScreen : IDisposable
{
    private readonly Process _process = Process.Start(new ProcessStartInfo
    {
        FileName = "Xvfb",
        ArgumentList = { "-displayfd", "1", "-screen", "0", "640x960x24", "-nolisten", "tcp" },
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    })!;

    /// <summary>The screen reports its number as soon as it is ready.</summary>
    public VirtualScreen() => Name = ":" + _process.StandardOutput.ReadLine();

    public string Name { get; }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }
}
