using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A new player's first steps at home, with a guide: each step highlights something and waits until it is done. The server stores the
/// progress, so players who close the game continue where they were.
/// </summary>
public sealed partial class Menu_Tutorial : Component, IHoldsPlayer
{
    /// <summary>Whether the lessons were finished or skipped; the home is reloaded once the server has saved that.</summary>
    private bool _isSkipConfirmed;

    private Menu_TutorialCommon _commonObject;
    private Menu_Team _menuTeam;
    private Dictionary<eStep, TutorialStep> _steps;

    /// <summary>Whether the next step is due, as soon as the guide has disappeared.</summary>
    private bool _isNextDue;

    private Node? _touched;
    private ShownPlace _lastTouched;
    private Node? _messageObject;
    private float _timer;

    /// <summary>Whether the player has opened an explanation.</summary>
    private bool _hasOpenedHelp;

    public eStep m_Step { get; private set; }

    private static Scene_MenuCube Home => Scene_MenuCube.Instance;

    private static T_USER_DATA User => AppManager.UserData;

    private static eTutorial Stage => (eTutorial)User.m_T_USER_PROFILE.m_TutorialFlag;

    private eStep Next => Enum.GetValues<eStep>().First(step => step > m_Step);

    private Event_Battle_Guide Guide => _commonObject.m_EventGuide;

    public void Setup(Menu_Team team)
    {
        Enabled = true;
        _menuTeam = team;
        _commonObject = Node.Get<Menu_TutorialCommon>();
        _commonObject.Setup();
        AppManager.Instance.SetAndroidBackEnable(false);
    }

    protected override void OnStart()
    {
        _steps = MakeSteps();
        _commonObject.StartCommon(ClickSkip);
        SetStep(FirstStep(Stage));
    }

    protected override void OnStep()
    {
        if (_isSkipConfirmed)
        {
            ReloadWhenSaved();
        }
        else if (!_isNextDue)
        {
            RunStep();
        }
        else if (Guide.IsEnd)
        {
            _isNextDue = false;
            SetStep(Next);
        }
    }

    /// <summary>The step at which to continue. Stages without one end the lessons.</summary>
    private static eStep FirstStep(eTutorial stage) => stage switch
    {
        eTutorial.START or eTutorial.DECK => eStep.DECK_FADE_IN,
        eTutorial.BATTLE_1 => eStep.BATTLE1_FADE_IN,
        eTutorial.CAPUSEL => eStep.CAPUSEL_FADE_IN,
        eTutorial.STEPUP => eStep.STEPUP_FADE_IN,
        eTutorial.BATTLE_3 => eStep.BATTLE3_FADE_IN,
        eTutorial.SKILLUP_REWARD => eStep.SKILLUP_FADE_IN,
        eTutorial.SKILLUP => eStep.SKILLUP_CHARA_SELECT,
        eTutorial.CLASSUP_REWARD => eStep.CLASSUP_MESS_01,
        eTutorial.CLASSUP => eStep.CLASSUP_CLASS_SELECT,
        eTutorial.CLASSUP_END => eStep.CHECKSTATUS_MESS_01,
        eTutorial.FINISH => eStep.FINISH_FADE_IN,
        _ => eStep.END,
    };

    private void SetStep(eStep next)
    {
        if (_steps.TryGetValue(m_Step, out var last))
        {
            last.Leave?.Invoke();
        }

        m_Step = next;
        _timer = 0;
        _touched = null;
        Tell(next);
        if (next == eStep.END)
        {
            End();
            return;
        }

        var step = _steps[next];
        _commonObject.SetEventMask_All();
        _commonObject.SetBlackMask(!step.HasNoVeil);
        Guide.m_SkipBtnMenuCube.Active = !step.HasNoSkip;
        if (step.Face is { } face && Home.GetCurrentMenu() != face)
        {
            Home.SetupMenuTab(face);
        }

        step.Enter?.Invoke();
        if (step.Say.Length > 0)
        {
            Show(step);
            if (step.IsDone is null)
            {
                _commonObject.PlayMessage(step.Say);
            }
        }
    }

