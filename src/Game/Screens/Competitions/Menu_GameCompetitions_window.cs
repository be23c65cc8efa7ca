using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Competitions held by players: creating, finding and following them. While taking part in one, the player sees nothing else until the
/// prizes are collected.
/// </summary>
public sealed partial class Menu_GameCompetitions_window : Menu_PopupWindowBase
{
    /// <summary>Indexed by <see cref="eTab"/>. The last page has no tab.</summary>
    public Pages m_Tabs;

    /// <summary>Shared by the pages that have tabs.</summary>
    public Node m_Header;

    private int _link;

    private enum eTab
    {
        Create = 0,
        Recommended = 1,
        Participation = 2,
    }

    /// <summary>Sets the competition of a link that the player has opened. It is shown once the player's own is known.</summary>
    public void SetupDynamicLink(int competitionId) => _link = competitionId;

    /// <summary>Shows a competition that the player has just entered.</summary>
    /// <param name="entry">The server's response, with the competition and its participants.</param>
    public void GoToEntryWindow(SERVER_TASK_COMPETITIONS entry)
    {
        m_Tabs.Show((int)eTab.Participation);
        SetupParticipation(entry);
    }

    public void GoToCreateWindow() => m_Tabs.Turn((int)eTab.Create);

    /// <summary>Called when the page has changed, by a tab, by entering a competition or by its end.</summary>
    public void ShowPage(int page)
    {
        m_Header.Active = page != (int)eTab.Participation;
        foreach (var tab in m_Tabs.Tabs)
        {
            tab.Node.Active = m_Header.Active;
        }

        if (page == (int)eTab.Recommended)
        {
            EventRecommendUpdateList();
        }
    }

    /// <summary>The player may have bought tickets.</summary>
    public override void RefreshParameters() => ShowTickets();

    protected override void OnStart() => Ask(new SERVER_TASK_COMPETITIONS_UI(), choices =>
    {
        SetupChoices(choices);
        Ask(AskForOwn(isAwaited: true), own =>
        {
            ShowOwn(own);
            Run(KeepFresh());
        });
    });

    protected override void OnStep()
    {
        if (m_Tabs.Current == (int)eTab.Participation)
        {
            UpdateParticipation();
        }
    }

    private void ShowOwn(SERVER_TASK_COMPETITIONS own)
    {
        var id = own.m_CompetitionsData.m_Competitions.m_CompetitionsID;
        if (id > 0)
        {
            GoToEntryWindow(own);
        }
        else
        {
            m_Tabs.Show((int)eTab.Create);
        }

        if (_link > 0)
        {
            var linked = new SERVER_TASK_COMPETITIONS();
            linked.SetupGetCompetitions(_link);
            Ask(linked, answer => WakeupDynamicLink(answer.m_CompetitionsData.m_Competitions, id));
        }
    }

    private void WakeupDynamicLink(T_COMPETITIONS linked, int own)
    {
        if (linked.m_CompetitionsID <= 0)
        {
            Tell("mesFriend_Share_UserGame_03");
        }
        else if (linked.m_CompetitionsID != own && CompetitionTime.PhaseOf(linked) == eCompetitionPhase.OVER)
        {
            var question = Scene_MenuCube.Instance.PopMessage(
                Menu_MessagePopup.eMode.YES_NO, M_MESSAGE_MULTI_DICT.GetText("mesFriend_Share_UserGame_01"));
            question.SetFunc(() => Scene_MenuCube.Instance.PopProfileUserId(linked.m_UserID), closeAnim: true);
        }
        else if (own <= 0)
        {
            OpenInformation(linked.m_CompetitionsID);
        }
        else if (linked.m_CompetitionsID != own)
        {
            Tell("mesFriend_Share_UserGame_02");
        }
    }

    private void OpenInformation(int competitionId) =>
        Scene_MenuCube.Instance.PopupCreate<Menu_GameCompetitions_information_window>().Setup(competitionId, this);

    private static void Tell(string label) =>
        Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(label));
}
