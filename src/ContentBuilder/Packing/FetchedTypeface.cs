using System.Diagnostics;

namespace Quillmoor.ContentBuilder;

/// <summary>The game's typeface, which may still be on its way while other things are painted.</summary>
public sealed class FetchedTypeface(string project)
{
    public string Folder { get; } = Path.Combine(project, "build", "fonts");

    /// <summary>Another text for another typeface.</summary>
    public string Version => File.ReadAllText(Path.Combine(project, "tools", "fonts")) + File.Exists(Path.Combine(Folder, "stand-in"));

    /// <summary>Waits for it; false when there is none at all.</summary>
    public bool Wait()
    {
        using var fetching = Process.Start(Path.Combine(project, "tools", "fonts"));
        fetching.WaitForExit();
        return fetching.ExitCode == 0;
    }
}
