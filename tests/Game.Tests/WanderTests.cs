using System.Diagnostics;

namespace Quillmoor.Game.Tests;

/// <summary>
/// Careless players with a fixed random seed. When one finds a fault, "./dev wander player=… seed=… minutes=…" with the same values
/// reproduces it with fewer steps.
/// </summary>
public sealed class WanderTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("quillmoor-");

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>Each runs in a separate process, as the state left by earlier tests would change its course.</summary>
    [Theory]
    [InlineData("stranger", 1)]
    [InlineData("Marigold", 2)]
    [InlineData("before-seasons-end", 3)]
    public void Random_players_find_no_fault(string player, int seed)
    {
        using var process = Process.Start(new ProcessStartInfo(
            Folders.FindUp("src/Workbench/bin/Release/net10.0/Quillmoor.Workbench"),
            ["wander", $"player={player}", $"seed={seed}", "minutes=5", $"folder={_folder}", $"result={_folder}/road"])
        {
            RedirectStandardOutput = true,
        });
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.True(process.ExitCode == 0, output);
    }
}
