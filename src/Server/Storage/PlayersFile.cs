using Microsoft.Data.Sqlite;

namespace Quillmoor.Server;

/// <summary>Opens the file with all players, and replaces it when it is damaged.</summary>
public static class PlayersFile
{
    public static string In(string folder) => Path.Combine(folder, "players.db");

    /// <summary>Opens the file. What is damaged in it is replaced from its copies.</summary>
    /// <param name="mayBeginAnew">Whether an empty file may replace one of which nothing is left. A single player needs that to go on; a
    /// server for several must not discard its players on its own.</param>
    /// <exception cref="IOException">It can't be opened, or only by losing all players.</exception>
    public static Database Open(string folder, bool mayBeginAnew)
    {
        var path = In(folder);
        var copies = new DatabaseCopies(Path.Combine(folder, "copies"));
        try
        {
            return Open(path, copies);
        }
        catch (InvalidDataException damage)
        {
            Console.Error.WriteLine(damage.Message);
            var rescued = path + ".new";
            try
            {
                if (!DatabaseRescue.Make(path, rescued, copies) && !mayBeginAnew)
                {
                    throw new IOException($"{damage.Message} There is no good copy of it. Without the file the server begins anew.", damage);
                }

                Replace(path, rescued);
            }
            catch (SqliteException error) when (error.SqliteErrorCode == Database.Full)
            {
                throw new FullDiskException(error);
            }
            finally
            {
                File.Delete(rescued);
            }

            return new Database(path, copies);
        }
    }

    private static Database Open(string path, DatabaseCopies copies)
    {
        // SQLite treats an empty file as a new database.
        if (copies.Files.Any() && !(File.Exists(path) && new FileInfo(path).Length > 0))
        {
            throw new InvalidDataException($"{path} is empty.");
        }

        // SQLite gives its additional files the same permissions.
        OwnerFile.Protect(path);
        return new Database(path, copies);
    }

    /// <summary>At no moment is there no file: the next start would take everybody back to the last copy.</summary>
    private static void Replace(string path, string rescued)
    {
        // SQLite's additional files would corrupt the new one.
        foreach (var file in new[] { path + "-wal", path + "-shm" }.Where(File.Exists))
        {
            OwnerFile.PutAside(file);
        }

        if (File.Exists(path))
        {
            OwnerFile.PutAside(path, rescued);
        }
        else
        {
            File.Move(rescued, path);
        }
    }
}
