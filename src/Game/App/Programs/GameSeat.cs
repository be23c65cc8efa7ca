namespace Quillmoor.Game;

/// <summary>
/// Ensures that only one game at a time runs in a player's folder. A later start, for example when the player opens a link, leaves its link
/// or the path of its invitation there for the running game and ends.
/// </summary>
public sealed class GameSeat : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly FileStream _lock;

    private GameSeat(FileStream seat) => _lock = seat;

    private static string Letter => Path.Combine(Folders.Home, "link");

    /// <summary>The home folder of a running game on another player's server, or null.</summary>
    public static string? FindGuest() =>
        Directory.Exists(Folders.Guests) ? Array.Find(Directory.GetDirectories(Folders.Guests), IsTaken) : null;

    /// <summary>Returns null when another game is running, which then has received the link and comes to the front.</summary>
    /// <param name="link">Empty for a plain start.</param>
    /// <param name="invitation">The path of a start's invitation, which a game that is running already may not know yet.</param>
    /// <exception cref="TimeoutException">Another game is running, but doesn't respond.</exception>
    public static GameSeat? Take(string link, string invitation = "")
    {
        Directory.CreateDirectory(Folders.Home);
        var seat = TryTake(Folders.Home);
        var letter = seat is null && link.Length == 0 ? invitation : link;
        if (seat is null || letter.Length > 0)
        {
            WriteLinkFile(letter);
        }

        // The other game may be about to end; then this one runs.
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

    /// <summary>Returns the link or invitation of this or a later start, once; empty for a start without one; null if there is none.</summary>
    public string? TakeLink()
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

    private static GameSeat? TryTake(string home)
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

    /// <summary>Writes a temporary file and moves it, so that it is never read half-written.</summary>
    private static void WriteLinkFile(string link)
    {
        var unfinished = $"{Letter}.{Environment.ProcessId}";
        File.WriteAllText(unfinished, link);
        File.Move(unfinished, Letter, overwrite: true);
    }
}
