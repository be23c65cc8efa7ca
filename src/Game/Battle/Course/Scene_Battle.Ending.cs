using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>From the final hit to the winners: the field settles and zooms out, while the result is reported.</content>
[UsesAnimation("UI_battle_win_performance_01", Sets = "win")]
public sealed partial class Scene_Battle
{
    private const float RestAfterDeaths = 1.5f;
    private const float RestAfterBanner = 0.2f;
    private const float ZoomOutStart = 0.5f;
    private const float ZoomOutEnd = 2;
    private const float BlurStep = 0.05f;

    public StageUnitViews m_UnitViews;
    public FieldSounds m_Sounds;
    public SpectatorVoices m_Voices;

    private bool _isResultDue = true;

    public GameData.eBattleResult m_BattleResult { get; private set; }

    /// <summary>The side shown as the player's own; for spectators, the one in front.</summary>
    public eFieldSide OwnSide => m_MyPlayer?.GetFieldSide() ?? (m_ReverseFlg ? eFieldSide.BACK : eFieldSide.FRONT);

    /// <summary>Whether it is a story episode, which can be won with all stars.</summary>
    public bool IsEpisode => Plan is { BattleType: eBattleType.STORY, StoryChapter: > 0 };

    /// <summary>Number of stars an episode's player needs for a complete victory.</summary>
    public int MissingStars =>
        IsEpisode ? Math.Max(M_STORY_BATTLE.StarsToComplete(Plan.StoryChapter) - Outcome.GetStarCount(OwnSide), 0) : 0;

    public Battle_PlayerTeam m_DefTeam => Context.TeamOf(OwnSide);

    public BattleOutcome Outcome => new(Context, Plan, OwnSide);

    /// <summary>Replays end without a winner, unless both players fought on the same side.</summary>
    public bool TellsOutcome => !IsReplay || Plan.TagMatch is not null;

    private void EndMatch()
    {
        m_BattleResult = Context.m_WinnerPlayerSide == eFieldSide.NUM ? GameData.eBattleResult.DRAW
            : Context.m_WinnerPlayerSide == OwnSide ? GameData.eBattleResult.WIN
            : GameData.eBattleResult.LOSE;
        KeepReport();
        RelayConnectManager.DeleteLastRoomData();
        if (Context.IsTimeUp)
        {
            Announcement.Play("UI_battle_fin");
        }
        else
        {
            Announcement.SetBool("cancel", true);
        }

        CloseEventUI();
        TutorialEnd();
        PutCardsDown();
        CloseDebugWindow();
        if (Context.m_WinnerPlayerSide != eFieldSide.NUM
            && Context.TeamOf(Context.m_WinnerPlayerSide).GetOpponentTeam().GetTeamLeader().IsJobTitleDead(eJobTitle.KING))
        {
            AppManager.Audio.StopBGM();
        }

        m_Sounds.FadeLoops();
        m_Voices.BattleDecided(m_BattleResult);
        _stateTime = Context.SyncGetTimer();
        m_State = eState.RESULT_DELAY;
    }

    private void PutCardsDown()
    {
        if (m_MyPlayer is not null)
        {
            m_CardDrag.Cancel();
            m_PlayerDeck.SetSelected(null);
            m_Node_Chat.Find(nameof(Battle_StampPopup))?.Get<Battle_StampPopup>().ClickClose();
        }
    }

    private void LetFieldSettle()
    {
        var now = Context.SyncGetTimer();
        if (HideGauges())
        {
            _stateTime = now + RestAfterDeaths;
        }
        else if (m_Node_UI.Children.Count > 0)
        {
            _stateTime = Math.Max(_stateTime, now + RestAfterBanner);
        }
        else if (now >= _stateTime)
        {
            MoveAway(now - _stateTime);
        }
    }

    /// <summary>
    /// In a team, the player's own king keeps its gauge until the field moves away. True while a unit is still about to fall.
    /// </summary>
    private bool HideGauges()
    {
        var isDying = false;
        foreach (var player in Context.Players)
        {
            foreach (var unit in player.m_BattleUnitList)
            {
                isDying |= unit.m_DeathDelay >= 1;
                if (m_UnitViews.Find(unit) is { } view)
                {
                    view.m_StatusRoot.Active = Context.HasPartners && _isResultDue && player == m_MyPlayer && unit.IsKing;
                }
            }
        }

        return isDying;
    }

    private void MoveAway(float passed)
    {
        m_Node_Info.SetBool("end", true);
        MoveByTick(m_Node_Info);
        SetBlur(Math.Min(_blurRate + BlurStep, 1));
        SetZoom(1 - Util.easeInOutQuad(Math.Clamp(passed - ZoomOutStart, 0, 1), 0, 1, 1));
        if (_isResultDue)
        {
            _isResultDue = false;
            m_SimpleSyncManager.SendExitNotice(disableCallback: true);
            SendBattleResult();
            if (AppManager.Instance.isAutoPlayMode)
            {
                End();
                return;
            }
        }

        // A fast replay gets here while it still says that time is up.
        if (passed > ZoomOutEnd && m_Node_Info.State() is { Name: "UI_battle_info_out", IsOver: true } && Announcement.State().IsOver)
        {
            SetResultDemo();
        }
    }

    /// <summary>Shows the winners; otherwise the last announcement plays to its end.</summary>
    private void SetResultDemo()
    {
        Context.BattleEnd();
        if (m_BattleResult == GameData.eBattleResult.WIN && !_isTutorialSkipped)
        {
            _eventUI = Open("UI_battle_win_performance_01", m_Node_UI);
            _eventUI.Get<WinPerformance>().Setup(Outcome, DeckOf(m_MyPlayer ?? m_DefTeam.GetTeamLeader()), MissingStars);
            var cheer = _eventUI.Get<Animator>();
            cheer.SetInt("win", m_DefTeam.GetOpponentTeam().GetJobTitleDeadNum() < 3 ? 1 : 0);

            // In a fast replay or a long frame, the next tick comes before the animation's own step and mustn't find it over.
            cheer.Advance(0);
        }
        else
        {
            if (m_BattleResult == GameData.eBattleResult.DRAW && !Context.IsTimeUp)
            {
                _announcementUI.Part<Label>("Finish/Words").Text = M_MESSAGE_MULTI_DICT.GetText("mesBattle_Draw");
                Announcement.Play("UI_battle_fin");
            }

            _eventUI = _announcementUI;
        }

        m_State = eState.RESULT_DEMO;
    }

    private void WaitForWinners()
    {
        if (_eventUI.Get<Animator>().State().IsOver && AppManager.Server.IsTaskEnd())
        {
            m_State = eState.RESULT_DEMO2;
        }
    }

    /// <summary>Ids of the player's units, in the order of the deck. Whoever has none celebrates with the king.</summary>
    private List<int> DeckOf(Battle_Player player) =>
        [.. Plan.Seats[player.m_PlayerNo].Units.Skip(Battle_Player.MainUnits).Select(unit => unit.ID).DefaultIfEmpty(Plan.KingOf(player))];
}
