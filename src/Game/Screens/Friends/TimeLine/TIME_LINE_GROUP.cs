using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A row of the timeline: something that a friend did, with everything that was answered to it.</summary>
public sealed class TIME_LINE_GROUP
{
    /// <summary>What the row says; for some answers that is the entry they belong to, as the answer has changed it.</summary>
    public T_TIME_LINE m_TimeLine { get; set; }

    /// <summary>The entries as they came, the newest first.</summary>
    public List<T_TIME_LINE> m_List { get; } = [];

    /// <summary>The player has answered, and can't do so again.</summary>
    public bool m_MyRecive { get; set; }

    /// <summary>
    /// What a gift or a request has come to: names of those who answered, up to a number, and how many there are besides.
    /// </summary>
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
        $"{M_MESSAGE_MULTI_DICT.GetText(key)} {TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText("mesFriend_TLMessage_03_12"), count)}";
}
