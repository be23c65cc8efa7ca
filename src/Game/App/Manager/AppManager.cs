using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The one component that lives as long as the program. Every scene brings a copy, so that the game can start anywhere; the first one
/// stays and the others remove themselves. It holds the shared services and interface, and runs the frame's first step.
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

    private CoroutineManager m_CoroutineManager;
    private AssetBundleSystem m_AssetBundleSystem;
    private AppSocialServices m_SocialServices;
    private TwitterAPI m_TwitterAPI;
    private ScreenShot m_ScreenShot;
    private RelayConnectManager m_ConnectManager;
    private AppInput m_Input;
    private AppResource m_Resource;
    private eExec m_Exec = eExec.QUERY;
    private eQueryStep m_QueryStep = eQueryStep.BOOT_START;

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

    public static AppInput Input => Instance.m_Input;

    public static AppAudio Audio => Instance.m_Audio;

    public static AppResource Resource => Instance.m_Resource;

    public static CoroutineManager CoroutineManager => Instance.m_CoroutineManager;

    public static AssetBundleSystem AssetBundleSystem => Instance.m_AssetBundleSystem;

    public static AppSocialServices SocialServices => Instance.m_SocialServices;

    public static ScreenShot ScreenShot => Instance.m_ScreenShot;

    /// <summary>The way to other players.</summary>
    public static RelayConnectManager GetConnectManager => Instance.m_ConnectManager;

    public static TwitterAPI TwitterAPI => Instance.m_TwitterAPI;

    public static Node GetHelpWindow => Instance.m_HelpWindow;

    public static Node GetPopupNode => IsInstance ? Instance.m_PopupNode : null;

    public static bool IsSetup => IsInstance && Instance.IsQuery();

    public static float DeltaTime { get; set; }

    /// <summary>Length of a step of battles and lockstep, in seconds.</summary>
    public static float FixedDeltaTime { get; set; } = Measure.FixedDeltaTime;

    public static float OneGridSize => ONE_GRID_SIZE;

    public static void Quit() => Program.Quit();

    /// <summary>Everything that scenes need is there, and no curtain moves.</summary>
    public bool IsQuery() => m_Exec == eExec.UPDATE && !IsFade();

    /// <summary>True once the packaged texts are loaded.</summary>
    public bool QueryStep()
    {
        if (m_QueryStep == eQueryStep.END)
        {
            return true;
        }

        if (M_MESSAGE_MULTI_DICT.System.Load_End)
        {
            m_QueryStep = eQueryStep.END;
        }

        return false;
    }

    /// <summary>Asks the server for all tables.</summary>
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
        m_Input = new AppInput();
        m_Resource = new AppResource();
        AppPlayerPrefs.LoadData();
        ConnectRecords();
        m_Resource.LoadResAtlas();
        M_MESSAGE_MULTI_DICT.System.Load_Resource(m_Resource.LoadTextAsset("Message/M_MESSAGE_SYSTEM"));
        m_BackKeyUnable.Setup();
        m_CoroutineManager = Node.GetOrAdd<CoroutineManager>();
        m_AssetBundleSystem = Node.GetOrAdd<AssetBundleSystem>();
        m_SocialServices = Node.GetOrAdd<AppSocialServices>();
        m_TwitterAPI = Node.GetOrAdd<TwitterAPI>();
        m_ScreenShot = Node.GetOrAdd<ScreenShot>();
        m_ConnectManager = Node.GetOrAdd<RelayConnectManager>();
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
        switch (m_Exec)
        {
            case eExec.UPDATE:
                m_Input.Update();
                ExecAndroidBackFunc();
                break;
            case eExec.QUERY:
                if (QueryStep())
                {
                    m_Exec = eExec.UPDATE;
                }

                break;
        }
    }

    protected override void OnPause(bool paused) => m_Input.Cancel();

    /// <summary>Tells the records whom they serve here.</summary>
    private void ConnectRecords()
    {
        RecordContext.Account = new StoredAccount();
        AppDateTime.StartClock();
        RecordContext.SendTask = m_Server.TaskReq;
        SERVER_TASK_FRIEND_CTRL.ShowRefusal = ErrorCodeMessage;
        RecordContext.Log = Log.Info;
        RecordContext.LogError = Log.Error;
    }
}
