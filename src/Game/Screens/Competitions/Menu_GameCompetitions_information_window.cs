using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows everything about a competition, with buttons to enter and leave it.</summary>
public sealed class Menu_GameCompetitions_information_window : Menu_PopupWindowBase
{
    public PlayerMark m_Host;
    public Image_Change m_Tent;
    public Label m_TextTime;
    public Label m_TextLimit;
    public Label m_TextPower;
    public Label m_TextPassword;
    public Label m_TextPlayerNum;
    public Label m_TextMinimum;
    public CompetitionPrizes m_Prizes;
    public Node m_SecessionButton;
    public Node m_ParticipationButton;

    private int _id;
    private Menu_PopupWindowBase? _parent;
    private bool _opensCompetitions;
    private COMPETITIONS_DATA _competition;

    /// <summary>The entry code typed by the player; 0 if none is needed.</summary>
    public int InputPassword { get; set; }

    /// <param name="parent">The window that opened this one; after entering, it shows the competition or closes.</param>
    /// <param name="opensCompetitions">Whether to open the competitions' window after entering, if the parent isn't it.</param>
    public void Setup(int competitionId, Menu_PopupWindowBase parent, bool opensCompetitions = false)
    {
        (_id, _parent, _opensCompetitions) = (competitionId, parent, opensCompetitions);
        var shown = new SERVER_TASK_COMPETITIONS();
        shown.SetupGetCompetitions(competitionId);
        Ask(shown, SetupCompetition);
    }

    public void ClickEntry()
    {
        var hasCode = _competition.m_Competitions.m_Password > 0;
        Scene_MenuCube.Instance.PopMessage(
            Menu_MessagePopup.eMode.YES_NO,
            M_MESSAGE_MULTI_DICT.GetText(hasCode ? "mesUserGame_Entry_Input_pwd" : "mesUserGame_Entry_Confirm"))
            .SetFunc(hasCode ? EventPassword : EventEntry, closeAnim: true);
    }

