using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Stores friends' actions in one long list. A reaction has the entry it answers as its group and repeats its values, because clients build
/// an entry's headline from the newest reaction.
/// </summary>
public sealed class TimeLine(Database database, FriendStore friends)
{
    private const int PageLength = 30;

    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    /// <summary>Writes an entry and assigns its ID.</summary>
    public T_TIME_LINE Add(T_TIME_LINE entry) => Add(entry, root: entry.m_GroupID);

    /// <param name="root">The answered entry. Clients show an answer in a separate row when its group isn't that entry.</param>
    public T_TIME_LINE Add(T_TIME_LINE entry, int root)
    {
        var now = RecordContext.Now();
        if (entry.m_Datetime == "")
        {
            entry.m_Datetime = DateText.Write(now);
        }

        if (database.CheckDate())
        {
            database.Execute($"DELETE FROM timeline WHERE made < {DateText.Write(now - Life)}");
        }

        entry.m_AutoID = database.Insert($"""
            INSERT INTO timeline (player, other, root, made, record)
            VALUES ({entry.m_UserID}, {entry.m_ToUserID}, {root}, {entry.m_Datetime}, {JsonOverlay.Write(entry)})
            """);
        return entry;
    }

    public T_TIME_LINE? Find(int id) => database.Query($"SELECT id, record FROM timeline WHERE id = {id}", Read).SingleOrDefault();

    public void Save(T_TIME_LINE entry) =>
        database.Execute($"UPDATE timeline SET record = {JsonOverlay.Write(entry)} WHERE id = {entry.m_AutoID}");

    /// <summary>Deletes an entry and everything that answered it.</summary>
    public void Remove(int id) => database.Execute($"DELETE FROM timeline WHERE id = {id} OR root = {id}");

    /// <summary>Deletes a player's actions towards another, or towards all (0).</summary>
    public void Remove(int playerID, int otherID, T_TIME_LINE.eAction action) => database.Execute($"""
        DELETE FROM timeline WHERE player = {playerID} AND other = {otherID} AND json_extract(record, '$.m_Action') = {(int)action}
        """);

    /// <summary>Answers an entry, and stores the new count in the entry itself.</summary>
    public T_TIME_LINE React(T_TIME_LINE root, int playerID, T_TIME_LINE.eAction action, int newValue)
    {
        root.m_Value = newValue;
        Save(root);
        var reaction = root.Clone();
        reaction.m_UserID = playerID;
        reaction.m_ToUserID = root.m_UserID;
        reaction.m_Action = action;
        reaction.m_GroupID = root.m_AutoID;

        // Clients show these two as the gift or request that they answer, with its age.
        reaction.m_Datetime = action is T_TIME_LINE.eAction.SHOPGIFT_RECEIVE or T_TIME_LINE.eAction.ITEM_DONATION ? root.m_Datetime : "";
        return Add(reaction);
    }

    public bool HasReacted(int playerID, int rootID) =>
        database.Query($"SELECT 1 FROM timeline WHERE root = {rootID} AND player = {playerID}", _ => true).Count > 0;

    /// <summary>Entries that the player has answered.</summary>
    public List<int> ReactedRoots(int playerID) =>
        database.Query($"SELECT DISTINCT root FROM timeline WHERE player = {playerID} AND root > 0", row => row.GetInt32(0));

    /// <summary>
    /// The actions of the player and their friends, newest first: everything newer than an entry, a page older than it, or the newest page
    /// for 0. Applications, requests to return and challenges to one friend are only visible to the two players concerned, greetings to the
    /// player who gave them.
    /// </summary>
    public List<T_TIME_LINE> Page(int playerID, int anchor, bool isOlder)
    {
        const int all = -1;
        var (from, until, length) = isOlder ? (0, anchor - 1, PageLength) : (anchor + 1, int.MaxValue, anchor > 0 ? all : PageLength);
        var circle = JsonHelper.ArryToJson([playerID, .. friends.FriendIDs(playerID)]);
        return database.Query($"""
            SELECT id, record FROM timeline
            WHERE id BETWEEN {from} AND {until} AND (other = {playerID} OR player IN (SELECT value FROM json_each({circle})))
                AND ({playerID} IN (player, other) OR json_extract(record, '$.m_Action') NOT IN
                    ({(int)T_TIME_LINE.eAction.HIGH_TOUCH}, {(int)T_TIME_LINE.eAction.FRIEND_APPLYING}, {(int)T_TIME_LINE.eAction.COMEBACK_LOGIN},
                    CASE other WHEN 0 THEN 0 ELSE {(int)T_TIME_LINE.eAction.BATTLE_REQUEST} END))
            ORDER BY id DESC LIMIT {length}
            """, Read);
    }

    /// <summary>The current challenges of friends to the player.</summary>
    public List<T_TIME_LINE> ChallengesTo(int playerID)
    {
        var circle = JsonHelper.ArryToJson(friends.FriendIDs(playerID).ToArray());
        return
        [
            .. database.Query($"""
                SELECT id, record FROM timeline
                WHERE other IN (0, {playerID}) AND player IN (SELECT value FROM json_each({circle}))
                    AND json_extract(record, '$.m_Action') = {(int)T_TIME_LINE.eAction.BATTLE_REQUEST}
                """, Read)
                .Where(entry => T_REQUEST_BATTLE.IsTimeLineValid(entry.m_Datetime))
        ];
    }

    private static T_TIME_LINE Read(SqliteDataReader row)
    {
        var entry = JsonOverlay.Read<T_TIME_LINE>(row.GetString(1));
        entry.m_AutoID = row.GetInt32(0);
        return entry;
    }
}
