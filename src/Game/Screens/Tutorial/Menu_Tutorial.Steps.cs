using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The steps, in their order.</content>
public sealed partial class Menu_Tutorial
{
    /// <summary>Seconds for which improved values stay visible.</summary>
    private const float LevelUpWaitTime = 2;

    /// <summary>Seconds in which the player can at least try out the explanations of a unit's values.</summary>
    private const float CheckStatusWaitTime = 3;

    public enum eStep
    {
        NONE = 0,
        DECK_FADE_IN = 1,
        DECK_MESS = 2,
        DECK_NAVI = 3,
        BATTLE1_FADE_IN = 4,
        BATTLE1_MESS = 5,
        BATTLE1_TAB = 6,
        BATTLE1_BTN = 7,
        CAPUSEL_FADE_IN = 8,
        CAPUSEL_NAVI = 10,
        CAPUSEL_OPEN = 11,
        CAPUSEL_REWARD = 12,
        CAPUSEL_MESS_02 = 13,
        CAPUSEL_TAB = 14,
        STEPUP_FADE_IN = 15,
        STEPUP_CHAR = 17,
        STEPUP_CHAR2 = 18,
        STEPUP_CHAR_OPEN_WAIT = 19,
        STEPUP_LEVEL = 21,
        STEPUP_OK = 22,
        STEPUP_DEMO = 23,
        STEPUP_DEMO_WAIT = 24,
        STEPUP_MESS_03 = 25,
        STEPUP_CLOSE = 26,
        BATTLE3_FADE_IN = 27,
        BATTLE3_MESS = 28,
        BATTLE3_TAB = 29,
        BATTLE3_BTN = 30,
        SKILLUP_FADE_IN = 31,
        SKILLUP_MESS_01 = 32,
        SKILLUP_TAB = 33,
        SKILLUP_MESS_02 = 34,
        SKILLUP_REWARD_REQEST = 35,
        SKILLUP_REWARD = 36,
        SKILLUP_REWARD_TAPEND = 37,
        SKILLUP_REWARD_END = 38,
        SKILLUP_CHARA_SELECT = 40,
        SKILLUP_GROWTH_SELECT = 41,
        SKILLUP_CHAR_OPEN_WAIT = 42,
        SKILLUP_SKILL_SELECT = 44,
        SKILLUP_OK = 45,
        SKILLUP_DEMO = 46,
        SKILLUP_DEMO_WAIT = 47,
        SKILLUP_MESS_05 = 48,
        SKILLUP_CLOSE = 49,
        CLASSUP_MESS_01 = 50,
        CLASSUP_REWARD_REQEST = 51,
        CLASSUP_REWARD = 52,
        CLASSUP_REWARD_TAPEND = 53,
        CLASSUP_REWARD_END = 54,
        CLASSUP_CLASS_SELECT = 55,
        CLASSUP_OK = 56,
        CLASSUP_DEMO = 57,
        CLASSUP_DEMO_WAIT = 58,
        CLASSUP_MESS_02 = 59,
        CLASSUP_CLOSE = 60,
        CHECKSTATUS_MESS_01 = 61,
        CHECKSTATUS_WAIT = 63,
        CHECKSTATUS_MESS_02 = 64,
        CHECKSTATUS_END = 65,
        FINISH_FADE_IN = 66,
        FINISH_MESS_01 = 67,
        FINISH_MESS_02 = 68,
        END = 69,
    }

    private Node Windows => _commonObject.m_PopNode;

    private bool IsWindowOpen => Windows.Children.Count > 0;

    private Menu_Profile_UnitWindow? UnitWindow => Windows.FindBelow<Menu_Profile_UnitWindow>();

    private Battle_ResultRewardWindow? RewardWindow => Windows.FindBelow<Battle_ResultRewardWindow>();

