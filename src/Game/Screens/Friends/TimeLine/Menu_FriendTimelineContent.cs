using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <summary>
/// A row of the timeline: a speech bubble, on the right for the player and on the left for others. Its height depends on its content.
/// </summary>
public sealed partial class Menu_FriendTimelineContent : Component
{
    /// <summary>Heights for text only, for text with a button, and for items.</summary>
    public float[] m_Heights = [];

    public Picture m_WinRect;
    public Picture m_Tail;

    /// <summary>Colour of the player's own bubbles.</summary>
    public Rgba m_OwnColour;

    /// <summary>The speaker's emblem.</summary>
    public Node m_Face;

    /// <summary>Shown when the message is from the game itself.</summary>
    public Node m_System;

    public PlayerMark m_Node_UserInfo1;

    /// <summary>The player to whom it was said, or with whom it was done.</summary>
    public Label m_Node_UserInfo2;

    /// <summary>The names' colours for the player, for friends and for others.</summary>
    public Rgba[] m_NameColours = [];

    /// <summary>An arrow or swords between the two players.</summary>
    public Image_Change m_Node_UserConect;

    public Label m_Datetime;
    public Label m_Message_Text;

    /// <summary>Icons for the subject, indexed by <see cref="eIcon"/>: a small one beside the text, and one below text with a button.</summary>
    public Image_Change[] m_Message_Icon = [];

    public Node m_ChatMenu;
    public TimeLineItems m_Node_Item;

    private Menu_FriendGroup_TimeLine _groupRoot;
    private TIME_LINE_GROUP _timeData;
    private T_TIME_LINE _timeLine;

    private enum eIcon
    {
        FRIEND = 0,
        TOURNAMENT = 1,
        GIFT = 2,
        ITEM = 3,
        BATTLE = 4,
        MESSAGE = 5,
    }

    private FriendCircle Circle => _groupRoot.Circle;

    /// <summary>The id of the player whose emblem is shown; 0 for the game itself.</summary>
    private int Speaker => _timeLine.m_UserID;

    public float GetSizeWindowHeight(TIME_LINE_GROUP row, FriendCircle circle) => m_Heights[GetWindowSizePtn(row.m_TimeLine, circle)];

    public void Setup(Menu_FriendGroup_TimeLine tab, TIME_LINE_GROUP row)
    {
        (_groupRoot, _timeData, _timeLine) = (tab, row, row.m_TimeLine);
        var isOwn = Circle.IsMyUser(Speaker);
        var size = GetWindowSizePtn(_timeLine, Circle);
        SetupWindow(isOwn, m_Heights[size]);
        SetupUserInfo();
        m_ChatMenu.Active = !isOwn && Circle.IsFriend(Speaker);
        m_Datetime.Text = AppDateTime.GetBeforeStringL_FromString(_timeLine.m_Datetime);
        m_Message_Text.Text = TimeLineWords.Message(row, Circle);
        foreach (var (place, icon) in m_Message_Icon.Index())
        {
            icon.Node.Active = place == (size == 1 ? 1 : 0);
            icon.ChangeIndex((int)IconOf(_timeLine));
        }

        m_Node_Item.Node.Active = size == 2;
        if (size == 2)
        {
            m_Node_Item.Setup(row, Circle);
        }

        SetupButtons(m_Heights[size]);
    }

    /// <summary>Opens the speaker's page.</summary>
    public void Click_Profile()
    {
        if (Speaker != 0)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Window.PopProfile(Speaker);
        }
    }

    public void Click_ProfileOther() => Window.PopProfile(_timeLine.m_ToUserID);

    public void Click_Chat() => Window.PopChatMenu(Speaker);

    /// <summary>Index into <see cref="m_Heights"/>.</summary>
    private static int GetWindowSizePtn(T_TIME_LINE entry, FriendCircle circle) => entry.m_Action switch
    {
        eAction.SHOPGIFT_SEND or eAction.SHOPGIFT_RECEIVE or eAction.ITEM_REQUEST_START or eAction.ITEM_DONATION or eAction.ITEM_REQUEST_END => 2,
        eAction.BATTLE_RECEIVE or eAction.BATTLE_RESULT or eAction.TOURNAMENT_OPEN or eAction.TOURNAMENT_CLOSE or eAction.TOURNAMENT_ENTRY
            or eAction.COMEBACK_RECEIVE => 1,
        eAction.FRIEND_APPLYING or eAction.BATTLE_REQUEST => circle.IsMyUser(entry.m_UserID) ? 0 : 1,
        eAction.COMEBACK_LOGIN => entry.m_UserID == 0 || circle.IsComeBackRequest(entry.m_UserID) ? 1 : 0,
        _ => 0,
    };

    private static eIcon IconOf(T_TIME_LINE entry) => entry.m_Action switch
    {
        eAction.HIGH_TOUCH or eAction.FRIEND_APPLYING or eAction.FRIEND_OK => eIcon.FRIEND,
        eAction.BATTLE_REQUEST or eAction.BATTLE_RECEIVE or eAction.BATTLE_RESULT => eIcon.BATTLE,
        eAction.TOURNAMENT_OPEN or eAction.TOURNAMENT_CLOSE or eAction.TOURNAMENT_ENTRY => eIcon.TOURNAMENT,
        eAction.SHOPGIFT_SEND or eAction.SHOPGIFT_RECEIVE => eIcon.GIFT,
        eAction.ITEM_REQUEST_START or eAction.ITEM_DONATION or eAction.ITEM_REQUEST_END => eIcon.ITEM,
        _ => eIcon.MESSAGE,
    };

    private void SetupWindow(bool isOwn, float height)
    {
        var side = isOwn ? 1 : -1;
        MoveTo(-side, m_WinRect.Node);
        MoveTo(side, m_Tail.Node);
        MoveTo(side, m_Face);
        m_Tail.Node.LocalAngle = side * 90;
        m_WinRect.Tint = m_Tail.Tint = isOwn ? m_OwnColour : Rgba.White;
        m_WinRect.Node.Size = m_WinRect.Node.Size with { Y = height };
    }

    private static void MoveTo(int side, Node part) =>
        part.LocalPosition = part.LocalPosition with { X = side * MathF.Abs(part.LocalPosition.X) };

    private void SetupUserInfo()
    {
        var isSystem = Speaker == 0;
        m_System.Active = isSystem;
        m_Node_UserInfo1.m_Emblem.Node.Active = !isSystem;
        if (isSystem)
        {
            m_Node_UserInfo1.m_Name.Text = Circle.FindUserName(Speaker);
        }
        else
        {
            Window.Show(m_Node_UserInfo1, Speaker);
        }

        m_Node_UserInfo1.m_Name.Tint = ColourOf(Speaker);
        var other = _timeLine.m_ToUserID;
        var hasOther = other != 0 && other != Speaker;
        m_Node_UserInfo2.Node.Active = m_Node_UserConect.Node.Active = hasOther;
        if (hasOther)
        {
            m_Node_UserInfo2.Text = Circle.FindUserName(other);
            m_Node_UserInfo2.Tint = ColourOf(other);
            m_Node_UserConect.ChangeIndex(IconOf(_timeLine) == eIcon.BATTLE ? 1 : 0);
        }
    }

    private Rgba ColourOf(int userId) => m_NameColours[Circle.IsMyUser(userId) ? 0 : Circle.IsFriend(userId) ? 1 : 2];
}
