using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The result and the windows that follow it, until the scene ends.</content>
[UsesAnimation(
    "UI_battle_play_result_01",
    Sets = "result story_state multi multi_chance replay OKbutton p1_k_dead p1_g_dead p1_h_dead p2_k_dead p2_g_dead p2_h_dead",
    States = "wait end end_noStar")]
public sealed partial class Scene_Battle
{
    private const float ShadeSeconds = 1 / 6f;
    private const float ShadeBehindResult = 0.5f;
    private const float ShadeBehindWindows = 0.75f;

    /// <summary>The rewards or the players met, until they are closed.</summary>
    private Battle_ResultBaseWindow? _resultWindow;

    private void SetResultStart()
    {
        AppManager.Audio.StopBGM();
        AppManager.Audio.StopJingle();
        m_Sounds.FadeLoops();
        if (_eventUI.Find<WinPerformance>() is { } winners)
        {
            winners.Leave();
        }
        else
        {
            CloseEventUI();
        }

        _eventUI = Open("UI_battle_play_result_01", m_Node_UI);
        _eventUI.Get<Group>().TakesTaps = false;
        _eventUI.Get<ResultScreen>().Setup(this);
        _eventUI.Part("ScreenTap").GetOrAdd<Taps>().On(PointerEventKind.Click, _ => SetResultNext());
        if (TellsOutcome)
        {
            PlayResultTune();
        }

        if (m_TaskBattleResult is not null)
        {
            Scene_MenuCube.TakeGains(m_TaskBattleResult);
        }

        _stateTime = Context.SyncGetTimer();
        m_State = eState.RESULT;
    }

    private void PlayResultTune()
    {
        var tune = m_BattleResult switch
        {
            GameData.eBattleResult.WIN when Plan.AnnouncesChance && Plan.Chance.m_JingleWin.Length > 0 => Plan.Chance.m_JingleWin,
            GameData.eBattleResult.WIN => "JINGLE_victory",
            GameData.eBattleResult.LOSE => IsWatchGame ? "JINGLE_victory" : "JINGLE_defeat",
            _ => "JINGLE_draw",
        };
        AppManager.Audio.PlayJingle(AppManager.Resource.LoadAudioOnce("Sound/JINGLE/" + tune), loops: true);
    }

    private void WaitForResult()
    {
        ShadeField(0, ShadeBehindResult);
        if (_eventUI.Get<Animator>().State() is { Name: "wait", IsOver: true })
        {
            AppManager.Instance.ClickEffectEnable = true;
            _eventUI.Get<Group>().TakesTaps = true;
            m_State = eState.RESULT_WAIT;
        }
    }

    private void ShadeField(float from, float to)
    {
        var done = Math.Min((Context.SyncGetTimer() - _stateTime) / ShadeSeconds, 1);
        m_RawImage.Tint = m_RawImage.Tint with { A = from + ((to - from) * done) };
    }

    private void WaitForResultToLeave()
    {
        ShadeField(ShadeBehindResult, ShadeBehindWindows);
        if (_eventUI.Get<Animator>().State() is { Name: "end" or "end_noStar", IsOver: true } && IsChanceAnswered)
        {
            SetResultNext();
        }
    }

    /// <summary>Advances to the next step after the result.</summary>
    private void SetResultNext()
    {
        if (m_State == eState.RESULT_WAIT)
        {
            _eventUI.Get<Group>().TakesTaps = false;
            _eventUI.Get<Animator>().SetBool("OKbutton", true);
            _stateTime = Context.SyncGetTimer();
            m_State = eState.MESSAGE;
            return;
        }

        m_Node_UI.DestroyChildren();
        CloseEventUI();
        switch (m_State)
        {
            case eState.MESSAGE:
                PlayChanceResult();
                m_State = CanRepeat ? eState.TUTORIAL_RETRY : eState.CHANCE_WINDOW;
                break;
            case eState.CHANCE_WINDOW:
                if (IsWatchGame && IsReported)
                {
                    SetResultWatchRequest();
                    m_State = eState.REWARD_WINDOW_WATCH;
                }
                else if (IsChanceSeen())
                {
                    _chanceEvent?.SetWait(true);
                    m_State = eState.REWARD_WINDOW;
                }

                break;
            case eState.REWARD_WINDOW:
                m_State = eState.FOLLOW_WINDOW;
                break;
            case eState.FOLLOW_WINDOW:
                _chanceEvent?.SetWait(false);
                m_State = eState.CHANCE_WAIT;
                break;
            default:
                End();
                break;
        }
    }

    /// <summary>Opens a window when the server has responded, and continues when the player has closed it.</summary>
    /// <param name="answer">Null for battles that the server doesn't know.</param>
    private void ShowWindow<T>(T? answer, Action<T> open)
        where T : AppServerTask
    {
        if (_resultWindow is { IsLeaving: false } || _eventUI.IsAlive())
        {
            return;
        }

        if (_resultWindow is not null)
        {
            // What follows appears while this one still covers the field.
            _resultWindow = null;
            SetResultNext();
        }
        else if (answer is null)
        {
            SetResultNext();
        }
        else if (answer.IsStateOK && !_replaySaving)
        {
            open(answer);
        }
    }

