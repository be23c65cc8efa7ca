using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A row of the timeline: something that a friend did, with all answers to it.</summary>
public sealed class TIME_LINE_GROUP
{
    /// <summary>The entry that the row shows. For some answers that is the entry they belong to, updated by the answer.</summary>
    public T_TIME_LINE m_TimeLine { get; set; }

    /// <summary>The original entries, newest first.</summary>
    public List<T_TIME_LINE> m_List { get; } = [];

    /// <summary>Whether the player has already answered, and can't do so again.</summary>
    public bool m_MyRecive { get; set; }

    /// <summary>Lists the players who have answered a gift or a request: names up to a maximum, then the number of others.</summary>
    public string GetGroupUserName(int count, FriendCircle circle)
    {
        const int mostNames = 31;
        if (count <= 0)
        {
            return M_MESSAGE_MULTI_DICT.GetText("btnFriend_TimeLine_Sup_03");
        }

        if (m_TimeLine.m_GroupID == 0)
        {
            return Count("btnFriend_TimeLine_Sup_05", count);
        }

        List<string> lines =
        [
            .. m_List.Where(entry => entry.m_GroupID > 0 && !circle.IsMyUser(entry.m_UserID)).Take(mostNames)
                .Select(entry => circle.FindUserName(entry.m_UserID)),
        ];
        if (lines.Count < count)
        {
            lines.Add(Count("btnFriend_TimeLine_Sup_04", count - lines.Count));
        }

        return string.Join('\n', lines);
    }

    private static string Count(string key, int count) =>
        $"{M_MESSAGE_MULTI_DICT.GetText(key)} {M_MESSAGE_MULTI_DICT.GetText("mesFriend_TLMessage_03_12", count)}";
}
