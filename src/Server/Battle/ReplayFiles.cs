using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Stores recorded battles: files that any client can fetch by the room's name, and the list of the public ones.</summary>
public sealed class ReplayFiles(Database database, string folder)
{
    /// <summary>The rank of recordings that aren't public.</summary>
    public const int Unlisted = 0;

    private const int ShownPerRank = 10;
    private const int KeptPerPlayer = 30;

    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    public void Map(IEndpointRouteBuilder routes) => routes.MapGet("/prod-qmgame-replay/{day}/{file}", (string day, string file) =>
        file.EndsWith(".rep", StringComparison.Ordinal)
        && file.StartsWith(day, StringComparison.Ordinal)
        && Has(file[..^4])
            ? Results.File(PathOf(file[..^4]), "text/plain")
            : Results.NotFound());

    /// <param name="data">The server's data folder.</param>
    public static ReplayFiles In(string data, Database database) => new(database, Path.Combine(Path.GetFullPath(data), "replays"));

    /// <summary>False for a battle that nobody has recorded, or whose recording was deleted.</summary>
    public bool Has(string room) => BattleStore.IsRoomName(room) && File.Exists(PathOf(room));

    /// <summary>
    /// Stores a recording exactly as the client sent it. A player's oldest ones are deleted, so that nobody can fill the disk.
    /// </summary>
    public void Add(string room, int playerID, int rankID, string recording)
    {
        var now = RecordContext.Now();
        if (database.CheckDate())
        {
            Remove(database.Query($"SELECT room FROM replays WHERE made < {DateText.Write(now - Life)}", row => row.GetString(0)));
        }

        Remove(database.Query($"""
            SELECT room FROM replays JOIN battles USING (room) WHERE player = {playerID}
            ORDER BY id DESC LIMIT -1 OFFSET {KeptPerPlayer - 1}
            """, row => row.GetString(0)));
        var made = DateText.Write(now);
        if (database.Execute($"INSERT OR IGNORE INTO replays (room, rank, made, views) VALUES ({room}, {rankID}, {made}, 0)") > 0)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(room))!);
            File.WriteAllText(PathOf(room), recording);
        }
    }

    /// <summary>Deletes all battles in which the player took part.</summary>
    public void RemoveOf(int playerID) =>
        Remove(database.Query($"SELECT room FROM replays JOIN battles USING (room) WHERE player = {playerID}", row => row.GetString(0)));

    public void CountView(long id) => database.Execute($"UPDATE replays SET views = views + 1 WHERE id = {id}");

    /// <summary>The newest recordings of a rank, with their rooms.</summary>
    public List<(string Room, T_WORLD_BATTLE_LOG Log)> NewestOf(int rankID) => database.Query($"""
        SELECT room, id, views, made FROM replays WHERE rank = {rankID} ORDER BY id DESC LIMIT {ShownPerRank}
        """, row => (row.GetString(0), new T_WORLD_BATTLE_LOG
        {
            m_RankID = rankID,
            m_LogID = row.GetInt64(1),
            m_ViewCount = row.GetInt32(2),
            m_UpdateDatetime = row.GetString(3)
        }));

    private string PathOf(string room) => Path.Combine(folder, room[..8], $"{room}.rep");

    private void Remove(List<string> rooms)
    {
        foreach (var room in rooms)
        {
            File.Delete(PathOf(room));
            database.Execute($"DELETE FROM replays WHERE room = {room}");
        }
    }
}
