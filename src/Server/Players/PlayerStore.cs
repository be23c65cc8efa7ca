using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Finds and stores players. Computer players have the low IDs. Players stay in memory once they were read, so that each has only one
/// object; after a failed transaction all are read again.
/// </summary>
public sealed class PlayerStore
{
    public const int FirstID = AccountID.FirstPerson;

    public const string NoSession = "---";

    private readonly Database _database;
    private readonly Dictionary<int, Player> _players = [];

    /// <summary>The last day for which places are known to be stored.</summary>
    private string _countedDay = "";

    public PlayerStore(Database database)
    {
        _database = database;
        database.RolledBack += () =>
        {
            _players.Clear();
            _countedDay = "";
        };
    }

    public Player? Find(int id) => _players.TryGetValue(id, out var player)
        ? player
        : _database.Query($"SELECT id, record FROM players WHERE id = {id}", Read).SingleOrDefault();

    /// <param name="code">As somebody has typed it.</param>
    public Player? FindCode(string code) =>
        _database.Query($"SELECT id, record FROM players WHERE code = {AsIssued(code)}", Read).SingleOrDefault();

    /// <summary>The player that the session belongs to.</summary>
    public Player Enter(int id, string session) =>
        Find(id) is not { } player ? throw new Refusal(eRefusal.NO_ACCOUNT, $"there is no player {id}")
            : player.Data.m_SSID != NoSession && Secret.IsSame(session, player.Data.m_SSID) ? player
            : throw new Refusal(eRefusal.OTHER_DEVICE, $"player {id} has another session");

    /// <summary>The player whose device knows the account's secret.</summary>
    public Player? FindDevice(int id, string connectionID) =>
        Find(id) is { } player && Secret.IsSame(connectionID, player.Data.m_ConnectionID) ? player : null;

    /// <summary>Starts a session and ends any earlier one.</summary>
    public static void BeginSession(Player player) => player.Data.m_SSID = Secret.New();

    /// <summary>Ties the account to one device and locks out all others.</summary>
    public static void TieToDevice(Player player)
    {
        player.Data.m_ConnectionID = Secret.New();
        BeginSession(player);
    }

    /// <summary>Creates the credentials for moving the account to another device. Earlier ones become invalid.</summary>
    public (string ID, string Password) IssueTransfer(Player player)
    {
        var (id, password) = (Secret.NewCode(), Secret.NewCode());
        _database.Execute($"UPDATE players SET transfer = {TransferKey(id, password)} WHERE id = {player.ID}");
        return (id, password);
    }

    /// <summary>Finds the account for the credentials.</summary>
    public Player? FindTransfer(string id, string password) =>
        _database.Query($"SELECT id, record FROM players WHERE transfer = {TransferKey(id, password)}", Read).SingleOrDefault();

    /// <summary>Makes the credentials invalid.</summary>
    public void EndTransfer(Player player) => _database.Execute($"UPDATE players SET transfer = NULL WHERE id = {player.ID}");

    /// <summary>Assigns an ID to the player and stores them.</summary>
    public Player Add(Player player)
    {
        var last = _database.Query(
            $"SELECT max((SELECT coalesce(max(id), 0) FROM players), (SELECT coalesce(max(player), 0) FROM deleted))", row => row.GetInt32(0)).Single();
        return Add(player, Math.Max(last + 1, FirstID));
    }

    /// <summary>Stores a computer player under the ID in its profile.</summary>
    public Player AddComputer(Player player) => Add(player, player.Profile.m_UserID);

    /// <summary>IDs of computer players, closest in the arena first.</summary>
    public List<int> ComputersNear(T_ARENA_RANK arena, int count) => _database.Query($"""
        SELECT id FROM players WHERE id < {FirstID}
        ORDER BY abs(rank - {arena.m_RankID}), abs(point - {arena.m_Point}) LIMIT {count}
        """, row => row.GetInt32(0));

    public List<Player> Computers() => _database.Query($"SELECT id, record FROM players WHERE id < {FirstID}", Read);

    /// <summary>Players of an arena rank, by descending points.</summary>
    public List<Player> InRank(int rankID, int offset = 0, int count = int.MaxValue) => _database.Query($"""
        SELECT id, record FROM players WHERE rank = {rankID} ORDER BY point DESC, id LIMIT {count} OFFSET {offset}
        """, Read);

    /// <summary>Players who ended the last season in a rank, by place.</summary>
    /// <param name="above">The last place to skip.</param>
    public List<Player> InLastSeason(int rankID, int above, int count) => _database.Query($"""
        SELECT id, record FROM last_season JOIN players ON id = player
        WHERE last_season.rank = {rankID} AND place > {above} ORDER BY place LIMIT {count}
        """, Read);

    /// <summary>Stores a player's final place in the season.</summary>
    public void KeepPlace(int playerID, int rankID, int place) =>
        _database.Execute($"INSERT INTO last_season (rank, place, player) VALUES ({rankID}, {place}, {playerID})");

