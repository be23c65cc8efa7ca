using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The page to create a competition: six settings, the prizes, and the price.</content>
public sealed partial class Menu_GameCompetitions_window
{
    private const int Off = 0;
    private const int On = 1;

    public Stepper m_StartTime;
    public Stepper m_During;
    public Stepper m_Player;
    public Stepper m_Total;
    public Stepper m_Power;
    public Stepper m_Secret;

    /// <summary>The number of players needed for prizes.</summary>
    public Label m_Minimum;

    public CompetitionPrizes m_Prizes;

    /// <summary>The number of tickets that the selected plan costs.</summary>
    public Label m_TicketText;

    public Picture m_TicketIcon;
    public Label m_UseTicketText;
    public Label m_HaveTicketText;
    public Node m_ButtonCreate;

    private SERVER_TASK_COMPETITIONS_UI _taskUI;

    /// <summary>Empty if the server offers no new competitions.</summary>
    private M_COMPETITIONS Choices => _taskUI.m_CompetitionsUI;

    private int Tickets => Choices.m_UseTicketNumArray.ElementAtOrDefault(m_Total.Value);

    public void ShowMinimum() =>
        m_Minimum.Text = Text("mesUserGame_Label_Least", Choices.m_PlayerMinimumArray.ElementAtOrDefault(m_Player.Value));

    public void SetupRewardList()
    {
        m_Prizes.Setup(_taskUI.m_RewardList, m_Total.Value);
        ShowTickets();
    }

    public void EventCreate()
    {
        var question = Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.YES_NO, Text("mesUserGame_Confirm_Msg", Tickets));
        question.SetFunc(EventCreateSub, closeAnim: true);
    }

    private static string Text(string label, int value) => M_MESSAGE_MULTI_DICT.GetText(label, value);

    private void SetupChoices(SERVER_TASK_COMPETITIONS_UI answer)
    {
        _taskUI = answer;
        m_TicketIcon.Sprite = AppManager.Resource.LoadItemIcon(ITEM_ID.HUNT_TICKET, 0);
        string[] switches = [M_MESSAGE_MULTI_DICT.GetText("mesUserGame_Secret_2"), M_MESSAGE_MULTI_DICT.GetText("mesUserGame_Secret_1")];
        m_StartTime.Setup([.. Choices.m_StartTimeArray.Select(StartText)], 0);
        m_During.Setup([.. Choices.m_DuringArray.Select(hours => Text("mesUserGame_Period_u", hours))], 0);
        m_Player.Setup([.. Choices.m_PlayerNumArray.Select(players => Text("mesUserGame_Userlimit_u", players))], 0);
        m_Total.Setup([.. Choices.m_TotalArray.Select(total => total.ToString("N0", CultureInfo.InvariantCulture))], 0);
        m_Power.Setup(switches, On);
        m_Secret.Setup(switches, Off);
        Util.SetBtnEnable(m_ButtonCreate, Choices.m_TotalArray.Length > 0);
        ShowMinimum();
        SetupRewardList();
    }

    private static string StartText(int hours) =>
        hours == 0 ? M_MESSAGE_MULTI_DICT.GetText("mesUserGame_StartTime_Now") : Text("mesUserGame_StartTime_u", hours);

    private void ShowTickets()
    {
        if (_taskUI is null)
        {
            return;
        }

        m_TicketText.Text = string.Create(CultureInfo.InvariantCulture, $"x{Tickets}");
        m_UseTicketText.Text = Text("mesUserGame_Reward_Description1", Tickets);
        m_HaveTicketText.Text = Text("mesUserGame_Ticket_Number", AppManager.UserData.GetHaveItemNum(ITEM_ID.HUNT_TICKET));
    }

    private void EventCreateSub()
    {
        if (!Scene_MenuCube.Instance.HasEnough(ITEM_ID.HUNT_TICKET, Tickets))
        {
            return;
        }

        var wish = new SERVER_TASK_COMPETITIONS();
        wish.SetupCreate(
            Choices.m_StartTimeArray[m_StartTime.Value],
            Choices.m_DuringArray[m_During.Value],
            Choices.m_PlayerNumArray[m_Player.Value],
            Choices.m_PlayerMinimumArray[m_Player.Value],
            total: m_Total.Value,
            powerLimit: m_Power.Value == On,
            password: m_Secret.Value == On);
        Ask(wish, Opened);
    }

    /// <summary>If the server refuses, the page stays open with all settings.</summary>
    private void Opened(SERVER_TASK_COMPETITIONS answer)
    {
        ShowTickets();
        if (answer.m_ReturnState > 0)
        {
            CompetitionRefusal.Tell((eCompetitionState)answer.m_ReturnState, then: null);
            return;
        }

        // Not every server adds the tickets that are left.
        AppManager.UserData.LoadUserData();
        if (m_StartTime.Value == 0)
        {
            SpecialNews.CompetitionBegun();
        }

        m_Tabs.Turn((int)eTab.Participation);
        SetupParticipation(answer);
    }
}
