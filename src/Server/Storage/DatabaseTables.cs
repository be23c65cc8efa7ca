using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Quillmoor.Server;

/// <summary>The tables of the players' database, and the migrations from earlier versions.</summary>
public static class DatabaseTables
{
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

    /// <summary>Links used to store their value under a key that no client reads.</summary>
    private const string LinkKeys = """
        UPDATE players SET record = replace(replace(record,
            'quillmoor://app/invite?id=', 'quillmoor://app/?invite='), 'quillmoor://app/event?id=', 'quillmoor://app/?event=');
        UPDATE competitions SET record = replace(record, 'quillmoor://app/tournament?id=', 'quillmoor://app/?tournament=');
        """;

    /// <summary>Whether the friends of a competition's host were told that it has ended.</summary>
    private const string ToldEnds = """
        ALTER TABLE competitions ADD COLUMN told INTEGER NOT NULL DEFAULT 0;
        UPDATE competitions SET told = 1 WHERE ends <= datetime('now', 'localtime');
        DROP INDEX competitions_by_end;
        CREATE INDEX competitions_by_end ON competitions (told, ends);
        """;

    /// <summary>All players' places in the arena at the start of the day.</summary>
    private const string Places = """
        CREATE TABLE IF NOT EXISTS places (player INTEGER PRIMARY KEY, rank INTEGER NOT NULL, place INTEGER NOT NULL, day TEXT NOT NULL);
        """;

    /// <summary>Final places of the last season: searching the players' records would take too long.</summary>
    private const string LastSeason = """
        CREATE TABLE last_season (
            rank INTEGER NOT NULL, place INTEGER NOT NULL, player INTEGER NOT NULL, PRIMARY KEY (rank, place)) WITHOUT ROWID;
        INSERT OR IGNORE INTO last_season
        SELECT record ->> '$.Data.m_T_ARENA_RANK.m_LastSeasonRank', record ->> '$.Data.m_T_ARENA_RANK.m_LastSeasonRanking', id
        FROM players WHERE record ->> '$.Data.m_T_ARENA_RANK.m_LastSeasonRanking' > 0;
        """;

    /// <summary>IDs of deleted players: nobody else may get them, because others still know them.</summary>
    private const string Deleted = """
        CREATE TABLE deleted (player INTEGER PRIMARY KEY);
        """;

    /// <summary>With these the check of the file also finds changed records, which SQLite would read without noticing.</summary>
    private const string Checksums = """
        CREATE INDEX IF NOT EXISTS players_checksums ON players (checksum(record));
        CREATE INDEX IF NOT EXISTS battles_checksums ON battles (checksum(record));
        CREATE INDEX IF NOT EXISTS friends_checksums ON friends (checksum(record));
        CREATE INDEX IF NOT EXISTS timeline_checksums ON timeline (checksum(record));
        CREATE INDEX IF NOT EXISTS competitions_checksums ON competitions (checksum(record));
        CREATE INDEX IF NOT EXISTS entries_checksums ON entries (checksum(record));
        CREATE INDEX IF NOT EXISTS presents_checksums ON presents (checksum(record));
        """;

    /// <summary>Files with checksums of two kinds have the number of this step.</summary>
    private const int MixedChecksums = 7;

    private const string SameChecksums = "REINDEX;";

    /// <summary>The last day on which the file was used, and whether that day fits the one before.</summary>
    private const string LastDay = "CREATE TABLE IF NOT EXISTS last_day (day TEXT NOT NULL, fits INTEGER NOT NULL);";

    /// <summary>
    /// The migrations that create the tables, in order. Players' files exist: never change a step, add one. That includes the functions of
    /// this program that a step calls, such as checksum: files contain their results.
    /// </summary>
    private static readonly string[] Steps = [FirstTables, LinkKeys, ToldEnds, Places, LastSeason, Deleted, Checksums, SameChecksums, LastDay];

    /// <summary>The tables whose records have checksums, with their keys.</summary>
    public static readonly IReadOnlyDictionary<string, string> Records = new Dictionary<string, string>
    {
        ["players"] = "id",
        ["battles"] = "room, player",
        ["friends"] = "player, other",
        ["timeline"] = "id",
        ["competitions"] = "id",
        ["entries"] = "competition, player",
        ["presents"] = "id"
    };

    /// <summary>Finds records that were damaged before they had checksums.</summary>
    private static readonly string Unreadable =
        string.Join(" UNION ALL ", Records.Keys.Select(table => $"SELECT '{table}' FROM {table} WHERE NOT json_valid(record)"));

    /// <summary>Finds changed records whose checksum may be of either kind.</summary>
    private static readonly string Changed = string.Join(" UNION ALL ", Records.Select(table => $"""
        SELECT '{table.Key}' FROM {table.Key}
        JOIN (SELECT {table.Value}, checksum(record) AS sum FROM {table.Key} INDEXED BY {table.Key}_checksums) USING ({table.Value})
        WHERE NOT is_checksum(sum, record)
        """));

    /// <summary>The file stores how many steps have been applied, twice: a damaged number isn't a newer version.</summary>
    /// <exception cref="NewerFileException"></exception>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static void BringUpToDate(SqliteCommand command, string path)
    {
        var (version, second) = (Number(command, "user_version"), Number(command, "application_id"));
        if (version > Steps.Length && version == second)
        {
            throw new NewerFileException(path);
        }

        if (version > Steps.Length || version < 0)
        {
            throw new InvalidDataException($"{path} is damaged: there is no version {version}.");
        }

        if (version == MixedChecksums)
        {
            Check(command, path, Changed, null);
        }
        else if (version > MixedChecksums && version < Steps.Length)
        {
            // A step that changes records would give damaged ones new checksums.
            Check(command, path);
        }

        Apply(command, version, Steps.Length);
        Check(command, path);
    }

    /// <summary>Creates the tables as they were in that version.</summary>
    /// <param name="version">From a damaged file; a number that can't be right stands for the newest version.</param>
    public static void Create(SqliteCommand command, int version) =>
        Apply(command, 0, version is > 0 && version < Steps.Length ? version : Steps.Length);

    /// <exception cref="InvalidDataException">Something in the database can't be read.</exception>
    public static void Check(SqliteCommand command, string path)
    {
        Check(command, path, "PRAGMA integrity_check(1)", "ok");
        Check(command, path, Unreadable, null);
    }

    private static void Check(SqliteCommand command, string path, string check, string? good)
    {
        command.CommandText = check;
        string? found;
        try
        {
            found = command.ExecuteScalar() as string;
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Database.Damaged)
        {
            found = error.Message;
        }

        if (found != good)
        {
            throw new InvalidDataException($"{path} is damaged: {found}");
        }
    }

    private static void Apply(SqliteCommand command, int from, int until)
    {
        for (var step = from; step < until; step++)
        {
            command.CommandText = $"BEGIN; {Steps[step]} PRAGMA user_version = {step + 1}; PRAGMA application_id = {step + 1}; COMMIT;";
            command.ExecuteNonQuery();
        }
    }

    private static int Number(SqliteCommand command, string name)
    {
        command.CommandText = $"PRAGMA {name}";
        return Convert.ToInt32(command.ExecuteScalar(), CultureInfo.InvariantCulture);
    }
}
