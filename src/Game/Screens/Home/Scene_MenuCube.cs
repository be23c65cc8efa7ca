using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>
/// The home: five faces on a cube that turns, the header above them and the tabs below. All its windows open through its queue of jumps,
/// and battles and stories start from here.
/// </summary>
public sealed partial class Scene_MenuCube : SingletonSceneBase<Scene_MenuCube>
{
    /// <summary>Effects that players can switch on in the options.</summary>
    public Component[] m_PostEffects = [];

    /// <summary>The same for the windows, which have it only while one shows the result of a draw.</summary>
    public Component m_DrawEffect;

    /// <summary>The visitor on the battle face.</summary>
    public Menu_HisoUFO m_HisoUFO;

    /// <summary>Open the pages for players of a trial version.</summary>
    public Node[] m_Btn_Forum = [];

    private static bool _bootOption;

    private HomeHeader _header;
    private SERVER_TASK_MENU? _task;
    private int _setup;

    public enum eMenu
    {
        TEAM = 0,
        BATTLE = 1,
        STORY = 2,
        GACHA = 3,
        SHOP = 4,
        NUM = 5,
    }

    private bool IsWindowOpen =>
        m_PopupNode.Children.Count > 0 || AppManager.GetPopupNode.FindBelow<Menu_PopupWindowBase>() is not null;

    /// <summary>Whether the player sees this face with no window above it.</summary>
    public bool IsMenuTab(eMenu face) => GetCurrentMenu() == face && !IsWindowOpen;

    public override bool InitScene()
    {
        if (!base.InitScene() || !AppManager.Server.IsTaskEnd())
        {
            return false;
        }

        if (_task is null)
        {
            _task = new SERVER_TASK_MENU();
            _task.RequestTimeBonusList();
            return false;
        }

        switch (_setup)
        {
            case 0:
                SetPostEffect(AppPlayerPrefs.Data.m_Option_PostEffect);
                OutsidePages.ShowButtons(m_Btn_Forum, OutsidePages.Questionnaire);
                foreach (var face in Cube.Faces)
                {
                    face.Setup();
                }

                ToastFriend |= AppPlayerPrefs.CheckToastData() > 0;
                _setup = 1;
                return false;
            case 1 when !AssetBundleSystem.IsBusy():
                if (AppManager.UserData.m_T_USER_PROFILE.m_TutorialFlag != 0)
                {
                    PopupCreate<Menu_Tutorial>().Setup(GetMenuTeam());
                }
                else
                {
                    AppManager.Instance.SetAndroidBackEnable(true);
                    SetupAfter(check: true);
                }

                _setup = 2;
                return false;
            case 2 when !AssetBundleSystem.IsBusy():
                UpdateUserInfo();
                Cube.ShowFace();
                CallVisitor();
                if (_bootOption)
                {
                    _bootOption = false;
                    PopOptionWindow();
                }
                else
                {
                    Queue_Exec();
                }

                return true;
            default:
                return false;
        }
    }

    public override void ExecScene()
    {
        if (AppManager.Instance.IsFade() || CheckUpdateCashCtrl())
        {
            return;
        }

        ExecToasts();
        switch (_menuDrag)
        {
            case eMenuDrag.NONE:
                ExecIdle();
                break;
            case eMenuDrag.EXEC:
                ExecSwipe();
                break;
            case eMenuDrag.CHANGE:
                ExecTurn();
                break;
            case eMenuDrag.OBJECT:
                ExecDragObject();
                break;
            case eMenuDrag.UNIT_LIST when !AppManager.Input.IsOn:
                _menuDrag = eMenuDrag.NONE;
                break;
        }
    }

    /// <summary>
    /// Only the bare home leads to the title. The key does nothing while something moves or a window without its own handler is open.
    /// </summary>
    public override bool AndroidBack()
    {
        if (IsWindowOpen || !IsClickMode || _queue.Count > 0)
        {
            return false;
        }

        ClickTitle();
        return true;
    }

