using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Requests to a single friend or to all friends.</content>
public sealed partial class Menu_FriendWindow
{
    public void Click_RequestItem() => Scene_MenuCube.Instance.PopupCreate<Menu_RequestWindow>().Setup(this);

    public void Click_RequestBattle() => Scene_MenuCube.Instance.PopupCreate<Menu_FriendPop_Battle>()
        .Open(isMulti => Call_RequestBattle(isMulti, userId: 0), AppManager.UserData.m_FRIEND_INFO.CanCallTeam);

    public void Click_Chat() => PopChatMenu(0);

    /// <param name="receiver">A friend; 0 for all.</param>
    /// <param name="sent">Called when the player has chosen.</param>
    public void PopChatMenu(int receiver, Action? sent = null)
    {
        var name = receiver == 0 ? M_MESSAGE_MULTI_DICT.GetText("mesFriend_TimeLine_Chat_ToAll") : Circle.FindUserName(receiver);
        Scene_MenuCube.Instance.PopupCreate<Menu_FriendPop_ChatMenu>().Open(name, stamp =>
        {
            TimeLine.Send_ChatMessage(receiver, stamp);
            sent?.Invoke();
        });
    }

    public void PopProfile(int userId) => Scene_MenuCube.Instance.PopProfileUserId(userId);

    /// <summary>Shows a competition, which can be opened from there.</summary>
    public void PopCompetition(int competitionId) => Scene_MenuCube.Instance.PopupCreate<Menu_GameCompetitions_information_window>()
        .Setup(competitionId, this, opensCompetitions: true);

    public void PopSubMenu(FRIEND_DATA friend) => Scene_MenuCube.Instance.PopupCreate<Menu_FriendPop_SubMenu>().Open(this, friend);

    /// <summary>Also closes a friend's menu: whoever enters a competition from there leaves the friends.</summary>
    public override void ClickClose()
    {
        Scene_MenuCube.Instance.FindPopup(nameof(Menu_FriendPop_SubMenu))?.Get<Menu_FriendPop_SubMenu>().AnimClose(eResSE.SE_NUM);
        base.ClickClose();
    }

    /// <summary>Calls friends to a battle, and changes to the scene that waits for them.</summary>
    /// <param name="userId">A friend; 0 for all.</param>
    public void Call_RequestBattle(bool isMulti, int userId)
    {
        var call = new SERVER_TASK_FRIEND_REQUEST_BATTLE();
        call.RequestBattle(isMulti, userId);
        Ask(call, answer =>
        {
            if (answer.m_T_TIME_LINE is { m_AutoID: not 0 } invitation)
            {
                // The friend may have called the player at the same moment, and is waiting already. Not every server names the caller.
                var isOwn = invitation.m_UserID == 0 || invitation.m_UserID == GameData.UserID;
                Scene_MenuCube.Instance.Click_FriendBattle(
                    isOwn, invitation, Circle.Friends.Where(friend => isOwn && (userId == 0 || friend.m_T_FRIEND.m_ToUserID == userId)));
                return;
            }

            // The friend may have ended the friendship in the meantime.
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesCom_Battle_CannotMatch"));
            TaskReload();
        });
    }

    /// <summary>The same as soon as the window opens, before it knows the friends.</summary>
    public void CallAgain(bool isMulti, int userId)
    {
        RequestFriends();
        Call_RequestBattle(isMulti, userId);
    }

    /// <summary>Watches a friend's current battle.</summary>
    public static void Watch(FRIEND_DATA friend) =>
        Scene_MenuCube.Instance.GoWatch(friend.m_BattleRoom, friend.m_BattleType, friend.m_T_FRIEND.m_ToUserID, "Pop:FriendWindow");

    /// <summary>Asks a friend who has been away for a long time to come back.</summary>
    public void CallBack(FRIEND_DATA friend)
    {
        var call = new SERVER_TASK_FRIEND_COMEBACK();
        call.RequestRequest(friend.m_T_FRIEND.m_ToUserID);
        Ask(call, _ => TaskReload());
    }
}
