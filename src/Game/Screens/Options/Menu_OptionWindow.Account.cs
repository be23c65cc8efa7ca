using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// The platform's games service: signing in, and linking the player's account to it. Its buttons are hidden where there is no such service.
/// </content>
public sealed partial class Menu_OptionWindow
{
    /// <summary>Signs in or out.</summary>
    public Node m_GamesServiceRow;

    public MessageLabel m_GamesServiceText;
    public Node m_BtnTransferChange;
    public Node m_BtnTransferData;
    public Label m_TransferText;

    /// <summary>Shown instead of the two buttons when other computers can't reach the server: the folder to copy.</summary>
    public Node m_TransferFolder;

    private static AppSocialServices Social => AppManager.SocialServices;

    /// <summary>Links the game to the player's account, after signing in.</summary>
    public void ClickBtn_TransferData() => Social.Login(isForceLogin: true, _ =>
    {
        if (!Social.LoggedIn)
        {
            Tell("mesCom_Account_ConnectionFailed");
            return;
        }

        AppManager.UserData.Linkage();
        AppManager.Server.AwaitUserData(this, () =>
        {
            Tell("mesCom_Account_ConnectionSuccess");
            ShowAccount();
        });
    });

    public void ClickFolder() => Util.OpenFolder(Folders.Home);

    /// <summary>The player may have signed in or out elsewhere.</summary>
    protected override void OnFocus() => ShowAccount();

    protected override void OnPause(bool paused) => ShowAccount();

    private static void Tell(string label) =>
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(label));

    private void ClickGamesService()
    {
        if (!Social.LoggedIn)
        {
            Social.Login(isForceLogin: true, _ => ShowAccount());
            return;
        }

        AskAndSave("mesOption_100_15_notice", Social.SignOut, AppManager.Instance.ReStart);
    }

    private void ShowAccount()
    {
        var isThere = Social.Service.IsThere;
        m_GamesServiceRow.Active = isThere;
        m_BtnTransferData.Active = isThere && !Deployment.IsPrivate;
        m_GamesServiceText.SetLabel(Social.LoggedIn ? "mesOption_100_15" : "mesOption_100_16");
        Util.SetBtnEnable(m_BtnTransferData, !Social.LoggedIn);
        Util.SetBtnEnable(m_BtnTransferChange, Social.LoggedIn || !isThere);
    }

    private void ShowTransfer()
    {
        m_TransferFolder.Active = Deployment.IsPrivate;
        m_BtnTransferChange.Active = !Deployment.IsPrivate;
        if (Deployment.IsPrivate)
        {
            m_TransferText.Text = M_MESSAGE_MULTI_DICT.GetText("mesOption_Transfer_Own");
            m_TransferFolder.Part<Label>("Path").Text = Folders.Home;
        }
    }
}
