using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The list of special content: a board for each temporary offer.</summary>
public sealed class Menu_SpecialWindow : Menu_PopupWindowBase
{
    /// <summary>Space between two boards; the ropes aren't longer than this.</summary>
    private const float LeastGap = 20;
    private const float MostGap = 110;

    public ShortList m_List_Content;

    /// <summary>Null until the server has responded.</summary>
    private List<M_EVENT_BANNER_PLUS>? _offers;

    /// <summary>The window that the player has opened from here.</summary>
    private Node? _visited;

    /// <summary>The offer to which it belongs.</summary>
    private M_EVENT_BANNER_PLUS? _seen;

    public void Visit(M_EVENT_BANNER_PLUS offer)
    {
        _seen = offer;
        SpecialNews.Read(offer);
        Show(_offers!);
        var home = Scene_MenuCube.Instance;
        switch (offer.m_ID)
        {
            case M_EVENT_BANNER.Crossover:
                _visited = home.PopupCreate<Menu_EpisodeNX5Window>().Node;
                break;
            case M_EVENT_BANNER.Competitions:
                _visited = home.PopupCreate<Menu_GameCompetitions_window>().Node;
                break;
            case M_EVENT_BANNER.FreeBattle:
                home.FuncBattleStart(eBattleType.FREE_MULTI, "Pop:SpecialWindow");
                break;
            case M_EVENT_BANNER.LimitedBattle:
                var battles = home.PopupCreate<Menu_EventBattle_window>();
                battles.SetSpecialContent(offer);
                _visited = battles.Node;
                break;
            case M_EVENT_BANNER.Link:
                home.PopBannerLink(offer.m_BannerLink);
                break;
        }
    }

    protected override void OnStart() => Request();

    /// <summary>Reloads the list when the player returns, as prizes may have been collected, or an event may have ended.</summary>
    protected override void OnStep()
    {
        SpreadBoards();
        if (_visited is not null && !_visited.IsAlive())
        {
            _visited = null;
            Request();
        }
    }

    private void Request() => Ask(new SERVER_TASK_EVENT_BANNER(), answer =>
    {
        // The player has just returned from this offer, so its news has been seen.
        if (answer.m_M_EVENT_BANNER_PLUS.Find(offer => (offer.m_ID, offer.m_SubID) == (_seen?.m_ID, _seen?.m_SubID)) is { } seen)
        {
            SpecialNews.Read(seen);
        }

        Show(answer.m_M_EVENT_BANNER_PLUS);
    });

    private void Show(List<M_EVENT_BANNER_PLUS> offers)
    {
        _offers = offers;
        SpecialNews.Tell(offers);
        m_List_Content.Fill(
            offers, (Menu_SpecialContent board, M_EVENT_BANNER_PLUS offer) => board.Setup(offer, this, isLast: ReferenceEquals(offer, offers[^1])));
    }

    /// <summary>Spreads a few boards over the whole height of the window.</summary>
    private void SpreadBoards()
    {
        var layout = m_List_Content.m_Content.Get<VerticalLayout>();
        var gaps = m_List_Content.m_Content.Children.Count(child => child.Active);
        var boards = layout.PreferredSize.Y - ((gaps - 1) * layout.Spacing);
        layout.Spacing = Math.Clamp((m_List_Content.Node.Size.Y - boards) / gaps, LeastGap, MostGap);
    }
}
