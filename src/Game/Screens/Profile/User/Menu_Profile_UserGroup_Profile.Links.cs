using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player's accounts with external services. Services that the game's operator hasn't set up are hidden.</content>
public sealed partial class Menu_Profile_UserGroup_Profile
{
    public Node m_Btn_TwitterLink;
    public Node m_Btn_YoutubeLink;

    /// <summary>Open the panel to link accounts; only shown on the player's own page.</summary>
    public Node m_Btn_TwitterSetting;

    public Node m_Btn_YoutubeSetting;
    public Menu_Profile_User_SNS_Setting m_SNSWindow;

    private static OutsideService Social => Deployment.Current.SocialService;

    private static OutsideService Videos => Deployment.Current.VideoService;

    public void ClickTwitterLink() => Util.OpenWeb(Social.PageOf("", _profileUser.m_T_USER_SNS.m_URL_Twitter));

    public void ClickYoutubeLink() => Util.OpenWeb(Videos.PageOf("channel/", _profileUser.m_T_USER_SNS.m_URL_Youtube));

    public void ClickTwitterOpen() => OpenSettings(Menu_Profile_User_SNS_Setting.eType.Twitter);

    public void ClickYoutubeOpen() => OpenSettings(Menu_Profile_User_SNS_Setting.eType.Youtube);

    /// <summary>Whether the viewer of a page may open its link to an account.</summary>
    public static bool IsOpen(string account, eReleaseSetting release, bool isOwn, bool isFriend) =>
        account.Length > 0 && (isOwn || release == eReleaseSetting.All || (release == eReleaseSetting.Friend && isFriend));

    private void ShowLinks()
    {
        var accounts = _profileUser.m_T_USER_SNS;
        m_Btn_TwitterLink.Active = Social.HasPages;
        m_Btn_YoutubeLink.Active = Videos.HasPages;
        m_Btn_TwitterSetting.Active = IsOwn && Social.IsThere;
        m_Btn_YoutubeSetting.Active = IsOwn && Videos.IsThere;
        SetupButtonSNS(m_Btn_TwitterLink, accounts?.m_URL_Twitter ?? "", accounts?.m_ReleaseSetting_Twitter ?? eReleaseSetting.Close);
        SetupButtonSNS(m_Btn_YoutubeLink, accounts?.m_URL_Youtube ?? "", accounts?.m_ReleaseSetting_Youtube ?? eReleaseSetting.Close);
    }

    private void SetupButtonSNS(Node button, string account, eReleaseSetting release) =>
        Util.SetBtnEnable(button, IsOpen(account, release, IsOwn, _profileUser.m_T_FRIEND is { m_Status: T_FRIEND.eStatus.FRIEND }));

    private void OpenSettings(Menu_Profile_User_SNS_Setting.eType type) => m_SNSWindow.Open(type, () =>
    {
        Reflash();
        Scene_MenuCube.Instance.UpdateUserInfo();
    });
}