    private Dictionary<eStep, TutorialStep> MakeSteps() => new()
    {
        [eStep.DECK_FADE_IN] = FadeIn(Scene_MenuCube.eMenu.TEAM, IsDeckThere),
        [eStep.DECK_MESS] = Say("mesTutorial_000", () => _menuTeam.GetListUnitTeam(0)?.Node),
        [eStep.DECK_NAVI] = new() { Enter = StartSwap, IsDone = IsSwapped, Leave = EndSwap },

        [eStep.BATTLE1_FADE_IN] = FadeIn(Scene_MenuCube.eMenu.TEAM),
        [eStep.BATTLE1_MESS] = Say("mesTutorial_020"),
        [eStep.BATTLE1_TAB] = Tab(Scene_MenuCube.eMenu.BATTLE),
        [eStep.BATTLE1_BTN] = StartBattle(),

        [eStep.CAPUSEL_FADE_IN] = FadeIn(Scene_MenuCube.eMenu.BATTLE),
        [eStep.CAPUSEL_NAVI] = new()
        {
            Say = "mesTutorial_170",
            Touch = FirstCapsule,
            IsDone = () => Windows.FindBelow<Menu_CapsuleOpenWindow>()?.IsOpenEnd() == true,
        },
        [eStep.CAPUSEL_OPEN] = new()
        {
            Touch = () => Windows.FindBelow<Menu_CapsuleOpenWindow>()?.m_Btn_Star.Node,
            IsDone = () => Windows.FindBelow<Event_Treasure_Capsule>() is not null,
            Leave = () => Advance(eTutorial.CAPUSEL, eTutorial.STEPUP),
            HasNoSkip = true,
        },
        [eStep.CAPUSEL_REWARD] = new() { Enter = AllowAll, IsDone = () => !IsWindowOpen, HasNoVeil = true, HasNoSkip = true },
        [eStep.CAPUSEL_MESS_02] = Say("mesTutorial_175"),
        [eStep.CAPUSEL_TAB] = Tab(Scene_MenuCube.eMenu.TEAM),

        [eStep.STEPUP_FADE_IN] = FadeIn(Scene_MenuCube.eMenu.TEAM, IsDeckThere),
        [eStep.STEPUP_CHAR] = ChooseUnit("mesTutorial_180", unit => unit.CheckStepPtnLevel(AppManager.UserData)),
        [eStep.STEPUP_CHAR2] = OpenGrowth(),
        [eStep.STEPUP_CHAR_OPEN_WAIT] = WaitForUnit(),
        [eStep.STEPUP_LEVEL] = ChooseWay(Menu_Profile_UnitWindow.eStepType.LEVEL_UP, "mesTutorial_184"),
        [eStep.STEPUP_OK] = Grow(eTutorial.STEPUP, eTutorial.BATTLE_3),
        [eStep.STEPUP_DEMO] = WatchGrowth(),
        [eStep.STEPUP_DEMO_WAIT] = Rest(LevelUpWaitTime),
        [eStep.STEPUP_MESS_03] = Say("mesTutorial_186"),
        [eStep.STEPUP_CLOSE] = LeaveGrowthPage(closesAll: true),

        [eStep.BATTLE3_FADE_IN] = FadeIn(Scene_MenuCube.eMenu.TEAM, () => !IsWindowOpen),
        [eStep.BATTLE3_MESS] = Say("mesTutorial_190"),
        [eStep.BATTLE3_TAB] = Tab(Scene_MenuCube.eMenu.BATTLE),
        [eStep.BATTLE3_BTN] = StartBattle(),

        [eStep.SKILLUP_FADE_IN] = FadeIn(Scene_MenuCube.eMenu.BATTLE),
        [eStep.SKILLUP_MESS_01] = Say("mesTutorial_300"),
        [eStep.SKILLUP_TAB] = Tab(Scene_MenuCube.eMenu.TEAM),
        [eStep.SKILLUP_MESS_02] = Say("mesTutorial_310"),
        [eStep.SKILLUP_REWARD_REQEST] = AskForReward(eTutorial.SKILLUP),
        [eStep.SKILLUP_REWARD] = ShowReward(),
        [eStep.SKILLUP_REWARD_TAPEND] = ReadReward(),
        [eStep.SKILLUP_REWARD_END] = CloseReward(),
        [eStep.SKILLUP_CHARA_SELECT] = ChooseUnit("mesTutorial_320", unit => unit.CheckStepPtnSkill(AppManager.UserData)),
        [eStep.SKILLUP_GROWTH_SELECT] = OpenGrowth(),
        [eStep.SKILLUP_CHAR_OPEN_WAIT] = WaitForUnit(),
        [eStep.SKILLUP_SKILL_SELECT] = ChooseWay(Menu_Profile_UnitWindow.eStepType.SKILL_UP, "mesTutorial_330"),
        [eStep.SKILLUP_OK] = Grow(eTutorial.SKILLUP, eTutorial.CLASSUP_REWARD),
        [eStep.SKILLUP_DEMO] = WatchGrowth(),
        [eStep.SKILLUP_DEMO_WAIT] = Rest(LevelUpWaitTime),
        [eStep.SKILLUP_MESS_05] = Say("mesTutorial_340"),
        [eStep.SKILLUP_CLOSE] = LeaveGrowthPage(closesAll: false),

        [eStep.CLASSUP_MESS_01] = Say("mesTutorial_350", face: Scene_MenuCube.eMenu.TEAM, enter: OpenUnitAgain),
        [eStep.CLASSUP_REWARD_REQEST] = AskForReward(eTutorial.CLASSUP),
        [eStep.CLASSUP_REWARD] = ShowReward(),
        [eStep.CLASSUP_REWARD_TAPEND] = ReadReward(),
        [eStep.CLASSUP_REWARD_END] = CloseReward(),
        [eStep.CLASSUP_CLASS_SELECT] = ChooseWay(Menu_Profile_UnitWindow.eStepType.LIMIT_UP),
        [eStep.CLASSUP_OK] = Grow(eTutorial.CLASSUP, eTutorial.CLASSUP_END),
        [eStep.CLASSUP_DEMO] = WatchGrowth(),
        [eStep.CLASSUP_DEMO_WAIT] = Rest(LevelUpWaitTime),
        [eStep.CLASSUP_MESS_02] = Say("mesTutorial_360"),
        [eStep.CLASSUP_CLOSE] = LeaveGrowthPage(closesAll: false),

        [eStep.CHECKSTATUS_MESS_01] = Say("mesTutorial_365", () => UnitWindow?.m_Status.Node, enter: ShowValues),
        [eStep.CHECKSTATUS_WAIT] = new()
        {
            Say = "mesTutorial_366",
            Touch = FirstValue,
            IsDone = HasReadValue,
        },
        [eStep.CHECKSTATUS_MESS_02] = Say("mesTutorial_370"),
        [eStep.CHECKSTATUS_END] = new() { Enter = FinishAsTaught, HasNoSkip = true },

        [eStep.FINISH_FADE_IN] = FadeIn(Scene_MenuCube.eMenu.BATTLE, hasNoSkip: true),
        [eStep.FINISH_MESS_01] = Say("mesTutorial_228", enter: () => CountAsSeen(EMessageType.eStory001), hasNoSkip: true),
        [eStep.FINISH_MESS_02] = Say("mesTutorial_230", hasNoSkip: true),
    };

