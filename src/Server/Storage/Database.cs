using System.Data;
using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;
using Quillmoor.Records;
using SQLitePCL;

namespace Quillmoor.Server;

/// <summary>
/// The file that contains all players. All access goes through <see cref="InTransaction"/>, one at a time. Statements are written as
/// interpolated strings whose values are passed as parameters, which prevents SQL injection.
/// </summary>
public sealed class Database : IDisposable
{
    /// <summary>
    /// What was answered outlasts a power cut. The log of the newest changes is kept short: a damaged entry makes all later ones unreadable.
    /// Whatever is deleted is overwritten, such as old answers that still name a removed player.
    /// </summary>
    private const string Settings = """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = FULL;
        PRAGMA wal_autocheckpoint = 100;
        PRAGMA secure_delete = ON;
        """;

    /// <summary>Needs no file that connections share, for which a full disk may have no space.</summary>
    private const string Alone = "PRAGMA locking_mode = EXCLUSIVE;";

    /// <summary>SQLite's error code for a part of a file that isn't as it was written.</summary>
    public const int Damaged = 11;

    // The codes for a file that isn't what its version says, or is no database at all.
    private const int OtherThanExpected = 1;
    private const int NoDatabase = 26;

    /// <summary>SQLite's error code for a file, or a part of one, that the disk can't read or write.</summary>
    public const int Unusable = 10;

    /// <summary>No space is left on the disk.</summary>
    public const int Full = 13;

    /// <summary>After a longer absence, whatever is too old can wait for another day.</summary>
    private static readonly TimeSpan LongestPause = TimeSpan.FromDays(40);

    /// <summary>While another program locks the file. Clients retry after five seconds.</summary>
    private const int SecondsToWait = 2;

    // Waiting for it blocks no thread, however many players call at once.
    private readonly SemaphoreSlim _turn = new(1);
    private readonly SqliteConnection _connection;
    private readonly DatabaseCopies? _copies;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    /// <param name="copies">Where the file is copied to, every day and on closing.</param>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    /// <exception cref="NewerFileException"></exception>
    /// <exception cref="FullDiskException">It would have to be changed first.</exception>
    public Database(string path, DatabaseCopies? copies = null)
    {
        _copies = copies;
        try
        {
            _connection = Open(path);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is OtherThanExpected or Damaged or NoDatabase or Unusable)
        {
            throw new InvalidDataException($"{path} is damaged: {error.Message}", error);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Full)
        {
            throw new FullDiskException(error);
        }
    }

    /// <summary>Raised when records have become older: all changes of the last transaction were undone, or damage was mended.</summary>
    public event Action? RolledBack;

    /// <summary>Whether the running transaction has changed anything yet.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>Does the work completely or, if it throws, not at all.</summary>
    /// <exception cref="FullDiskException">It would change something, and there is no space left.</exception>
    public async Task<T> InTransaction<T>(Func<T> work)
    {
        await _turn.WaitAsync();
        try
        {
            if (_copies?.KeepUp(_connection) == true)
            {
                RolledBack?.Invoke();
            }

            Execute($"BEGIN IMMEDIATE");
            HasChanged = false;
            return Finish(work);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Full)
        {
            throw new FullDiskException(error);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Damaged)
        {
            _copies?.Distrust();
            throw;
        }
        finally
        {
            _turn.Release();
        }
    }

    /// <summary>
    /// Notes today, and returns whether it comes soon after the last day on which the file was used. Only then is anything deleted for its age:
    /// computers may start with a clock that is years behind or ahead.
    /// </summary>
    public bool CheckDate()
    {
        var today = RecordContext.Now().Date;
        var (last, fits) = Query(
            $"SELECT day, fits FROM last_day", row => (DateText.ParseOrDefault(row.GetString(0)), row.GetBoolean(1))).SingleOrDefault();
        if (last != today)
        {
            fits = last < today && today - last <= LongestPause;
            Execute($"DELETE FROM last_day");
            Execute($"INSERT INTO last_day (day, fits) VALUES ({DateText.Write(today)}, {fits})");
        }

        return fits;
    }

    /// <summary>
    /// Writes the file and the day's copy anew. Otherwise a damaged file would bring back what was deleted on request, and both would contain
    /// it until SQLite needs the space.
    /// </summary>
    public async Task RenewCopy()
    {
        await _turn.WaitAsync();
        try
        {
            Compact();
            if (_copies?.Make(_connection) == true)
            {
                RolledBack?.Invoke();
            }
        }
        finally
        {
            _turn.Release();
        }
    }

