using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Game.TIME_LINE_BUTTON.eType;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <content>The buttons of a row and their actions. The timeline is reloaded after every response.</content>
public sealed partial class Menu_FriendTimelineContent
{
    /// <summary>The parent of the buttons, in the space below the text.</summary>
    public Node m_Node_Btn;

    public Node m_BtnR;

    /// <summary>The second button, which declines.</summary>
    public Node m_BtnL;

    public Label m_TimeLimit;
    public Menu_ChanceSignal m_ChanceSignal;

    private TIME_LINE_BUTTON _buttonR;
    private TIME_LINE_BUTTON _buttonL;

    private Menu_FriendWindow Window => _groupRoot.m_MenuFriendWindow;

    public void Click_ButtonR() => Press(_buttonR);

    public void Click_ButtonL() => Press(_buttonL);

    private void SetupButtons(float height)
    {
        _buttonR = _groupRoot.Buttons.Main(_timeData);
        _buttonL = _groupRoot.Buttons.Second(_timeData);

        // Centred between the two lines of text and the bubble's edge, with the remaining time below the button.
        const float words = 88;
        const float timeLimit = 14;
        m_Node_Btn.LocalPosition = new Vector3(0, (_buttonR.m_Text.Length > 0 ? timeLimit : 0) - ((height + words) / 2), 0);
        UpdateButton(m_BtnR, _buttonR);
        UpdateButton(m_BtnL, _buttonL);
        if (m_BtnR.Active)
        {
            m_BtnR.Get<Image_Change>().SetOpen(_buttonR.m_Enable);
        }

        m_TimeLimit.Text = _buttonR.m_Text;

        var isChallenge = _buttonR.m_Enable && _timeLine.m_Action == eAction.BATTLE_REQUEST;
        m_ChanceSignal.SetEnable(isChallenge);
        if (isChallenge)
        {
            m_ChanceSignal.SetEnablePer(_timeLine.m_Reference);
        }
    }

    private static void UpdateButton(Node place, TIME_LINE_BUTTON button)
    {
        place.Active = button.m_Type != NONE;
        if (place.Active)
        {
            place.GetBelow<Label>().Text = M_MESSAGE_MULTI_DICT.GetText(button.Caption);
        }
    }

    private void Press(TIME_LINE_BUTTON button)
    {
        if (!button.m_Enable)
        {
            return;
        }

        var entry = _timeLine;
        switch (button.m_Type)
        {
            case TOURNAMENT_ENTRY:
                Window.PopCompetition(entry.m_ReID);
                break;
            case SHOPGIFT_RECEIVE:
                AppManager.Audio.PlaySE(eResSE.SE_OK);
                TakeGift(entry);
                break;
            case ITEM_REQUEST_DONATION:
                AskToGive(entry);
                break;
            case ITEM_REQUEST_RECEIVE:
                Menu_RequestWindow.AskToCollect(() => Items(call => call.ReceiveItem(entry.m_AutoID)));
                break;
            case BATTLE_RECEIVE when entry.m_Action == eAction.BATTLE_REQUEST:
                _groupRoot.Accept(entry);
                break;
            case BATTLE_RECEIVE when entry.m_Action == eAction.BATTLE_RECEIVE:
                Watch(entry.m_UserID);
                break;
            case BATTLE_RECEIVE when entry.m_Action == eAction.BATTLE_RESULT:
                Scene_MenuCube.Instance.ReplayStart(entry.m_String, "Pop:FriendWindow", isOwn: true);
                break;
            case COMEBACK_RECEIVE:
                AppManager.Audio.PlaySE(eResSE.SE_OK);
                Welcome(entry);
                break;
            case FRIEND_OK:
                Window.Push(entry.m_UserID);
                break;
            case FRIEND_NG:
                Window.Pop(entry.m_UserID);
                break;
        }
    }

    /// <summary>The battle may have progressed too far by now.</summary>
    private void Watch(int userId)
    {
        if (Circle.FindFriendData(userId) is { IsWatch: true } friend)
        {
            Menu_FriendWindow.Watch(friend);
        }
    }

    private void TakeGift(T_TIME_LINE entry)
    {
        var call = new SERVER_TASK_FRIEND_GIFT();
        call.RequestGift(entry.m_AutoID);
        _groupRoot.Ask(call, answer => Finish(answer.m_RewardBindList, answer.m_state == 0 ? null : "mesFriend_ShopGift_error_01"));
    }

    private void AskToGive(T_TIME_LINE entry)
    {
        var item = M_ITEM_DICT.Instance.Get(entry.m_ReID);
        var question = M_MESSAGE_MULTI_DICT.GetText(
            "mesFriend_ItemRequest_confirm_02",
            $"{item.GetName()} x{item.GetDonationItemNum()}", AppManager.UserData.GetHaveItemNum(item.m_ItemID), item.GetDonationRewardNum());
        Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.YES_NO, question)
            .SetFunc(() => Items(call => call.RequestDonation(entry.m_AutoID)), closeAnim: true);
    }

    private void Items(Action<SERVER_TASK_FRIEND_REQUEST_ITEM> request)
    {
        const string givenMost = "mesFriend_ItemRequest_error_04";
        var call = new SERVER_TASK_FRIEND_REQUEST_ITEM();
        request(call);
        _groupRoot.Ask(call, answer => Finish(answer.m_RewardBindList, answer.m_state switch
        {
            0 => null,

            // Servers without a text for it mean something else.
            SERVER_TASK_FRIEND_REQUEST_ITEM.GivenMost when M_MESSAGE_MULTI_DICT.IsText(givenMost) => givenMost,
            _ => "mesFriend_ItemRequest_error_01",
        }));
    }

    private void Welcome(T_TIME_LINE entry)
    {
        var call = new SERVER_TASK_FRIEND_COMEBACK();
        call.RequestReceive(entry.m_AutoID);
        _groupRoot.Ask(call, answer => Finish(answer.m_RewardBindList, error: null));
    }

    private void Finish(List<M_REWARD_APPLY> rewards, string? error)
    {
        if (error is not null)
        {
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(error));
        }
        else if (rewards.Count > 0)
        {
            Scene_MenuCube.Instance.PopupCreate<Battle_ResultRewardWindow>().SetupAll(rewards, "mesBattle_Rewards_Title");
        }

        _groupRoot.TaskReload();
    }
}
