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
    private const string Unfinished = ".new";

    private string _newest = "";

    /// <summary>
    /// Newest first. Those with a future date come last: they were made while the clock was ahead, or it is behind now.
    /// </summary>
    public IEnumerable<string> Files => Directory.Exists(folder)
        ? Directory.GetFiles(folder, "players-*.db").OrderBy(file => string.CompareOrdinal(file, Today) > 0).ThenByDescending(file => file)
        : [];

    private string Today => Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"players-{RecordContext.Now():yyyyMMdd}.db"));

    /// <summary>Makes the day's first copy.</summary>
    /// <returns>Whether the database now has older records.</returns>
    public bool KeepUp(SqliteConnection source) => _newest != Today && Make(source);

    /// <summary>Lets the next <see cref="KeepUp"/> make a copy again, and look for damage.</summary>
    public void Distrust() => _newest = "";

    /// <summary>Copies the database, and replaces what is damaged in it. A full disk must not keep anybody from playing.</summary>
    /// <returns>Whether the database now has older records.</returns>
    public bool Make(SqliteConnection source)
    {
        _newest = Today;
        var isMended = false;
        try
        {
            OwnerFile.CreateFolder(folder);
            try
            {
                var copy = _newest + Unfinished;
                if (!IsCopied(source, copy))
                {
                    copy = Mend(source, copy);
                    isMended = true;
                }

                File.Move(copy, _newest, overwrite: true);
            }
            finally
            {
                Array.ForEach(Directory.GetFiles(folder, $"players-*{Unfinished}*"), File.Delete);
            }

            foreach (var old in Files.Skip(Kept).ToList())
            {
                File.Delete(old);
            }
        }
        catch (Exception error) when (error is SqliteException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The players could not be copied to {_newest}: {error.Message}");
            if (error is SqliteException { SqliteErrorCode: Database.Unusable })
            {
                Console.Error.WriteLine("Start the server again, so that it can replace what the disk doesn't read any more.");
            }
        }

        return isMended;
    }

    /// <summary>Returns false when the database is damaged, and so is the copy.</summary>
    private static bool IsCopied(SqliteConnection source, string path)
    {
        File.Delete(path);
        OwnerFile.Protect(path);
        using var copy = Database.Connect(path);
        source.BackupDatabase(copy);
        using var check = copy.CreateCommand();
        try
        {
            DatabaseTables.Check(check, source.DataSource);
            return true;
        }
        catch (InvalidDataException damage)
        {
            Console.Error.WriteLine(damage.Message);
            return false;
        }
    }

    /// <summary>Returns a good copy.</summary>
    private string Mend(SqliteConnection source, string damaged)
    {
        var path = damaged + ".rescued";
        if (!DatabaseRescue.Make(damaged, path, this))
        {
            throw new InvalidDataException("Nothing can be read.");
        }

        using var good = Database.Connect(path);
        good.BackupDatabase(source);
        return path;
    }
}
