using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The start of every run and restart: resets the framework, asks for a redirect, loads tables and catalogue, and continues to the title.
/// If that fails, the title tells the player.
/// </summary>
public sealed class Scene_Boot : SingletonSceneBase<Scene_Boot>
{
    private const float LongestWait = 5;
    private const float ShortestWait = 2;

    private static readonly string[] Preloads =
    [
        "Menu_IconCommon",
        "UI_Menu_Story",
        "Team_Unit_00",
        "Team_Unit_01",
        "Teem_Units_Delimiter",
        "Menu_ShopBannerContent",
        "Stage_MenuImage",
        "UI_battle_call",
        "UI_battle_announcement_new",
        "UI_battle_win_performance_01",
        "UI_battle_play_result_01",
    ];

    public Node m_Node_Main;
    public Node m_Node_Message;
    public Label m_Text_Message;

    private eStep _step = eStep.REDIRECT_START;
    private double _bootTime;
    private SERVER_TASK_BOOT _taskBoot;

    /// <summary>Result of checking the bundles' catalogue: 0 while it runs, 1 for success, -1 for failure.</summary>
    private int _assetBundleState;

    private enum eStep
    {
        REDIRECT_START = 0,
        REDIRECT_WAIT = 1,
        ASSETCHECK_START = 2,
        ASSETCHECK_WAIT = 3,
        TIME_WAIT = 4,
        GO_TITLE = 5,
        END = 6,
    }

    /// <summary>
    /// Set by the home when bundles are still missing after the tutorial: the boot then only continues to the title's download.
    /// </summary>
    public static bool s_TutoralAfterDownload { get; set; }

    public override bool InitScene()
    {
        if (!Deployment.Arrival.IsCompleted || !AppManager.Instance.IsQuery() || !AppManager.Server.IsTaskEnd())
        {
            return false;
        }

        AppManager.Server.SetPopupOff(true);
        AppManager.Server.SetTaskLoadMark(false);
        AppManager.Audio.StopBGM();
        AppManager.Audio.StopJingle();
        AppManager.Instance.SetAndroidBackEnable(false);
        AppManager.UserData.m_Access = T_USER_DATA.eAccess.USER;
        AppManager.UserData.m_UserID = 0;
        AppManager.Instance.Tips_PopMessage();
        _bootTime = Time.Now;
        if (s_TutoralAfterDownload)
        {
            m_Node_Main.Active = false;
            PreLoadStart();
            m_FadeSkipFlag = true;
            _step = eStep.GO_TITLE;
            return true;
        }

        AppDateTime.ResetStartAgingTime();
        AppManager.AssetBundleSystem.ResetServerSetting();
        if (!Web.IsReachable(AppConfig.cServerHost))
        {
            AppManager.Server.PushPopupError(AppConfigError.MakeErrorCode("N", 1));
        }

        return true;
    }

    public override void ExecScene()
    {
        m_Node_Message.Active = Time.Since(_bootTime) > LongestWait;
        switch (_step)
        {
            case eStep.REDIRECT_START or eStep.REDIRECT_WAIT:
                AskWhereToGo();
                break;
            case eStep.ASSETCHECK_START:
                AppManager.MasterDataRequest();
                _step = eStep.ASSETCHECK_WAIT;
                CheckBundles();
                break;
            case eStep.ASSETCHECK_WAIT when !AppManager.Instance.IsFade() && _assetBundleState != 0:
                EndCheck();
                break;
            case eStep.TIME_WAIT:
                var waited = Time.Since(_bootTime);
                if (waited >= LongestWait || (waited >= ShortestWait && !AssetBundleSystem.IsBusy() && AppManager.Server.IsTaskEnd()))
                {
                    _step = eStep.GO_TITLE;
                }

                break;
            case eStep.GO_TITLE:
                AppManager.Server.SetTaskLoadMark(true);
                AppManager.Instance.ChangeScene(nameof(AppManager.eScene.LoginTitle), s_TutoralAfterDownload);
                _step = eStep.END;
                break;
        }
    }

