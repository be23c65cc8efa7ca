using System.Collections;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The competition that the player takes part in: the remaining time and the standings.</content>
public sealed partial class Menu_GameCompetitions_window
{
    /// <summary>The picture for sharing a competition.</summary>
    internal const string PictureFile = "qm_tournament_info.png";

    /// <summary>Standings longer than this have buttons to scroll to their ends.</summary>
    private const int ShortStanding = 5;

    /// <summary>Seconds between updates of the standings.</summary>
    private const float FreshTime = 10;

    /// <summary>Rows above the player's own, which keeps it in the middle of the view.</summary>
    private const int RowsAbove = 3;

    /// <summary>Shown until the competition is over.</summary>
    public Node m_TournamentsInfo;

    public Image_Change m_Tent;
    public PlayerMark[] m_Host = [];

    /// <summary>Time until the start or the end.</summary>
    public Label m_SeasonGuide;

    /// <summary>The number of players still missing for prizes.</summary>
    public Label m_NotenoughText;

    /// <summary>The entry code and a button to copy it; only shown if the competition has one.</summary>
    public Node m_Code;

    public Label m_CodeText;
    public Label m_OwnPlace;
    public LongList m_Participants;
    public ListEnds m_TopUnderRoot;
    public Node m_ButtonBattle;

    private SERVER_TASK_COMPETITIONS _task;
    private eCompetitionPhase? _phase;

    private T_COMPETITIONS Competition => _task.m_CompetitionsData.m_Competitions;

    /// <summary>-1 if the server doesn't list the player.</summary>
    private int OwnIndex => _task.m_CompeParticipantData.FindIndex(IsOwn);

    public void EventTweet()
    {
        var isOver = _phase == eCompetitionPhase.OVER;
        TweetComponent.Begin(
            Node,
            isOver ? "mesFriend_Tweet_PostMessage_04" : "mesFriend_Tweet_PostMessage_02",
            isOver ? "" : Competition.m_DynamicLink,
            PictureFile);
    }

    public void EventPasswordCopy()
    {
        Devices.Keyboard.Clipboard.Text = Competition.m_Password.ToString(CultureInfo.InvariantCulture);
        Tell("mesUserGame_Copy_Msg");
    }

    public void EventInfomation() => OpenInformation(Competition.m_CompetitionsID);

    /// <summary>Starts a battle, after which the player returns to this window.</summary>
    public void EventBattleStart()
    {
        Scene_MenuCube.Instance.Click_TournamentBattle(Competition, _task.m_CompeParticipantData);
        Scene_MenuCube.SetBootQueue_Push("Pop:Tournament");
    }

    public void EventSelectMyListPosition() => ScrollToOwn();

    private void SetupParticipation(SERVER_TASK_COMPETITIONS task)
    {
        ShowStanding(task);
        ScrollToOwn();
        _phase = null;
        UpdateParticipation();
    }

    /// <summary>Updates the standings regularly, as other players join and fight.</summary>
    private IEnumerator KeepFresh()
    {
        while (true)
        {
            yield return Wait.Seconds(FreshTime);
            yield return Wait.Until(() => AppManager.Server.IsIdle);
            if (m_Tabs.Current == (int)eTab.Participation && _phase != eCompetitionPhase.OVER)
            {
                Ask(AskForOwn(isAwaited: false), own =>
                {
                    if (_phase != eCompetitionPhase.OVER && own.m_CompetitionsData.m_Competitions.m_CompetitionsID == Competition.m_CompetitionsID)
                    {
                        ShowStanding(own);
                    }
                });
            }
        }
    }

    private static SERVER_TASK_COMPETITIONS AskForOwn(bool isAwaited)
    {
        var own = new SERVER_TASK_COMPETITIONS { m_MaskOn = isAwaited };
        own.SetupGetParticipation(AppManager.UserData.m_UserID, withPlayers: true);
        return own;
    }

    private void ShowStanding(SERVER_TASK_COMPETITIONS task)
    {
        _task = task;
        m_Tent.ChangeIndex(Competition.m_CompetitionsID % m_Tent.m_sprite.Length);

        // Not every server names the host when it is the player.
        var profile = _task.m_CompetitionsData.m_UserProfile;
        foreach (var host in m_Host)
        {
            host.Setup(profile.GetName() == "" ? AppManager.UserData.m_T_USER_PROFILE : profile);
        }

        m_Code.Active = Competition.m_Password != 0;
        m_CodeText.Text = Competition.m_Password.ToString("D4", CultureInfo.InvariantCulture);

        var missing = Competition.m_MinimumPlayerNum - _task.m_CompeParticipantData.Count;
        m_NotenoughText.Node.Parent!.Active = missing > 0;
        m_NotenoughText.Text = Text("mesUserGame_NoRewards_1", missing);
        MakeContentList();
    }

    private void MakeContentList()
    {
        var participants = _task.m_CompeParticipantData;
        m_Participants.Fill(participants, (Menu_ParticipatingContent row, COMPE_PARTICIPANT participant) =>
            row.Setup(participant, participants.IndexOf(participant) + 1));
        m_OwnPlace.Node.Parent!.Active = OwnIndex >= 0;
        m_OwnPlace.Text = M_MESSAGE_MULTI_DICT.GetRankingString(OwnIndex + 1);
        m_TopUnderRoot.Refresh(participants.Count > ShortStanding);
    }

    private void UpdateParticipation()
    {
        var phase = CompetitionTime.PhaseOf(Competition);
        if (phase != _phase)
        {
            _phase = phase;
            m_TournamentsInfo.Active = phase != eCompetitionPhase.OVER;
            m_ResultInfo.Active = false;
            Util.SetBtnEnable(m_ButtonBattle, phase == eCompetitionPhase.RUNNING);
            if (phase == eCompetitionPhase.OVER)
            {
                EndParticipation();
            }
        }

        m_SeasonGuide.Text = CompetitionTime.GetGuide(Competition);
    }

    private void ScrollToOwn() => m_Participants.ScrollToSee(OwnIndex, RowsAbove);

    private static bool IsOwn(COMPE_PARTICIPANT participant) =>
        participant.m_CompeParticipant.m_UserID == AppManager.UserData.m_UserID;
}
