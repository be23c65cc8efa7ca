using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>More friends than any player has, with their recent timeline entries, for benchmarks.</summary>
internal static class FriendCrowd
{
    private static readonly T_TIME_LINE.eAction[] Deeds =
    [
        T_TIME_LINE.eAction.CHAT_POST, T_TIME_LINE.eAction.ITEM_REQUEST_START, T_TIME_LINE.eAction.BATTLE_RESULT, T_TIME_LINE.eAction.SHOPGIFT_SEND,
    ];

    /// <returns>The number of entries in the timeline.</returns>
    public static int Bring(Database database, GameTables tables, Player player, int friends, int deeds)
    {
        var (players, store) = (new PlayerStore(database), new FriendStore(database));
        var (newPlayers, timeLine) = (new NewPlayers(tables), new TimeLine(database, store));
        var people = Enumerable.Range(1, friends).Select(no => players.Add(newPlayers.Create($"Friend {no}", eLanguage.EN))).ToArray();
        foreach (var friend in people)
        {
            store.Link(player.ID, friend.ID, T_FRIEND.eStatus.FRIEND, T_FRIEND.eStatus.FRIEND);
        }

        var aWeekAhead = DateText.Write(RecordContext.Now().AddDays(7));
        for (var i = 0; i < deeds; i++)
        {
            var deed = Deeds[i % Deeds.Length];
            timeLine.Add(new T_TIME_LINE
            {
                m_UserID = people[i * 7 % friends].ID,
                m_Action = deed,
                m_ReID = deed == T_TIME_LINE.eAction.CHAT_POST ? 1 : 10010,
                m_Reference = 20,
                m_String = aWeekAhead,
            });
        }

        return deeds;
    }
}
