using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Invitations of friends to a battle.</summary>
public sealed class Invitations(
    Database database, PlayerStore players, FriendStore friends, TimeLine timeLine, Notices notices, Relay relay, ILogger log)
{
    private const string Called = "mesFriend_Toast_Challenged";

    /// <param name="friendID">0 invites all friends.</param>
    /// <returns>
    /// Null if the player isn't a friend, or no longer, and shortly after the previous invitation. If a friend has invited the player to the
    /// same battle and still waits, that invitation: otherwise both would wait for each other.
    /// </returns>
    public T_TIME_LINE? Invite(Player player, int friendID, bool isMulti)
    {
        var type = isMulti ? eBattleType.FRIEND_MULTI : eBattleType.FRIEND_SINGLE;
        if (FindWaiting(player, friendID, type) is { } same)
        {
            return same;
        }

        var request = player.Data.m_T_REQUEST_BATTLE;
        if (!request.IsRequest || (friendID != 0 && !friends.AreFriends(player.ID, friendID)))
        {
            return null;
        }

        WithdrawUnanswered(player, request.m_TimeLine);
        var entry = timeLine.Add(new T_TIME_LINE
        {
            m_UserID = player.ID,
            m_ToUserID = friendID,
            m_Action = T_TIME_LINE.eAction.BATTLE_REQUEST,
            m_ReID = (int)type,
            m_Reference = player.Data.m_T_MATCHING.m_ChancePoint
        });

        player.Data.m_T_REQUEST_BATTLE = new T_REQUEST_BATTLE
        {
            m_UserID = player.ID, m_ToUserID = friendID, m_TimeLine = entry.m_AutoID, m_RequestDatetime = entry.m_Datetime
        };

        relay.Expect(player.ID, entry.m_AutoID);

        // Who is in a battle now is told afterwards, if the player still waits.
        notices.Tell(player, friendID, Called, T_REQUEST_BATTLE.GetTimeLineDatetime(entry.m_Datetime) - RecordContext.Now());
        return entry;
    }

    /// <summary>The invitations that the player can accept now.</summary>
    public IEnumerable<T_TIME_LINE> OpenTo(Player player) => timeLine.ChallengesTo(player.ID).Where(entry => IsOpenTo(player, entry));

    /// <summary>Computer players among the friends who can accept the player's open invitation.</summary>
    public List<int> ComputersCalledBy(Player player) => timeLine.Find(player.Data.m_T_REQUEST_BATTLE.m_TimeLine) is { } call
        ? [.. friends.FriendIDs(player.ID).Where(id => ComputerPlayers.IsComputer(id) && (call.m_ToUserID == 0 || call.m_ToUserID == id))]
        : [];

    /// <summary>Counts the player as a guest; null when all places are taken.</summary>
    public T_TIME_LINE? Accept(Player player, int entryID)
    {
        if (timeLine.Find(entryID) is not { } entry || !IsOpenTo(player, entry))
        {
            return null;
        }

        // The answer gets its own row: the invitation's row has to stay as it is for the other guests.
        entry.m_Value++;
        timeLine.Save(entry);
        if (entry.m_Value == entry.MostGuests)
        {
            notices.TakeBack(entry.m_UserID, entry.m_ToUserID, Called);
        }

        timeLine.Add(
            new T_TIME_LINE
            {
                m_UserID = player.ID, m_ToUserID = entry.m_UserID, m_Action = T_TIME_LINE.eAction.BATTLE_RECEIVE, m_ReID = entry.m_ReID
            },
            root: entry.m_AutoID);
        return entry;
    }

    public T_TIME_LINE? Withdraw(Player player, int entryID)
    {
        if (timeLine.Find(entryID) is not { m_Action: T_TIME_LINE.eAction.BATTLE_REQUEST } entry || entry.m_UserID != player.ID)
        {
            return null;
        }

        timeLine.Remove(entryID);
        notices.TakeBack(player.ID, entry.m_ToUserID, Called);
        if (player.Data.m_T_REQUEST_BATTLE.m_TimeLine == entryID)
        {
            player.Data.m_T_REQUEST_BATTLE.m_TimeLine = 0;
        }

        return entry;
    }

    /// <summary>For the relay: withdraws the invitation of a player who doesn't wait for friends any more, or never came to do so.</summary>
    public async Task End(int playerID, int entryID)
    {
        try
        {
            await database.InTransaction(() =>
            {
                if (players.Find(playerID) is not { } player || relay.AwaitsFriends(playerID, entryID)
                    || timeLine.Find(entryID) is not { } entry || entry.m_Value >= entry.MostGuests)
                {
                    return false;
                }

                Withdraw(player, entryID);
                players.Save(player);
                return true;
            });
        }
        catch (Exception fault)
        {
            log.LogWarning(fault, "The invitation {Entry} of {Player} stays open", entryID, playerID);
        }
    }

    /// <summary>Withdraws a player's invitation if nobody has accepted it. The caller saves the player.</summary>
    public void WithdrawUnanswered(Player player, int entryID)
    {
        if (timeLine.Find(entryID) is { m_Value: 0 })
        {
            Withdraw(player, entryID);
        }
    }

    /// <summary>The invitation to such a battle of a friend who still waits.</summary>
    private T_TIME_LINE? FindWaiting(Player player, int friendID, eBattleType type) => OpenTo(player).FirstOrDefault(entry =>
        (friendID == 0 || entry.m_UserID == friendID) && entry.m_ReID == (int)type && relay.AwaitsFriends(entry.m_UserID, entry.m_AutoID));

    private bool IsOpenTo(Player player, T_TIME_LINE entry) => entry.m_Action == T_TIME_LINE.eAction.BATTLE_REQUEST
        && (entry.m_ToUserID == 0 || entry.m_ToUserID == player.ID)
        && friends.AreFriends(player.ID, entry.m_UserID)
        && T_REQUEST_BATTLE.IsTimeLineValid(entry.m_Datetime)
        && entry.m_Value < entry.MostGuests
        && !timeLine.HasReacted(player.ID, entry.m_AutoID);
}
