using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player's account: known to this device, new, or taken over from another device.</content>
public sealed partial class Scene_LoginTitle
{
    private static T_USER_DATA User => AppManager.UserData;

    /// <summary>Creates an account and reports whether that succeeded. The name can be refused, in which case the player is told.</summary>
    public void Regist(string name, Action<bool> then)
    {
        User.Regist(name);
        AppManager.Server.AwaitUserData(this, () => then(TakeNewAccount()));
    }

    public void ReLogin()
    {
        AppManager.Instance.SetAndroidBackEnable(false);
        DispUserCode(true);
        _step = eStep.USER_LOGIN_START;
    }

    private void ExecAccount()
    {
        switch (_step)
        {
            case eStep.BOOT_WAIT:
                if (M_MESSAGE_MULTI_DICT.UI.Load_End)
                {
                    CheckTitleOpen();
                }

                if (IsLogoEnd)
                {
                    AppManager.SocialServices.Login(isForceLogin: false, null);
                    _step = eStep.SOCIAL_WAIT;
                }

                break;
            case eStep.SOCIAL_WAIT when AppManager.SocialServices.IsLoggedProcessEnd && AppManager.Server.IsTaskEnd():
                _step = eStep.USER_SINGUP_START;
                break;
            case eStep.USER_SINGUP_START:
                _step = eStep.USER_SINGUP_WAIT;
                User.SingUp();
                AppManager.Server.AwaitUserData(this, TakeAccount);
                break;
            case eStep.USER_NEW_START when IsLogoEnd:
                ClearStatus();
                Util.Create<Login_RegistPopup>(m_PopupNode).Setup(this);
                _step = eStep.USER_NEW_WAIT;

                // The back key closes the pages with the terms.
                AppManager.Instance.SetAndroidBackEnable(true);
                break;
            case eStep.USER_LOGIN_START:
                _step = eStep.USER_LOGIN_END;
                User.Login();
                AppManager.Server.AwaitUserData(this, EndLogin);
                Analytics.SetUserID(User.m_UserID);
                ShowWaiting("sys00002");
                break;
        }
    }

    private void EndLogin()
    {
        AppManager.Server.SetLoginFlag(true);
        _step = eStep.USER_LOAD_START;
    }

    private static bool TakeNewAccount()
    {
        if (User.m_NGWordCode != AppConfig.NG_WORD_SUCCESS || User.m_UserID == 0)
        {
            var message = M_MESSAGE_MULTI_DICT.GetText("mesWindow_NGword_01");
            AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, message, eRecoveryMode.NONE);
            return false;
        }

        SaveAccount();
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_SIGNUP);
        return true;
    }

    private void TakeAccount()
    {
        if (User.m_UserID == 0)
        {
            if (AppPlayerPrefs.IsValid)
            {
                // Signing up replaces the account that was played here, so the player has to know.
                Tell("mesStart_AccountUnknown");
            }

            _step = eStep.USER_NEW_START;
            return;
        }

        SaveAccount();
        DispUserCode(true);
        _step = eStep.USER_LOGIN_START;
    }

    /// <summary>Stores the account from the response on this device.</summary>
    internal static void SaveAccount()
    {
        if (AppPlayerPrefs.IsValid && AppPlayerPrefs.UserID != User.m_UserID)
        {
            ForgetPreviousPlayer();
        }

        AppPlayerPrefs.UserID = User.m_UserID;
        if (User.m_ConnectionID.Length >= T_USER_DATA.ShortestConnectionID)
        {
            // Servers needn't repeat it, and without it the account would be lost.
            AppPlayerPrefs.ConnectionID = User.m_ConnectionID;
        }

        AppPlayerPrefs.SaveData();
    }

    /// <summary>Discards everything that was still waiting for the previous player, and their place in the story.</summary>
    private static void ForgetPreviousPlayer()
    {
        Menu_OneshotTutorial.Forget();
        Scene_MenuCube.ClrBootMenu();
        Scene_MenuCube.ToastFriend = false;
        Scene_Battle.s_LastReport = null;
        RelayConnectManager.DeleteLastRoomData();
        AppPlayerPrefs.Data.m_ToastQueue.Clear();
        AppPlayerPrefs.Data.m_StoryChapter = 0;
        UnseenRewards.Forget();
        UnansweredReport.Forget();
    }
}
