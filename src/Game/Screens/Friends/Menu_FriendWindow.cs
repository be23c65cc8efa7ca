using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The friends' window, with pages for the timeline, the friend list, the search and invitations. The pages use its <see cref="Circle"/> to
/// look up players.
/// </summary>
public sealed partial class Menu_FriendWindow : Menu_PopupWindowBase
{
    private const int TimeLineTab = 0;
    private const int LIST = 1;
    private const int FIND = 2;

    /// <summary>Seconds between updates; short enough for friends to chat.</summary>
    private const float FreshTime = 5;

    public Pages m_TabMain;

    /// <summary>In the order of the tabs.</summary>
    public Menu_FriendGroup_Base[] m_Groups = [];

    public Label m_Header;

    /// <summary>Shown when a friend has sent something since the timeline was last viewed.</summary>
    public Badge[] m_ToastBatchs = [];

    private bool _hasToastBadges;
    private SERVER_TASK_FRIEND_LIST? _list;
    private SERVER_TASK_FRIEND_CTRL? _favorite;

    /// <summary>The window, if it is open.</summary>
    public static Menu_FriendWindow? Opened =>
        Scene_MenuCube.IsInstance ? Scene_MenuCube.Instance.FindPopup(nameof(Menu_FriendWindow))?.Get<Menu_FriendWindow>() : null;

    public FriendCircle Circle => field ??= new FriendCircle(AppManager.UserData);

    private Menu_FriendGroup_TimeLine TimeLine => (Menu_FriendGroup_TimeLine)m_Groups[TimeLineTab];

    public bool IsTab(Menu_FriendGroup_Base page) => m_Groups[m_TabMain.Current] == page;

    public void ShowTab(int tab)
    {
        // What the pages show depends on who is a friend.
        RequestFriends();
        m_Groups[tab].TaskRequest();
        if (tab != TimeLineTab)
        {
            SetToastFriendBatch(false);
        }
    }

    public void GoToSearch() => m_TabMain.Turn(FIND);

    /// <summary>Reloads the friends and the newest part of the timeline.</summary>
    public void TaskReload()
    {
        RequestFriends();
        TimeLine.TaskReload();
    }

    /// <summary>Call when a friend has just sent something.</summary>
    public void TakeNotice()
    {
        SetToastFriendBatch(true);
        TaskReload();
    }

    public void SetToastFriendBatch(bool on)
    {
        if (on == _hasToastBadges)
        {
            return;
        }

        _hasToastBadges = on;
        foreach (var badge in m_ToastBatchs)
        {
            badge.Set(on);
        }

        if (!on)
        {
            Scene_MenuCube.Instance.UpdateMenuBatch();
        }
    }

    /// <summary>Shows a player, even if only the id is known.</summary>
    public void Show(PlayerMark place, int userId)
    {
        if (Circle.FindUserProfile(userId) is { } player)
        {
            place.Setup(player);
        }
        else
        {
            place.Setup(0, Circle.FindUserName(userId));
        }
    }

    /// <summary>Sends a friend request, or accepts one; does nothing when the player can't have more friends.</summary>
    public void Push(int userId)
    {
        AppManager.Audio.PlaySE(eResSE.SE_OK);
        if (!AppManager.UserData.m_FRIEND_INFO.IsWakuMax)
        {
            Change(call => call.RequestPush(userId, done: () => { }));
        }
    }

    /// <summary>Ends a friendship. The caller has asked the player.</summary>
    public void Part(int userId)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CANCEL);
        Change(call => call.RequestPop(userId, done: () => { }));
    }

    /// <summary>Withdraws or declines a friend request.</summary>
    public void Pop(int userId)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CANCEL);
        Change(call => call.RequestPop(userId, done: () => { }, isRequest: true));
    }

    public void SendFavorite(int userId, bool on)
    {
        _favorite = new SERVER_TASK_FRIEND_CTRL { m_MaskOn = false };
        _favorite.RequestFavorite(userId, on);
    }

    protected override void OnStart()
    {
        SetToastFriendBatch(Scene_MenuCube.ToastFriend);
        Scene_MenuCube.ToastFriend = false;
        m_TabMain.Show(TimeLineTab);
        Run(KeepFresh());
    }

    private IEnumerator KeepFresh()
    {
        while (true)
        {
            yield return Wait.Seconds(FreshTime);
            yield return Wait.Until(() => AppManager.Server.IsIdle);
            RequestFriends();
            TimeLine.KeepFresh();
        }
    }

    /// <summary>Only blocks input while the window opens; later updates run in the background.</summary>
    private void RequestFriends()
    {
        // Whoever turns many pages would have to wait until a slow server has answered for each of them.
        if (_list is { State: AppServerTask.eState.READY } && AppManager.Server.IsTaskPending(_list))
        {
            return;
        }

        _list = new SERVER_TASK_FRIEND_LIST { m_MaskOn = !IsOpenEnd() };
        Ask(_list, answer =>
        {
            // The list doesn't know yet which star the player has just lit or put out.
            if (!AppManager.Server.IsTaskPending(_favorite))
            {
                Circle.Take(answer);
                ShowFriends();
            }
        });
    }

    private void Change(Action<SERVER_TASK_FRIEND_CTRL> request)
    {
        var call = new SERVER_TASK_FRIEND_CTRL();
        request(call);
        Ask(call, answer =>
        {
            // The player has already been told why the server refused. Some servers answer with an empty record.
            if (answer is { m_State: 0, m_FRIEND_DATA: { m_T_FRIEND.m_ToUserID: not 0 } friend })
            {
                Circle.MoveFriendData(friend);
                ShowFriends();
            }
            else
            {
                RequestFriends();
            }

            TimeLine.TaskReload();
        });
    }

    private void ShowFriends()
    {
        var info = AppManager.UserData.m_FRIEND_INFO;
        info.m_NumFrined = Circle.Count(FriendCircle.eTAB_LIST.FRIEND);
        info.m_NumApplying = Circle.Count(FriendCircle.eTAB_LIST.APPLYING);
        info.m_NumPending = Circle.Count(FriendCircle.eTAB_LIST.PENDING);
        m_Header.Text = M_MESSAGE_MULTI_DICT.GetText("mesFriend_Com_01_01", info.m_NumFrined, info.m_MaxFriend, Circle.Online.Count());
        m_TabMain.Tabs[LIST].m_Badge.Set(info.m_NumPending);
        Array.ForEach(m_Groups, page => page.ShowFriends());
        Scene_MenuCube.Instance.UpdateUserInfo();
    }
}
