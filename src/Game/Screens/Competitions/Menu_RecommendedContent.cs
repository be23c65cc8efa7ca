using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A competition in the list, shown as its host's tent.</summary>
public sealed class Menu_RecommendedContent : Component
{
    public Image_Change m_Tent;
    public Menu_EmblemContent m_Emblem;

    /// <summary>A key at the tent's entrance, shown when the competition has an entry code.</summary>
    public Node m_Key;

    public Label m_CompeNameText;
    public Label m_PlayerNum;
    public Label m_LimitTimeText;

    /// <summary>"Soon" and "Running", indexed by <see cref="eCompetitionPhase"/>.</summary>
    public Node[] m_SeasonGuideList = [];

    public Label m_SeasonTimerText;

    private COMPETITIONS_DATA _competition;
    private Action<int> _open;

    /// <param name="open">Called with the competition's id when the player taps it.</param>
    public void Setup(COMPETITIONS_DATA competition, Action<int> open)
    {
        (_competition, _open) = (competition, open);
        var terms = competition.m_Competitions;
        m_Tent.ChangeIndex(terms.m_CompetitionsID % m_Tent.m_sprite.Length);
        m_Emblem.SetupNoResponse(competition.m_UserProfile);
        m_Key.Active = terms.m_Password != 0;
        m_CompeNameText.Text = competition.m_UserProfile.GetName();
        m_PlayerNum.Text = M_MESSAGE_MULTI_DICT.GetText("mesUserGame_Userlimit_u", terms.m_MaxPlayerNum);
        m_LimitTimeText.Text = CompetitionTime.GetLength(terms);
        ShowTime();
    }

    public void ClickEntry() => _open(_competition.m_Competitions.m_CompetitionsID);

    protected override void OnStep()
    {
        if (_competition is not null)
        {
            ShowTime();
        }
    }

    private void ShowTime()
    {
        var phase = CompetitionTime.PhaseOf(_competition.m_Competitions);
        for (var i = 0; i < m_SeasonGuideList.Length; i++)
        {
            m_SeasonGuideList[i].Active = i == (int)phase;
        }

        m_SeasonTimerText.Text = phase == eCompetitionPhase.OVER ? "" : CompetitionTime.GetRemainTime(_competition.m_Competitions);
    }
}
