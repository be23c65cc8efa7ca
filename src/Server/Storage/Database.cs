using System.Data;
using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Quillmoor.Server;

/// <summary>
/// The one file that holds every player. All access goes through <see cref="InTransaction"/>, one at a time. Statements are written as
/// interpolated texts whose values travel as parameters, so that no value can ever become part of a statement.
/// </summary>
public sealed class Database : IDisposable
{
    /// <summary>The log of the newest changes stays short: whatever is damaged in it takes all that follows along.</summary>
    private const string Settings = """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        PRAGMA wal_autocheckpoint = 100;
        """;

    // Codes of SQLite for a file that it can't read, or that isn't what its version says.
    private const int OtherThanExpected = 1;
    private const int Damaged = 11;
    private const int NoDatabase = 26;

    /// <summary>While another program holds the file. Clients ask again after five seconds.</summary>
    private const int SecondsToWait = 2;

    // Waiting for it holds no thread, however many players call at once.
    private readonly SemaphoreSlim _turn = new(1);
    private readonly SqliteConnection _connection;
    private readonly DatabaseCopies? _copies;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    /// <param name="copies">Where the file is copied to, every day and at its end.</param>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    /// <exception cref="IOException">A newer version has written it.</exception>
    public Database(string path, DatabaseCopies? copies = null)
    {
        _copies = copies;
        try
        {
            _connection = Open(path);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is OtherThanExpected or Damaged or NoDatabase)
        {
            throw new InvalidDataException($"{path} is damaged: {error.Message}", error);
        }
    }

    /// <summary>Everything that the last transaction changed is gone.</summary>
    public event Action? RolledBack;

    /// <summary>Whether the running transaction has changed anything yet.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>Does the work whole or, when it throws, not at all.</summary>
    public async Task<T> InTransaction<T>(Func<T> work)
    {
        await _turn.WaitAsync();
        try
        {
            _copies?.KeepUp(_connection);
            Execute($"BEGIN IMMEDIATE");
            HasChanged = false;
            return Finish(work);
        }
        finally
        {
            _turn.Release();
        }
    }

    /// <summary>Number of rows changed.</summary>
    public int Execute(FormattableString statement)
    {
        var changed = Prepare(statement).ExecuteNonQuery();
        HasChanged |= changed > 0;
        return changed;
    }

    /// <summary>Adds a row and gives its id.</summary>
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

    private static SqliteConnection Open(string path)
    {
        var target = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = SecondsToWait };
        var connection = new SqliteConnection(target.ToString());
        try
        {
            var changes = ChangeLog.CountPages(path);
            connection.Open();
            using var command = new SqliteCommand(Settings, connection);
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
        using var result = command.ExecuteReader();
        if (changes > 0 && result.Read() && result.GetInt32(pagesInLog) < changes)
        {
            Console.Error.WriteLine($"The newest changes in {command.Connection!.DataSource} were damaged, and are lost.");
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

            // After some faults, a full disk for one, SQLite has already rolled back by itself.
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
