using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Game.FriendMenu;

namespace Quillmoor.Game;

/// <summary>The menu of actions for a player.</summary>
public sealed class Menu_FriendPop_SubMenu : Menu_PopupWindowBase
{
    /// <summary>Anchored at its upper edge; its height grows with the entries.</summary>
    public Node m_Back;

    public PlayerMark m_Player;
    public ShortList m_Entries;

    /// <summary>Indexed by <see cref="eSubMenu"/>.</summary>
    public Sprite[] m_Signs = [];

    private Menu_FriendWindow _menuFriendWindow;
    private FRIEND_DATA _friendData;

    private string Name => _friendData.m_T_USER_PROFILE.GetName();

    private int UserID => _friendData.m_T_USER_PROFILE.m_UserID;

    public void Open(Menu_FriendWindow window, FRIEND_DATA friend)
    {
        (_menuFriendWindow, _friendData) = (window, friend);
        m_Player.Setup(friend.m_T_USER_PROFILE);
        m_Entries.Fill(Entries(friend, window.Circle), (Menu_FriendPop_Row row, eSubMenu entry) =>
        {
            row.Node.Name = entry.ToString();
            row.Setup(
                Text(string.Create(CultureInfo.InvariantCulture, $"mesFriend_Com_SubMenu_{(int)entry:D2}")), m_Signs[(int)entry],
                () => Choose(entry), isGrave: entry == eSubMenu.FRIEND_POP, isOpen: IsOpen(entry, friend, window.Circle));
            row.m_ChanceSignal.SetEnable(entry == eSubMenu.BATTLE && IsOpen(entry, friend, window.Circle));
        });
        m_Back.Size += new Vector2(0, m_Entries.m_Content.Get<Layout>().PreferredSize.Y);
        m_Back.LocalPosition = new Vector3(0, m_Back.Size.Y / 2, 0);
    }

    private void Choose(eSubMenu entry)
    {
        switch (entry)
        {
            case eSubMenu.PROFILE:
                _menuFriendWindow.PopProfile(UserID);
                ClickClose();
                break;
            case eSubMenu.TOURNAMENT:
                _menuFriendWindow.PopCompetition(_friendData.m_TournamentData!.m_CompetitionsID);
                break;
            case eSubMenu.CHAT:
                _menuFriendWindow.PopChatMenu(UserID, sent: ClickClose);
                break;
            case eSubMenu.BATTLE:
                Confirm("mesFriend_Com_Confirm_01", () => _menuFriendWindow.Call_RequestBattle(isMulti: false, UserID));
                break;
            case eSubMenu.WATCH:
                Confirm("mesFriend_Com_Confirm_02", () => Menu_FriendWindow.Watch(_friendData));
                break;
            case eSubMenu.FRIEND_POP:
                var question = Confirm("mesFriend_Com_Confirm_03", () => _menuFriendWindow.Part(UserID), Menu_MessagePopup.eMode.GIVE_UP);
                question.SetCaptions("btnFriend_Part", "btnFriend_Stay");
                question.ShowPlayer(_friendData.m_T_USER_PROFILE);
                break;
            case eSubMenu.COMEBACK_REQ:
                Confirm("mesFriend_Com_Confirm_04", () => _menuFriendWindow.CallBack(_friendData));
                break;
        }
    }

    private Menu_MessagePopup Confirm(string question, Action act, Menu_MessagePopup.eMode mode = Menu_MessagePopup.eMode.OK_CANCEL)
    {
        var window = Scene_MenuCube.Instance.PopMessage(mode, Text(question));
        window.SetFunc(
            () =>
            {
                act();
                ClickClose();
            },
            closeAnim: true);
        return window;
    }

    private string Text(string key) => M_MESSAGE_MULTI_DICT.GetText(key, Name);
}
