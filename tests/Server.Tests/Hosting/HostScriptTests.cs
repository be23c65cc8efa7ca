using System.Diagnostics;
using System.Runtime.Versioning;

namespace Quillmoor.Server.Tests;

/// <summary>./host in a copy of the project whose programs only write down that they were called.</summary>
[SupportedOSPlatform("linux")]
public sealed class HostScriptTests : IDisposable
{
    private const string Programs = "bin/Release/net10.0/Quillmoor.";

    private readonly string _project = Directory.CreateTempSubdirectory("quillmoor-project-").FullName;

    public void Dispose() => Directory.Delete(_project, recursive: true);

    [Fact]
    public void Films_for_guests_are_made_while_the_server_runs_even_if_nobody_has_played()
    {
        foreach (var script in new[] { "host", "tools/later", "tools/sdk" })
        {
            Write(script, File.ReadAllText(Path.Combine(ProjectFolder.Root, script)));
        }

        Write("tools/setup", "#!/bin/sh");
        Write("tools/build", "#!/bin/sh\nmkdir -p build && echo complete >build/started");
        Write("path/dotnet", "#!/bin/sh\nmkdir -p src/Game/bin/ahead\n[ \"$1\" != --list-sdks ] || echo '10.0.100 [/sdks/sdk]'");
        Write($"src/Workbench/{Programs}Workbench", "#!/bin/sh\necho \"$@\" >build/asked");
        Write($"src/Server/{Programs}Server", "#!/bin/sh\nread -r end");
        using var host = Process.Start(new ProcessStartInfo(Path.Combine(_project, "host"))
        {
            Environment = { ["PATH"] = $"{Path.Combine(_project, "path")}:{Environment.GetEnvironmentVariable("PATH")}" },
            RedirectStandardInput = true,
        })!;

        var areMade = SpinWait.SpinUntil(() => File.Exists(Path.Combine(_project, "build/filmed")), TimeSpan.FromSeconds(60));
        host.StandardInput.Close();
        host.WaitForExit();
        Assert.True(areMade, "There are no films.");
        Assert.Equal("films build/content/bundles/movie\n", File.ReadAllText(Path.Combine(_project, "build/asked")));
    }

    private void Write(string name, string text)
    {
        var file = Path.Combine(_project, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
