using System.Globalization;
using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Copies of the players' database, one for each of the last days: from when the server stopped, or from the start of the day.
/// </summary>
public sealed class DatabaseCopies(string folder)
{
    private const int Kept = 7;

    private string _newest = "";

    /// <summary>
    /// Newest first. Those with a future date come last: they were made while the clock was ahead, or it is behind now.
    /// </summary>
    public IEnumerable<string> Files => Directory.Exists(folder)
        ? Directory.GetFiles(folder, "players-*.db").OrderBy(file => string.CompareOrdinal(file, Today) > 0).ThenByDescending(file => file)
        : [];

    private string Today => Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"players-{RecordContext.Now():yyyyMMdd}.db"));

    /// <summary>Makes the day's first copy.</summary>
    public void KeepUp(SqliteConnection source)
    {
        if (_newest != Today)
        {
            Make(source);
        }
    }

    /// <summary>Copies the database unless it is unreadable. A full disk must not keep anybody from playing.</summary>
    public void Make(SqliteConnection source)
    {
        _newest = Today;
        var unfinished = _newest + ".new";
        try
        {
            OwnerFile.CreateFolder(folder);
            File.Delete(unfinished);
            OwnerFile.Protect(unfinished);
            using (var copy = Database.Connect(unfinished))
            {
                source.BackupDatabase(copy);
                using var check = copy.CreateCommand();
                DatabaseTables.Check(check);
            }

            File.Move(unfinished, _newest, overwrite: true);
            foreach (var old in Files.Skip(Kept).ToList())
            {
                File.Delete(old);
            }
        }
        catch (Exception error) when (error is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The players could not be copied to {_newest}: {error.Message}");
        }
    }
}
