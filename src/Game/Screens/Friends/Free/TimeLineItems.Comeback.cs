using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>For a friend's comeback: the energy that it brings, and how many players have taken it.</content>
public sealed partial class TimeLineItems
{
    public void SetupItemNode_Comeback(TIME_LINE_GROUP row, FriendCircle circle)
    {
        ShowIcon(M_ITEM_DICT.Instance.Find(ITEM_ID.ENERGY));
        ShowShared(isForAll: true, row.m_TimeLine.m_Value);
        ShowNames(row, circle, "btnFriend_TimeLine_Sup_01", row.m_TimeLine.m_Value);
    }
}
