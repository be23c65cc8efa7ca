namespace Quillmoor.ContentBuilder.Tests;

/// <summary>What people wrote for the game, for tests that look at it.</summary>
internal static class ProjectFolder
{
    public static string Content { get; } = Path.Combine(Root(), "content");

    private static string Root()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Quillmoor.slnx")))
        {
            folder = Path.GetDirectoryName(folder)!;
        }

        return folder;
    }
}