    private static TutorialStep Say(
        string keys, Func<Node?>? look = null, Scene_MenuCube.eMenu? face = null, Action? enter = null, bool hasNoSkip = false) =>
        new() { Say = keys, Look = look, Face = face, Enter = enter, HasNoSkip = hasNoSkip };

    /// <summary>Waits until a face is visible.</summary>
    /// <param name="until">A further condition, for faces that take longer to complete.</param>
    private static TutorialStep FadeIn(Scene_MenuCube.eMenu face, Func<bool>? until = null, bool hasNoSkip = false) => new()
    {
        Face = face,
        IsDone = () => Home.IsStepExec && until?.Invoke() != false,
        HasNoSkip = hasNoSkip,
    };

    private static TutorialStep Tab(Scene_MenuCube.eMenu face) => new()
    {
        Touch = () => Home.Cube.m_MenuTab[(int)face].Parent!,
        IsDone = () => Home.GetCurrentMenu() == face,
    };

    /// <summary>The battle leaves this scene, so this step never ends.</summary>
    private TutorialStep StartBattle() => new()
    {
        Touch = () => Home.Node.FindDeep("Btn_Arena"),
        IsDone = () =>
        {
            if (AppManager.Instance.IsFade())
            {
                _commonObject.EndCommon();
                Enabled = false;
            }

            return false;
        },
    };

    /// <param name="can">Shows the first unit for which the player can pay this, or else the first card.</param>
    private TutorialStep ChooseUnit(string say, Func<UNIT_INFO, bool> can) => new()
    {
        Face = Scene_MenuCube.eMenu.TEAM,
        Say = say,
        Touch = () => FirstThatCan(can)?.m_EventObject,
        IsDone = _menuTeam.IsActive_ChangeUnit,
    };

    private TutorialStep OpenGrowth() => new() { Touch = () => _menuTeam.m_FocusUnit.Node.FindDeep("Btn_Growth"), IsDone = () => IsWindowOpen };

    private TutorialStep WaitForUnit() => new() { IsDone = () => UnitWindow?.IsOpenEnd() == true };

    /// <summary>Opens the unit's window again if the player has restarted the game in the middle of the lesson.</summary>
    private TutorialStep ChooseWay(Menu_Profile_UnitWindow.eStepType way, string say = "") => new()
    {
        Say = say,
        Look = say.Length > 0 ? () => WayOf(way)?.Node : null,
        Enter = OpenUnitAgain,
        Touch = () => WayOf(way)?.m_Button.Node,
        IsDone = () => UnitWindow?.GetCurrentMode() == Menu_Profile_UnitWindow.eMode.STEP,
    };