    /// <summary>Applies the servers named in a response, and the environment named in the host.</summary>
    public static void CmsRedirect(CMS_REDIRECT redirect)
    {
        if (redirect.m_ID == 0)
        {
            return;
        }

        if (redirect.m_RedirectAPI.Length > 0)
        {
            Log.Info("Redirect API Server to:" + redirect.m_RedirectAPI);
            AppConfig.OverwriteServerHost = redirect.m_RedirectAPI;
            var before = AppConfig.cServerType;
            var host = redirect.m_RedirectAPI.ToUpperInvariant();
            foreach (var environment in Enum.GetValues<eServerType>().Where(e => e != eServerType.NUM))
            {
                var name = environment.ToString();
                if (host.Contains(name) || name.Contains(host))
                {
                    AppConfig.cServerType = environment;
                }
            }

            if (AppConfig.cServerType != before)
            {
                PushNotificationReceiver.Unsubscribe(before);
                PushNotificationReceiver.Subscribe();
            }
        }

        if (redirect.m_RedirectResrouce.Length > 0)
        {
            Log.Info("Redirect Resrouce Server to:" + redirect.m_RedirectResrouce);
            AppConfig.OverwriteResource = redirect.m_RedirectResrouce;
            AppManager.AssetBundleSystem.ResetServerSetting();
        }

        AppServerUtil.gCASH_CTRL_VER = 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Scene_LoginTitle.Reset();
        AppManager.Server.Reset();
        AppManager.GetConnectManager.Disconnect();

        // A lost connection can raise several windows; answering the first one has led here.
        AppManager.GetPopupNode.DestroyChildren();
        AssetBundleSystem.Reset(s_TutoralAfterDownload);
        ResourcePreload.SetPreloadGlobal_BattleCommonCache(false);
        AppServerUtil.gCASH_CTRL_SRC = 0;
        AppServerUtil.gCASH_CTRL_VER = 0;
        AppServerUtil.gUpdate_CASH_CTRL = 0;
        if (AppManager.CoroutineManager.IsAlive())
        {
            AppManager.CoroutineManager.StopAllCoroutine();
        }

        m_Node_Message.Active = false;
    }

    private static void PreLoadStart()
    {
        foreach (var template in Preloads)
        {
            AppManager.Resource.Global_PrefabAsync(template);
        }
    }

    private void AskWhereToGo()
    {
        if (_step == eStep.REDIRECT_WAIT && _taskBoot.IsStateOK)
        {
            CmsRedirect(_taskBoot.m_RedirectData);
            if (AppConfig.cServerType is not (eServerType.STAGING or eServerType.XQV or eServerType.CBT or eServerType.PROD))
            {
                Log.Info($"ServerType is {AppConfig.cServerType}, so no analytics are collected.");
                Analytics.IsCollecting = false;
            }

            // Tables and bundles of another version may be unreadable. The title says who has to update.
            _step = AppServerUtil.gUpdate_CASH_CTRL == 0 ? eStep.ASSETCHECK_START : eStep.GO_TITLE;
        }
        else if (AppManager.Server.IsPopupError())
        {
            Fail();
        }
        else if (_step == eStep.REDIRECT_START)
        {
            _taskBoot = new SERVER_TASK_BOOT();
            _taskBoot.Request();
            _step = eStep.REDIRECT_WAIT;
        }
    }

    private void CheckBundles()
    {
        if (ContentInMaking.Current is not null)
        {
            // Skips the check, because the title checks the bundles once they exist.
            _assetBundleState = 1;
            return;
        }

        AssetBundleSystem.CheckAllAssetBundleVersion(
            _ => _assetBundleState = 1,
            error =>
            {
                Log.Error(error);
                _assetBundleState = -1;
            },
            _ => { });
    }

    private void EndCheck()
    {
        if (_assetBundleState < 0)
        {
            AppManager.Server.PushPopupError(AppConfigError.MakeErrorCode("L", 1));
        }

        // Not earlier, because assets loaded before the bundles were available have to be reloaded.
        PreLoadStart();
        _step = eStep.TIME_WAIT;
    }

    private void Fail()
    {
        _assetBundleState = -1;
        _step = eStep.ASSETCHECK_WAIT;
    }
}
