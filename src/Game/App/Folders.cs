namespace Quillmoor.Game;

/// <summary>The folders of the game's files. The player's own folder can be moved with QUILLMOOR_HOME.</summary>
public static class Folders
{
    private static string? _packaged;

    /// <summary>The content made by the content builder: next to the program, or in the build folder during development.</summary>
    public static string Packaged => _packaged ??= FindUp("build/content/made")
        ?? throw new DirectoryNotFoundException("The game's content is missing; ./dev content makes it.");

    /// <summary>All files of this player on this machine.</summary>
    public static string Home { get; set; } = Environment.GetEnvironmentVariable("QUILLMOOR_HOME") is { Length: > 0 } home
        ? Path.GetFullPath(home)
        : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Quillmoor");

    /// <summary>Contains a home folder for each server on which this player is a guest.</summary>
    public static string Guests => Path.Combine(Home, "guest");

    /// <summary>Whether the player is a guest who also has a game on their own server.</summary>
    public static bool HasGameAtHome { get; private set; }

    /// <summary>Downloaded bundles, screenshots and videos only, because the title's cache button empties it.</summary>
    public static string Store => Path.Combine(Home, "store");

    public static string Settings => Path.Combine(Home, "settings", "settings.json");

    /// <summary>Data of the local server, including the deployment file.</summary>
    public static string Server => Path.Combine(Home, "server");

    public static string Logs => Path.Combine(Home, "logs");

    /// <summary>Free bytes on the disk of <see cref="Home"/>.</summary>
    public static long FreeSpace => new DriveInfo(Home).AvailableFreeSpace;

    /// <summary>Switches to the player's home folder for another player's server.</summary>
    public static void Visit(string server)
    {
        HasGameAtHome = File.Exists(Settings);
        Home = Path.Combine(Guests, server);
    }

    /// <summary>What people write: tables, texts, templates and the like.</summary>
    public static string Content => FindUp("content") ?? throw new InvalidOperationException("The folder \"content\" is missing.");

    /// <summary>Finds a file or folder next to the program or, during development, in a folder above it; null if there is none.</summary>
    public static string? FindUp(string path)
    {
        for (var place = new DirectoryInfo(AppContext.BaseDirectory); place is not null; place = place.Parent)
        {
            var found = Path.Combine(place.FullName, path);
            if (Path.Exists(found))
            {
                return found;
            }
        }

        return null;
    }
}
