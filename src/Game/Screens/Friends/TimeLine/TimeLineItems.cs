using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <summary>The part of a timeline row that shows a gift or an item request, its progress, and who has taken part.</summary>
public sealed partial class TimeLineItems : Component
{
    public Menu_IconCommon m_Icon;

    /// <summary>The progress; hidden for gifts without a limit.</summary>
    public Node m_Request;

    public Label m_Theme;
    public Picture m_Bar;
    public Label m_Number;

    /// <summary>How many players have taken a gift without a limit.</summary>
    public Label m_Shared;

    /// <summary>Lists the players who have taken part; only shown to the row's owner.</summary>
    public PresetHelpWindow m_Names;

    public void Setup(TIME_LINE_GROUP row, FriendCircle circle)
    {
        var entry = row.m_TimeLine;
        var item = M_ITEM_DICT.Instance.Find(entry.m_ReID);
        ShowIcon(item);
        var isGift = entry.m_Action is eAction.SHOPGIFT_SEND or eAction.SHOPGIFT_RECEIVE;
        var isForAll = isGift && entry.m_Reference <= 0;
        var number = isGift && !isForAll ? Math.Min(entry.m_Value, entry.m_Reference) : entry.m_Value;
        ShowShared(isForAll, number);
        m_Theme.Text = Text(isGift ? "mesFriend_TLMessage_03_11" : "mesFriend_ItemRequest_01_01");
        m_Bar.Fill = entry.m_Reference > 0 ? Math.Min((float)number / entry.m_Reference, 1) : 0;
        m_Number.Text = isGift
            ? Text("mesFriend_TLMessage_03_13", number, entry.m_Reference)
            : string.Create(CultureInfo.InvariantCulture, $"{number}/{entry.m_Reference}");

        ShowNames(
            row, circle, isGift ? "btnFriend_TimeLine_Sup_01" : "btnFriend_TimeLine_Sup_02",
            isGift ? number : number / (item?.GetDonationItemNum() ?? 1));
    }

    private void ShowIcon(M_ITEM? item)
    {
        m_Icon.Node.Active = item is not null;
        if (item is not null)
        {
            m_Icon.Setup_M_ITEM(item, raycastTarget: true);
        }
    }

    private void ShowShared(bool isForAll, int number)
    {
        m_Request.Active = !isForAll;
        m_Shared.Node.Active = isForAll;
        m_Shared.Text = Text("mesFriend_TLMessage_03_12", number);
    }

    private void ShowNames(TIME_LINE_GROUP row, FriendCircle circle, string title, int people)
    {
        m_Names.Node.Active = circle.IsMyUser(row.m_TimeLine.m_UserID);
        if (m_Names.Node.Active)
        {
            m_Names.SetDirectMessage(Text(title), row.GetGroupUserName(people, circle));
        }
    }

    private static string Text(string key, params object[] values) => M_MESSAGE_MULTI_DICT.GetText(key, values);
}
