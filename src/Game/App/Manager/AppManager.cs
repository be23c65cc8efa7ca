using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The component that lives as long as the program. Every scene contains a copy, so that the game can start in any of them; the first one
/// stays and the others remove themselves. It holds the shared services and interface, and runs first in each frame.
/// </summary>
[StepOrder(StepOrders.Manager)]
public sealed partial class AppManager : SingletonBehaviour<AppManager>
{
    public const float FADE_DEF_TIME = 0.3f;
    public const float ONE_GRID_SIZE = Measure.OneGridSize;

    public Node m_PopupNode;
    public Node m_HelpWindow;
    public Node m_EffectLayer;
    public Node m_fps;
    public AppTaskLoading m_TaskLoading;
    public AppServerUtil m_Server;
    public GameData m_GameData;
    public AppAudio m_Audio;

    private CoroutineManager _coroutineManager;
    private AssetBundleSystem _assetBundleSystem;
    private AppSocialServices _socialServices;
    private TwitterAPI _twitterAPI;
    private ScreenShot _screenShot;
    private RelayConnectManager _connectManager;
    private AppInput _input;
    private AppResource _resource;
    private eExec _exec = eExec.QUERY;
    private eQueryStep _queryStep = eQueryStep.BOOT_START;

    public enum eExec
    {
        NONE = 0,
        QUERY = 1,
        UPDATE = 2,
    }

    public enum eQueryStep
    {
        BOOT_START = 0,
        END = 1,
    }

    public static GameData GameData => Instance.m_GameData;

    public static T_USER_DATA UserData => Instance.m_GameData.GetUserData();

    public static AppServerUtil Server => Instance.m_Server;

    public static AppInput Input => Instance._input;

    public static AppAudio Audio => Instance.m_Audio;

    public static AppResource Resource => Instance._resource;

    public static CoroutineManager CoroutineManager => Instance._coroutineManager;

    public static AssetBundleSystem AssetBundleSystem => Instance._assetBundleSystem;

    public static AppSocialServices SocialServices => Instance._socialServices;

    public static ScreenShot ScreenShot => Instance._screenShot;

    /// <summary>The connection to other players.</summary>
    public static RelayConnectManager GetConnectManager => Instance._connectManager;

    public static TwitterAPI TwitterAPI => Instance._twitterAPI;

    public static Node GetHelpWindow => Instance.m_HelpWindow;

    public static Node GetPopupNode => Instance.m_PopupNode;

    public static bool IsSetup => IsInstance && Instance.IsQuery();

    public static float DeltaTime { get; set; }

    /// <summary>Duration of a step of battles and lockstep, in seconds.</summary>
    public static float FixedDeltaTime { get; set; } = Measure.FixedDeltaTime;

    public static float OneGridSize => ONE_GRID_SIZE;

    public static void Quit() => Program.Quit();

    /// <summary>Whether everything that scenes need is ready, and the curtain isn't moving.</summary>
    public bool IsQuery() => _exec == eExec.UPDATE && !IsFade();

    /// <summary>True once the packaged texts are loaded.</summary>
    public bool QueryStep()
    {
        if (_queryStep == eQueryStep.END)
        {
            return true;
        }

        if (M_MESSAGE_MULTI_DICT.System.Load_End)
        {
            _queryStep = eQueryStep.END;
        }

        return false;
    }

    /// <summary>Requests all tables from the server.</summary>
    public static void MasterDataRequest()
    {
        M_UNIT_PROFILE_DICT.Instance.Clear();
        new M_MASTER_BOOT().Request();
        new M_SETTING_JSON_TASK().Request();
    }

    protected override void OnCreate()
    {
        if (Instance != this)
        {
            Node.Destroy();
            return;
        }

        m_MessageTips.Node.Active = false;
        Node.KeepAcrossScenes();
        World.Faults.Lasting += OnLastingFault;
        _input = new AppInput();
        _resource = new AppResource();
        AppPlayerPrefs.LoadData();
        ConnectRecords();
        _resource.LoadResAtlas();
        M_MESSAGE_MULTI_DICT.System.Load_Resource(_resource.LoadTextAsset("Message/M_MESSAGE_SYSTEM") ?? "");
        M_MESSAGE_MULTI_DICT.Spare.Load_Resource(_resource.LoadTextAsset("Message/M_MESSAGE_UI") ?? "");
        _coroutineManager = Node.GetOrAdd<CoroutineManager>();
        _assetBundleSystem = Node.GetOrAdd<AssetBundleSystem>();
        _socialServices = Node.GetOrAdd<AppSocialServices>();
        _twitterAPI = Node.GetOrAdd<TwitterAPI>();
        _screenShot = Node.GetOrAdd<ScreenShot>();
        _connectManager = Node.GetOrAdd<RelayConnectManager>();
        World.Clock.TargetFrameRate = 30;
        m_GameData.Init();
        m_EffectLayer.Active = true;
        m_LoadingGroup.Node.Active = false;
        StartAtBoot();
    }

    protected override void OnStep()
    {
        DeltaTime = Time.Delta;
        ReleaseDeadMaskHolders();
        WaitFontTimer.Update();
        UpdateTouchEffects();
        UpdateFade();
        UpdateDeveloperButton();
        switch (_exec)
        {
            case eExec.UPDATE:
                _input.Update();
                ExecAndroidBackFunc();
                break;
            case eExec.QUERY:
                if (QueryStep())
                {
                    _exec = eExec.UPDATE;
                }

                break;
        }
    }

    protected override void OnPause(bool paused) => _input.Cancel();

    /// <summary>Connects the records to this client's services.</summary>
    private void ConnectRecords()
    {
        RecordContext.Account = new StoredAccount();
        AppDateTime.StartClock();
        RecordContext.SendTask = m_Server.TaskReq;
        RecordContext.FindUnit = id => UserData.FindHaveUnitID(id);
        SERVER_TASK_FRIEND_CTRL.ShowRefusal = ErrorCodeMessage;
        RecordContext.Log = Log.Info;
        RecordContext.LogError = Log.Error;
    }
}
