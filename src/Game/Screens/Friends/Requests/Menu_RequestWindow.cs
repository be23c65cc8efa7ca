using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Requests one kind of item from all friends, and holds what they have given until the player collects it.</summary>
public sealed class Menu_RequestWindow : Menu_PopupWindowBase
{
    /// <summary>Shown while no request is running.</summary>
    public Node m_NoRequest;

    public Node m_Request;
    public RequestedItem m_Item;
    public Picture m_Bar;
    public Label m_Text_Line_1;
    public Label m_Text_Line_2;
    public Image_Change m_Btn_Recive;

    /// <summary>Names the day's special items, and explains them if there is a text for that.</summary>
    public PresetHelpWindow m_Special;

    public Node m_SpecialSign;
    public Label m_SpecialText;
    public ShortList m_ContentList;

    private Menu_FriendWindow _menuFriendWindow;

    private static T_REQUEST_ITEM Running => AppManager.UserData.m_T_REQUEST_ITEM;

    public void Setup(Menu_FriendWindow friends)
    {
        _menuFriendWindow = friends;
        var special = ItemRequestWeek.GetExWeekItemRequest();
        m_Special.Node.Active = special > 0;
        if (special > 0)
        {
            var key = string.Create(CultureInfo.InvariantCulture, $"mesFriend_ItemRequest_Cat_{special:D2}");
            m_SpecialText.Text = Text(key);
            m_Special.SetMessage(key, key + "_info");
            m_Special.Enabled = m_SpecialSign.Active = M_MESSAGE_MULTI_DICT.IsText(key + "_info");
        }

        UpdateRequest();
    }

    /// <summary>Asks for confirmation, unless the player couldn't hold that many.</summary>
    public void RequestConfirm(M_ITEM item)
    {
        if (item.m_Max < AppManager.UserData.GetHaveItemNum(item.m_ItemID) + item.m_Request_Num)
        {
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, Text("mesFriend_ItemRequest_error_02"));
            return;
        }

        Scene_MenuCube.Instance.PopupCreate<Menu_RequestPop>().Open(item, () =>
        {
            var call = new SERVER_TASK_FRIEND_REQUEST_ITEM();
            call.RequestItem(item.m_ItemID);
            Ask(call, answer =>
            {
                _menuFriendWindow.TaskReload();
                if (answer.m_state == 0)
                {
                    Reminder.Schedule(-AppDateTime.GetTimeSpan(Running.GetRequestNextDatetime()), "mesPush_Request_01", badge: 1);
                    ClickClose();
                }
                else
                {
                    Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, Text("mesFriend_ItemRequest_error_03"));
                    Setup(_menuFriendWindow);
                }
            });
        });
    }

    /// <summary>Asks before the player collects what friends have given, which ends the request.</summary>
    public static void AskToCollect(Action collect)
    {
        var (mode, text) = Running.m_Value > 0
            ? (Menu_MessagePopup.eMode.YES_NO, "mesFriend_ItemRequest_confirm_01")
            : (Menu_MessagePopup.eMode.GIVE_UP, "mesFriend_ItemRequest_confirm_03");
        var question = Scene_MenuCube.Instance.PopMessage(mode, Text(text));
        question.SetCaptions("btnFriend_ItemRequest_End", "btnCom_GoOn");
        question.SetFunc(collect, closeAnim: true);
    }

    public void ReciveConfirm() => AskToCollect(() =>
    {
        var call = new SERVER_TASK_FRIEND_REQUEST_ITEM();
        call.ReceiveItem(Running.m_TimeLine);
        Ask(call, Receive);
    });

    private void Receive(SERVER_TASK_FRIEND_REQUEST_ITEM answer)
    {
        if (answer.m_state != 0)
        {
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, Text("mesFriend_ItemRequest_error_01"));
        }
        else if (answer.m_RewardBindList.Count > 0)
        {
            Scene_MenuCube.Instance.PopupCreate<Battle_ResultRewardWindow>().SetupAll(answer.m_RewardBindList, "mesBattle_Rewards_Title");
        }

        UpdateRequest();
        _menuFriendWindow.TaskReload();
    }

    private void UpdateRequest()
    {
        var item = M_ITEM_DICT.Instance.Find(Running.m_ItemID);
        m_NoRequest.Active = Running.IsRequestEmpty;
        m_Request.Active = !Running.IsRequestEmpty;
        if (item is not null)
        {
            m_Item.Setup(item);
            m_Bar.Fill = (float)Running.m_Value / Running.m_Num;
        }

        m_Text_Line_1.Text = Running.IsRequestEmpty ? "-- / --"
            : Text("mesFriend_ItemRequest_01_01") + M_MESSAGE_MULTI_DICT.GetText("mesFriend_ItemRequest_01_04", Running.m_Value, Running.m_Num);
        m_Text_Line_2.Text = Text("mesFriend_ItemRequest_01_02") + Running.RemainRequestTime();
        m_Btn_Recive.Node.GetBelow<Label>().Text =
            Text(Running.IsRequestEmpty || Running.IsPeriodTime ? "btnFriend_TimeLine_02_07" : "btnFriend_TimeLine_02_06");
        m_Btn_Recive.SetOpen(!Running.IsRequestEmpty);
        m_ContentList.Fill(
            RequestedItem.Today(M_ITEM_DICT.Instance.GetDictionary().Values), (Menu_RequestContent cell, M_ITEM choice) => cell.Setup(this, choice));
    }

    private static string Text(string key) => M_MESSAGE_MULTI_DICT.GetText(key);
}
