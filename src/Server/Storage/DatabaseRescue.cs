using System.Text;
using Microsoft.Data.Sqlite;

namespace Quillmoor.Server;

/// <summary>
/// Makes a good file of a damaged one. Records that can't be read, or aren't as they were saved, come from the newest copy that has them.
/// </summary>
public sealed class DatabaseRescue : IDisposable
{
    /// <summary>Nobody may get the ID of a player who is lost: others still know them.</summary>
    private const string LostPlayers = """
        INSERT OR IGNORE INTO deleted
        SELECT player FROM (
            SELECT player FROM friends UNION SELECT player FROM presents UNION SELECT player FROM battles
            UNION SELECT player FROM entries UNION SELECT player FROM timeline)
        WHERE player NOT IN (SELECT id FROM players)
        """;

    private readonly SqliteConnection _good;
    private readonly SqliteCommand _command;

    /// <summary>Damaged records by table, each as the values of its key in SQL.</summary>
    private readonly Dictionary<string, List<string>> _damaged = [];

    /// <summary>Tables that may lack more than is known.</summary>
    private readonly List<string> _incomplete = [];

    private DatabaseRescue(string path)
    {
        File.Delete(path);
        OwnerFile.Protect(path);
        _good = Database.Connect(path);
        _command = _good.CreateCommand();
    }

    private bool IsMissingAny => _incomplete.Count > 0 || _damaged.Values.Any(keys => keys.Count > 0);

    /// <param name="damaged">Stays as it is.</param>
    /// <param name="good">The file to make.</param>
    /// <returns>False when neither the file nor any copy has people.</returns>
    public static bool Make(string damaged, string good, DatabaseCopies copies)
    {
        using var rescue = new DatabaseRescue(good);
        rescue.TakeReadable(damaged);
        DatabaseTables.BringUpToDate(rescue._command, good);
        foreach (var copy in copies.Files.Where(_ => rescue.IsMissingAny).Where(IsGood))
        {
            rescue.TakeMissingFrom(copy);
        }

        if (rescue.IsMissingAny)
        {
            Console.Error.WriteLine("There is no copy of the rest.");
        }

        rescue.Execute(LostPlayers);

        var hasPeople = false;
        Read(rescue._good, $"SELECT 1 FROM players WHERE id >= {PlayerStore.FirstID} LIMIT 1", _ => hasPeople = true);
        return hasPeople;
    }

    public void Dispose()
    {
        _command.Dispose();
        _good.Dispose();
    }

    /// <exception cref="FullDiskException">It comes from an earlier version, and would have to be changed first.</exception>
    private static bool IsGood(string copy)
    {
        try
        {
            using var database = new Database(copy);
            return true;
        }
        catch (Exception error) when (error is not FullDiskException and (InvalidDataException or IOException))
        {
            Console.Error.WriteLine(error.Message);
            return false;
        }
    }

    /// <summary>Returns an empty database if the file can't even be opened.</summary>
    private static SqliteConnection Connect(string damaged)
    {
        try
        {
            return Database.Connect(damaged);
        }
        catch (SqliteException)
        {
            return Database.Connect(":memory:");
        }
    }

    private void TakeReadable(string path)
    {
        using var damaged = Connect(path);

        // Without this SQLite reads nothing in a file that was cut off.
        Read(damaged, "PRAGMA writable_schema = ON", _ => { });
        var version = 0L;
        Read(damaged, "PRAGMA user_version", row => version = (long)row[0]);
        DatabaseTables.Create(_command, (int)version);
        var tables = new List<string>();
        Read(_good, "SELECT name FROM sqlite_master WHERE type = 'table' ORDER BY name <> 'sqlite_sequence'", row => tables.Add((string)row[0]));
        Execute("BEGIN");
        foreach (var table in tables)
        {
            if (DatabaseTables.Records.TryGetValue(table, out var key))
            {
                TakeRecords(damaged, table, key);
            }
            else if (!Read(damaged, $"SELECT * FROM {table}", row => Insert(table, row)))
            {
                _incomplete.Add(table);
            }
        }

        Execute("COMMIT");
    }

