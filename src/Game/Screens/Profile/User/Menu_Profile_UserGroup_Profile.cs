using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The first page of a profile: the player's name and emblem, their progress, and their units.</summary>
[UsesAnimation("Profile_Page", Sets = "open")]
public sealed partial class Menu_Profile_UserGroup_Profile : Component
{
    public Menu_EmblemContent m_Image_UserEmblem;
    public PresetAnimButton m_Btn_Emblem;
    public Label m_Text_UserName;
    public Label m_Text_UserId;
    public Label m_Text_TacName;
    public Node m_Btn_NameChange;

    public Label m_Text_UserUnit;

    /// <summary>Number of items given to friends.</summary>
    public Label m_Text_UserKifu;

    public Node m_GroupPointAll;
    public Label m_Text_TotalPoint;

    /// <summary>The player's coins and energy, hidden from others.</summary>
    public Node m_Group_Energy;

    public Label m_Text_UserCoin;

    /// <summary>Total energy, as in the header, and how much of it is free and bought.</summary>
    public Label m_Text_UserEnergy;

    public Label m_Text_UserEnergy_Free;
    public Label m_Text_UserEnergy_Pay;

    public Node m_Btn_Friend;
    public Node m_Btn_Inquiry;
    public Menu_Profile_UserPopInquiry m_PopInquiry;

    /// <summary>Lets developers choose whether to show their title.</summary>
    public Node m_GroupDevelopCheck;

    public Node m_Img_Check;

    private PROFILE_USER _profileUser;

    private static T_USER_DATA User => AppManager.UserData;

    private bool IsOwn => _profileUser.m_T_USER_PROFILE.m_UserID == GameData.UserID;

    public void Setup(PROFILE_USER shown)
    {
        if (_profileUser is null)
        {
            Node.Get<Animator>().SetTrigger("open");
        }

        _profileUser = shown;
        var profile = shown.m_T_USER_PROFILE;
        m_Text_UserName.Text = profile.GetName();
        m_Text_UserId.Text = M_MESSAGE_MULTI_DICT.GetText("mesPlayer_01_UserID") + shown.m_UserCode;
        m_Text_UserUnit.Text = $"{shown.m_UnitNum}/{M_UNIT_PARAM_DICT.Instance.GetUnitMax()}";
        m_Text_UserKifu.Text = Text(profile.m_Donation_Num);
        m_Text_TotalPoint.Text = Text(profile.m_TotalArenaPoint);
        m_Btn_NameChange.Active = m_GroupPointAll.Active = m_Group_Energy.Active = m_Btn_Inquiry.Active = IsOwn;
        m_GroupDevelopCheck.Active = IsOwn && profile.m_DeveloperID != 0;
        UpdateEmblem();
        ShowFriendButton();
        ShowArena();
        ShowDeck();
        ShowLinks();
        if (IsOwn)
        {
            m_Text_UserCoin.Text = Text(shown.m_Coin);
            m_Text_UserEnergy.Text = Text(shown.m_EnergyFree + shown.m_EnergyPay);
            m_Text_UserEnergy_Free.Text = M_MESSAGE_MULTI_DICT.GetText("mesProfile_EnergyFree", Text(shown.m_EnergyFree));
            m_Text_UserEnergy_Pay.Text = M_MESSAGE_MULTI_DICT.GetText("mesProfile_EnergyPay", Text(shown.m_EnergyPay));
            m_PopInquiry.Setup();
            ShowDeveloperCheck();
        }
    }

    /// <summary>Updates the player's own page after a change.</summary>
    public void Reflash() => Setup(OwnProfile.Make());

    /// <summary>Call when the emblem or the title has changed.</summary>
    public void UpdateEmblem()
    {
        m_Btn_Emblem.Enabled = IsOwn;
        if (IsOwn)
        {
            m_Image_UserEmblem.SetupNoResponse(_profileUser.m_T_USER_PROFILE);
        }
        else
        {
            m_Image_UserEmblem.Setup(_profileUser.m_T_USER_PROFILE);
        }

        m_Text_TacName.Text = _profileUser.GetTacName();
    }

    /// <summary>Opens the list of emblems, if this is the player's own page.</summary>
    public void ClickEmblem()
    {
        if (IsOwn)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Scene_MenuCube.Instance.PopEmblem(this);
        }
    }

    public void ClickNameChange() => Scene_MenuCube.Instance.PopupCreate<Menu_NameChangePopup>().Setup(this);

    public void ClickCopy() => Util.CopyCode(_profileUser.m_UserCode);

    public void ClickInquiry() => m_PopInquiry.Open();

    /// <summary>Sends a friend request, or accepts one.</summary>
    public void ClickFriend()
    {
        if (FriendButton.Of(_profileUser, User.m_FRIEND_INFO) is not { IsOn: true })
        {
            return;
        }

        var call = new SERVER_TASK_FRIEND_CTRL();
        call.RequestPush(_profileUser.m_T_USER_PROFILE.m_UserID, null);
        AppManager.Server.Ask(this, call, TakeFriendship);
    }

    public void ClickDeveloperCheck()
    {
        User.SendStatusFlag(AppConfig.STATUS_FLAG_DEVELOPER_CHECK, !IsDeveloperTitleOff);
        AppPlayerPrefs.SaveData();
        ShowDeveloperCheck();
        m_Text_TacName.Text = _profileUser.GetTacName();
    }

    private static bool IsDeveloperTitleOff => User.IsStatusFlag(AppConfig.STATUS_FLAG_DEVELOPER_CHECK);

    private static string Text(int number) => number.ToString("N0", CultureInfo.InvariantCulture);

    private void ShowDeveloperCheck() => m_Img_Check.Active = !IsDeveloperTitleOff;

    private void TakeFriendship(SERVER_TASK_FRIEND_CTRL answer)
    {
        if (answer.m_State != 0)
        {
            AppManager.Instance.ErrorCodeMessage(answer.m_State);
            return;
        }

        if (answer.m_FRIEND_INFO is { m_MaxFriend: > 0 } numbers)
        {
            User.m_FRIEND_INFO = numbers;
        }
        else
        {
            User.m_FRIEND_INFO.m_NumApplying++;
        }

        // Players who have already sent a request, and computer players, become friends at once. Some servers answer with an empty record.
        var friendship = _profileUser.m_T_FRIEND!;
        var isFriend = answer.m_FRIEND_DATA is { m_T_FRIEND: { m_ToUserID: not 0 } told }
            ? told.m_Status == T_FRIEND.eStatus.FRIEND
            : friendship.m_Status == T_FRIEND.eStatus.APPLYING;
        friendship.m_Status = isFriend ? T_FRIEND.eStatus.FRIEND : T_FRIEND.eStatus.PENDING;
        ShowFriendButton();
        Scene_MenuCube.Instance.UpdateMenuBatch();
        Menu_FriendWindow.Opened?.TaskReload();
    }

    private void ShowFriendButton()
    {
        var button = IsOwn ? null : FriendButton.Of(_profileUser, User.m_FRIEND_INFO);
        m_Btn_Friend.Active = button is not null;
        if (button is { } what)
        {
            m_Btn_Friend.GetBelow<Label>().Text = M_MESSAGE_MULTI_DICT.GetText(what.Text);
            Util.SetBtnEnable(m_Btn_Friend, what.IsOn);
        }
    }
}