    private void ShowRewards(SERVER_TASK_BATTLE_RESULT answer)
    {
        var text = answer.m_RewardLimit ? M_MESSAGE_MULTI_DICT.GetText("mesBattle_RewardLimit")
            : answer.m_OpponentLimit ? M_MESSAGE_MULTI_DICT.GetText("mesBattle_OpponentLimit")
            : answer.m_IsPutOff ? M_MESSAGE_MULTI_DICT.GetText("mesBattle_ResultLater")
            : answer.m_IsTooShort ? M_MESSAGE_MULTI_DICT.GetText("mesBattle_TooShort")
            : answer.m_IsDisputed ? M_MESSAGE_MULTI_DICT.GetText("mesBattle_Disputed")
            : null;
        if (text is not null)
        {
            // A chance battle brings its rewards also beyond the daily limit.
            ShowMessage(text).SetFunc(() => ShowRewards(answer.m_mainRewardData), closeAnim: true);
        }
        else if (Plan.Story is { } episode && m_BattleResult != GameData.eBattleResult.WIN && answer.m_mainRewardData.Count == 0)
        {
            var deck = AppManager.UserData.GetDeckSlot(Plan.DeckSlot).m_UnitID;
            Show(StoryAdvice.Of(AppManager.UserData, deck, episode.GetRecommendLv()));
        }
        else
        {
            ShowRewards(answer.m_mainRewardData);
        }
    }

    private Menu_MessagePopup ShowMessage(string text)
    {
        var message = Util.Create<Menu_MessagePopup>(m_Node_UI);
        _eventUI = message.Node;
        message.AddMessage(text);
        return message;
    }

    /// <summary>The home screen opens the episode again, and before it the unit that the player wants to upgrade.</summary>
    private void Show(StoryAdvice advice)
    {
        var message = ShowMessage(advice.Text);
        if (advice.UnitID == 0)
        {
            message.SetFunc(TryAgain, closeAnim: true);
            return;
        }

        message.SetMode(Menu_MessagePopup.eMode.YES_NO);
        message.SetCancelFunc(TryAgain);
        message.SetFunc(
            () =>
            {
                Scene_MenuCube.SetBootQueue_Push($"Pop:ProfileUnit:{advice.UnitID}:{Menu_Profile_UnitWindow.GrowthTab}");
                TryAgain();
            },
            closeAnim: true);

        void TryAgain()
        {
            Scene_MenuCube.SetBootQueue_Push($"Pop:EpisodeWindow_QM:{Plan.StoryChapter}:{Plan.StoryEpisode}");
            SetResultNext();
        }
    }

    private void ShowRewards(List<M_REWARD_APPLY> rewards)
    {
        if (rewards.Count == 0)
        {
            SetResultNext();
            return;
        }

        var window = Util.Create<Battle_ResultRewardWindow>(m_Node_Chat);
        _resultWindow = window;
        window.SetupAll(rewards, "mesBattle_Rewards_Title");
    }

    /// <summary>Offers to befriend the other players, as long as the player has free places for friends.</summary>
    private void ShowPeople(SERVER_TASK_BATTLE_RESULT answer)
    {
        var friends = answer.m_FRIEND_INFO;
        if (answer.m_CanFriendList.Count == 0 || friends.IsWakuMax)
        {
            SetResultNext();
            return;
        }

        var window = Util.Create<Battle_ResultFollowWindow>(m_Node_Chat);
        _resultWindow = window;
        window.Setup(friends.GetNum_Waku(), friends.m_MaxFriend, answer.m_CanFriendList);
    }

    /// <summary>Leaves the battle in any state; only the first call counts.</summary>
    public void End() => Leave(Plan.WayBack);

    private void Leave(AppManager.eScene next)
    {
        if (m_State == eState.END)
        {
            return;
        }

        m_State = eState.END;
        if (Line is not null)
        {
            Log.Info($"Lockstep statistics: {m_SimpleSyncManager.Stats}");
        }

        m_SimpleSyncManager.EndSync();
        Relay.Disconnect();
        RelayConnectManager.DeleteLastRoomData();
        AppManager.Instance.ClickEffectEnable = true;
        AppManager.Audio.StopJingle();
        SendBattleLog();
        AppManager.UserData.LoadUserData();
        AppManager.GameData.UserData_Dirty = false;

        if (next == AppManager.eScene.Battle)
        {
            // Returning to the battle scene plays the same battle again.
            AppManager.GameData.Battle = new ChosenBattle(Plan);
        }

        if (Plan.BattleType == eBattleType.STORY && m_TaskBattleResult is { IsStateOK: true, m_ClearFlag_Episode: true })
        {
            Scene_Scenario.SetScenarioEpisode(
                SERVER_TASK_SCENARIO.OwnStory, Plan.StoryChapter, Plan.StoryEpisode, Scene_Scenario.AfterBattle, next.ToString());
            return;
        }

        AppManager.Instance.ChangeScene(next.ToString(), loadingInfo: true);
    }
}