    public void ClickTitle()
    {
        // Of two buttons pressed at once the first one counts, and it has said where to return.
        if (AppManager.Instance.IsFade())
        {
            return;
        }

        SetBootMenu(eMenu.TEAM);
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.LoginTitle), loadingInfo: true);
    }

    /// <summary>Call before the home reloads in another language: the player returns to the options.</summary>
    public void ReloadOption()
    {
        PushBootMenu("");
        _bootOption = true;
    }

    public void SetPostEffect(bool on)
    {
        foreach (var effect in m_PostEffects)
        {
            effect.Enabled = on;
        }
    }

    /// <summary>Queues the windows that the player sees after coming home, one after the other.</summary>
    /// <param name="check">False at the end of the tutorial, when the rest of the game may still have to be downloaded.</param>
    public void SetupAfter(bool check)
    {
        if (!check && !AssetBundleSystem.IsComplete())
        {
            const float slowly = 2;
            Scene_Boot.s_TutoralAfterDownload = true;
            AppManager.Instance.LoadLevel(nameof(AppManager.eScene.Boot), slowly, loadingInfo: false);
            return;
        }

        var user = AppManager.UserData;
        if ((!check || m_PopupNode.Children.Count == 0)
            && HomeHeader.IsNews(NEWS_FLAG_LOGIN_BONUS, NEWS_FLAG_LOGIN_PROMOTION, NEWS_FLAG_LOGIN_START_DASH))
        {
            Queue_Push("Pop:LoginBonus");
        }

        if (AppPlayerPrefs.Data.m_UnseenRank.Length > 0)
        {
            Queue_Push("Pop:UnseenRank");
        }

        if (user.m_T_ARENA_RANK.m_RankingRewardFlag != 0)
        {
            Queue_Push("Pop:RankingResult");
        }

        if (AppPlayerPrefs.Data.m_UnseenDraw.Length > 0)
        {
            Queue_Push("Pop:UnseenCapsules");
        }

        if (user.IsNewsFlag(NEWS_FLAG_HIGH_TOUCH_POP))
        {
            Queue_Push("Pop:HighTouch");
        }

        if (user.IsNewsFlag(NEWS_FLAG_INFOMATION))
        {
            user.SendNewsFlag(NEWS_FLAG_INFOMATION, on: false);
            Queue_Push("Pop:Information");
        }

        const int aFewVictories = 2;
        if (user.GetBattleData(eBattleType.ARENA).m_WinningStreak > aFewVictories)
        {
            RequestStoreReview.Request(RequestStoreReview.eCheckType.ARENA_BATTLE_CONTINUOUS);
        }

        Menu_Profile_UnitWindow.ResetCurrentTab();
    }

    /// <summary>Call when the player's item counts or news have changed.</summary>
    public void UpdateUserInfo()
    {
        _header.UpdateUserInfo();
        GetMenuTeam().UpdateUserInfo();
    }

    public void UpdateMenuBatch() => _header.UpdateMenuBatch();

    /// <summary>Shows or hides all badges with a tag.</summary>
    public int TagFind_SetActive(string tag, bool on) => _header.TagFind_SetActive(tag, on);

    public Node? TagFind_GetActive(string tag) => _header.TagFind_GetActive(tag);

    public override void RefreshAll()
    {
        UpdateUserInfo();
        foreach (var window in Windows)
        {
            window.RefreshParameters();
        }

        RefreshUnit(reload: true);
        RefreshBattleFace();
    }

    public Menu_HisoUFO GetHisoUFO() => m_HisoUFO;

    protected override void OnCreate()
    {
        base.OnCreate();
        Cube = Node.Get<HomeCube>();
        _header = Node.Get<HomeHeader>();
        SetupMenuTab(_bootMenu);
        _queue = _bootQueue;
        _isBackInWindow = _queue.Count > 0;
        ClrBootMenu();
        ScreenCalls.ShowUnit = ShowUnit;
        ScreenCalls.GoInMenu = Queue_Message;
        ScreenCalls.SearchItem = PopItemSearch;
        SERVER_TASK_MENU.TimeBonusArrived = m_HisoUFO.SetTimeBonus;
    }

    protected override void OnDestroy()
    {
        ScreenCalls.ShowUnit = null;
        ScreenCalls.GoInMenu = null;
        ScreenCalls.SearchItem = null;
        SERVER_TASK_MENU.TimeBonusArrived = null;
        if (_toastContent.IsAlive())
        {
            _toastContent.PutOff();
        }

        StopIcons();
        base.OnDestroy();
    }

    protected override void OnStart()
    {
        base.OnStart();
        AwaitNews();
        SetPostEffect(false);

        // The last time may have been yesterday: a story was told over four in the morning.
        var known = AppManager.UserData.m_T_USER_LOGIN.m_LastLoginDatetime;
        if (AppManager.GameData.UserData_Dirty || AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_DAY, known))
        {
            AppManager.UserData.LoadUserData();
            AppManager.GameData.UserData_Dirty = false;
        }

        UnseenRewards.Recall(this);
        AppManager.GameData.MasterData_Dirty = true;
        AppManager.Instance.Tips_PopMessage();
        AppManager.Resource.ReadAhead(nameof(Menu_FriendWindow));
    }
}