    /// <summary>Returns the number of changed rows.</summary>
    public int Execute(FormattableString statement)
    {
        var changed = Prepare(statement).ExecuteNonQuery();
        HasChanged |= changed > 0;
        return changed;
    }

    /// <summary>Adds a row and returns its ID.</summary>
    public int Insert(FormattableString statement)
    {
        Execute(statement);
        return Query($"SELECT last_insert_rowid()", row => row.GetInt32(0)).Single();
    }

    public List<T> Query<T>(FormattableString statement, Func<SqliteDataReader, T> read)
    {
        using var reader = Prepare(statement).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            rows.Add(read(reader));
        }

        return rows;
    }

    public void Dispose()
    {
        if (_connection.State == ConnectionState.Open)
        {
            _copies?.Make(_connection);
        }

        foreach (var command in _commands.Values)
        {
            command.Dispose();
        }

        _connection.Dispose();
        _turn.Dispose();
    }

    /// <summary>Opens the file as it is. Its indexes need the function that is added here.</summary>
    public static SqliteConnection Connect(string path)
    {
        // A path may contain semicolons.
        var target = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = SecondsToWait };
        var connection = new SqliteConnection(target.ToString());
        connection.Open();
        connection.CreateFunction<byte[], long>("checksum", Checksum.Of, isDeterministic: true);
        connection.CreateFunction<long, byte[], bool>("is_checksum", Checksum.Fits, isDeterministic: true);
        return connection;
    }

    private static SqliteConnection Open(string path)
    {
        try
        {
            return Open(path, Settings);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Unusable)
        {
            return Open(path, Alone + Settings);
        }
    }

    private static SqliteConnection Open(string path, string settings)
    {
        var changes = ChangeLog.CountPages(path);
        var connection = Connect(path);
        try
        {
            using var command = new SqliteCommand(settings, connection);
            command.ExecuteNonQuery();
            TellLostChanges(command, changes);
            DatabaseTables.BringUpToDate(command, path);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private static void TellLostChanges(SqliteCommand command, int changes)
    {
        const int pagesInLog = 1;
        command.CommandText = "PRAGMA wal_checkpoint";
        try
        {
            using var result = command.ExecuteReader();
            if (changes > 0 && result.Read() && result.GetInt32(pagesInLog) < changes)
            {
                Console.Error.WriteLine($"The newest changes in {command.Connection!.DataSource} were damaged, and are lost.");
            }
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Full)
        {
            // The changes can stay in the log.
            Console.Error.WriteLine(new FullDiskException(error).Message);
        }
    }

    private void Compact()
    {
        try
        {
            try
            {
                Execute($"VACUUM");
            }
            finally
            {
                // The log has grown as long as the file, or until the disk was full.
                Execute($"PRAGMA wal_checkpoint(TRUNCATE)");
            }
        }
        catch (SqliteException error)
        {
            // It is deleted all the same.
            Console.Error.WriteLine($"What was deleted stays in unused parts of the players' file for now: {error.Message}");
        }
    }

    private T Finish<T>(Func<T> work)
    {
        try
        {
            var result = work();
            Execute($"COMMIT");
            return result;
        }
        catch
        {
            RolledBack?.Invoke();

            // After some errors, such as a full disk, SQLite has already rolled back.
            if (raw.sqlite3_get_autocommit(_connection.Handle) == 0)
            {
                Execute($"ROLLBACK");
            }

            throw;
        }
    }

    private SqliteCommand Prepare(FormattableString statement)
    {
        if (!_commands.TryGetValue(statement.Format, out var command))
        {
            var names = Enumerable.Range(0, statement.ArgumentCount).Select(i => $"$p{i}").ToArray<object>();
            command = new SqliteCommand(FormattableStringFactory.Create(statement.Format, names).ToString(), _connection);
            foreach (var name in names)
            {
                command.Parameters.Add(new SqliteParameter { ParameterName = (string)name });
            }

            _commands.Add(statement.Format, command);
        }

        for (var i = 0; i < statement.ArgumentCount; i++)
        {
            command.Parameters[i].Value = statement.GetArgument(i) ?? DBNull.Value;
        }

        return command;
    }
}
