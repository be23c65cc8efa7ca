using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// What friends did, in one long list. A reaction names the entry that it answers as its group and repeats its values, because clients
/// build an entry's headline from the newest reaction.
/// </summary>
public sealed class TimeLine(Database database, FriendStore friends)
{
    private const int PageLength = 30;

    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    /// <summary>Writes an entry and gives it its id.</summary>
    public T_TIME_LINE Add(T_TIME_LINE entry)
    {
        var now = RecordContext.Now();
        entry.m_Datetime = DateText.Write(now);
        database.Execute($"DELETE FROM timeline WHERE made < {DateText.Write(now - Life)}");
        entry.m_AutoID = database.Insert($"""
            INSERT INTO timeline (player, other, root, made, record)
            VALUES ({entry.m_UserID}, {entry.m_ToUserID}, {entry.m_GroupID}, {entry.m_Datetime}, {JsonOverlay.Write(entry)})
            """);
        return entry;
    }

    public T_TIME_LINE? Find(int id) => database.Query($"SELECT id, record FROM timeline WHERE id = {id}", Read).SingleOrDefault();

    public void Save(T_TIME_LINE entry) =>
        database.Execute($"UPDATE timeline SET record = {JsonOverlay.Write(entry)} WHERE id = {entry.m_AutoID}");

    public void Remove(int id) => database.Execute($"DELETE FROM timeline WHERE id = {id}");

    /// <summary>Answers an entry, and counts the answer in the entry itself.</summary>
    public T_TIME_LINE React(T_TIME_LINE root, int playerID, T_TIME_LINE.eAction action, int newValue)
    {
        root.m_Value = newValue;
        Save(root);
        var reaction = root.Clone();
        reaction.m_UserID = playerID;
        reaction.m_ToUserID = root.m_UserID;
        reaction.m_Action = action;
        reaction.m_GroupID = root.m_AutoID;
        return Add(reaction);
    }

    public bool HasReacted(int playerID, int rootID) =>
        database.Query($"SELECT 1 FROM timeline WHERE root = {rootID} AND player = {playerID}", _ => true).Count > 0;

    /// <summary>Entries that the player has answered.</summary>
    public List<int> ReactedRoots(int playerID) =>
        database.Query($"SELECT DISTINCT root FROM timeline WHERE player = {playerID} AND root > 0", row => row.GetInt32(0));

    /// <summary>
    /// What the player and their friends did, the newest first: newer or older than an entry, or the newest of all for 0.
    /// </summary>
    public List<T_TIME_LINE> Page(int playerID, int anchor, bool isOlder)
    {
        var (from, until) = isOlder ? (0, anchor - 1) : (anchor + 1, int.MaxValue);
        var circle = JsonHelper.ArryToJson([playerID, .. friends.FriendIDs(playerID)]);
        return database.Query($"""
            SELECT id, record FROM timeline
            WHERE id BETWEEN {from} AND {until} AND (other = {playerID} OR player IN (SELECT value FROM json_each({circle})))
            ORDER BY id DESC LIMIT {PageLength}
            """, Read);
    }

    private static T_TIME_LINE Read(SqliteDataReader row)
    {
        var entry = JsonOverlay.Read<T_TIME_LINE>(row.GetString(1));
        entry.m_AutoID = row.GetInt32(0);
        return entry;
    }
}
