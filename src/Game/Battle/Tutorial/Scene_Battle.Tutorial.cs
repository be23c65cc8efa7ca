using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <content>Tutorial battles: their lesson, skipping it, running out of time, and playing again.</content>
public sealed partial class Scene_Battle
{
    /// <summary>Seconds for the opposing king to fall when time is up.</summary>
    private const float GraceTime = 10;

    private TutorialBattle _lesson;
    private bool _isTutorialSkipped;

    /// <summary>Whether the message that time is up was closed.</summary>
    private bool _isLastTutorialWindow;

    private bool _isTimeUpTold;
    private float _lastTutorialWindowTime;

    private bool IsLesson => Plan.Tutorial is not null && m_MyPlayer is not null;

    /// <summary>Whether the player will be asked to repeat the battle.</summary>
    private bool CanRepeat => IsLesson && !_isTutorialSkipped;

    private void TutorialScriptInit()
    {
        if (!IsLesson)
        {
            return;
        }

        var mask = Open("TutorialMask", m_PopupNode);
        mask.ChildIndex = 0;
        _lesson = new TutorialBattle(this, Plan.Tutorial!, mask.Get<TutorialMask2D>());
        _lesson.SetDeckAllSelect(false);
        m_StageTouch.m_UnitSelectErrorView = false;
        Context.HoldsTimeUp = true;

        // In the tutorial the music begins with the opening.
        PlayStageMusic();
        _stageBgm = null;
    }

    /// <summary>At the start the player can't do anything until the lesson allows it.</summary>
    private void TutorialStart()
    {
        if (IsLesson)
        {
            _lesson.SetUnitAllSelect(false);
            m_Event_Battle_Guide.m_SkipBtn.Active = true;
            m_Event_Battle_Guide.SetClickSkipFunc(TutorialEndButton);
        }
    }

    private void TutorialUpdate()
    {
        if (!IsLesson)
        {
            return;
        }

        if (Context.GetDispTime() < 0)
        {
            TutorialTimeUp();
        }
        else if (!_isTutorialSkipped)
        {
            _lesson.TutorialUpdate();
        }
    }

    private void TutorialEnd()
    {
        if (IsLesson)
        {
            m_Event_Battle_Guide.m_SkipBtn.Active = false;
            _lesson.TutorialEnd();
        }
    }

    /// <summary>The player can't lose a tutorial by time: after a message the opposing king falls.</summary>
    private void TutorialTimeUp()
    {
        var guide = m_Event_Battle_Guide;
        if (_isLastTutorialWindow)
        {
            _lastTutorialWindowTime -= Measure.FixedDeltaTime;
            if (_lastTutorialWindowTime < 0)
            {
                Context.JudgeTimeUp();
            }
        }
        else if (!_isTimeUpTold)
        {
            _isTimeUpTold = true;
            Context.Players.ForEach(player => player.m_MoveStop = player.m_AttackStop = player.m_CostStop = true);
            guide.PlayHisoWindow("mesTutorial_Skip_100");
        }
        else if (guide.IsHISO_MESSAGE_Click)
        {
            _isLastTutorialWindow = true;
            _lastTutorialWindowTime = GraceTime;
            guide.Close();
            _lesson.ReleaseAll();
            _lesson.TutorialKingKill();
        }
    }

    private void TutorialEndButton()
    {
        if (m_State == eState.MAIN && !m_SimpleSyncManager.IsPaused())
        {
            HoldForMessage(Menu_MessagePopup.eMode.GIVE_UP, "mesTutorial_Skip_300", TutorialEndButtonYes)
                .SetCaptions("btnTutorial_Skip", "btnCom_GoOn");
        }
    }

    private void TutorialEndButtonYes()
    {
        _isTutorialSkipped = true;
        TutorialEnd();
        _lesson.ReleaseAll();
        _lesson.TutorialKingKill();
    }

    /// <summary>Shown once, as the question pauses the battle.</summary>
    private void TutorialRetryWindow()
    {
        var question = HoldForMessage(Menu_MessagePopup.eMode.BUTTON_2, "mesTutorial_Retry_110", TutorialGoOn);
        question.SetCancelFunc(TutorialReset);
        question.SetCaptions("btnTutorial_Retry_110", "btnTutorial_Retry_100");
        question.SetCloseEnable(false);
    }

    /// <summary>Only the last attempt counts.</summary>
    private void TutorialGoOn()
    {
        m_State = eState.CHANCE_WINDOW;
        if (m_TaskBattleResult is not null)
        {
            SendReport(m_TaskBattleResult);
        }
    }

    private void TutorialReset()
    {
        m_State = eState.END;
        m_SimpleSyncManager.EndSync();
        AppManager.Audio.StopBGM();
        AppManager.Audio.StopJingle();

        // The lesson may have changed the values of the player's units.
        OwnSeat.Units.ForEach(static unit => unit.UnitParamCalc());
        AppManager.GameData.Battle = new ChosenBattle(Plan);
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Battle), loadingInfo: true);
    }
}
