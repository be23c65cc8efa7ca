using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Recorded battles: files that every client can fetch by the room's name, and the list of those that everybody may watch.
/// </summary>
public sealed class ReplayFiles(Database database, string folder)
{
    private const int ShownPerRank = 10;

    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    public void Map(IEndpointRouteBuilder routes) => routes.MapGet("/prod-qmgame-replay/{day}/{file}", (string day, string file) =>
        file.EndsWith(".rep", StringComparison.Ordinal)
        && BattleStore.IsRoomName(file[..^4])
        && file.StartsWith(day, StringComparison.Ordinal)
        && File.Exists(PathOf(file[..^4]))
            ? Results.File(PathOf(file[..^4]), "text/plain")
            : Results.NotFound());

    /// <summary>Keeps a recording just as the client sent it.</summary>
    public void Add(string room, int rankID, string recording)
    {
        var now = RecordContext.Now();
        RemoveOlderThan(now - Life);
        var made = DateText.Write(now);
        if (database.Execute($"INSERT OR IGNORE INTO replays (room, rank, made, views) VALUES ({room}, {rankID}, {made}, 0)") > 0)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(room))!);
            File.WriteAllText(PathOf(room), recording);
        }
    }

    public void CountView(long id) => database.Execute($"UPDATE replays SET views = views + 1 WHERE id = {id}");

    /// <summary>The newest recordings of a rank, with the rooms that they were made in.</summary>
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

    private void RemoveOlderThan(DateTime limit)
    {
        foreach (var room in database.Query($"SELECT room FROM replays WHERE made < {DateText.Write(limit)}", row => row.GetString(0)))
        {
            File.Delete(PathOf(room));
            database.Execute($"DELETE FROM replays WHERE room = {room}");
        }
    }
}
