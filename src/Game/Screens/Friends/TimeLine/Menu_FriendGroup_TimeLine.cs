using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The timeline of what friends did. Pulling the list down loads newer entries; older ones are loaded as its end comes near.
/// </summary>
public sealed class Menu_FriendGroup_TimeLine : Menu_FriendGroup_Base
{
    public LongList m_List;
    public Loading_Rot m_Loading;
    public Label m_Text_Nothing;
    public Dropdown m_DropDwon;

    private TimeLineRows _rows;
    private TimeLineFilter[] _choices = [];
    private TIME_LINE_GROUP[] _timeLineListPickUp = [];

    /// <summary>Whether a page is being loaded; only one at a time.</summary>
    private bool _isAsking;

    /// <summary>Whether something has happened since the last page was requested.</summary>
    private bool _reloadTask;

    /// <summary>Whether the server has no older entries.</summary>
    private bool _taskLastLimit;

    /// <summary>Whether the list was pulled down and hasn't moved back yet.</summary>
    private bool _taskReload;

    /// <summary>The id of the newest row that was shown at the top.</summary>
    private int _taskAutoID;

    private Routine? _scrolling;

    public TimeLineButtons Buttons { get; private set; }

    private ScrollView View => m_List.Node.Get<ScrollView>();

    /// <summary>How far the list is pulled down beyond its top; negative when it is scrolled.</summary>
    private float Pulled => -View.Content.LocalPosition.Y;

    /// <summary>Height of the content below the view.</summary>
    private float Below => View.Content.Size.Y - View.Content.Parent!.Size.Y + Pulled;

    /// <summary>Whether there are no older entries to load.</summary>
    private bool IsWhole => _taskLastLimit || _rows.Oldest == 0;

    private string WhyEmpty => M_MESSAGE_MULTI_DICT.GetText(
        _rows.m_TimeLineList_Group.Count > 0 ? "mesFriend_TimeLine_NothingSuch"
        : Circle.Count(FriendCircle.eTAB_LIST.FRIEND) > 0 ? "mesFriend_TimeLine_Nothing"
        : Deployment.IsPrivate ? "mesFriend_TimeLine_Alone"
        : "mesFriend_List_Nothing");

    public override void TaskRequest() => RequestPage(isOlder: false);

    /// <summary>Whoever has just made the first friend isn't alone any more, but the news of it may take a while to arrive.</summary>
    public override void ShowFriends() => m_Text_Nothing.Node.Active &= m_Text_Nothing.Text == WhyEmpty;

    /// <summary>Requests the newest entries. A hidden page does that anyway when it is shown.</summary>
    public void TaskReload()
    {
        _reloadTask = _isAsking;
        if (m_MenuFriendWindow.IsTab(this))
        {
            TaskRequest();
        }
    }

    /// <summary>While the player is reading further down, only the times and buttons of the rows are updated: new rows would move them.</summary>
    public void KeepFresh()
    {
        if (Pulled >= 0)
        {
            TaskReload();
        }
        else if (m_MenuFriendWindow.IsTab(this))
        {
            UpdateChallenges(isAwaited: false, () => { });
        }
    }

    /// <summary>Joins the battle to which a friend has called. Since the last update others may have been quicker, or the call withdrawn.</summary>
    public void Accept(T_TIME_LINE challenge) => UpdateChallenges(isAwaited: true, () =>
    {
        if (challenge.m_Value < challenge.MostGuests)
        {
            Scene_MenuCube.Instance.Click_FriendBattle(owner: false, challenge);
        }
        else
        {
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesFriend_Battle_Over"));
        }
    });

    /// <param name="receiver">A friend; 0 for all.</param>
    public void Send_ChatMessage(int receiver, int stamp)
    {
        var call = new SERVER_TASK_FRIEND_CHAT();
        call.RequestChat(receiver, stamp);
        Ask(call, answer =>
        {
            if (answer.m_state != 0)
            {
                Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesFriend_TimeLine_Chat_Rest"));
            }

            TaskReload();
        });
    }

