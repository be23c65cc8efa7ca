using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Competitions of other players, shown as tents on a meadow.</content>
public sealed partial class Menu_GameCompetitions_window
{
    public LongList m_Recommended;

    /// <summary>Shown when no competition matches the filter.</summary>
    public Node m_Nothing;

    /// <summary>Flipped when the list is in reverse order.</summary>
    public Node m_OrderSign;

    private List<COMPETITIONS_DATA> _questTypeCompetitionsList = [];
    private bool _isOrderUp = true;

    /// <summary>A bit for each condition, in the server's format.</summary>
    public uint FilterFlag { get; set; }

    public void EventRecommendFilter() =>
        Scene_MenuCube.Instance.PopupCreate<Menu_CompetitionsPop_Filter>().Open(this, Choices.m_PlayerNumArray);

    public void EventRecommendOder()
    {
        _isOrderUp = !_isOrderUp;
        UpdateRecommendList();
    }

    public void EventRecommendUpdateList()
    {
        var list = new SERVER_TASK_COMPETITIONS();
        list.SetupGetRecommendCompetitionsList(FilterFlag);
        Ask(list, answer =>
        {
            _questTypeCompetitionsList = answer.m_CompetitionsList;
            UpdateRecommendList();
            m_Recommended.ScrollTo(0);
        });
    }

    public void ClickReload() => EventRecommendUpdateList();

    /// <summary>The server sorts by end time, earliest first.</summary>
    private void UpdateRecommendList()
    {
        m_OrderSign.LocalScale = m_OrderSign.LocalScale with { Y = _isOrderUp ? 1 : -1 };
        m_Nothing.Active = _questTypeCompetitionsList.Count == 0;
        m_Recommended.Fill(
            _isOrderUp ? _questTypeCompetitionsList : _questTypeCompetitionsList.AsEnumerable().Reverse(),
            (Menu_RecommendedContent row, COMPETITIONS_DATA competition) => row.Setup(competition, OpenInformation));
    }
}
