using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The scene between boot and home. It finds or creates the player's account, logs in, waits for the tap, downloads missing data and starts
/// the game. When the player comes from the home, it only reloads their data.
/// </summary>
public sealed partial class Scene_LoginTitle : SingletonSceneBase<Scene_LoginTitle>
{
    public SoundClip m_BgmClip;

    /// <summary>Played for the tap that starts the game.</summary>
    public SoundClip m_SeClip;

    /// <summary>Played with the logo.</summary>
    public SoundClip m_BootClip;

    /// <summary>The start, and the buttons shown before the game opens.</summary>
    public Node[] m_Btn_Nodes = [];

    public Node m_Def_Nodes;

    public Title_LogoAnim m_LogoAnim;
    public Image_Change m_BgChange;
    public Sprite_Change m_CharaChange;

    private static int _bootCount;

    private eStep _step = eStep.BOOT;
    private string _errorMessage = "";

    public enum eStep
    {
        NET_CHECK = 0,
        NET_WAIT = 1,
        BOOT = 2,
        BOOT_WAIT = 3,
        SOCIAL_WAIT = 4,
        USER_SINGUP_START = 5,
        USER_SINGUP_WAIT = 7,
        USER_NEW_START = 8,
        USER_NEW_WAIT = 9,
        USER_LOGIN_START = 12,
        USER_LOGIN_END = 13,
        USER_LOAD_START = 14,
        USER_LOAD_END = 15,
        TAP_WAIT = 16,
        DOWNLOAD_START = 17,
        ASSET_LOAD_READY = 18,
        ASSET_LOAD_START = 19,
        ASSET_LOAD_WAIT = 20,
        ASSET_LOAD_END = 21,
        START_GAME = 22,
        END = 23,
    }

    /// <summary>Call when the boot scene has run: the next visit counts as the first.</summary>
    public static void Reset() => _bootCount = 0;

    private bool IsLogoEnd => !m_LogoAnim.Node.Active;

