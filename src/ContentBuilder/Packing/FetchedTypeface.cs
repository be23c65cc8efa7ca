using System.Diagnostics;

namespace Quillmoor.ContentBuilder;

/// <summary>The game's typeface, which may still be downloading while other things are painted.</summary>
public sealed class FetchedTypeface(string project)
{
    public string Folder { get; } = Path.Combine(project, "build", "fonts");

    /// <summary>Changes with the typeface.</summary>
    public string Version => File.ReadAllText(Path.Combine(project, "tools", "fonts")) + File.Exists(Path.Combine(Folder, "stand-in"));

    /// <summary>Waits for the download. Returns false when there is no typeface at all.</summary>
    public bool Wait()
    {
        using var fetching = Process.Start(Path.Combine(project, "tools", "fonts"));
        fetching.WaitForExit();
        return fetching.ExitCode == 0;
    }
}
