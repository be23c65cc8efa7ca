using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Stores friendships, each of them twice: as seen by either player.</summary>
public sealed class FriendStore(Database database)
{
    private const int MostFriends = 50;
    private const int MostPending = 20;

    /// <summary>The player's view of the other; status NONE when there is nothing between them.</summary>
    public T_FRIEND Find(int playerID, int otherID) =>
        database.Query($"SELECT record FROM friends WHERE player = {playerID} AND other = {otherID}", Read).SingleOrDefault()
        ?? new T_FRIEND { m_UserID = playerID, m_ToUserID = otherID };

    public List<T_FRIEND> Of(int playerID) =>
    [
        .. database.Query($"SELECT record FROM friends WHERE player = {playerID}", Read)
            .Where(friend => friend.m_Status != T_FRIEND.eStatus.NONE)
    ];

    public bool AreFriends(int playerID, int otherID) => Find(playerID, otherID).m_Status == T_FRIEND.eStatus.FRIEND;

    public List<int> FriendIDs(int playerID) =>
        [.. Of(playerID).Where(friend => friend.m_Status == T_FRIEND.eStatus.FRIEND).Select(friend => friend.m_ToUserID)];

    public void Save(T_FRIEND friend) => database.Execute($"""
        INSERT OR REPLACE INTO friends (player, other, record) VALUES ({friend.m_UserID}, {friend.m_ToUserID}, {JsonOverlay.Write(friend)})
        """);

    /// <summary>Sets the state of both sides of a friendship.</summary>
    public void Link(int playerID, int otherID, T_FRIEND.eStatus status, T_FRIEND.eStatus otherStatus)
    {
        SetStatus(playerID, otherID, status);
        SetStatus(otherID, playerID, otherStatus);
    }

    /// <summary>Ends any relation between two players. Only the fact that they were friends is kept.</summary>
    public void Part(int playerID, int otherID)
    {
        foreach (var friend in new[] { Find(playerID, otherID), Find(otherID, playerID) })
        {
            if (friend.m_LinkDatetime == "")
            {
                database.Execute($"DELETE FROM friends WHERE player = {friend.m_UserID} AND other = {friend.m_ToUserID}");
            }
            else
            {
                Save(new T_FRIEND { m_UserID = friend.m_UserID, m_ToUserID = friend.m_ToUserID, m_LinkDatetime = friend.m_LinkDatetime });
            }
        }
    }

    /// <summary>Brings two friends closer to each other; does nothing for other players.</summary>
    public void RaiseIntimacy(int playerID, int otherID, eKindness kindness)
    {
        foreach (var friend in new[] { Find(playerID, otherID), Find(otherID, playerID) })
        {
            if (friend.m_Status == T_FRIEND.eStatus.FRIEND)
            {
                friend.m_Itimacy += (int)kindness;
                Save(friend);
            }
        }
    }

    public FRIEND_INFO InfoOf(int playerID)
    {
        var counts = Of(playerID).CountBy(friend => friend.m_Status).ToDictionary();
        return new FRIEND_INFO
        {
            m_MaxFriend = MostFriends,
            m_MaxPending = MostPending,
            m_NumFrined = counts.GetValueOrDefault(T_FRIEND.eStatus.FRIEND),
            m_NumApplying = counts.GetValueOrDefault(T_FRIEND.eStatus.APPLYING),
            m_NumPending = counts.GetValueOrDefault(T_FRIEND.eStatus.PENDING)
        };
    }

    private void SetStatus(int playerID, int otherID, T_FRIEND.eStatus status)
    {
        var friend = Find(playerID, otherID);
        friend.m_Status = status;
        friend.m_UpdateDatetime = AppDateTime.GetNowToString();
        if (status == T_FRIEND.eStatus.FRIEND)
        {
            friend.m_LinkDatetime = friend.m_UpdateDatetime;
        }

        Save(friend);
    }

    private static T_FRIEND Read(SqliteDataReader row) => JsonOverlay.Read<T_FRIEND>(row.GetString(0));
}
