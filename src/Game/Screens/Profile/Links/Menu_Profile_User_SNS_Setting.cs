using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Links the player's account with an external service, and sets who may open the link. Used for both services.</summary>
public sealed class Menu_Profile_User_SNS_Setting : Component
{
    /// <summary>Keeps the release setting when only the account changes.</summary>
    private const int NoSetting = -1;

    /// <summary>The emblem's position at the corner of the message.</summary>
    private static readonly Vector3 SealPlace = new(-270, 170, 0);

    public PresetAnimWindow m_Animation;
    public Label textTitle;

    /// <summary>The buttons for "linked" and "not linked"; the one for the current state is disabled.</summary>
    public Image_Change objActive;

    public Image_Change objInactive;

    /// <summary>Indexed by <see cref="eReleaseSetting"/>.</summary>
    public Image_Change[] buttonReleaseSettings = [];

    private eType _type;
    private bool _isActive;
    private eReleaseSetting _releaseSetting;
    private bool _isDirty;
    private YoutubeAPI? _youtubeAPI;
    private Action _closed;

    public enum eType
    {
        Twitter = 0,
        Youtube = 1,
    }

    private static T_USER_SNS Accounts => AppManager.UserData.m_T_USER_SNS;

    private bool IsTwitter => _type == eType.Twitter;

    /// <param name="closed">Called when the player has left the panel and the server has saved the changes.</param>
    public void Open(eType type, Action closed)
    {
        (_type, _closed, _isDirty) = (type, closed, false);
        Node.Active = true;
        m_Animation.ReStart();
        textTitle.Text = M_MESSAGE_MULTI_DICT.GetText(IsTwitter ? "mesPlayer_05_02" : "mesPlayer_05_03");
        ShowAccount();
        ShowRelease(IsTwitter ? Accounts.m_ReleaseSetting_Twitter : Accounts.m_ReleaseSetting_Youtube);
    }

    public void ClickActiveButton(bool on)
    {
        if (on == _isActive)
        {
            return;
        }

        if (!on)
        {
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.GIVE_UP, M_MESSAGE_MULTI_DICT.GetText("mesPlayer_05_10"), Unlink)
                .Get<Menu_MessagePopup>().SetCaptions("btnPlayer_05_Unlink", "btnPlayer_05_Keep");
        }
        else if (IsTwitter)
        {
            AppManager.TwitterAPI.Login(success => IfOpen(() => TakeTwitter(success)));
        }
        else
        {
            _youtubeAPI?.Dispose();
            _youtubeAPI = new YoutubeAPI();
            _youtubeAPI.OnSignIn(channel => IfOpen(() => TakeYoutube(channel)), () => IfOpen(() => Tell("mesPlayer_05_15")));
        }
    }

    /// <param name="setting">An <see cref="eReleaseSetting"/>.</param>
    public void ClickRelease(int setting)
    {
        _isDirty |= (int)_releaseSetting != setting;
        ShowRelease((eReleaseSetting)setting);
    }

    public void ClickOK()
    {
        if (!_isDirty)
        {
            Close(eResSE.SE_OK);
            return;
        }

        var mode = IsTwitter ? SERVER_TASK_SNS.Mode.SetReleaseSettingTwitter : SERVER_TASK_SNS.Mode.SetReleaseSettingYoutube;
        Send(new SERVER_TASK_SNS(mode, null, (int)_releaseSetting), () => Close(eResSE.SE_OK));
    }

    public void ClickClose() => Close(eResSE.SE_WIN_CLOSE);

    protected override void OnDestroy() => _youtubeAPI?.Dispose();

    private static void Tell(string key) =>
        AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(key), eRecoveryMode.NONE);

    /// <summary>The panel may have been closed while the player was in the browser.</summary>
    private void IfOpen(Action act)
    {
        if (this.IsAlive())
        {
            act();
        }
    }

    private void Close(eResSE sound)
    {
        m_Animation.ActiveClose(sound);
        _closed();
    }

    private void ShowAccount()
    {
        _isActive = (IsTwitter ? Accounts.m_URL_Twitter : Accounts.m_URL_Youtube).Length > 0;
        Choose(objActive, _isActive);
        Choose(objInactive, !_isActive);
    }

    private void ShowRelease(eReleaseSetting setting)
    {
        _releaseSetting = setting;
        foreach (var (number, button) in buttonReleaseSettings.Index())
        {
            Choose(button, number == (int)setting);
        }
    }

    private static void Choose(Image_Change button, bool isChosen)
    {
        button.ChangeIndex(isChosen ? 1 : 0);
        button.Get<Picture>().TakesTaps = !isChosen;
    }

    private void TakeTwitter(bool success)
    {
        if (!success)
        {
            Tell("mesCom_Twitter_CommonError");
            return;
        }

        var account = new SERVER_TASK_SNS(SERVER_TASK_SNS.Mode.SetTwitter, AppManager.TwitterAPI.ScreenName, NoSetting);
        AppManager.TwitterAPI.AddAccess(account);
        Send(account, TellOfPicture);
    }

    private void TakeYoutube(string channel) =>
        Send(new SERVER_TASK_SNS(SERVER_TASK_SNS.Mode.SetYoutube, channel, NoSetting), () => Tell("mesFriend_TLMessage_07_02"));

    private void Unlink()
    {
        var call = new SERVER_TASK_SNS(IsTwitter ? SERVER_TASK_SNS.Mode.SetTwitter : SERVER_TASK_SNS.Mode.SetYoutube, "", NoSetting);
        if (IsTwitter)
        {
            AppManager.TwitterAPI.Logout();
            AppManager.UserData.SendTwitterURLIcon("");

            // Servers that keep the access must forget it, too.
            call.SetAccessToken("", "", "0");
        }

        Send(call, () => { });
    }

    /// <summary>Sends a change, and loads the accounts again: not every server answers with all of them.</summary>
    private void Send(SERVER_TASK_SNS call, Action then) => AppManager.Server.Ask(this, call, _ =>
    {
        AppManager.UserData.LoadUserData();
        AppManager.Server.AwaitUserData(this, () =>
        {
            ShowAccount();
            then();
        });
    });

    /// <summary>Tells the player that the account is linked, and shows its picture, which can now be used as an emblem.</summary>
    private void TellOfPicture()
    {
        var news = AppManager.Instance.PopupMessage(
            Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesCom_Twitter_Connected"));
        var seal = Util.Create<Menu_EmblemContent>(news.Part("Window"));
        (seal.Node.LocalPosition, seal.Node.LocalScale) = (SealPlace, new(100));
        seal.Setup(AppConfig.TWITTER_EMBLEM_ID, AppManager.UserData.m_T_USER_PROFILE.m_TwitterProfileImageURL);
    }
}
