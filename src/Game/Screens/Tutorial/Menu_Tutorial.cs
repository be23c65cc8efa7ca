using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A new player's first steps at home, by the hand of a teacher: one thing after the other lights up and waits until it is done. How far the
/// player is stands on the server, so whoever closes the game goes on there.
/// </summary>
public sealed partial class Menu_Tutorial : Component, IHoldsPlayer
{
    /// <summary>Everything of the player's is on the server by then; the home begins anew with the last words.</summary>
    private bool m_messageYes;

    private Menu_TutorialCommon m_CommonObject;
    private Menu_Team m_MenuTeam;
    private Dictionary<eStep, TutorialStep> _steps;

    /// <summary>The next step waits until the teacher has gone.</summary>
    private bool m_bNextFlag;

    private Node _touched;
    private Node m_messageObj;
    private float m_Timer;

    public eStep m_Step { get; private set; }

    private static Scene_MenuCube Home => Scene_MenuCube.Instance;

    private static T_USER_DATA User => AppManager.UserData;

    private static eTutorial Stage => (eTutorial)User.m_T_USER_PROFILE.m_TutorialFlag;

    private Event_Battle_Guide Guide => m_CommonObject.m_EventGuide;

    public void Setup(Menu_Team team)
    {
        Enabled = true;
        m_MenuTeam = team;
        m_CommonObject = Node.Get<Menu_TutorialCommon>();
        m_CommonObject.Setup();
        AppManager.Instance.SetAndroidBackEnable(false);
    }

    protected override void OnStart()
    {
        _steps = MakeSteps();
        m_CommonObject.StartCommon(Click_Skip);
        Step_Set(FirstStep(Stage));
    }

    protected override void OnStep()
    {
        if (m_messageYes)
        {
            ReloadWhenSaved();
        }
        else if (!m_bNextFlag)
        {
            Step_Exec();
        }
        else if (Guide.IsEnd)
        {
            m_bNextFlag = false;
            Step_Set(m_Step + 1);
        }
    }

    /// <summary>Where to go on; a stage that no step belongs to ends the lessons, and the home is free.</summary>
    private static eStep FirstStep(eTutorial stage) => stage switch
    {
        eTutorial.START or eTutorial.DECK => eStep.DECK_FADE_IN,
        eTutorial.BATTLE_1 => eStep.BATTLE1_FADE_IN,
        eTutorial.CAPUSEL => eStep.CAPUSEL_FADE_IN,
        eTutorial.STEPUP => eStep.STEPUP_FADE_IN,
        eTutorial.BATTLE_3 => eStep.BATTLE3_FADE_IN,
        eTutorial.SKILLUP_REWARD => eStep.SKILLUP_FADE_IN,
        eTutorial.SKILLUP => eStep.SKILLUP_MESS_03,
        eTutorial.CLASSUP_REWARD => eStep.CLASSUP_MESS_01,
        eTutorial.CLASSUP => eStep.CLASSUP_CLASS_SELECT,
        eTutorial.CLASSUP_END => eStep.CHECKSTATUS_MESS_01,
        eTutorial.FINISH => eStep.FINISH_FADE_IN,
        _ => eStep.END,
    };

    private void Step_Set(eStep next)
    {
        if (_steps.TryGetValue(m_Step, out var last))
        {
            last.Leave?.Invoke();
        }

        m_Step = next;
        m_Timer = 0;
        _touched = null;
        Tell(next);
        if (next == eStep.END)
        {
            End();
            return;
        }

        var step = _steps[next];
        m_CommonObject.SetEventMask_All();
        m_CommonObject.SetBlackMask(!step.HasNoVeil);
        Guide.m_SkipBtnMenuCube.Active = !step.HasNoSkip;
        if (step.Face is { } face && Home.GetCurrentMenu() != face)
        {
            Home.SetupMenuTab(face);
        }

        step.Enter?.Invoke();
        if (step.Say.Length > 0)
        {
            Show(step);
            m_CommonObject.PlayMessage(step.Say);
        }
    }

    private void Step_Exec()
    {
        var step = _steps[m_Step];
        m_Timer += Time.Delta;
        if (step.Say.Length > 0 ? !m_CommonObject.IsDispMessage() : step.IsDone())
        {
            Step_Next();
        }
        else if (Enabled)
        {
            Show(step);
        }
    }

    private void Step_Next()
    {
        m_CommonObject.SetEventMask_All();
        if (!Guide.IsEnd)
        {
            Guide.Close();
        }

        m_bNextFlag = true;
    }

    /// <summary>Lights up what the step is about, wherever it moves, and lets it be tapped where that is asked for.</summary>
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

        m_CommonObject.SetBlackMask_Layer(shown);
        if (step.Touch is null)
        {
            return;
        }

        m_CommonObject.SetEventMask_Rect(shown.Place, shown.Size);
        if (Guide.IsEnd)
        {
            Guide.PlayTap(shown.Place);
        }
        else
        {
            Guide.SetTouchPoint(shown.Place);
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

    private void Click_Skip()
    {
        if (!m_messageObj.IsAlive())
        {
            m_messageObj = AppManager.Instance.PopupMessage(
                Menu_MessagePopup.eMode.OK_CANCEL, M_MESSAGE_MULTI_DICT.GetText("mesTutorial_Skip_200"), Click_Yes);
        }
    }

    private void Click_Yes()
    {
        Finish();
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TUTORIAL_SKIP);
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_TUTORIAL_CLEAR, ("id", 1));
    }

    private void Finish()
    {
        m_messageYes = true;
        m_CommonObject.SetEventMask_All();
        User.SendTutorialFlag((int)eTutorial.FINISH);
    }

    private void ReloadWhenSaved()
    {
        if (User.IsLastTask_StateOK && !AppManager.Instance.IsFade())
        {
            m_CommonObject.EndCommon();
            Enabled = false;
            AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: true);
        }
    }

    /// <summary>The home is the player's.</summary>
    private void End()
    {
        m_CommonObject.EndCommon();
        m_CommonObject.Setback();
        Node.Destroy();

        // From a stage that nobody knows the server lets the player go only by this one.
        User.SendTutorialFlag((int)eTutorial.FINISH);
        User.SendTutorialFlag((int)eTutorial.END);
        Home.SetupAfter(check: false);

        // After all that greets a new player, the tale begins.
        Home.Queue_Push("Tab:" + Scene_MenuCube.eMenu.STORY);
        AppManager.Instance.SetAndroidBackEnable(true);
    }
}