    private void TakeRecords(SqliteConnection damaged, string table, string key)
    {
        // Both the table and an index tell which records there are. SQLite would also read the former from the index if the query didn't
        // concern the records, and lists no checksum of a record that it doesn't find.
        var sums = new Dictionary<string, long?>();
        var values = string.Join(" || ',' || ", key.Split(", ").Select(column => $"quote({column})"));
        var index = $"{table} INDEXED BY {table}_checksums";
        var isWhole = Read(damaged, $"SELECT {values}, typeof(record) FROM {table} NOT INDEXED", row => sums[(string)row[0]] = null);
        var isListed = Read(damaged, $"SELECT {values} FROM {index}", row => sums[(string)row[0]] = null);
        Read(damaged, $"SELECT {values}, checksum(record) FROM {index}", row => sums[(string)row[0]] = row[1] as long?);
        if (!isListed && !isWhole)
        {
            _incomplete.Add(table);
        }

        _damaged[table] = [.. sums.Keys.Where(record => !TakeRecord(damaged, table, $"({key}) = ({record})", sums[record]))];
    }

    /// <summary>Returns false for a damaged record, which is still taken if it can be read: perhaps there is no copy of it.</summary>
    private bool TakeRecord(SqliteConnection damaged, string table, string condition, long? sum)
    {
        var isIntact = false;
        Read(damaged, $"SELECT *, record FROM {table} WHERE {condition} AND json_valid(record)", row =>
            isIntact = Insert(table, row[..^1]) && (sum is null || Checksum.Fits(sum.Value, Encoding.UTF8.GetBytes((string)row[^1]))));
        return isIntact;
    }

    private void TakeMissingFrom(string copy)
    {
        Execute($"ATTACH '{copy.Replace("'", "''")}' AS copy");
        Execute("BEGIN");
        var taken = _incomplete.Sum(table => Execute($"INSERT OR IGNORE INTO main.{table} SELECT * FROM copy.{table} {WithoutRemoved(table)}"));
        _incomplete.Clear();
        foreach (var (table, keys) in _damaged)
        {
            taken += keys.RemoveAll(key =>
                Execute($"INSERT OR REPLACE INTO main.{table} SELECT * FROM copy.{table} WHERE ({DatabaseTables.Records[table]}) = ({key})") > 0);
        }

        Execute("COMMIT");
        Execute("DETACH copy");
        if (taken > 0)
        {
            Console.Error.WriteLine($"Records replaced by those in {copy}: {taken}.");
        }
    }

    /// <summary>Older copies still have players who were removed since.</summary>
    private static string WithoutRemoved(string table) => table == "players" ? "WHERE id NOT IN (SELECT player FROM main.deleted)" : "";

    private bool Insert(string table, object[] row)
    {
        _command.CommandText = $"INSERT OR IGNORE INTO {table} VALUES ({string.Join(", ", row.Select((_, i) => $"${i}"))})";
        for (var i = 0; i < row.Length; i++)
        {
            _command.Parameters.AddWithValue($"${i}", row[i]);
        }

        var isNew = _command.ExecuteNonQuery() > 0;
        _command.Parameters.Clear();
        return isNew;
    }

    private int Execute(string statement)
    {
        _command.CommandText = statement;
        return _command.ExecuteNonQuery();
    }

    /// <summary>Returns false when not everything could be read.</summary>
    private static bool Read(SqliteConnection connection, string query, Action<object[]> take)
    {
        using var command = new SqliteCommand(query, connection);
        try
        {
            using var reader = command.ExecuteReader();
            while (reader.Read())
            {
                var row = new object[reader.FieldCount];
                reader.GetValues(row);
                take(row);
            }

            return true;
        }
        catch (SqliteException error) when (error.SqliteErrorCode != Database.Full)
        {
            return false;
        }
    }
}
