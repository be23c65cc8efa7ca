using System.Data;
using System.Globalization;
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

    private const string FirstTables = """
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY, code TEXT NOT NULL UNIQUE, transfer TEXT UNIQUE, rank INTEGER NOT NULL, point INTEGER NOT NULL,
            record TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS players_by_rank ON players (rank, point DESC);

        CREATE TABLE IF NOT EXISTS season (ends TEXT NOT NULL);

        CREATE TABLE IF NOT EXISTS replies (
            request TEXT PRIMARY KEY, made TEXT NOT NULL, data TEXT NOT NULL, notices TEXT NOT NULL) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS replies_by_age ON replies (made);

        CREATE TABLE IF NOT EXISTS battles (
            room TEXT NOT NULL, player INTEGER NOT NULL, type INTEGER NOT NULL, started TEXT NOT NULL, record TEXT NOT NULL,
            PRIMARY KEY (room, player)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS battles_by_player ON battles (player, started);
        CREATE INDEX IF NOT EXISTS battles_by_age ON battles (started);

        CREATE TABLE IF NOT EXISTS chances (room TEXT PRIMARY KEY, chance INTEGER NOT NULL, made TEXT NOT NULL) WITHOUT ROWID;

        CREATE TABLE IF NOT EXISTS friends (
            player INTEGER NOT NULL, other INTEGER NOT NULL, record TEXT NOT NULL, PRIMARY KEY (player, other)) WITHOUT ROWID;

        CREATE TABLE IF NOT EXISTS timeline (
            id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, other INTEGER NOT NULL, root INTEGER NOT NULL,
            made TEXT NOT NULL, record TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS timeline_by_player ON timeline (player, id DESC);
        CREATE INDEX IF NOT EXISTS timeline_by_other ON timeline (other, id DESC);
        CREATE INDEX IF NOT EXISTS timeline_by_root ON timeline (root, player);

        CREATE TABLE IF NOT EXISTS competitions (id INTEGER PRIMARY KEY AUTOINCREMENT, ends TEXT NOT NULL, record TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS competitions_by_end ON competitions (ends);
        CREATE TABLE IF NOT EXISTS entries (
            competition INTEGER NOT NULL, player INTEGER NOT NULL, record TEXT NOT NULL, PRIMARY KEY (competition, player)) WITHOUT ROWID;

        CREATE TABLE IF NOT EXISTS presents (
            id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, received INTEGER NOT NULL, ends TEXT NOT NULL,
            record TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS presents_by_player ON presents (player, received);

        CREATE TABLE IF NOT EXISTS replays (
            id INTEGER PRIMARY KEY AUTOINCREMENT, room TEXT NOT NULL UNIQUE, rank INTEGER NOT NULL, made TEXT NOT NULL,
            views INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS replays_by_rank ON replays (rank, id DESC);
        """;

    /// <summary>Links once carried their value under a key that no client looks for.</summary>
    private const string LinkKeys = """
        UPDATE players SET record = replace(replace(record,
            'quillmoor://app/invite?id=', 'quillmoor://app/?invite='), 'quillmoor://app/event?id=', 'quillmoor://app/?event=');
        UPDATE competitions SET record = replace(record, 'quillmoor://app/tournament?id=', 'quillmoor://app/?tournament=');
        """;

    /// <summary>Whether the friends of a competition's host know that it has ended.</summary>
    private const string ToldEnds = """
        ALTER TABLE competitions ADD COLUMN told INTEGER NOT NULL DEFAULT 0;
        UPDATE competitions SET told = 1 WHERE ends <= datetime('now', 'localtime');
        DROP INDEX competitions_by_end;
        CREATE INDEX competitions_by_end ON competitions (told, ends);
        """;

    /// <summary>Everybody's place in the arena when the day began.</summary>
    private const string Places = """
        CREATE TABLE IF NOT EXISTS places (player INTEGER PRIMARY KEY, rank INTEGER NOT NULL, place INTEGER NOT NULL, day TEXT NOT NULL);
        """;

    /// <summary>Who ended the last season where: the players' records would take too long to search.</summary>
    private const string LastSeason = """
        CREATE TABLE last_season (
            rank INTEGER NOT NULL, place INTEGER NOT NULL, player INTEGER NOT NULL, PRIMARY KEY (rank, place)) WITHOUT ROWID;
        INSERT OR IGNORE INTO last_season
        SELECT record ->> '$.Data.m_T_ARENA_RANK.m_LastSeasonRank', record ->> '$.Data.m_T_ARENA_RANK.m_LastSeasonRanking', id
        FROM players WHERE record ->> '$.Data.m_T_ARENA_RANK.m_LastSeasonRanking' > 0;
        """;

    /// <summary>What made the tables as they are, in order. Players' files exist: never change a step, add one.</summary>
    private static readonly string[] Steps = [FirstTables, LinkKeys, ToldEnds, Places, LastSeason];

    /// <summary>Records that are no records any more; SQLite itself knows only whether they can be found.</summary>
    private static readonly string Unreadable = string.Join(" UNION ALL ", new[]
    {
        "players", "battles", "friends", "timeline", "competitions", "entries", "presents"
    }.Select(table => $"SELECT '{table}' FROM {table} WHERE NOT json_valid(record)"));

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

    private static SqliteConnection Open(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = SecondsToWait }.ToString());
        try
        {
            var changes = ChangeLog.CountPages(path);
            connection.Open();
            using var command = new SqliteCommand(Settings, connection);
            command.ExecuteNonQuery();
            TellLostChanges(command, changes);
            BringUpToDate(command, path);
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

    /// <summary>The file remembers how many steps it has gone.</summary>
    private static void BringUpToDate(SqliteCommand command, string path)
    {
        command.CommandText = "PRAGMA user_version";
        var version = Convert.ToInt32(command.ExecuteScalar(), CultureInfo.InvariantCulture);
        if (version > Steps.Length)
        {
            throw new IOException($"A newer version of the game has saved the players in {path}. This one would spoil them.");
        }

        for (var step = version; step < Steps.Length; step++)
        {
            command.CommandText = $"BEGIN; {Steps[step]} PRAGMA user_version = {step + 1}; COMMIT;";
            command.ExecuteNonQuery();
        }

        Check(command);
    }

    /// <exception cref="InvalidDataException">Something in the database can't be read.</exception>
    public static void Check(SqliteCommand command)
    {
        foreach (var (check, good) in new[] { ("PRAGMA integrity_check(1)", "ok"), (Unreadable, null) })
        {
            command.CommandText = check;
            if (command.ExecuteScalar() as string is var found && found != good)
            {
                throw new InvalidDataException($"{command.Connection!.DataSource} is damaged: {found}");
            }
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
