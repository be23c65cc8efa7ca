using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// The states of the battle scene, from the opening until it ends. They advance with the ticks of the lockstep, before the players'
/// commands run; a state's conditions are checked in each tick.
/// </content>
[UsesAnimation("Battle_Interface", Sets = "start end", States = "UI_battle_info_out")]
public sealed partial class Scene_Battle
{
    /// <summary>Parent of banners and the result; the battle only continues to the result when it is empty.</summary>
    public Node m_Node_UI;

    /// <summary>Parent of announcements during the battle, and of the windows after it.</summary>
    public Node m_Node_Chat;

    /// <summary>The player's cards and the header.</summary>
    public Animator m_Node_Info;

    /// <summary>What currently fills the screen: the opening, the winners, the result or a window.</summary>
    private Node _eventUI;

    /// <summary>Battle time at which the current state began, or may continue.</summary>
    private float _stateTime;

    public enum eState
    {
        INIT = 0,
        INTRO = 1,
        INTRO_END = 2,
        START = 3,
        MAIN = 4,
        RESULT_DELAY = 5,
        RESULT_DEMO = 6,
        RESULT_DEMO2 = 7,
        RESULT = 8,
        RESULT_WAIT = 9,
        MESSAGE = 10,
        CHANCE_WINDOW = 11,
        REWARD_WINDOW = 12,
        FOLLOW_WINDOW = 13,
        CHANCE_WAIT = 14,
        CBT_WINDOW_OPEN = 15,
        CBT_WINDOW_CLOSE = 16,
        UNIT_DEBUG_INIT = 17,
        UNIT_DEBUG = 18,
        TUTORIAL_RETRY = 19,
        REWARD_WINDOW_WATCH = 20,
        END = 21,
    }

    public eState m_State { get; private set; }

    private void ExecState()
    {
        UpdateRoom();
        switch (m_State)
        {
            case eState.INIT:
                BeginOpening();
                break;
            case eState.INTRO:
                PlayOpening();
                break;
            case eState.INTRO_END:
                CallToBattle();
                break;
            case eState.START:
                StartBattle();
                break;
            case eState.MAIN:
                UpdateMain();
                break;
            case eState.RESULT_DELAY:
                LetFieldSettle();
                break;
            case eState.RESULT_DEMO:
                WaitForWinners();
                break;
            case eState.RESULT_DEMO2:
                SetResultStart();
                break;
            case eState.RESULT:
                WaitForResult();
                break;
            case eState.MESSAGE:
                WaitForResultToLeave();
                break;
            case eState.CHANCE_WINDOW when _chanceEvent?.IsWait() != false:
                SetResultNext();
                break;
            case eState.CHANCE_WAIT when _chanceEvent is null:
                SetResultNext();
                break;
            case eState.UNIT_DEBUG_INIT:
                BeginSandbox();
                break;
            case eState.TUTORIAL_RETRY:
                TutorialRetryWindow();
                break;
            case eState.REWARD_WINDOW:
                ShowWindow(m_TaskBattleResult, ShowRewards);
                break;
            case eState.REWARD_WINDOW_WATCH:
                ShowWindow(_taskBattleWatch, answer => ShowRewards(answer.m_mainRewardData));
                break;
            case eState.FOLLOW_WINDOW:
                ShowWindow(m_TaskBattleResult, ShowPeople);
                break;
        }
    }

    /// <summary>Creates an instance of a template below one of the scene's nodes.</summary>
    internal static Node Open(string template, Node parent) => Menu_PopupWindowBase.CreatePrefab(parent, template);

    /// <summary>
    /// For animations that the battle waits for: they must end in the same tick on every client, whatever its frame rate.
    /// </summary>
    private static void MoveByTick(Animator animation)
    {
        animation.ByHand = true;
        animation.Advance(Measure.FixedDeltaTime);
    }

    private void CloseEventUI()
    {
        if (_eventUI.IsAlive())
        {
            _eventUI.Destroy();
        }
    }
}
