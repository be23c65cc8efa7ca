namespace Quillmoor.Game;

/// <summary>Where the game finds and keeps its files. The player's own folder can be moved with QUILLMOOR_HOME.</summary>
public static class Folders
{
    private static string _packaged;

    /// <summary>What the program brings along, made by the content builder: beside it, or in the build folder during development.</summary>
    public static string Packaged => _packaged ??= FindUp("build/content/made")
        ?? throw new DirectoryNotFoundException("The game's content is missing; ./dev content makes it.");

    /// <summary>Everything of this player on this machine.</summary>
    public static string Home { get; set; } = Environment.GetEnvironmentVariable("QUILLMOOR_HOME") is { Length: > 0 } home
        ? Path.GetFullPath(home)
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Quillmoor");

    /// <summary>A home for each server of others on which this player is a guest.</summary>
    public static string Guests => Path.Combine(Home, "guest");

    /// <summary>The player is a guest who has played at home before.</summary>
    public static bool HasGameAtHome { get; private set; }

    /// <summary>Downloaded bundles, screenshots and videos. The title's cache button empties it, so nothing else may live here.</summary>
    public static string Store => Path.Combine(Home, "store");

    public static string Settings => Path.Combine(Home, "settings", "settings.json");

    /// <summary>Data of the local server, the deployment file among it.</summary>
    public static string Server => Path.Combine(Home, "server");

    public static string Logs => Path.Combine(Home, "logs");

    /// <summary>Bytes that still fit on the disk of <see cref="Home"/>.</summary>
    public static long FreeSpace => new DriveInfo(Home).AvailableFreeSpace;

    /// <summary>Moves on to the home that the player has on the server of others.</summary>
    public static void Visit(string server)
    {
        HasGameAtHome = File.Exists(Settings);
        Home = Path.Combine(Guests, server);
    }

    /// <summary>A file or folder beside the program or, during development, somewhere above it; none when it is nowhere.</summary>
    public static string FindUp(string path)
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
