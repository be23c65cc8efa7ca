using System.Diagnostics;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Play.Tests;

/// <summary>The server that a player runs for friends, on the host's side of two networks.</summary>
public sealed class HostedServer : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("quillmoor-host-");
    private readonly Process _process;
    private readonly Task<string> _complaints;

    /// <param name="versionsAhead">Makes it an older or newer version than the game.</param>
    public HostedServer(TwoNetworks networks, int versionsAhead = 0)
    {
        var program = Path.GetDirectoryName(Folders.FindUp("src/Server/bin/Release/net10.0/Quillmoor.Server"))!;
        _process = Process.Start(new ProcessStartInfo("ip",
        [
            "netns", "exec", networks.Host, Path.Combine(versionsAhead == 0 ? program : Copy(program, versionsAhead), "Quillmoor.Server"),
            "--data", Path.Combine(_folder.FullName, "data"), "--content", Folders.Content,
            "--bundles", Path.Combine(Folders.Packaged, "..", "bundles"), "--port", "0", "--with-parent", "--no-lessons",
            "--invitation", Invitation, "--address", TwoNetworks.HostAddress
        ])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        _complaints = _process.StandardError.ReadToEndAsync();
        Assert.StartsWith("Ready", _process.StandardOutput.ReadLine(), StringComparison.Ordinal);

        // The invitation is written after that, and before the server tells where it is.
        Assert.EndsWith(Invitation, _process.StandardOutput.ReadLine(), StringComparison.Ordinal);
    }

    public string Invitation => Path.Combine(_folder.FullName, "invitation");

    /// <summary>Ends the server, and returns what it has told whoever runs it.</summary>
    public string Stop()
    {
        _process.StandardInput.Close();
        return _complaints.Result;
    }

    public void Dispose()
    {
        Stop();
        _process.WaitForExit();
        _process.Dispose();
        _folder.Delete(recursive: true);
    }

    /// <summary>Copies the program, and replaces the numbers that its code returns as the version.</summary>
    private string Copy(string program, int versionsAhead)
    {
        var copy = _folder.CreateSubdirectory("program").FullName;
        foreach (var file in Directory.GetFiles(program, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(copy, Path.GetRelativePath(program, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }

        var records = Path.Combine(copy, "Quillmoor.Records.dll");
        var code = File.ReadAllBytes(records);
        Replace(VersionManager.Date, VersionManager.Date + versionsAhead);
        Replace(VersionManager.Battle, VersionManager.Battle + 1);
        File.WriteAllBytes(records, code);
        return copy;

        void Replace(int number, int other)
        {
            const byte load = 0x20, ret = 0x2A;
            var place = code.AsSpan().IndexOf([load, .. BitConverter.GetBytes(number), ret]);
            BitConverter.GetBytes(other).CopyTo(code, place + 1);
        }
    }
}
