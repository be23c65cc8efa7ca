namespace Quillmoor.Game;

/// <summary>
/// One game at a time plays in a player's folder. A later start, such as the desktop makes when the player opens a link, leaves its link
/// there for the running game and ends.
/// </summary>
public sealed class GameSeat : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly FileStream _lock;

    private GameSeat(FileStream seat) => _lock = seat;

    private static string Letter => Path.Combine(Folders.Home, "link");

    /// <summary>The home in which the player is a guest right now, on a server of others; none when there is no such game.</summary>
    public static string FindGuest() =>
        Directory.Exists(Folders.Guests) ? Array.Find(Directory.GetDirectories(Folders.Guests), IsTaken) : null;

    /// <summary>None when another game is running; then it has got the link and comes forward.</summary>
    /// <param name="link">Empty for a plain start.</param>
    /// <exception cref="TimeoutException">Another game is running, but doesn't answer.</exception>
    public static GameSeat Take(string link)
    {
        Directory.CreateDirectory(Folders.Home);
        var seat = TryTake(Folders.Home);
        if (seat is null || link.Length > 0)
        {
            LeaveLetter(link);
        }

        // The other game may be about to end: then this one plays.
        for (var end = DateTime.UtcNow + Patience; seat is null && File.Exists(Letter); seat = TryTake(Folders.Home))
        {
            if (DateTime.UtcNow > end)
            {
                File.Delete(Letter);
                throw new TimeoutException();
            }

            Thread.Sleep(50);
        }

        return seat;
    }

    /// <summary>The link that this start or a later one was given, once; empty when somebody only wants to see the game; or none.</summary>
    public string TakeLink()
    {
        if (!File.Exists(Letter))
        {
            return null;
        }

        var link = File.ReadAllText(Letter);
        File.Delete(Letter);
        return link;
    }

    public void Dispose() => _lock.Dispose();

    private static bool IsTaken(string home)
    {
        if (!File.Exists(FileIn(home)))
        {
            return false;
        }

        using var seat = TryTake(home);
        return seat is null;
    }

    private static GameSeat TryTake(string home)
    {
        try
        {
            return new GameSeat(new FileStream(FileIn(home), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException) when (File.Exists(FileIn(home)))
        {
            return null;
        }
    }

    private static string FileIn(string home) => Path.Combine(home, "seat");

    /// <summary>Moved into place whole, so that nobody reads half of it.</summary>
    private static void LeaveLetter(string link)
    {
        var unfinished = $"{Letter}.{Environment.ProcessId}";
        File.WriteAllText(unfinished, link);
        File.Move(unfinished, Letter, overwrite: true);
    }
}
