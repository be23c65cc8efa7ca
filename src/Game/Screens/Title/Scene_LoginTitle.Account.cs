using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Who plays: an account known to this device, a new one, or one taken over from another device.</content>
public sealed partial class Scene_LoginTitle
{
    private bool m_Regist;
    private Login_RegistPopup m_RegistPopup;

    private static T_USER_DATA User => AppManager.UserData;

    /// <summary>The new account exists.</summary>
    public bool IsStepRegistEnd => m_Step == eStep.USER_REGIST_END;

    /// <summary>Asks for an account of this name; the popup hears when the name was refused.</summary>
    public void Regist(Login_RegistPopup popup, string name)
    {
        if (m_Step == eStep.USER_NEW_WAIT)
        {
            User.Regist(name);
            m_RegistPopup = popup;
            m_Step = eStep.CHECK_NG_WORD;
        }
    }

    public void ReLogin()
    {
        AppManager.Instance.SetAndroidBackEnable(false);
        DispUserCode(true);
        m_Step = eStep.USER_LOGIN_START;
    }

    private void ExecAccount()
    {
        switch (m_Step)
        {
            case eStep.BOOT_WAIT:
                if (M_MESSAGE_MULTI_DICT.UI.Load_End)
                {
                    OPEN_CheckTitle();
                }

                if (IsLogoEnd)
                {
                    AppManager.SocialServices.Login(isForceLogin: false, null);
                    m_Step = eStep.SOCIAL_WAIT;
                }

                break;
            case eStep.SOCIAL_WAIT when AppManager.SocialServices.IsLoggedProcessEnd && AppManager.Server.IsTaskEnd():
                m_Step = eStep.USER_SINGUP_START;
                break;
            case eStep.USER_SINGUP_START:
                User.SingUp();
                m_Regist = false;
                m_Step = eStep.USER_SINGUP_WAIT;
                break;
            case eStep.CHECK_NG_WORD when User.IsLastTask_End:
                CheckName();
                break;
            case eStep.USER_SINGUP_WAIT when User.IsLastTask_End:
                TakeAccount();
                break;
            case eStep.USER_NEW_START when IsLogoEnd:
                ClearStatus();
                PopupWindow(nameof(Login_RegistPopup)).Get<Login_RegistPopup>().Setup(this);
                m_Step = eStep.USER_NEW_WAIT;

                // Closes the pages with the terms.
                AppManager.Instance.SetAndroidBackEnable(true);
                break;
            case eStep.USER_REGIST_START:
                Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_SIGNUP);
                m_Step = eStep.USER_REGIST_END;
                break;
            case eStep.USER_LOGIN_START:
                User.Login();
                Analytics.SetUserID(User.m_UserID);
                ShowWaiting("sys00002");
                m_Step = eStep.USER_LOGIN_END;
                break;
            case eStep.USER_LOGIN_END when User.IsLastTask_End:
                AppManager.Server.SetLoginFlag(true);
                m_Step = eStep.USER_LOAD_START;
                break;
        }
    }

    private void CheckName()
    {
        if (User.m_NGWordCode == AppConfig.NG_WORD_SUCCESS)
        {
            m_Regist = true;
            m_Step = eStep.USER_SINGUP_WAIT;
            return;
        }

        var message = M_MESSAGE_MULTI_DICT.GetText("mesWindow_NGword_01");
        AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, message, eRecoveryMode.NONE);
        m_Step = eStep.USER_NEW_WAIT;
        if (m_RegistPopup.IsAlive())
        {
            m_RegistPopup.CancelRegist();
        }
    }

    private void TakeAccount()
    {
        if (User.m_UserID == 0)
        {
            if (AppPlayerPrefs.IsValid)
            {
                // Signing up takes the place of the account that was played here, so nobody should do it unawares.
                Tell("mesStart_AccountUnknown");
            }

            m_Step = eStep.USER_NEW_START;
            return;
        }

        SaveAccount();
        DispUserCode(true);
        m_Step = m_Regist ? eStep.USER_REGIST_START : eStep.USER_LOGIN_START;
        m_Regist = false;
    }

    /// <summary>This device belongs to the account that was answered.</summary>
    internal static void SaveAccount()
    {
        AppPlayerPrefs.UserID = User.m_UserID;
        AppPlayerPrefs.ConnectionID = User.m_ConnectionID;
        AppPlayerPrefs.SaveData();
    }
}
