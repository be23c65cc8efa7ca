using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Selects which competitions are listed.</summary>
public sealed class Menu_CompetitionsPop_Filter : Menu_PopupWindowBase
{
    public Rgba m_OnTextColor;
    public Rgba m_OffTextColor;

    /// <summary>Starts with the button for bit 1.</summary>
    public FilterButton[] m_FilterNode = [];

    public FilterButton[] m_MemberButton = [];
    public FilterButton m_Btn_All;
    public FilterButton m_Btn_Off;

    private Menu_GameCompetitions_window _competitions;
    private uint _filterFlag;

    private IEnumerable<FilterButton> Buttons => m_FilterNode.Concat(m_MemberButton.Where(button => button.Node.Active));

    private uint All => (2u << Buttons.Count()) - 2;

    public void Open(Menu_GameCompetitions_window competitions, int[] playerNumbers)
    {
        (_competitions, _filterFlag) = (competitions, competitions.FilterFlag);
        for (var i = 0; i < m_MemberButton.Length; i++)
        {
            m_MemberButton[i].Node.Active = i < playerNumbers.Length;
            m_MemberButton[i].m_Text.Text = M_MESSAGE_MULTI_DICT.GetText("mesUserGame_Userlimit_u", playerNumbers.ElementAtOrDefault(i));
        }

        SetupFilterButton();
    }

    public void ChangeFilter(int bit) => Change(_filterFlag ^ (1u << bit));

    public void Click_Fliter_All() => Change(All);

    public void Click_Fliter_Off() => Change(0);

    public void Click_Ok()
    {
        _competitions.FilterFlag = _filterFlag;
        _competitions.EventRecommendUpdateList();
        AnimClose(eResSE.SE_OK);
    }

    private void Change(uint filter)
    {
        _filterFlag = filter;
        SetupFilterButton();
    }

    private void SetupFilterButton()
    {
        var on = Buttons.Select((_, i) => (_filterFlag & (2u << i)) != 0).ToArray();
        foreach (var (i, button) in Buttons.Index())
        {
            Show(button, on[i]);
        }

        Show(m_Btn_All, on.All(isOn => isOn));
        Show(m_Btn_Off, !on.Any(isOn => isOn));
    }

    private void Show(FilterButton button, bool isOn) => button.Show(isOn, isOn ? m_OnTextColor : m_OffTextColor);
}