    /// <summary>Called when another season has ended: only its places count.</summary>
    public void ForgetLastSeason() => _database.Execute($"DELETE FROM last_season");

    public int PlaceOf(Player player) => 1 + _database.Query($"""
        SELECT count(*) FROM players
        WHERE rank = {player.Arena.m_RankID} AND (point > {player.Arena.m_Point} OR (point = {player.Arena.m_Point} AND id < {player.ID}))
        """, row => row.GetInt32(0)).Single();

    /// <summary>Stores all players' places once a day, so that they can see how places change.</summary>
    /// <returns>False when this is known to be done for today.</returns>
    public bool CountPlaces()
    {
        var day = AppDateTime.GetResetDaily();
        if (day == _countedDay)
        {
            return false;
        }

        _countedDay = day;
        if (_database.Query($"SELECT 1 FROM places WHERE day = {day} LIMIT 1", _ => true).Count == 0)
        {
            ForgetPlaces();
            _database.Execute($"""
                INSERT INTO places (player, rank, place, day)
                SELECT id, rank, row_number() OVER (PARTITION BY rank ORDER BY point DESC, id), {day}
                FROM players WHERE rank >= {T_ARENA_RANK.FirstRankedID} AND point > 0
                """);
        }

        return true;
    }

    public void ForgetPlaces() => _database.Execute($"DELETE FROM places");

    /// <summary>The player's place in the same rank at the start of the day; 0 for none.</summary>
    public int PlaceBefore(Player player) => _database.Query(
        $"SELECT place FROM places WHERE player = {player.ID} AND rank = {player.Arena.m_RankID}", row => row.GetInt32(0)).SingleOrDefault();

    public RANK_ARENA_RANK RankSize(int rankID)
    {
        var members = _database.Query($"SELECT count(*) FROM players WHERE rank = {rankID}", row => row.GetInt32(0)).Single();
        return new RANK_ARENA_RANK { m_RankID = rankID, m_TotalMember = members, m_PreTotalMember = members };
    }

    public void Save(Player player)
    {
        var record = JsonOverlay.Write(player);
        if (record != player.Stored)
        {
            _database.Execute($"""
                UPDATE players SET rank = {player.Arena.m_RankID}, point = {player.Arena.m_Point}, record = {record} WHERE id = {player.ID}
                """);
            player.Stored = record;
        }
    }

    /// <summary>Deletes the account and everything stored for it.</summary>
    public void Remove(Player player)
    {
        var id = player.ID;
        _database.Execute($"DELETE FROM friends WHERE player = {id} OR other = {id}");
        _database.Execute($"DELETE FROM timeline WHERE player = {id} OR other = {id}");
        _database.Execute($"DELETE FROM entries WHERE player = {id}");

        // Somebody else becomes the host of their competitions; people have the highest ids.
        _database.Execute($"""
            UPDATE competitions SET record = json_set(record, '$.m_UserID', (SELECT max(player) FROM entries WHERE competition = competitions.id))
            WHERE json_extract(record, '$.m_UserID') = {id} AND id IN (SELECT competition FROM entries)
            """);
        _database.Execute($"DELETE FROM competitions WHERE json_extract(record, '$.m_UserID') = {id}");
        _database.Execute($"DELETE FROM presents WHERE player = {id}");
        _database.Execute($"DELETE FROM battles WHERE player = {id}");
        _database.Execute($"DELETE FROM places WHERE player = {id}");
        _database.Execute($"DELETE FROM last_season WHERE player = {id}");
        _database.Execute($"DELETE FROM replies WHERE request LIKE {id + "/%"}");
        _database.Execute($"DELETE FROM players WHERE id = {id}");
        _database.Execute($"INSERT INTO deleted (player) VALUES ({id})");
        _players.Remove(id);
    }

    private Player Add(Player player, int id)
    {
        player.Data.m_UserID = player.Profile.m_UserID = player.Arena.m_UserID = id;
        player.Data.m_UserCode = Secret.NewCode();
        player.Stored = JsonOverlay.Write(player);
        _players[id] = player;
        _database.Execute($"""
            INSERT INTO players (id, code, rank, point, record)
            VALUES ({id}, {player.Data.m_UserCode}, {player.Arena.m_RankID}, {player.Arena.m_Point}, {player.Stored})
            """);
        return player;
    }

    private Player Read(SqliteDataReader row)
    {
        var id = row.GetInt32(0);
        if (!_players.TryGetValue(id, out var player))
        {
            var record = row.GetString(1);
            player = JsonOverlay.Read<Player>(record);
            player.Stored = record;
            _players[id] = player;
        }

        return player;
    }

    private static string TransferKey(string id, string password) => Secret.TraceOf($"{AsIssued(id)}/{AsIssued(password)}");

    /// <summary>People don't always copy codes in capitals, or without the comma that follows them in a sentence.</summary>
    private static string AsIssued(string code) => string.Concat(code.Where(char.IsAsciiLetterOrDigit)).ToUpperInvariant();
}
