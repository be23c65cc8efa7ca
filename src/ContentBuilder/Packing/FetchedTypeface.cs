using System.Diagnostics;

namespace Quillmoor.ContentBuilder;

/// <summary>The game's typeface, which may still be downloading while other things are painted.</summary>
public sealed class FetchedTypeface(string project)
{
    public string Folder { get; } = Path.Combine(project, "build", "fonts");

    /// <summary>Changes with the font file, which is another one or empty while the right one can't be fetched.</summary>
    public string VersionOf(string file) =>
        File.ReadAllText(Path.Combine(project, "tools", "fonts")) + File.Exists(Path.Combine(Folder, "stand-in"))
            + (new FileInfo(Path.Combine(Folder, file)) is { Exists: true, Length: 0 });

    /// <summary>Waits for the download. Returns false when there is no typeface at all.</summary>
    public bool Wait()
    {
        using var fetching = Process.Start(Path.Combine(project, "tools", "fonts"));
        fetching.WaitForExit();
        return fetching.ExitCode == 0;
    }
}