    public void ClickSecession()
    {
        var question = Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.GIVE_UP, M_MESSAGE_MULTI_DICT.GetText("mesUserGame_Exit_Confirm"));
        question.SetCaptions("btnUserGame_Leave", "btnUserGame_Stay");
        question.SetFunc(Leave, closeAnim: true);
    }

    public void ClickTwitter() => TweetComponent.Begin(
        Node, "mesFriend_Tweet_PostMessage_02", _competition.m_Competitions.m_DynamicLink, Menu_GameCompetitions_window.PictureFile);

    public void EventEntry()
    {
        var wish = new SERVER_TASK_COMPETITIONS();
        wish.SetupParticipation(_id, InputPassword);
        Ask(wish, answer =>
        {
            if (!IsRefused(answer))
            {
                Enter(answer);
            }
        });
    }

    protected override void OnStep()
    {
        if (_competition is not null)
        {
            m_TextTime.Text = CompetitionTime.PhaseOf(_competition.m_Competitions) == eCompetitionPhase.OVER
                ? M_MESSAGE_MULTI_DICT.GetText("mesUserGame_End")
                : CompetitionTime.GetGuide(_competition.m_Competitions);
        }
    }

    private void Leave()
    {
        var wish = new SERVER_TASK_COMPETITIONS();
        wish.SetupSecession();
        Ask(wish, answer =>
        {
            if (IsRefused(answer))
            {
                return;
            }

            // Nobody can leave a competition that has ended in the meantime: the parent shows its result.
            var kept = answer.m_CompetitionsData.m_Competitions;
            if (kept.m_CompetitionsID <= 0 || CompetitionTime.PhaseOf(kept) != eCompetitionPhase.OVER)
            {
                (_parent as Menu_GameCompetitions_window)?.GoToCreateWindow();
            }

            ClickClose();
        });
    }

    private void SetupCompetition(SERVER_TASK_COMPETITIONS shown)
    {
        if (shown.m_CompetitionsData.m_Competitions.m_CompetitionsID <= 0)
        {
            AppManager.Instance.PopupMessage(
                Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesFriend_Share_UserGame_03"), ClickClose);
            return;
        }

        var own = new SERVER_TASK_COMPETITIONS();
        own.SetupGetParticipation(AppManager.UserData.m_UserID, withPlayers: true);
        Ask(own, answer => SetupUI(shown, answer));
    }

    private void SetupUI(SERVER_TASK_COMPETITIONS shown, SERVER_TASK_COMPETITIONS own)
    {
        _competition = shown.m_CompetitionsData;
        var terms = _competition.m_Competitions;
        m_Host.Setup(_competition.m_UserProfile);
        m_Tent.ChangeIndex(terms.m_CompetitionsID % m_Tent.m_sprite.Length);
        m_TextLimit.Text = CompetitionTime.GetLength(terms);
        m_TextPower.Text = OnOrOff(terms.m_PowerLimitLevel > 0);
        m_TextPassword.Text = OnOrOff(terms.m_Password != 0);
        m_TextPlayerNum.Text = CountPlayers(shown, own);
        m_Prizes.Setup(own.m_RewardList, terms.m_TotalRewardID);

        var doors = CompetitionDoors.Of(terms, own.m_CompetitionsData.m_Competitions.m_CompetitionsID, AppManager.UserData.m_UserID);
        Show(m_ParticipationButton, doors.Enter);
        Show(m_SecessionButton, doors.Leave);
        m_TextMinimum.Text = GetNote(terms, own.m_CompetitionsData.m_Competitions, doors);
    }

    /// <summary>Not every server tells who takes part in competitions other than the player's own.</summary>
    private static string CountPlayers(SERVER_TASK_COMPETITIONS shown, SERVER_TASK_COMPETITIONS own)
    {
        var terms = shown.m_CompetitionsData.m_Competitions;
        var isOwn = own.m_CompetitionsData.m_Competitions.m_CompetitionsID == terms.m_CompetitionsID;
        var players = (isOwn ? own : shown).m_CompeParticipantData.Count;
        return players == 0
            ? terms.m_MaxPlayerNum.ToString(CultureInfo.InvariantCulture)
            : string.Create(CultureInfo.InvariantCulture, $"{players}/{terms.m_MaxPlayerNum}");
    }

    /// <summary>What prizes depend on, and why the player can't enter because of another competition.</summary>
    private static string GetNote(T_COMPETITIONS shown, T_COMPETITIONS own, CompetitionDoors doors)
    {
        var isInTheWay = doors.Enter == false && CompetitionTime.PhaseOf(shown) != eCompetitionPhase.OVER;
        var key = !isInTheWay ? "mesUserGame_Label_Least"
            : CompetitionTime.PhaseOf(own) == eCompetitionPhase.OVER ? "mesUserGame_Collect_First"
            : "mesUserGame_Other";
        return M_MESSAGE_MULTI_DICT.GetText(key, shown.m_MinimumPlayerNum);
    }

    private static string OnOrOff(bool on) => M_MESSAGE_MULTI_DICT.GetText(on ? "mesUserGame_Secret_1" : "mesUserGame_Secret_2");

    private static void Show(Node button, bool? usable)
    {
        button.Active = usable is not null;
        Util.SetBtnEnable(button, usable == true);
    }

    private void EventPassword() => Scene_MenuCube.Instance.PopupCreate<Menu_PasswordInputPopup>().Setup(this);

    /// <summary>After a wrong code the player can try again; for any other reason the window closes.</summary>
    private bool IsRefused(SERVER_TASK_COMPETITIONS answer)
    {
        var state = (eCompetitionState)answer.m_ReturnState;
        if (state <= eCompetitionState.DONE)
        {
            return false;
        }

        CompetitionRefusal.Tell(state, state == eCompetitionState.WRONG_CODE ? null : ClickClose);
        return true;
    }

    private void Enter(SERVER_TASK_COMPETITIONS entry)
    {
        if (_parent is Menu_GameCompetitions_window competitions)
        {
            competitions.GoToEntryWindow(entry);
        }
        else if (_parent.IsAlive())
        {
            _parent.ClickClose();
            if (_opensCompetitions)
            {
                Scene_MenuCube.Instance.PopupCreate<Menu_GameCompetitions_window>();
            }
        }

        ClickClose();
    }
}