    public void Click_DropDownFilter(int value)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        SetupContent();
    }

    /// <summary>Scrolls to the next row with a button, or else to the end; from there it loads older entries.</summary>
    public void Click_MoveJump()
    {
        m_MenuFriendWindow.SetToastFriendBatch(false);
        var first = Math.Min(m_List.GetTop() + 1, _timeLineListPickUp.Length);
        var next = Array.FindIndex(_timeLineListPickUp, first, Buttons.IsButton);
        var place = next < 0 ? 0 : m_List.PositionOf(next);
        if (Below > 0 && View.VerticalPosition > place)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            SetMoveScroll(place);
        }
        else
        {
            RequestPage(isOlder: true);
        }
    }

    protected override void OnCreate()
    {
        _rows = new TimeLineRows(Circle);
        Buttons = new TimeLineButtons(Circle);
        _choices = TimeLineFilter.Choices;
        m_DropDwon.SetOptions(_choices.Select(choice => M_MESSAGE_MULTI_DICT.GetText(choice.Label)));
        m_Text_Nothing.Node.Active = m_Loading.Node.Active = false;
        View.Changed += _ => UpdateContent();
        View.Node.GetOrAdd<Taps>().On(PointerEventKind.Wheel, TurnOn);
    }

    private void UpdateContent()
    {
        const float pullToAsk = 120;
        if (Pulled > pullToAsk && !_taskReload)
        {
            _taskReload = true;
            RequestPage(isOlder: false);
        }
        else if (Pulled <= 0)
        {
            _taskReload = false;
            LoadAhead();
        }
    }

    /// <summary>Keeps at least a screenful loaded below the view, even if a filter hides most rows.</summary>
    private void LoadAhead()
    {
        if (Below < View.Content.Parent!.Size.Y)
        {
            RequestPage(isOlder: true);
        }
    }

    /// <summary>The wheel can't pull the list beyond its ends, so turning it further there loads entries instead.</summary>
    private void TurnOn(PointerEvent turn)
    {
        if (turn.Wheel > 0 && Pulled >= 0)
        {
            RequestPage(isOlder: false);
        }
        else if (turn.Wheel < 0 && Below <= 0)
        {
            RequestPage(isOlder: true);
        }
    }

    private void RequestPage(bool isOlder)
    {
        if (_isAsking || (isOlder && IsWhole))
        {
            return;
        }

        _isAsking = true;
        if (isOlder || _taskReload || _rows.Newest == 0)
        {
            m_Loading.In();
        }

        // The player can continue scrolling in the meantime.
        var call = new SERVER_TASK_FRIEND_TIME_LINE { m_MaskOn = false };
        call.RequestTimeLine(isOlder ? _rows.Oldest : _rows.Newest, isOlder ? 1 : 0);
        Ask(call, answer => TakePage(answer, isOlder));
    }

    private void UpdateChallenges(bool isAwaited, Action then)
    {
        var call = new SERVER_TASK_FRIEND_TIME_LINE { m_MaskOn = isAwaited };
        call.RequestTimeLine(_rows.Newest, type: 0);
        Ask(call, answer =>
        {
            _rows.TakeChallenges(answer);
            SetupContent();
            then();
        });
    }

    private void TakePage(SERVER_TASK_FRIEND_TIME_LINE answer, bool isOlder)
    {
        _taskLastLimit |= !_rows.Take(answer, isOlder) && isOlder;
        if (_rows.Strangers is not { Count: > 0 } strangers)
        {
            EndRequest();
            return;
        }

        var call = new SERVER_TASK_FRIEND_PROFILE { m_MaskOn = false };
        call.RequestProflie(strangers);
        Ask(call, profiles =>
        {
            profiles.m_ProfileList.ForEach(Circle.AddUserProfile);

            // Servers may limit how many they send at once.
            if (profiles.m_ProfileList.Count == 0)
            {
                _rows.Missing.UnionWith(strangers);
            }

            EndRequest();
        });
    }

    private void EndRequest()
    {
        _isAsking = false;
        m_Loading.Out();
        SetupTimeLineGroup();
        if (_reloadTask)
        {
            TaskReload();
        }
    }

    private void SetupTimeLineGroup()
    {
        _rows.SetupTimeLineGroup();
        SetupContent();
    }

    private void SetupContent()
    {
        var filter = _choices[m_DropDwon.Value];
        _timeLineListPickUp = [.. _rows.m_TimeLineList_Group.Where(row => filter.Shows(row, Buttons))];
        m_List.Fill(
            _timeLineListPickUp,
            (Menu_FriendTimelineContent bubble, TIME_LINE_GROUP row) => bubble.Setup(this, row),
            row => m_List.Model<Menu_FriendTimelineContent>().GetSizeWindowHeight(row, Circle));
        m_Text_Nothing.Node.Active = _timeLineListPickUp.Length == 0 && IsWhole && !_isAsking;
        m_Text_Nothing.Text = WhyEmpty;

        // What was new may be gone, such as a request that was declined.
        if (_rows.m_TimeLineList_Group.Count == 0 && IsWhole)
        {
            m_MenuFriendWindow.SetToastFriendBatch(false);
        }

        if (_timeLineListPickUp.FirstOrDefault()?.m_TimeLine.m_AutoID is { } top && top > _taskAutoID)
        {
            _taskAutoID = top;
            if (!_taskReload)
            {
                SetMoveScroll(1);
            }
        }

        LoadAhead();
    }

    /// <summary>Scrolls smoothly to a position, where 1 is the top.</summary>
    private void SetMoveScroll(float place)
    {
        _scrolling?.Stop();
        _scrolling = Run(MoveScroll(place));
    }

    /// <summary>Older entries may arrive on the way. They lengthen the list, so only the distance from its top stays the same.</summary>
    private IEnumerator MoveScroll(float place)
    {
        const int frames = 10;
        var (start, end) = (-Pulled, (1 - place) * Math.Max(0, Below - Pulled));
        for (var frame = 1; frame <= frames; frame++)
        {
            var now = start + ((end - start) * Util.easeInOutQuad((float)frame / frames, 0, 1, 1));
            View.Stop();
            View.Content.LocalPosition = View.Content.LocalPosition with { Y = now };
            yield return null;
        }
    }
}
