using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The buttons next to the field: auto battle, chat stamps and leaving.</summary>
public sealed class BattleControls : Component
{
    public Image_Change m_AutoBattleBtn;
    public Node m_ChatBtn;
    public Node m_EndBtn;

    /// <summary>Auto battle isn't available in the first tutorial.</summary>
    private const string FirstLesson = "001";

    private bool _isSetUp;
    private bool _isAway = Program.Window is { IsSeen: false };
    private bool _isHeld;

    /// <summary>The question whether to leave; null without one.</summary>
    private Menu_MessagePopup? _question;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    public void ToggleAutoBattle()
    {
        Scene.Context.IsAutoBattle = !Scene.Context.IsAutoBattle;
        m_AutoBattleBtn.ChangeIndex(Scene.Context.IsAutoBattle ? 1 : 0);
        if (Scene.Context.IsAutoBattle)
        {
            Scene.m_PlayerDeck.SetSelected(null);
        }
    }

    public void OpenChatWindow()
    {
        if (!Scene.Context.IsSerifExec && !Scene.Context.EndOfTheMatch && Scene.m_Node_Chat.Find(nameof(Battle_StampPopup)) is null)
        {
            AppManager.Audio.PlaySE(eResSE.SE_CLICK);
            Scene.PopupWindow(nameof(Battle_StampPopup), Scene.m_Node_Chat).Name = nameof(Battle_StampPopup);
        }
    }

    /// <summary>Pauses the battle and asks whether to leave it. A watched battle continues.</summary>
    public void BattleEndButton()
    {
        if (!m_EndBtn.Active || Scene.m_State > Scene_Battle.eState.MAIN || _question.IsAlive())
        {
            return;
        }

        Scene.LetGo(Scene.m_WatchingControls);
        if (Scene.m_SimpleSyncManager.IsPaused())
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        var question = Scene.IsReplay ? "mesBattle_CancelReplay_100"
            : Scene.IsWatchGame ? "mesBattle_Watch_Exit2"
            : Scene.Plan.BattleType == eBattleType.STORY ? "mesBattle_Cancel_200"
            : "mesBattle_Cancel_100";
        var mode = Scene.IsWatchGame || Scene.IsReplay ? Menu_MessagePopup.eMode.OK_CANCEL : Menu_MessagePopup.eMode.GIVE_UP;
        _question = Scene.IsWatchGame
            ? AppManager.Instance.PopupMessage(mode, M_MESSAGE_MULTI_DICT.GetText(question), Scene.End).Get<Menu_MessagePopup>()
            : Scene.HoldForMessage(mode, question, Scene.End);
        if (mode == Menu_MessagePopup.eMode.GIVE_UP)
        {
            _question.SetTitle(M_MESSAGE_MULTI_DICT.GetText("mesBattle_Paused"));
        }
    }

    /// <summary>For a watched battle that has ended before the spectator answered.</summary>
    public void CloseQuestion()
    {
        if (_question.IsAlive())
        {
            _question.ClickClose();
            _question = null;
        }
    }

    protected override void OnPause(bool paused)
    {
        _isAway = paused;
        if (paused)
        {
            HoldWhileAway();
        }
        else if (_isHeld)
        {
            _isHeld = false;

            // Behind the curtain nothing has begun yet.
            if (!AppManager.Instance.IsLoadingGroup())
            {
                Scene.HoldForMessage(Menu_MessagePopup.eMode.OK_TAP, "mesBattle_Return");
            }

            Scene.LetGo(this);
        }
    }

    /// <summary>Pauses battles without other players.</summary>
    private void HoldWhileAway()
    {
        if (_isAway && Scene.m_SimpleSyncManager?.State == SyncState.RUNNING && Scene.m_State <= Scene_Battle.eState.MAIN
            && Scene.Plan.BattleType.IsPlayedAlone())
        {
            Scene.Hold(this);
            _isHeld = true;
        }
    }

    protected override void OnStep()
    {
        HoldWhileAway();
        if (Scene.m_State is > Scene_Battle.eState.MAIN and < Scene_Battle.eState.END)
        {
            CloseQuestion();
        }

        if (_isSetUp || Scene.Context is not { } context)
        {
            return;
        }

        _isSetUp = true;
        var isAlone = Scene.Plan.BattleType.IsPlayedAlone();
        var plays = Scene.m_MyPlayer is not null;
        m_AutoBattleBtn.Node.Active = plays && Scene.Plan.Tutorial?.StageName != FirstLesson;
        m_ChatBtn.Active = plays && !isAlone;
        m_EndBtn.Active = (isAlone && Scene.Plan.BattleType != eBattleType.TUTORIAL) || !plays;
        m_EndBtn.Part<Image_Change>("Icon").ChangeIndex(plays ? 0 : 1);
        context.HasChatStamps = !Scene.IsReplay && AppManager.UserData.m_T_ARENA_RANK.m_RankID >= T_ARENA_RANK.FirstRankWithPoints;
    }
}
