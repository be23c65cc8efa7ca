using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The end of a competition: the player's place and the prizes.</content>
public sealed partial class Menu_GameCompetitions_window
{
    private const int PlacesOnStand = 3;

    public Node m_ResultInfo;

    /// <summary>The emblems on the podium, first place first. The last one is in front of it, for a player in a lower place.</summary>
    public Menu_EmblemContent[] m_Winners = [];

    /// <summary>Around the player's own emblem.</summary>
    public Node m_Wreath;

    public Label m_ResultName;
    public PlaceRoll m_Place;
    public Label m_ResultPoint;

    /// <summary>Shown when the player gets no prize.</summary>
    public Node m_WarningText;

    public void EventGetReward()
    {
        var prizes = new SERVER_TASK_COMPETITIONS();
        UnseenRewards.Expect(prizes);
        prizes.SetupGetReward(Competition.m_CompetitionsID);
        Ask(prizes, ShowPrizes);
    }

    private void EndParticipation()
    {
        var last = new SERVER_TASK_COMPETITIONS();
        last.SetupLastRanking(Competition.m_CompetitionsID);
        Ask(last, EndSetup);
    }

    private void EndSetup(SERVER_TASK_COMPETITIONS last)
    {
        // The ceremony begins with the winners in the air.
        var places = Array.ConvertAll(m_Winners, winner => winner.Node.LocalPosition);
        m_ResultInfo.Active = true;
        var user = AppManager.UserData.m_T_USER_PROFILE;
        var own = last.m_CompeParticipantData.FirstOrDefault()?.m_CompeParticipant ?? new T_COMPE_PARTICIPANT();
        for (var i = 0; i < m_Winners.Length; i++)
        {
            var isOwn = own.m_Ranking == i + 1 || (i == PlacesOnStand && own.m_Ranking > PlacesOnStand);
            var winner = isOwn ? user
                : i < PlacesOnStand ? last.m_CompeParticipantData.Find(other => other.m_CompeParticipant.m_Ranking == i + 1)?.m_UserProfile
                : null;
            m_Winners[i].Node.Active = winner is not null;
            if (winner is not null)
            {
                m_Winners[i].SetupNoResponse(winner);
            }

            if (isOwn)
            {
                m_Wreath.LocalPosition = places[i];
            }
        }

        m_Wreath.Active = own.m_Ranking > 0;
        m_ResultName.Text = user.GetName();
        m_Place.Setup(own.m_Ranking);
        m_ResultPoint.Text = own.m_WinPoint.ToString(CultureInfo.InvariantCulture);
        m_WarningText.Active = last.m_RewardList.Count == 0;
    }

    private void ShowPrizes(SERVER_TASK_COMPETITIONS answer)
    {
        if ((eCompetitionState)answer.m_ReturnState == eCompetitionState.UNDECIDED)
        {
            CompetitionRefusal.Tell(eCompetitionState.UNDECIDED, EndParticipation);
            return;
        }

        // Not every server adds what the player has now.
        AppManager.UserData.LoadUserData();
        SpecialNews.PrizesCollected();
        UnseenRewards.KeepCapsules(answer.m_RewardList);
        if (answer.m_RewardList.Count == 0)
        {
            var message = Scene_MenuCube.Instance.PopMessage(
                Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesUserGame_NoRewards_Msg"));
            message.SetFunc(GoToCreateWindow, closeAnim: true);
            return;
        }

        var rewards = Scene_MenuCube.Instance.PopupCreate<Battle_ResultRewardWindow>();
        rewards.SetupAll(answer.m_RewardList, "mesUserGame_TournamentRewards_Title");
        rewards.SetShownAction(GoToCreateWindow);
        rewards.SetCloseAction(() => UnseenRewards.KeepCapsules([]));
    }
}