    private void RunStep()
    {
        var step = _steps[m_Step];
        _timer += Time.Delta;
        if (step.IsDone?.Invoke() ?? !_commonObject.IsDispMessage())
        {
            EndStep();
        }
        else if (Enabled)
        {
            Show(step);
        }
    }

    private void EndStep()
    {
        _commonObject.SetEventMask_All();
        if (!Guide.IsEnd)
        {
            Guide.Close();
        }

        // The player should see what has begun, such as a unit's growth, from its first moment.
        if (_steps.TryGetValue(Next, out var next) && next.HasNoVeil)
        {
            _commonObject.SetBlackMask(false);
        }

        _isNextDue = true;
    }

    /// <summary>Highlights the step's subject, following its movements, and allows taps on it if the step asks for one.</summary>
    private void Show(TutorialStep step)
    {
        if ((step.Touch ?? step.Look) is not { } find)
        {
            return;
        }

        if (!_touched.IsAlive() || !_touched.ActiveInTree)
        {
            _touched = find();
        }

        if (ShownPlace.Of(_touched) is not { } shown)
        {
            return;
        }

        _commonObject.SetBlackMask_Layer(ShownPlace.Of(step.Look?.Invoke()) ?? shown);
        if (step.Touch is null)
        {
            return;
        }

        _lastTouched = shown;
        _commonObject.SetEventMask_Rect(shown.Place, shown.Size);
        if (!Guide.IsEnd)
        {
            Guide.SetTouchPoint(shown.Place);
        }
        else if (step.Say.Length > 0)
        {
            Guide.PlayTouch(step.Say, shown.Place);
        }
        else
        {
            Guide.PlayTap(shown.Place);
        }
    }

    private static void Tell(eStep step)
    {
        if (step == eStep.DECK_FADE_IN)
        {
            Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TUTORIAL_BEGIN);
        }

        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TUTORIAL_STEP, ("id", (int)step), ("name", step.ToString()));
        if (step == eStep.CHECKSTATUS_END)
        {
            Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TUTORIAL_CLEAR, ("id", 0));
        }
    }

    private void ClickSkip()
    {
        if (!_messageObject.IsAlive())
        {
            _messageObject = AppManager.Instance.PopupMessage(
                Menu_MessagePopup.eMode.GIVE_UP, M_MESSAGE_MULTI_DICT.GetText("mesTutorial_Skip_200"), ConfirmSkip);
            _messageObject.Get<Menu_MessagePopup>().SetCaptions("btnTutorial_Skip", "btnCom_GoOn");
        }
    }

    private void ConfirmSkip()
    {
        Finish();
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TUTORIAL_SKIP);
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TUTORIAL_CLEAR, ("id", 1));
    }

    private void FinishAsTaught()
    {
        CountAsSeen(EMessageType.eTeam001, EMessageType.eChara001);
        Finish();
    }

    /// <summary>Hints that would repeat what the lessons have said.</summary>
    private static void CountAsSeen(params EMessageType[] hints)
    {
        foreach (var hint in hints)
        {
            User.SendOneshotTutorialFlag((int)hint);
        }
    }

    private void Finish()
    {
        _isSkipConfirmed = true;
        _commonObject.SetEventMask_All();
        User.SendTutorialFlag((int)eTutorial.FINISH);
    }

    private void ReloadWhenSaved()
    {
        if (User.IsLastTask_StateOK && !AppManager.Instance.IsFade())
        {
            _commonObject.EndCommon();
            Enabled = false;
            AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: true);
        }
    }

    /// <summary>Ends the lessons and releases the home.</summary>
    private void End()
    {
        _commonObject.Leave();

        // From an unknown stage, the server only accepts the end after this one.
        User.SendTutorialFlag((int)eTutorial.FINISH);
        User.SendTutorialFlag((int)eTutorial.END);
        Home.SetupAfter(check: false);

        // The story opens after the windows that greet a new player. A guest may have to download newer pictures first.
        const string story = "Tab:" + nameof(Scene_MenuCube.eMenu.STORY);
        if (AssetBundleSystem.IsComplete())
        {
            Home.Queue_Push(story);
        }
        else
        {
            Scene_MenuCube.SetBootQueue_Push(story);
        }

        AppManager.Instance.SetAndroidBackEnable(true);
    }
}
