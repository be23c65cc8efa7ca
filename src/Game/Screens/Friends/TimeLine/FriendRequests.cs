using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The buttons for requests to all friends, with the time until each can be used again.</summary>
public sealed class FriendRequests : Component
{
    public Label m_Text_RequestItem;

    /// <summary>Shown on days with special items to request.</summary>
    public Node m_Special;

    public Label m_SpecialText;
    public Image_Change m_Btn_RequestBattle;
    public Label m_Text_RequestBattle;

    private int _timeIndex = -1;

    private static T_USER_DATA User => AppManager.UserData;

    protected override void OnStep()
    {
        if ((int)Time.Now == _timeIndex)
        {
            return;
        }

        _timeIndex = (int)Time.Now;
        var item = User.m_T_REQUEST_ITEM;
        m_Text_RequestItem.Text = item.IsRequestTime ? "" : item.RemainRequestTime();
        var special = ItemRequestWeek.GetExWeekItemRequest();
        m_Special.Active = special > 0;
        if (special > 0)
        {
            m_SpecialText.Text = M_MESSAGE_MULTI_DICT.GetText(string.Create(CultureInfo.InvariantCulture, $"mesFriend_ItemRequest_Cat_{special:D2}"));
        }

        var battle = User.m_T_REQUEST_BATTLE;
        m_Text_RequestBattle.Text = battle.IsRequest ? "" : battle.RemainRequestTime();

        // Without friends nobody could join.
        m_Btn_RequestBattle.SetOpen(battle.IsRequest && User.m_FRIEND_INFO.m_NumFrined > 0);
    }
}
