using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>For players without a known account on this device: creates a new one, or takes one over from another device.</summary>
public sealed partial class Login_RegistPopup : Menu_PopupWindowBase
{
    /// <summary>Indexed by <see cref="eGroup"/>.</summary>
    public Pages m_Pages;

    public Label m_Welcome;
    public Label m_Privacy;
    public TextField m_Input_ID;
    public TextField m_Input_Pass;
    public Node m_Button_InheritingOK;
    public MessageLabel m_Message;
    public TextField m_Input_NikeName;
    public Label m_NikeNameHint;
    public Node m_Button_NikeNameOK;

    /// <summary>The code of the player who invited this one.</summary>
    public TextField m_Input_Introducer;

    /// <summary>Lets the player correct an invitation code that doesn't exist.</summary>
    public Node m_Button_IntroducerAgain;

    private Scene_LoginTitle _sceneLogin;
    private string _inviteId = "";
    private Action _resultAction;

    public enum eGroup
    {
        SELECT = 0,
        INPUT = 1,
        RESLUIT = 2,
        Agreement_01 = 3,
        Agreement_02 = 4,
        REGIST = 5,
        INTRODUCER = 6,
    }

    public void Setup(Scene_LoginTitle title) => _sceneLogin = title;

    /// <summary>There is no page to go back to.</summary>
    public override bool AndroidBack() => false;

    public void ClickNewGame() => Turn(eGroup.Agreement_01);

    public void ClickAgreement(int page)
    {
        Turn(page == 0 ? eGroup.Agreement_02 : eGroup.REGIST);
        m_Input_NikeName.Begin();
    }

    public void ClickTransfer()
    {
        if (!Deployment.IsPrivate)
        {
            Turn(eGroup.INPUT);
            return;
        }

        m_Message.SetText(M_MESSAGE_MULTI_DICT.GetText("mesRegist_Transfer_Own", Folders.Home));
        ShowResult(() => TurnBack(eGroup.SELECT));
    }

    public void CancelButton() => Turn(eGroup.SELECT);