    private TutorialStep Grow(eTutorial from, eTutorial to) => new()
    {
        Touch = () => UnitWindow?.m_Growth?.m_Btn_Ok.Node,
        IsDone = () => UnitWindow?.GetCurrentDemo() is not (null or Menu_Profile_UnitWindow_Step.eDemo.NON),
        Leave = () => Advance(from, to),
    };

    /// <summary>A tap where the button was hurries it.</summary>
    private TutorialStep WatchGrowth() => new()
    {
        Enter = () => _commonObject.SetEventMask_Rect(_lastTouched.Place, _lastTouched.Size),
        IsDone = () => UnitWindow?.GetCurrentDemo() is null or Menu_Profile_UnitWindow_Step.eDemo.END,
        HasNoVeil = true,
        HasNoSkip = true,
    };

    private TutorialStep Rest(float seconds) => new() { IsDone = () => _timer > seconds, HasNoVeil = true };

    private TutorialStep LeaveGrowthPage(bool closesAll) => new()
    {
        Touch = () => UnitWindow?.m_Growth?.Node.FindDeep("Btn_Back"),
        IsDone = () => UnitWindow?.GetCurrentMode() != Menu_Profile_UnitWindow.eMode.STEP,
        Leave = closesAll ? Home.PopupNode_CloseAll : null,
    };

    private TutorialStep AskForReward(eTutorial stage) => new()
    {
        Enter = () => RequestReward(stage),
        IsDone = () => true,
        HasNoSkip = true,
    };

    private TutorialStep ShowReward() => new() { IsDone = () => RewardWindow is not null, HasNoSkip = true };

    private TutorialStep ReadReward() => new()
    {
        Enter = AllowAll,
        IsDone = () => RewardWindow?.IsTapEnd != false,
        HasNoVeil = true,
        HasNoSkip = true,
    };

    private TutorialStep CloseReward() => new() { IsDone = () => RewardWindow is null, HasNoSkip = true };

    private Menu_Profile_UnitWindow_LvUp? WayOf(Menu_Profile_UnitWindow.eStepType way) =>
        UnitWindow is { } window ? Array.Find(window.m_MenuLvUpWindow, panel => panel._type == way) : null;

    private void AllowAll() => _commonObject.SetEventMask_Rect(default, new System.Numerics.Vector2(40, 40));

    /// <summary>The team face creates its cards over several frames.</summary>
    private bool IsDeckThere() => _menuTeam.GetDeckUnitTeam(0)?.m_UnitInfo is not null;

    private Node? FirstValue() => UnitWindow?.m_Status.Node.AllBelow<Menu_Profile_UnitStatus>()
        .FirstOrDefault(row => row.Node.ActiveInTree && row.m_Value.IsAlive())?.Node;

    /// <summary>Whether the player closes an explanation.</summary>
    private bool HasReadValue()
    {
        _hasOpenedHelp |= AppManager.GetHelpWindow.Active;
        return _hasOpenedHelp && _timer > CheckStatusWaitTime && AppManager.Input.IsStart;
    }

    private Menu_Team_Unit? FirstThatCan(Func<UNIT_INFO, bool> can) => Enumerable.Range(0, User.GetDeckNum())
        .Select(_menuTeam.GetDeckUnitTeam)
        .FirstOrDefault(card => card?.m_UnitInfo is { } unit && can(unit), _menuTeam.GetDeckUnitTeam(0));

    private static Node? FirstCapsule() =>
        Array.Find(Home.Node.GetBelow<Menu_Battle>().m_TreasureCapsules, capsule => capsule.m_Held.Active)?.Node;

    private void OpenUnitAgain()
    {
        if (!IsWindowOpen)
        {
            _menuTeam.OpenTutorialUnit();
        }
    }

    private void ShowValues()
    {
        OpenUnitAgain();
        Windows.GetBelow<Menu_Profile_UnitWindow>().m_Tabs.Show(Menu_Profile_UnitWindow.StatusTab);
    }

    /// <summary>Repeats the server's change of the stage, which its response doesn't contain.</summary>
    private static void Advance(eTutorial from, eTutorial to)
    {
        if (Stage == from)
        {
            User.m_T_USER_PROFILE.m_TutorialFlag = (int)to;
        }
    }

    private void RequestReward(eTutorial stage)
    {
        var call = new TUTORIAL_REWARD_TASK(User, "UserProfile");
        call.SetParam(AppConfigParam.MODE, nameof(T_USER_PROFILE.m_TutorialFlag));
        call.SetParam(AppConfigParam.ID, $"{stage:D}");
        AppManager.Server.Ask(this, call, answer =>
        {
            Home.RefreshAll();
            Home.PopupCreate<Battle_ResultRewardWindow>().SetupAll(answer.m_RewardList, "mesBattle_Rewards_Title");
        });
    }
}
