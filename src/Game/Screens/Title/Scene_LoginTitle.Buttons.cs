using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The buttons besides the start, and the time at which the game opens.</content>
public sealed partial class Scene_LoginTitle
{
    public Node m_Btn_DownloadLink;

    /// <summary>Only shown where players can link an account.</summary>
    public Node m_Btn_TwitterLink;

    /// <summary>Only shown to players who have linked an account.</summary>
    public Node m_Btn_Account;

    /// <summary>The game's pages on external services.</summary>
    public Node[] m_Btn_Pages = [];

    private int _limitedCheck = -1;
    private Menu_Profile_User_SNS_Setting? _linkPanel;

    /// <param name="number">
    /// 1 to 3: the game's pages on external services; 10: the player's own page there; 11: linking it; 20: the download before the game opens; 30: sharing
    /// the game; 40: the credits; others: the news.
    /// </param>
    public void Click_Icon(int number)
    {
        switch (number)
        {
            case 1 or 2 or 3:
                OutsidePages.Open(number - 1);
                break;
            case 10:
                Util.OpenWeb(Deployment.Current.SocialService.PageOf("", User.m_T_USER_SNS.m_URL_Twitter));
                break;
            case 11:
                OpenLinkPanel();
                break;
            case 20:
                AppManager.Instance.SetAndroidBackEnable(false);
                _assetBundleOnly = true;
                _assetBundleStream = false;
                LoadAssetBundle();
                break;
            case 30:
                Share();
                break;
            case 40:
                PopupWebViewCore(null, M_MESSAGE_MULTI_DICT.FindUrl("webView_Credits"), M_MESSAGE_MULTI_DICT.GetText("mesOption_100_05"));
                break;
            default:
                PopupWebViewCore(null, "", "");
                break;
        }
    }

    /// <summary>Deletes all downloaded data after asking for confirmation.</summary>
    public void Click_CacheClear() => AppManager.Instance.PopupMessage(
        Menu_MessagePopup.eMode.YES_NO,
        M_MESSAGE_MULTI_DICT.FindForum("mesCom_Cacheclear_pop", AppManager.UserData),
        () =>
        {
            AssetBundleSystemUtility.CacheDataClear_All();
            ReStart();
        });

    /// <summary>Whoever has linked an account hears there when the game opens.</summary>
    private void OpenLinkPanel()
    {
        _linkPanel = _linkPanel.IsAlive() ? _linkPanel : Util.Create<Menu_Profile_User_SNS_Setting>(m_PopupNode);
        _linkPanel.Open(Menu_Profile_User_SNS_Setting.eType.Twitter, ShowAccountButton);
        if (User.m_T_USER_SNS.m_URL_Twitter.Length == 0)
        {
            Tell("mesTutorial_OneShot_PreDownload");
        }
    }

    private void ShowAccountButton() =>
        m_Btn_Account.Active = Deployment.Current.SocialService.HasPages && User.m_T_USER_SNS.m_URL_Twitter.Length > 0;

    private void Share()
    {
        if (User.UpdateDynamicLink())
        {
            AppManager.Server.AwaitUserData(this, ShareLink);
        }
        else
        {
            ShareLink();
        }
    }

    private static void ShareLink() => Util.Share(M_MESSAGE_MULTI_DICT.GetText("mesPreceding_share"), User.m_DynamicLink);

    /// <summary>Shows the start once the game has opened, and until then the buttons that can already be used.</summary>
    private void CheckTitleOpen()
    {
        var isOpen = AppDateTime.OPEN_LimitedTimeCheck();
        var check = isOpen ? 1 : 0;
        if (check != _limitedCheck)
        {
            _limitedCheck = check;
            SetupTitleOpen(isOpen);
        }

        if (!isOpen)
        {
            SetupButtonPreOpen();
        }
    }

    private void SetupTitleOpen(bool isOpen)
    {
        _isTitleOpen = isOpen;
        if (!isOpen)
        {
            CanvasGroupChange.Set(m_CanvasGroupBG_Block, shown: true);
        }

        m_Btn_Nodes[0].Active = isOpen;
        m_Btn_Nodes[1].Active = !isOpen;
    }

    private void SetupButtonPreOpen()
    {
        m_Btn_TwitterLink.Active = Deployment.Current.SocialService.IsThere;
        Util.SetBtnEnable(m_Btn_DownloadLink, !AssetBundleSystem.IsComplete());
    }
}