    public void ClickRegist()
    {
        if (m_Input_NikeName.Text.Length == 0)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_OK);
        if (m_Input_NikeName.Enabled)
        {
            _sceneLogin.Regist(m_Input_NikeName.Text, EndRegistration);
        }
        else
        {
            EndRegistration(registered: true);
        }
    }

    public void ClickTransfer_Check()
    {
        if (m_Input_ID.Text.Length > 0 && m_Input_Pass.Text.Length > 0)
        {
            AppManager.Audio.PlaySE(eResSE.SE_OK);
            AppManager.UserData.Transfer(m_Input_ID.Text, m_Input_Pass.Text);
            AppManager.Server.AwaitUserData(this, EndTransfer);
        }
    }

    public void ClickIntroducer_Check()
    {
        if (m_Input_Introducer.Text.Length > 0)
        {
            Ask(new INTRODUCER_TASK(m_Input_Introducer.Text), EndIntroducer);
        }
    }

    /// <summary>
    /// Returns to the registration page for another code. The account already exists, so its name can't be changed any more.
    /// </summary>
    public void ClickIntroducer_Again()
    {
        m_Input_NikeName.Enabled = false;
        Util.SetGrey(m_Input_NikeName.Get<Picture>(), true);
        Turn(_introduced is null ? eGroup.REGIST : eGroup.INTRODUCER);
        m_Input_Introducer.Begin();
    }

    /// <param name="page">0 for the terms of use, 1 for the privacy policy.</param>
    public void OpenWebView(int page)
    {
        var (address, title) = page == 0 ? ("webView_Terms", "mesOption_100_06") : ("webView_Privacypolicy", "mesOption_100_07");
        _sceneLogin.PopupWebViewCore(null, M_MESSAGE_MULTI_DICT.FindUrl(address), M_MESSAGE_MULTI_DICT.GetText(title));
    }

    public void ClickMessage_Reslut() => _resultAction();

    public void StartGame()
    {
        if (_introduced is null)
        {
            _sceneLogin.ReLogin();
        }
        else
        {
            _introduced();
        }

        ClickClose();
        AppManager.Audio.PlaySE(eResSE.SE_OK);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Folders.HasGameAtHome)
        {
            m_Welcome.Text = M_MESSAGE_MULTI_DICT.GetText("mesRegist_Welcome_Guest");
        }

        if (Deployment.IsPrivate)
        {
            m_Privacy.Text = M_MESSAGE_MULTI_DICT.GetText("mesRegist_Privacy_Own");
        }

        m_Input_NikeName.Text = "";
        m_NikeNameHint.Text = M_MESSAGE_MULTI_DICT.GetText("mesStart_NameEntry");
    }

    protected override void OnStep()
    {
        if (_inviteId != AppPlayerPrefs.InviteId)
        {
            // Fills in the code of an invitation, even if its link is only opened now.
            m_Input_Introducer.Text = _inviteId = AppPlayerPrefs.InviteId;
        }

        SetButton(m_Button_InheritingOK, m_Input_ID.Text.Length > 0 && m_Input_Pass.Text.Length > 0);
        SetButton(m_Button_NikeNameOK, m_Input_NikeName.Text.Length > 0);
        SetButton(m_Button_IntroducerOK, m_Input_Introducer.Text.Length > 0);
    }

    /// <summary>Grey buttons can still be pressed; their handlers check the input.</summary>
    private static void SetButton(Node button, bool on)
    {
        Util.SetGrey(button.Get<Picture>(), !on);
        button.Get<PresetAnimButton>().Enabled = on;
    }

    /// <param name="registered">False when the server has refused the name.</param>
    private void EndRegistration(bool registered)
    {
        if (!registered)
        {
            m_Input_NikeName.Text = "";
            m_NikeNameHint.Text = RecordContext.Localized("名前を入力してください", "Please enter a name");
        }
        else if (m_Input_Introducer.Text.Length == 0)
        {
            StartGame();
        }
        else
        {
            ClickIntroducer_Check();
        }
    }

    private void EndTransfer()
    {
        var isKnown = AppManager.UserData.m_UserID != 0;
        if (isKnown)
        {
            Scene_LoginTitle.SaveAccount();
        }

        m_Message.SetLabel(isKnown ? "mesStart_TransferResult" : "mesStart_TransferNG");
        ShowResult(() =>
        {
            if (isKnown)
            {
                _sceneLogin.ReLogin();
                ClickClose();
            }
            else
            {
                TurnBack(eGroup.INPUT);
            }
        });
    }

    private void EndIntroducer(INTRODUCER_TASK answer)
    {
        var isKnown = answer.m_IntroducerUSER.m_UserID > 0;
        if (isKnown)
        {
            AppManager.UserData.m_IntroducerUserCode = answer.m_IntroducerUserCode;
        }

        m_Message.SetText(isKnown
            ? M_MESSAGE_MULTI_DICT.GetText("mesFriend_InvitorID_02_02", answer.m_IntroducerUserCode, answer.m_IntroducerUSER.GetName())
            : M_MESSAGE_MULTI_DICT.GetText("mesFriend_InvitorID_02_01", m_Input_Introducer.Text));
        ShowResult(StartGame, canCorrectCode: !isKnown);
    }

    private void ShowResult(Action next, bool canCorrectCode = false)
    {
        _resultAction = next;
        m_Button_IntroducerAgain.Active = canCorrectCode;
        m_Pages.Turn((int)eGroup.RESLUIT);
    }

    private void Turn(eGroup page) => m_Pages.Turn((int)page);

    /// <summary>Returns to a page from a message. The message's other actions have their own sounds.</summary>
    private void TurnBack(eGroup page)
    {
        AppManager.Audio.PlaySE(eResSE.SE_OK);
        Turn(page);
    }
}