    public override bool AndroidBack()
    {
        AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.YES_NO, M_MESSAGE_MULTI_DICT.GetText("end00001"), eRecoveryMode.QUIT);
        return true;
    }

    /// <summary>Restarts the game, so that the next visit counts as the first.</summary>
    public void ReStart() => AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Boot), loadingInfo: true);

    public override bool InitScene()
    {
        if (!AppManager.Instance.IsQuery() || !AppManager.Server.IsTaskEnd())
        {
            return false;
        }

        if (CheckUpdateCashCtrl())
        {
            m_LogoAnim.Node.Active = false;
            _step = eStep.NET_WAIT;
        }
        else if (Scene_Boot.s_TutoralAfterDownload)
        {
            Scene_Boot.s_TutoralAfterDownload = false;
            BeginAfterTutorial();
        }
        else
        {
            BeginNormally();
        }

        AppManager.Server.SetPopupOff(false);
        return true;
    }

    public override void ExecScene()
    {
        UpdateBlackConnect();
        switch (_step)
        {
            case eStep.NET_CHECK when !AppManager.Instance.IsFade():
                _step = eStep.NET_WAIT;
                WaitFontTimer.Reset();
                ShowAndReStart(_errorMessage);
                break;
            case eStep.BOOT:
                m_LogoAnim.StartAnim();
                AppManager.Audio.PlayBGM(m_BgmClip);
                After(0.5f, () => AppManager.Audio.PlaySE(m_BootClip));
                _step = _bootCount != 0 ? eStep.USER_LOAD_START : eStep.BOOT_WAIT;
                break;
            case >= eStep.BOOT_WAIT and <= eStep.USER_LOGIN_END:
                ExecAccount();
                break;
            case eStep.USER_LOAD_START when SettleLastReport():
                AppManager.GameData.Load_Start();
                ShowWaiting("sys00003");
                _step = eStep.USER_LOAD_END;
                break;
            case eStep.USER_LOAD_END when IsLogoEnd && AppManager.GameData.Load_End() && CheckDeckUnits():
                _step = eStep.TAP_WAIT;
                KeepLanguage();
                AppManager.TwitterAPI.Init();
                AppManager.TwitterAPI.GetTwitterIcon();
                ShowAccountButton();
                OutsidePages.ShowButtons(m_Btn_Pages);
                AppManager.Instance.SetAndroidBackEnable(true);
                CheckAssetBundle();
                CheckTitleOpen();
                ClearStatus();
                ChangeGroup(eGroup.BTN);
                break;
            case eStep.TAP_WAIT:
                CheckUpdateCashCtrl();
                CheckTitleOpen();
                break;
            case >= eStep.DOWNLOAD_START and <= eStep.ASSET_LOAD_END:
                ExecDownload();
                break;
            case eStep.START_GAME when !m_CanvasGroupChange.IsExec():
                StartGame();
                break;
        }
    }

    public void TapStart()
    {
        if (_step != eStep.TAP_WAIT || !m_Btn_Nodes[0].Active)
        {
            return;
        }

        AppManager.Instance.SetAndroidBackEnable(false);
        AppManager.Audio.PlaySE(m_SeClip);
        if (_bootCount == 0 || !AssetBundleSystem.IsComplete())
        {
            LoadAssetBundle();
        }
        else
        {
            _step = eStep.START_GAME;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _canvasGroupNow = LoadGroup;
        foreach (var group in m_CanvasGroupList)
        {
            CanvasGroupChange.Set(group, group == _canvasGroupNow);
        }

        AppManager.Instance.SetAndroidBackEnable(false);
        UpdateBlackConnect();
        EndLoadingMeter();
        m_LogoAnim.Setup();
        AppPlayerPrefs.LoadData();
        m_Text_Version.Text = $"Version:{VersionSystem.GetVersion()}({VersionSystem.GetBuildVersion()})";
        DispUserCode(_bootCount != 0);
        m_AssetLoadBG.Node.Active = false;
    }

    private void BeginNormally()
    {
        ShowWaiting("sys00001");
        if (!AppManager.Server.IsPopupError() && Web.IsReachable(AppConfig.cServerHost))
        {
            _step = eStep.BOOT;
            TellOfLostSettings();
            return;
        }

        AppManager.Server.PushPopupError(AppConfigError.MakeErrorCode("N", 2));
        m_LogoAnim.Node.Active = false;
        m_CharaChange.ChangeIndex(1);
        _errorMessage = ServerTrouble.Describe(AppManager.Server.GetPopupErrorCode());
        _step = eStep.NET_CHECK;
    }

    /// <summary>Without its settings the game doesn't recognise the player, so it explains why.</summary>
    private static void TellOfLostSettings()
    {
        if (AppPlayerPrefs.IsUnreadable)
        {
            AppPlayerPrefs.IsUnreadable = false;
            Tell("mesStart_SettingsUnreadable");
        }
    }

    private static void Tell(string key) =>
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(key));

    /// <summary>After the tutorial, the player only waits here for missing data.</summary>
    private void BeginAfterTutorial()
    {
        // The boot scene has cleared the id, and there is no login here that would set it again.
        AppManager.UserData.m_UserID = AppPlayerPrefs.UserID;
        m_BgChange.ChangeIndex(1);
        foreach (var child in m_BgChange.Node.Children)
        {
            child.Active = false;
        }

        m_LogoAnim.Node.Active = false;
        m_Def_Nodes.Active = false;
        if (AssetBundleSystem.IsComplete())
        {
            _canvasGroupNow.Node.Active = false;
            m_BgChange.Node.Active = false;
            m_FadeSkipFlag = true;
            _step = eStep.START_GAME;
            return;
        }

        AppManager.Audio.PlayBGM(m_BgmClip);
        AppManager.Instance.SetAndroidBackEnable(false);
        SetLoadingSize(AssetBundleSystem.GetNotExistsAssetBundleSize());
        LoadAssetBundle();
        _step = eStep.ASSET_LOAD_START;
    }

    private void StartGame()
    {
        AppManager.Instance.SetAndroidBackEnable(true);
        if (_assetBundleOnly)
        {
            _assetBundleOnly = false;
            _step = eStep.TAP_WAIT;
            CheckTitleOpen();
            m_AssetLoadBG.Stop();
            ChangeGroup(eGroup.BTN);
            return;
        }

        if (_bootCount == 0)
        {
            OncePreload();
        }

        // The loading screen has its own texts.
        ClearStatus();
        _bootCount++;
        _step = eStep.END;
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.BATTLE);
        AppManager.Instance.StartGame();
    }

    /// <summary>Preloads the units' icons, which the home shows everywhere.</summary>
    private static void OncePreload()
    {
        foreach (var unit in M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(u => u.m_DisposeType == DisposeType.DECK))
        {
            AssetBundleSystem.Preload_Single<Sprite>(eCacheType.Global, AppConfig.ASSET_BUNDLE_UNIT, $"unit_{unit.m_UnitID:D6}_icon");
        }
    }

    /// <summary>Stores the profile's language, so that the next start uses it from the beginning.</summary>
    private static void KeepLanguage()
    {
        AppPlayerPrefs.Language = AppManager.Instance.Language;
        AppPlayerPrefs.SaveData();
    }

    /// <summary>For errors that only a restart can fix.</summary>
    private Menu_MessagePopup ShowAndReStart(string message) =>
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, message, ReStart).Get<Menu_MessagePopup>();

    /// <summary>A deck with an unknown unit would break every battle, so the player is told instead.</summary>
    private bool CheckDeckUnits()
    {
        const int checkedPositions = 8;
        const int unitsOnPage = 6;
        var unknown =
            from slot in Enumerable.Range(0, AppManager.UserData.GetDeckSlotNum())
            from entry in AppManager.UserData.GetDeckSlot(slot).m_UnitID.Take(checkedPositions).Select((unit, position) => (unit, position))
            where entry.unit != 0 && !M_UNIT_PARAM_DICT.Instance.IsID(entry.unit)
            select $"{RecordContext.Localized("デッキ", "Deck")}[{slot}] No[{entry.position}] Unit[{entry.unit}]";
        var pages = unknown.Chunk(unitsOnPage).Select(units => M_MESSAGE_MULTI_DICT.GetText("mesStart_DeckUnknown", string.Join('\n', units))).ToList();
        if (pages.Count == 0)
        {
            return true;
        }

        Log.Error($"The player's decks hold units that no table has:\n{string.Join('\n', unknown)}");
        _step = eStep.NET_WAIT;
        var notice = ShowAndReStart(pages[0]);
        foreach (var page in pages.Skip(1))
        {
            notice.AddMessage(page);
        }

        return false;
    }
}
