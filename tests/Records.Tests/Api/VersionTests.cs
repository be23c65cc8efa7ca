using System.Diagnostics;

namespace Quillmoor.Records.Tests;

public sealed class VersionTests : IDisposable
{
    private static readonly string[] Parts =
        ["tools/version", "src/Battle", "src/Records", "src/Game/Battle", "content/animations/battle", "content/stages", "content/tables", "content/texts"];

    private readonly string _copy = Directory.CreateTempSubdirectory("quillmoor's version ").FullName;

    public VersionTests() => Run("cp", ["-r", "--parents", .. Parts, _copy], ProjectFolder.Root);

    public void Dispose() => Directory.Delete(_copy, recursive: true);

    /// <summary>Games that compute other battles or say other things must not meet; all others have to.</summary>
    [Fact]
    public void The_version_tells_apart_who_cannot_play_together()
    {
        var before = Sums();
        Assert.Equal([VersionManager.Battle, VersionManager.Protocol], before);

        (string Change, bool Battle, bool Protocol)[] cases =
        [
            ("sed -i 's/$/\\r/' src/Battle/*.cs src/Records/*/*.cs content/tables/M_UNIT_PARAM/* content/texts/*.yaml", false, false),
            ("echo '[Desktop Entry]' >content/stages/.directory; cp content/tables/M_STAGE.yaml content/tables/M_STAGE.yaml~", false, false),
            ("touch src/Battle/AppGlobalParam.cs; mkdir -p src/Records/obj; echo 1 >src/Records/obj/Made.cs", false, false),
            ("sed -i 's/EN: \"Tap to start\"/EN: \"Start\"/' content/texts/system.yaml; echo '# The end' >>content/tables/M_SHOP.yaml", false, false),
            ("sed -i '0,/m_HPMaster: /s//&1/' content/tables/M_UNIT_PARAM/*.yaml", true, false),
            ("sed -i '0,/obstacle/s//point/' content/stages/*.txt", true, false),
            ("mv src/Battle/IRemovable.cs src/Battle/Sync", true, false),
            ("echo 'mesNew_Text: { JP: \"a\", EN: \"b\" }' >>content/texts/home.yaml", false, true),
            ("rm src/Records/YearlyNumber.cs", true, true),
        ];
        foreach (var (change, battle, protocol) in cases)
        {
            Run("bash", ["-c", change], _copy);
            var after = Sums();
            Assert.True((battle, protocol) == (after[0] != before[0], after[1] != before[1]), change);
            before = after;
        }
    }

    private int[] Sums() =>
        [.. Run(Path.Combine(_copy, "tools/version"), [], "/").Split("=> 0x").Skip(1).Select(line => Convert.ToInt32(line[..8], 16))];

    private static string Run(string program, string[] arguments, string folder)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { WorkingDirectory = folder, RedirectStandardOutput = true })!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
        return output;
    }
}
